import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { BidOrderSub } from './bidOrderSubApi'
import type { Bookkeeping } from './bookkeeping'
import type { OpOrderSub } from './opOrderApi'
import type { OrderMaintenance } from './orderMaintenanceApi'
import { recordSet } from './recordSet'

/** What an order for a project's work tells its parties, beside the selections. */
export interface ProjectWork {
  startTime?: string
  endTime?: string
  /** The planned nodes, a JSON text. */
  nodeSelect?: string
  /** Tender, schedule, drawings, three other files and the labour plan. */
  zbFile?: string
  jdFile?: string
  sjFile?: string
  qtFile1?: string
  qtFile2?: string
  qtFile3?: string
  ldjhFile?: string
  /** The schedule that the nodes belong to. */
  acceptanceDocuments?: string
  /** What a party declares to have read when it signs. */
  signatureFile?: string
  /** The purchase order. */
  xmzNoticeUrl?: string
  xyNoticeUrl?: string
  /** Days until which parties may apply, and offer. */
  bmEndTime?: string
  hbEndTime?: string
  /** The guide price before tax, the tax rate in percent, the guide price, and the one of the award. */
  bhszbzdjPrice?: number
  taxRate?: number
  zbzdjPrice?: number
  zbjgPrice?: number
}

/** What an order for maintenance takes over from the customer's request. */
export interface MaintenanceWork {
  orderMaintenanceId?: Id
  orderMaintenanceCode?: string
  /** "1" for the goods of an operations order, "2" for a project. */
  projectType2?: string
  /** The operations order as JSON text, or what is to be done on the project as HTML. */
  zbData2?: string
  bxReason?: string
  /** Addresses joined with ",". */
  files?: string
  /** "1" each party's work is accepted alone, "2" all of it at once. */
  wbAcceptanceType?: string
  /** The request as it stands now. */
  opOrderMaintenance?: OrderMaintenance
  opOrderSubList?: OpOrderSub[]
  customerContactsName?: string
  customerContactsPhone?: string
}

/** The contract that an award fixes: "cgf" is the buying side, "gyf" the supplying one. */
export interface BidContract {
  orderCode?: string
  datetime?: string
  cgfCompanyName?: string
  cgfAddress?: string
  cgfConcatName?: string
  cgfConcatTel?: string
  cgfConcatEmail?: string
  gyfCompanyName?: string
  gyfAddress?: string
  gyfConcatName?: string
  gyfConcatTel?: string
  gyfConcatEmail?: string
  startTime?: string
  endTime?: string
  /** In days. */
  period?: number | string
  /** The tax rate as a fraction. */
  rate?: number | string
  totalPrice?: number | string
  /** "1" with the monthly statement, "2" by contract. */
  payWay?: string
}

export interface BidOrder extends BidContract, ProjectWork, MaintenanceWork, Bookkeeping {
  id: Id
  status?: string
  projectId?: Id
  projectCode?: string
  projectName?: string
  projectAddress?: string
  projectType?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  yuyueTime?: string
  /** "1" while the issuer may act on the order. */
  auditFlag?: string
  /** "1" service provider, "2" supplier, "3" worker. */
  type?: string
  /** The chosen parties, a JSON text. */
  zbdxData?: string
  /** The selected control items and cost lines, a JSON text. */
  zbData?: string
  /** The same as the awarded party returned them. */
  hbData?: string
  bidOrderSubList?: BidOrderSub[]
  /** The share that has won. */
  bidOrderSubObj?: BidOrderSub | null
  /** The id of that share. */
  bidOrderSub?: Id
  noticeStatus?: string
  /** The times of its steps: filled by the server. */
  tjTime?: string
  fbTime?: string
  zbTime?: string
  lbTime?: string
}

/** An order as its award sends it: with the chosen sub-order and the first approver. */
export type BidAward = Partial<BidOrder> & { userId?: Id }
/** A won order, with the party that has won it. */
export interface WonBidOrder extends BidOrder {
  /** The order's number stands in either. */
  coode?: string
  code?: string
  hbPrice?: number
  supplierCompanyName?: string
  supplierName?: string
  supplierPhone?: string
}

/** A project that an order can be raised for. */
export interface OfferedProject {
  projectId: Id
  projectName: string
  projectCode?: string
  address?: string
  startTime?: string
  endTime?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  projectType?: string
  /** What has been selected for it, a JSON text. */
  draftData?: string
}

/** A company or worker that an order can go to; each kind has an id and a name of its own. */
export interface OfferedPartner {
  serviceId?: Id
  supplierId?: Id
  workerId?: Id
  companyName?: string
  workerName?: string
  /** The id of a service category. */
  type1?: Id
  /** The id of a work type. */
  workType?: Id
  /** "1" and "2" joined with ",", for the companies that the partner works for. */
  belongCompany?: string
  /** "1" with an annual framework agreement. */
  yearBox?: string
  phone?: string
  baileeName?: string
  baileePhone?: string
  integralScore?: number
  creditScore?: number
  integratedServiceScore?: number
  busUserExtend?: { creditScore?: number; integratedServiceScore?: number }
  /** Days of credit. */
  zhangqi?: number | string
}

/** The purchasing side of a project's contract. */
interface ContractingParty {
  cgfCompanyName?: string
  cgfAddress?: string
  address?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  projectDirectorEmail?: string
  startTime?: string
}

export const { listBidorder, getBidorder, addBidorder, updateBidorder, delBidorder } = recordSet<BidOrder>()(
  '/bid/bidorder',
  'Bidorder',
)
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/bid/bidorder')

/** Issues the order straight to the chosen parties. */
export const addBidorderDispatch = (order: Partial<BidOrder>) =>
  request({ url: '/bid/bidorder/dispatch', method: 'post', data: order })
export const getBidorderHbData = (id: Id) =>
  request<Reply<BidOrder>>({ url: path`/bid/bidorder/hbData/${id}` })
export const getBidorderProjectData = (projectId: Id) =>
  request<Reply<ContractingParty>>({ url: path`/bid/bidorder/project/${projectId}` })
export const getDetailBySpotOrderId = (spotOrderId: Id) =>
  request<Partial<Reply<BidOrder>>>({ url: path`/bid/bidorder/getDetailBySpotOrderId/${spotOrderId}` })
/** Answers the document itself, where the contracts' calls of this name answer its address. */
export const getPdf = (order: Partial<BidOrder>) =>
  request<ArrayBuffer>({ url: '/bid/bidorder/getPdf', method: 'post', data: order, responseType: 'blob' })
export const getProject = () => request<Reply<OfferedProject[]>>({ url: '/bid/bidorder/project' })
export const getProviderList = (query: object) =>
  request<Paged<OfferedPartner>>({ url: '/bid/bidorder/serviceProviderlist', params: query })
export const getSupplierlist = (query: object) =>
  request<Paged<OfferedPartner>>({ url: '/bid/bidorder/supplierlist', params: query })
export const getWorkerlist = (query: object) =>
  request<Paged<OfferedPartner>>({ url: '/bid/bidorder/workerlist', params: query })
/** The won orders. */
export const list2Bidorder = (query: object) =>
  request<Paged<WonBidOrder>>({ url: '/bid/bidorder/list2', params: query })
/** Awards one sub-order, `updateBidEvaluation2` several at once. */
export const updateBidEvaluation = (award: BidAward) =>
  request({ url: '/bid/bidorder/evaluation', method: 'put', data: award })
export const updateBidEvaluation2 = (awards: object[]) =>
  request({ url: '/bid/bidorder/evaluation2', method: 'put', data: awards })
/** Dispatches the order again, or cancels it if it is one of maintenance. */
export const updateFailSoldAuction = (order: Pick<BidOrder, 'id'>) =>
  request({ url: '/bid/bidorder/failSoldAuction', method: 'put', data: order })
/** The chosen party declines; the id is that of the order, not of the party's sub-order. */
export const updateFailSoldAuctionByUser = (order: Pick<BidOrder, 'id'>) =>
  request({ url: '/bid/bidorder/failSoldAuctionByUser', method: 'put', data: order })
export const updateIssueBidding = (order: Partial<BidOrder>) =>
  request({ url: '/bid/bidorder/issueBidding', method: 'put', data: order })
