import { path, type Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { recordSet } from './recordSet'

/** A product that a user has exchanged points for, on its way to the user. */
export interface IntegralExchange {
  exchangeId: Id
  productId?: Id
  productName?: string
  productImg?: string
  integral?: number
  createTime?: string
  userName?: string
  phone?: string
  address?: string
  state?: number | string
  expressName?: string
  expressNum?: string
}

export const {
  listIntegralExchange,
  getIntegralExchange,
  addIntegralExchange,
  updateIntegralExchange,
  delIntegralExchange,
} = recordSet<IntegralExchange>()('/business/integralExchange', 'IntegralExchange')

export const exchange = (id: Id) => request({ url: path`/business/integralExchange/exchange/${id}` })
/** The exchanges of the signed-in user. */
export const myListIntegralExchange = (query: object) =>
  request<Paged<IntegralExchange>>({ url: '/business/integralExchange/myList', params: query })
