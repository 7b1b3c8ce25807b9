import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { BilledOrder } from './ctOrderAccountApi'
import { recordSet } from './recordSet'

/** A downstream party's bill. */
export interface CtXyOrderAccountHeTong {
  id: Id
  ctXyOrderId?: Id
  status?: string
  contractPaymentNo?: string
  unpaidAmount?: number
  paidAmount?: number
}

export const {
  listCtxyorderaccounthetong,
  getCtxyorderaccounthetong,
  addCtxyorderaccounthetong,
  updateCtxyorderaccounthetong,
  delCtxyorderaccounthetong,
} = recordSet<CtXyOrderAccountHeTong>()('/contract/ctxyorderaccounthetong', 'Ctxyorderaccounthetong')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } = approvalSet(
  '/contract/ctxyorderaccounthetong',
)

export const listxyAccounthetong = (query: object) =>
  request<Paged<BilledOrder>>({ url: '/contract/ctxyorderaccounthetong/xylist', params: query })
