import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { recordSet } from './recordSet'

/** A row of the quota library. The prices that end in 2 are those for customers. */
export interface ProductQuota {
  id: Id
  companyId?: Id
  /** A group of products, as a code of `bus_product_quota_type`. */
  type?: string
  no?: string
  name?: string
  material?: string
  startOrderNum?: string
  brand?: string
  unit?: string
  num?: number
  mainMaterialPrice?: number
  assistMaterialPrice?: number
  installPrice?: number
  comprehensiveUnitPrice?: number
  totalPrice?: number
  mainMaterialPrice2?: number
  assistMaterialPrice2?: number
  installPrice2?: number
  comprehensiveUnitPrice2?: number
  totalPrice2?: number
  remark?: string
  status?: string
}

export const {
  listBusproductquota,
  getBusproductquota,
  addBusproductquota,
  updateBusproductquota,
  delBusproductquota,
} = recordSet<ProductQuota>()('/quota/busproductquota', 'Busproductquota')
export const listAllBusproductquota = (query: object = {}) =>
  request<Paged<ProductQuota>>({ url: '/quota/busproductquota/listAll', params: query })
export const serviceOrderList = (query: object) =>
  request<Paged<ProductQuota>>({ url: '/quota/busproductquota/serviceOrderList', params: query })
