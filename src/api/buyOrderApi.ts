import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { OfferedProject } from './bidOrderApi'
import type { FeeLine } from './feeApi'
import { recordSet } from './recordSet'

/** Goods for a project, bought from one supplier and brought to one receiver. */
export interface BuyOrder {
  id: Id
  /** From "0", to be approved, to "6", complete; "7" is cancelled. */
  status?: string
  /** "1" while the order can be handed in for approval. */
  auditFlag?: string
  code?: string
  createdTime?: string
  /** "1" raised from a project, "2" from a won bid. */
  source?: string
  bidId?: Id
  projectId?: Id
  projectCode?: string
  projectName?: string
  projectAddress?: string
  /** What was chosen of the project, and what the suppliers offered for it: JSON texts. */
  zbData?: string
  cgData?: string
  cgPrice?: number
  supplierId?: Id
  /** How, when and to whom the goods go, and how they are paid. */
  receiveWay?: string
  deliverTime?: string
  receiveType?: string
  payWay?: string
  receiveTypeId?: Id
  receiveTypeName?: string
  receiveContactWay?: string
  /** The purchaser. */
  directorName?: string
  directorPhone?: string
  /** Delivery note, material certificate, delivery fee and its voucher. */
  fhShdFile?: string
  fhClzmFiles?: string
  deliveryFee?: number | string
  deliveryFeeFiles?: string
  /** Photos of the receipt, and the quality found: "1" passed, "2" failed. */
  shImgFlies?: string
  qualityFlag?: string
  /** The signed receipt. */
  qrShdFiles?: string
  /** Without tax, the rate as a fraction, and with tax: for the project, and for the supplier. */
  projectTotalPrice?: number
  projectRate?: number
  projectTaxTotalPrice?: number
  supplierTotalPrice?: number
  supplierRate?: number
  supplierTaxTotalPrice?: number
  /** In lists: the steps that the user may take, and whether the goods can be received now. */
  authorityList?: string[]
  status3Boo?: boolean
}

/** A line of a supplier's offer. */
export interface PurchaseLine extends FeeLine {
  taxUnitPrice?: number
}

/** What a supplier asks for the chosen lines; the order takes number and time from the quote. */
export interface SupplierQuote {
  supplierId: Id
  companyName?: string
  typeName?: string
  zhangqi?: string | number
  price?: number
  creditScore?: number
  code: string
  createdTime?: string
  busQelMaterialDepts?: PurchaseLine[]
  busQvBasisMaterialDepts?: PurchaseLine[]
  busQvSurfaceMaterialDepts?: PurchaseLine[]
}

/** The recommended suppliers' quotes and all of them. */
type Quotes = Partial<Reply<{ list: SupplierQuote[]; listAll: SupplierQuote[] }>>

export const { listBuyorder, getBuyorder, addBuyorder, updateBuyorder, delBuyorder } = recordSet<BuyOrder>()(
  '/bid/buyorder',
  'Buyorder',
)
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/bid/buyorder')

/** `zbData` is the JSON text of the selected items and cost lines. */
export const getBuyOrderSupplier = (selection: { zbData: string }) =>
  request<Quotes>({ url: '/bid/buyorder/buyOrderSupplier', method: 'post', data: selection })
/** The same for lines of the won bid order that `id` names. */
export const getBuyOrderSupplier2 = (selection: { id: Id; zbData: string }) =>
  request<Quotes>({ url: '/bid/buyorder/buyOrderSupplier2', method: 'post', data: selection })

export const getProject = () => request<Reply<OfferedProject[]>>({ url: '/bid/buyorder/project' })
