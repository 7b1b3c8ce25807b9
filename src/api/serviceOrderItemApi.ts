import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A priced line of a quote. The prices beginning with `sale` are the customer's, the others the costs. */
export interface QuoteLine {
  materialId: Id
  orderId?: Id
  itemId?: Id
  /** 1 product quota, 2 region quota, 3 customer quota or typed by hand. */
  sourceType?: number
  /** The quota row that the line was taken from. */
  mmaterialId?: Id | null
  professionType?: string
  professionLabel?: string
  materialNo?: string
  materialName?: string
  productName?: string
  materialBrand?: string
  materialModel?: string
  unit?: string
  computeRule?: string
  price?: number
  auxiliaryPrice?: number
  artificialPrice?: number
  totalPrice?: number
  salePrice?: number
  saleAuxiliaryPrice?: number
  saleArtificialPrice?: number
  saleTotalPrice?: number
  materialCount?: number
  allPrice?: number
  saleAllPrice?: number
}

export interface QuoteItem {
  itemId: Id
  orderId?: Id
  name?: string
  offerBy?: string
  offerPhone?: string
  offerTime?: string
  remark?: string
  materialList?: QuoteLine[]
  summaryItemMaterial?: { professionLabel?: string; saleAllPrice?: number }[]
  allPrice?: number
  saleAllPrice?: number
  /** In percent; `profitRate` is a fraction. */
  taxRate?: number
  taxes?: number
  priceIncludingTax?: number
  profitRate?: number
}

export const {
  listServiceorderitem,
  getServiceorderitem,
  addServiceorderitem,
  updateServiceorderitem,
  delServiceorderitem,
} = recordSet<QuoteItem>()('/business/serviceorderitem', 'Serviceorderitem')

export const addOrderItem = (first: Id, second: Id) =>
  request({ url: path`/business/serviceorderitem/add/${first}/${second}` })
export const getServiceOrderItemList = (orderId: Id) =>
  request<Reply<QuoteItem[]>>({ url: path`/business/serviceorderitem/getServiceOrderItemList/${orderId}` })
export const taxRateChange = (item: QuoteItem) =>
  request({ url: '/business/serviceorderitem/taxRateChange', method: 'post', data: item })
