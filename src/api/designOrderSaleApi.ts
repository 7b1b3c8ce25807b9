import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { DesignOrder } from './designOrderApi'
import { recordSet } from './recordSet'

/** A designer's request to hand an order back, and the decision on it. */
export interface DesignOrderSale {
  id: Id
  orderId?: Id
  orderCode?: string
  designUserId?: Id
  reason?: string
  /** "2" agreed, "3" refused. */
  status?: string
  rejectReason?: string
}

export const { listOrderSale, getOrderSale, addOrderSale, updateOrderSale, delOrderSale } =
  recordSet<DesignOrderSale>()('/design/orderSale', 'OrderSale')
/** The orders, each with the state and the id of its request. */
export const orderSaleList = (query: object) =>
  request<Paged<DesignOrder & { saleStatus?: string | number; orderSaleId?: Id }>>({
    url: '/design/orderSale/orderSaleList',
    params: query,
  })
