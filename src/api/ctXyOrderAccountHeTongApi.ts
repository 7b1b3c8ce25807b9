import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { Bookkeeping } from './bookkeeping'
import type { BilledOrder, Payment } from './ctOrderAccountApi'
import { recordSet } from './recordSet'

/** What every bill holds that the platform pays. */
export interface OwedBill extends Bookkeeping {
  id: Id
  status?: string
  approveStatus?: string
  unpaidAmount?: number
  paidAmount?: number
  /** The states in which the bill is the signed-in user's to move on, as a list or as one text. */
  authorityList?: string[] | string
  /** The date that is offered as the latest payment date. */
  estimatedTime?: string
  projectTeamLatestPayTime?: string
  /** Who in the project group has confirmed the bill, who has uploaded its invoice, and when. */
  projectTeamSysUserId?: Id
  projectTeamConfirmTime?: string
  heyueSysUserId?: Id
  heyueInvoiceUploadTime?: string
  heyueInvoiceUrl?: string
  financePayTime?: string
  financePayMoney?: number | string
  financePayMoneyCertificateUrl?: string
  financeConfirmMoney?: number | string
  financeConfirmMoneyCertificateUrl?: string
  ctOrderAccountFinances?: Payment[]
}

/** A downstream party's bill. */
export interface CtXyOrderAccountHeTong extends OwedBill {
  ctXyOrderId?: Id
  ctXyOrderPaymentId?: Id
  contractId?: Id
  contractPaymentId?: Id
  contractAmount?: number
  contractPaymentNo?: string
  contractPaymentExplain?: string
  scontractPaymentCale?: number | string
  scontractPaymentMoney?: number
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
