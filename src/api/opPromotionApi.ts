import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import { recordSet } from './recordSet'

export interface OpPromotion {
  id: Id
  productId?: Id
  startTime?: string
  endTime?: string
  status?: string
  promotionSaleRange?: Id[]
  isPromotion?: number
  promotionCityList?: string[]
  deptNames?: string
  promotionBrandDetailList?: {
    id?: Id
    productId?: Id
    productBrandId?: Id
    productBrandDetailId?: Id
    promotionPrice?: number
    promotionProfit?: number
  }[]
}

export const { listOppromotion, getOppromotion, addOppromotion, updateOppromotion, delOppromotion } =
  recordSet<OpPromotion>()('/opproduct/oppromotion', 'Oppromotion')
export const listOppromotionVo = (query: object) =>
  request({ url: '/opproduct/oppromotion/listvo', params: query })
export const updateOppromotionApproval = (decision: object) =>
  request({ url: '/opproduct/oppromotion/approval', method: 'put', data: decision })
export const updateOppromotionStatus = (promotion: object) =>
  request({ url: '/opproduct/oppromotion/updateStatus', method: 'put', data: promotion })
export const upDownOppromotion = (promotion: object) =>
  request({ url: '/opproduct/oppromotion/upDown', method: 'put', data: promotion })
