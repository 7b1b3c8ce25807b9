import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** An evaluation; its marks go from "1" very satisfied to "4" not satisfied. */
export interface DesignOrderEstimate {
  id: Id
  orderId?: Id
  thoughtEmbodyType?: string
  timeServiceType?: string
  coordinateType?: string
  estimateContent?: string
}

/** What an evaluation form shows of the order and of the person who evaluates it. */
export interface EvaluatedOrder {
  orderId?: Id
  orderCode?: string
  teamName?: string
  estimateName?: string
  estimateTel?: string
}

export const {
  listOrderEstimate,
  getOrderEstimate,
  addOrderEstimate,
  updateOrderEstimate,
  delOrderEstimate,
} = recordSet<DesignOrderEstimate>()('/design/orderEstimate', 'OrderEstimate')
export const getOrderPj = (orderId: Id) =>
  request<Reply<EvaluatedOrder>>({ url: path`/design/orderEstimate/order/${orderId}` })
export const saveEstimate = (estimate: Partial<DesignOrderEstimate>) =>
  request({ url: '/design/orderEstimate/save', method: 'post', data: estimate })
