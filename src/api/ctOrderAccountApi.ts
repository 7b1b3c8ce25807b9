import type { Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A customer's bill. */
export interface CtOrderAccount {
  id: Id
  ctOrderId?: Id
  status?: string
  orderCode?: string
  projectCode?: string
  projectName?: string
  projectAddress?: string
  contractAmount?: number
  unpaidAmount?: number
  paidAmount?: number
  contractPaymentNo?: string
  contractPaymentExplain?: string
  scontractPaymentCale?: string | number
  scontractPaymentMoney?: number
  /** "1" the contract amount, "2" the settlement amount. */
  payType?: string
  payTypeBoolean?: boolean
  /** The date that is offered as the latest payment date. */
  estimatedTime?: string
  projectTeamLatestPayTime?: string
  financeInvoiceUrl?: string
  financeConfirmTime?: string
  financeConfirmMoney?: number | string
  financeConfirmMoneyCertificateUrl?: string
  ctOrderAccountFinances?: Payment[]
}

/** Money that finance has received or paid. */
export interface Payment {
  financePayTime?: string
  financePayMoney?: number
  financePayMoneyCertificateUrl?: string
}

/** A contract order as the lists show it from which its bills are opened. */
export interface BilledOrder {
  ctOrderId: Id
  orderCode?: string
  projectCode?: string
  projectName?: string
  projectAddress?: string
  contractAmount?: number
  changeAmount?: number
  settleAmount?: number
}

export const {
  listCtorderaccount,
  getCtorderaccount,
  addCtorderaccount,
  updateCtorderaccount,
  delCtorderaccount,
} = recordSet<CtOrderAccount>()('/contract/ctorderaccount', 'Ctorderaccount')

export const listXmzCtorderaccount = (query: object) =>
  request<Paged<BilledOrder>>({ url: '/contract/ctorderaccount/listXmz', params: query })
export const payPageByCtOrderAccount = (query: object) =>
  request({ url: '/aliPay/ct/payPageByCtOrderAccount', params: query })
/** Answers the order text for the phone's payment service. */
export const payPageByCtOrderAccountApp = (bill: Pick<CtOrderAccount, 'id'>) =>
  request<Reply<string>>({ url: '/aliPay/ct/app/payPageByCtOrderAccount', params: bill })
