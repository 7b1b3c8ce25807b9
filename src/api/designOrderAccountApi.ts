import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { OwedBill } from './ctXyOrderAccountHeTongApi'
import type { DesignOrder } from './designOrderApi'
import { recordSet } from './recordSet'

/** The bill of a project group's design orders. */
export interface DesignOrderAccount extends OwedBill {
  /** Only to find by. */
  type?: string
  typeId?: Id
  code?: string
  applyTime?: string
  settleMoney?: number
  orderMoney?: number
  platformMoney?: number
  projectTeamId?: Id
  projectTeamName?: string
  projectContactId?: Id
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
/** `statusType` "1" for orders without a bill, "2" for those of a bill. */
export const listDesignorder = (query: { name?: string; statusType?: string; designOrderIds?: string }) =>
  request<Paged<DesignOrder>>({ url: '/design/designorderaccount/designOrderList', params: query })
