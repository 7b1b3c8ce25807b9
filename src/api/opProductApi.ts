import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import type { OpPromotion } from './opPromotionApi'
import { recordSet } from './recordSet'

export interface BrandDetail {
  id: Id
  productId?: Id
  productBrandId?: Id
  model?: string
  /** Values of the colour dictionary joined with ",". */
  color?: string
  materialProductId?: Id
  normCost?: number
  saleCost?: number
  rateProfit?: number
  /** One address for each colour, joined with ",", or a single one for all. */
  imgUrl?: string
}

export interface Brand {
  id: Id
  name?: string
  introduce?: string
  rangePrice?: string
  imgUrl?: string
  brandDetailList?: BrandDetail[]
}

export interface OpProduct {
  id: Id
  type?: string
  code?: string
  name?: string
  productClassifyId?: Id
  unit?: string
  startQuantity?: number
  /** Days from ordering to the earliest service date. */
  timeInterval?: number
  qualityPeriod?: number
  promotionWord?: string
  label?: string
  payRuleMoney?: number
  mainImgUrl?: string
  /** Pictures and videos joined with ",". */
  mainImgUrls?: string
  introduce?: string
  status?: string
  approvalOpinion?: string
  approvalOpinion2?: string
  brandList?: Brand[]
  saleRangeList?: Id[]
  opProductPromotionList?: OpPromotion[]
}

export const { listOpproduct, getOpproduct, addOpproduct, updateOpproduct, delOpproduct } =
  recordSet<OpProduct>()('/opproduct/opproduct', 'Opproduct')
export const updateOpproductApproval = (decision: object) =>
  request({ url: '/opproduct/opproduct/approval', method: 'put', data: decision })
export const updateOpproductStatus = (product: object) =>
  request({ url: '/opproduct/opproduct/updateStatus', method: 'put', data: product })
export const opUpordown = (product: object) =>
  request({ url: '/opproduct/opproduct/upordown', method: 'post', data: product })
export const updateVirtualSales = (product: object) =>
  request({ url: '/opproduct/opproduct/virtualSales', method: 'put', data: product })
