import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { OwedBill } from './ctXyOrderAccountHeTongApi'
import type { DesignOrder } from './designOrderApi'
import { recordSet } from './recordSet'

/** The bill of a project group's design orders. */
export interface DesignOrderAccount extends OwedBill {
  code?: string
  applyTime?: string
  settleMoney?: number
  orderMoney?: number
  platformMoney?: number
  projectTeamName?: string
  projectContactName?: string
  projectContactTel?: string
  /** The orders of the bill, joined with ",". */
  designOrderIds?: string
  busDesignOrders?: DesignOrder[]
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
