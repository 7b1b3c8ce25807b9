import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet, secondApprovalSet, type Approver, type Candidates } from './approvalSets'
import type { User } from './authApi'
import type { Customer } from './customerApi'
import type { OpForm } from './opFormApi'
import type { OpSale } from './opSaleApi'
import { recordSet } from './recordSet'

/** What a customised line is made of; its prices are those of one unit but for `saleAllPrice`. */
export interface MaterialRow {
  id?: Id
  materialName?: string
  materialBrand?: string
  materialModel?: string
  salePrice?: number
  saleAuxiliaryPrice?: number
  saleArtificialPrice?: number
  saleTotalPrice?: number
  materialCount?: number
  saleAllPrice?: number
}

export interface OpOrderSubDetail {
  id: Id
  productId?: Id
  productBrandId?: Id
  productBrandDetailId?: Id
  productType?: string
  productName?: string
  productCode?: string
  productClassifyName?: string
  productMainImgUrl?: string
  productBrandName?: string
  productBrandIntroduce?: string
  productBrandImgUrl?: string
  productBrandDetailModel?: string
  productBrandDetailColor?: string
  productBrandDetailMaterialProductMaterialName?: string
  productBrandDetailNormCost?: number
  productBrandDetailSaleCost?: number
  productBrandDetailRateProfit?: number
  productQualityPeriod?: number
  num?: number
  orderNumber?: number
  orderPrice?: number
  payPrice?: number
  /** "1" a standard product, "2" a customised line, priced by its material rows. */
  serviceType?: string
  /** The inquiry that a customised line was priced for. */
  serviceOrderId?: Id
  materialList?: MaterialRow[]
  schedule?: string
}

export interface OpOrderSub {
  id: Id
  /** Only to find by: the number of the order. */
  code?: string
  orderId?: Id
  orderCode?: string
  subOrderCode?: string
  opOrder?: OpOrder
  type?: string
  status?: string
  /** Who allocates next: "0" customer service, "1" the region, "3" the area. */
  state?: string
  settleStatus?: string
  saleStatus?: string
  isEvaluate?: string
  displayBoolean?: boolean
  orderPrice?: number
  payPrice?: number
  remark?: string
  expectedTime?: string
  sysUserId?: Id
  deptName?: string
  customerUserName?: string
  customerContactsName?: string
  customerContactsPhone?: string
  customerProvinceName?: string
  customerCityName?: string
  customerAreaName?: string
  customerAddress?: string
  regionDeptId?: Id
  areaDeptId?: Id
  directorId?: Id
  directorName?: string
  directorPhone?: string
  projectSysUser?: User
  busProject?: { projectName?: string }
  orderSubDetailList?: OpOrderSubDetail[]
  opSaleList?: OpSale[]
}

export interface OpOrder {
  id: Id
  pid?: Id
  code?: string
  type?: string
  status?: string
  state2?: string
  invoiceStatus?: string
  authUserId?: Id
  busCustomer?: Customer
  orderPrice?: number
  createdTime?: string
  integral?: number
  integralPrice?: number
  /** Whether the order is within its maintenance period. */
  maintenance?: boolean
  serviceForm?: OpForm
  /** HTML. */
  busProtocol?: string
  procurement?: ProcurementOrder
  contract?: ProcurementContract
  orderSubList?: OpOrderSub[]
}

/** What a company orders that does not pay at once: from whom, for whom and on which terms. */
export interface ProcurementOrder {
  code?: string
  productNames?: string
  orderPrice?: number
  payDeadline?: string
  payWay?: string
  duration?: string
  /** Where the goods are brought and fitted. */
  customerAddress3?: string
  customerContactsName3?: string
  customerContactsPhone3?: string
  customerName?: string
  customerAddress?: string
  customerContactsName?: string
  customerContactsPhone?: string
  supplyName?: string
  supplyAddress?: string
  supplyContactsName?: string
  supplyContactsPhone?: string
  remark?: string
  pdfUrl?: string
}

/** The same as a contract between two parties. */
export interface ProcurementContract {
  code?: string
  signingTime?: string
  signingCity?: string
  signingArea?: string
  partyA?: string
  partyABusinessEntity?: string
  partyAAddress?: string
  partyAContactsName?: string
  partyAContactsEmail?: string
  partyAContactsPhone?: string
  partyB?: string
  partyBBusinessEntity?: string
  partyBAddress?: string
  partyBContactsName?: string
  partyBContactsEmail?: string
  partyBContactsPhone?: string
  projectName?: string
  projectAddress?: string
  plannedEntryTime?: string
  plannedCompletionTime?: string
  serviceCharge?: number
  /** The payments as a JSON text. */
  paymentMethod?: string
  pdfUrl?: string
}

/** A payment of a procurement contract; `proportion` in percent. */
export interface PaymentBatch {
  batch?: number | string
  proportion?: number | string
  money?: number | string
  paymentInstructions?: string
}

/** An operations order as the signing lists show it. */
export interface OrderSign {
  id: Id
  code?: string
  type?: string
  companyName?: string
  customerName?: string
  customerPhone?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  orderPrice?: number
  createdTime?: string
  address?: string
  xdOrderSignUrl?: string
  gsUploadSignUrl?: string
  gsSignTime?: string
  kfUploadSignUrl?: string
  kfSignTime?: string
}

/** The list has a row for each sub-order, the other calls are about the whole order. */
export const { listOporder } = recordSet<OpOrderSub>()('/opproduct/oporder', 'Oporder')
export const { getOporder, addOporder, updateOporder, delOporder } = recordSet<OpOrder>()(
  '/opproduct/oporder',
  'Oporder',
)
export const { offerApproval, approvalItemAgree, approvalItemDisagree } = approvalSet('/opproduct/oporder')
export const { getApproveUserList2, offerApproval2, approvalItemAgree2, approvalItemDisagree2 } =
  secondApprovalSet('/opproduct/oporder')

export const getApproveUserList = (orderId: Id, areaDeptId: Id) =>
  request<Candidates>({ url: path`/opproduct/oporder/getApproveUserList/${orderId}/${areaDeptId}` })
export const offerApproval3 = (submission: object) =>
  request({ url: '/opproduct/oporder/offerApproval3', method: 'put', data: submission })
export const allocationperson = (query: object) =>
  request<Reply<User[]>>({ url: '/opproduct/oporder/allocationperson', params: query })
export const addAllocationperson = (allocation: object) =>
  request({ url: '/opproduct/oporder/addAllocationperson', method: 'post', data: allocation })
export const distributionTask = (task: object) =>
  request({ url: '/opproduct/oporder/distributionTask', method: 'post', data: task })
export const getBussinessDeptByRole = (query: object) =>
  request<Reply<{ deptId: Id; deptName: string }[]>>({
    url: '/opproduct/oporder/getBussinessDeptByRole',
    params: query,
  })
export const getSysUserByDeptAndRole = (query: object) =>
  request<Reply<User[]>>({ url: '/opproduct/oporder/getSysUserByDeptAndRole', params: query })
/** The server answers the bare list, without an envelope. */
export const listUserByXmz = (areaDeptId: Id) =>
  request<Approver[]>({ url: path`/opproduct/oporder/listUserByXmz/${areaDeptId}` })
export const listByUserId = (query: object) =>
  request({ url: '/opproduct/oporder/listByUserId', params: query })
export const updateAuthUserId = (order: object) =>
  request({ url: '/opproduct/oporder/authUserId', method: 'put', data: order })
export const getOrderSignDtoList = (query: { code?: string; signType?: string }) =>
  request<Paged<OrderSign>>({ url: '/opproduct/oporder/getOrderSignDtoList', params: query })
export const kfSign = (signed: Pick<OrderSign, 'id' | 'kfUploadSignUrl'>) =>
  request({ url: '/opproduct/oporder/kfSign', method: 'post', data: signed })
export const gsSign = (signed: Pick<OrderSign, 'id' | 'gsUploadSignUrl'>) =>
  request({ url: '/opproduct/oporder/gsSign', method: 'post', data: signed })
