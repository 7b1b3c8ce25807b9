import type { Component } from 'vue'
import type { Candidates, Decision } from '@/api/approvalSets'
import * as customerApi from '@/api/customerApi'
import {
  customerShopApprovalAgree,
  customerShopApprovalDisagree,
  getApproveUserList,
} from '@/api/serviceShopCartApi'
import type { Id } from '@/utils/path'

/** The calls by which an approver decides, as most resources name them. */
export interface DecisionCalls {
  getApproveUserList: (...ids: Id[]) => Promise<Candidates>
  approvalItemAgree: (decision: Decision) => Promise<unknown>
  approvalItemDisagree: (decision: Decision) => Promise<unknown>
}

interface ApprovalCard {
  /** The blocks of the record. They get it as it was handed in, as `form`. */
  blocks: () => Promise<{ default: Component }>
  calls: DecisionCalls
  /** What the next approvers are asked for with, where it is not the approval's `mainId`. */
  candidatesOf?: (form: Record<string, Id>) => Id[]
  /** The screen stays after a decision. */
  stays?: boolean
}

/** How each type of approval is shown and decided, by its code. */
export const approvalCards: Partial<Record<string, ApprovalCard>> = {
  19: { blocks: () => import('./zhangqi.vue'), calls: customerApi, stays: true },
  25: {
    blocks: () => import('./busCustomerShopCart.vue'),
    calls: {
      getApproveUserList,
      approvalItemAgree: customerShopApprovalAgree,
      approvalItemDisagree: customerShopApprovalDisagree,
    },
    candidatesOf: ({ orderId }) => [orderId],
  },
}
