import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { DesignOrder } from './designOrderApi'
import { recordSet } from './recordSet'

/** The bill of a project group's design orders. */
export interface DesignOrderAccount {
  id: Id
  code?: string
  applyTime?: string
  status?: string
  approveStatus?: string
  settleMoney?: number
  orderMoney?: number
  platformMoney?: number
  unpaidAmount?: number
  paidAmount?: number
  estimatedTime?: string
  projectTeamName?: string
  projectContactName?: string
  projectContactTel?: string
  projectTeamLatestPayTime?: string
  /** The orders of the bill, joined with ",". */
  designOrderIds?: string
  /** The orders to bill, where a bill is created. */
  designOrderIdList?: string[]
}

export const {
  listDesignorderaccount,
  getDesignorderaccount,
  addDesignorderaccount,
  updateDesignorderaccount,
  delDesignorderaccount,
} = recordSet<DesignOrderAccount>()('/design/designorderaccount', 'Designorderaccount')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } = approvalSet(
  '/design/designorderaccount',
)
export const listDesignorder = (query: object) =>
  request<Paged<DesignOrder>>({ url: '/design/designorderaccount/designOrderList', params: query })
