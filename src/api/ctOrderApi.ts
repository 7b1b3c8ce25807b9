/*
 * Keeps customers' contract orders and the deductions made on them. `recordSet` supplies the plain
 * record calls, and the calls under `subtraction` work on the same `CtOrder` type, since an order
 * carries its deduction sheet in its own fields. `id` comes from that sheet too.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import type { DeductionSheet } from './ctOrderSubtractionApi'
import { recordSet } from './recordSet'

/** A customer's contract order. */
export interface CtOrder extends DeductionSheet {
  orderCode?: string
  projectCode?: string
  projectName?: string
  projectAddress?: string
  customerCompanyName?: string
  customerContactName?: string
  customerContactPhone?: string
  contractAmount?: number
  changeAmount?: number
  settlementAmount?: number
  invoicedAmount?: number
  receivedAmount?: number
  uninvoicedAmount?: number
  outstandingAmount?: number
  retentionMoney?: number
  busProject?: { startTime?: string; endTime?: string }
  /**
   * Changes come as rows of their own beside the order's `changeAmount`.
   */
  changeRecordVoList?: ChangeOrder[]
}

/** What was ordered on the way. */
export interface ChangeOrder {
  code?: string
  amount?: number
  name?: string
  phone?: string
  createdTime?: string
}

/**
 * The names taken out here must end in the second argument, "CtOrder", because `recordSet` is
 * given it to name its calls.
 */
export const { listCtOrder, getCtOrder, addCtOrder, updateCtOrder, delCtOrder } = recordSet<CtOrder>()(
  '/contract/ctOrder',
  'CtOrder',
)

/**
 * Takes a partial order, so even `id` may be left out as far as the type checks.
 */
export const addSubtraction = (order: Partial<CtOrder>) =>
  request({ url: '/contract/ctOrder/subtraction/add', method: 'post', data: order })
export const buildCtOrderFileDto = (record: object) =>
  request({ url: '/contract/ctOrder/buildCtOrderFileDto', method: 'post', data: record })
export const getCtOrderInfo = (id: Id) => request({ url: path`/contract/ctOrder/getCtOrderInfo/${id}` })
export const getListByContractId = (contractId: Id) =>
  request({ url: path`/contract/ctOrder/getListByContractId/${contractId}` })
/**
 * Answers a whole order, with the deductions in `subtractionList`.
 */
export const getSubtraction = (id: Id) =>
  request<Reply<CtOrder>>({ url: path`/contract/ctOrder/subtraction/${id}` })
export const listSubtraction = (query: object) =>
  request<Paged<CtOrder>>({ url: '/contract/ctOrder/subtraction/list', params: query })
export const relateContract = (record: object) =>
  request({ url: '/contract/ctOrder/relateContract', method: 'post', data: record })
