import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { BidOrder } from './bidOrderApi'
import { recordSet } from './recordSet'

/** A party that a bid order is addressed to. */
export interface BidParty {
  /** "1" service provider, "2" supplier, "3" worker. */
  type?: string
  typeId?: Id
  zbdx?: string
  /** Category or trade. */
  lb?: string
  /** Contact and phone. */
  lxr?: string
  lxdh?: string
  /** Credit score, service score and payment term. */
  xyf?: number
  zhf?: number
  zq?: string | number
}

/** One party's share in a bid order. */
export interface BidOrderSub extends BidParty {
  id: Id
  bidOrderId?: Id
  bidOrder?: BidOrder
  status?: string
  /** The selected items, cost lines and prices, a JSON text. */
  hbData?: string
  /** The party's record. */
  typeid?: Id
  /** The party's name, and when its offer came, in the lists of the issuer. */
  typeName?: string
  hbTime?: string
  /** The quotation for maintenance and its state: "0" to write, "1" written, then in approval, "5" agreed, "6" refused. */
  wbPrice?: number | string
  wbFile?: string
  wbAuditFlag?: string
  wbAcceptanceType?: string
  /** What the party asks for the work, and for what it has added to the cost tree. */
  hzjPrice?: number
  qdPrice?: number
  /** The offer with tax, and its tax rate as a fraction. */
  hbPrice?: number
  taxRate?: number
  /** The drawn signature, as a picture. */
  qianming?: string
  signatureFile?: string
}

export const { listBidordersub, getBidordersub, addBidordersub, updateBidordersub, delBidordersub } =
  recordSet<BidOrderSub>()('/bid/bidordersub', 'Bidordersub')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/bid/bidordersub')

/** The parties of all sub-orders; their id stands in `typeid`. */
export const getBidOrderSubList = (query: object) =>
  request<Paged<BidParty & { typeid: Id }>>({ url: '/bid/bidordersub/list3', params: query })
export const listBidordersub2 = (query: object) =>
  request<Paged<BidOrderSub>>({ url: '/bid/bidordersub/list2', params: query })
export const listBidordersub4 = (query: object) =>
  request<Paged<BidOrderSub>>({ url: '/bid/bidordersub/list4', params: query })
/** Signs the party up for the bid. */
export const updateApplication = (sub: Pick<BidOrderSub, 'id'>) =>
  request({ url: '/bid/bidordersub/application', method: 'put', data: sub })
/** The party's signed reply. */
export const updateCallbacks = (sub: Partial<BidOrderSub>) =>
  request({ url: '/bid/bidordersub/callback', method: 'put', data: sub })
