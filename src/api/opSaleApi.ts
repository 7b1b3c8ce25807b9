import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { OpOrderSub } from './opOrderApi'
import { recordSet } from './recordSet'

export interface OpSaleServiceDetail {
  id?: Id
  brandName?: string
  materialName?: string
  model?: string
  saleCost?: number
  serviceNumber?: number
  servicePrice?: number
}

/** A product asked back; what the customer sends and, in `detailVo`, what the server tells of it. */
export interface OpSaleDetail {
  orderSubDetailId?: Id
  serviceType?: string
  refundNumber?: number
  detailVo?: {
    imgUrl?: string
    productName?: string
    model?: string
    detailColor?: string
    materialName?: string
    saleCost?: number
    orderNumber?: number
    refundNumber?: number
  }
}

export interface OpSale {
  id: Id
  code?: string
  subOrderId?: Id
  opOrderSub?: OpOrderSub
  reasonType?: string
  remark?: string
  pic01?: string
  pic02?: string
  pic03?: string
  pic04?: string
  pic05?: string
  status?: string
  actualRefundPrice?: number
  breakContractPrice?: number
  servicePrice?: number
  /** Whether the signed-in user may review the request. */
  displayBoolean?: boolean
  customerContactsName?: string
  customerContactsPhone?: string
  customerApplyTime?: string
  /** "0" agreed, "1" rejected; the same for the manager. */
  projectIsAgree?: string
  projectRejectReason?: string
  projectRejectPic01?: string
  projectRejectPic02?: string
  projectRejectPic03?: string
  projectRejectPic04?: string
  projectRejectPic05?: string
  managerIsAgree?: string
  managerRejectReason?: string
  managerRejectPic01?: string
  managerRejectPic02?: string
  managerRejectPic03?: string
  managerRejectPic04?: string
  managerRejectPic05?: string
  /** JSON text. */
  serviceFeeDetails?: string
  opSaleDetailList?: OpSaleDetail[]
  opSaleServiceDetailList?: OpSaleServiceDetail[]
}

export const { listOpsale, getOpsale, addOpsale, updateOpsale, delOpsale } = recordSet<OpSale>()(
  '/opproduct/opsale',
  'Opsale',
)
export const listServiceOpsale = (query: object) =>
  request<Paged<OpSaleServiceDetail>>({ url: '/opproduct/opsaleservicedetail/list', params: query })
