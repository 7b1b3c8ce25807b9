import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { page } from './pageWrapper'

/** A customer's request for a repair, with the quote once there is one. */
export interface RepairRequest {
  orderId: Id
  orderCategory?: number | string
  /** When the visit is wanted. */
  startTime?: string
  demand?: string
  /** Addresses joined with ",", as in `videoUrl`. */
  imageUrl?: string
  videoUrl?: string
  /** The same files as the phone knows them; only sent. */
  imgs?: string[]
  videos?: string[]
  /** 0 waits for the quote, 1 is quoted. */
  status?: number | string
  price?: number
  offerTime?: string
  cancelReason?: string
  cancelTime?: string
}

interface QuotedItem {
  itemMaterials?: { materialName?: string; materialCount?: number }[]
}

export const addOrder = (order: Partial<RepairRequest>) =>
  request({ url: '/bus/order/addOrder', method: 'post', data: order })

/** The requests that a user with these roles may see. */
export async function getOrder(roles: string[] = [], status?: number | string, pageNum = 0, pageSize = 5) {
  const viewer = roles.includes('customer') ? 'kh' : roles.includes('service') ? 'spd' : 'xmz'
  const { rows } = await request<Paged<RepairRequest>>({
    url: `/bus/order/getXJList_${viewer}`,
    data: { ...page(pageNum, pageSize), status: status === '' ? undefined : status },
  })
  return rows
}

export const getOrderDetail = async (id: Id) =>
  (await request<Reply<RepairRequest>>({ url: path`/bus/order/getXJOrder/${id}` })).data
export const getOrderDetailItems = async (id: Id) =>
  (await request<Paged<QuotedItem>>({ url: path`/bus/order/getXJOrderItem/${id}` })).rows ?? []
export const cancelOrder = (id: Id) => request({ url: path`/bus/order/cancel/${id}`, changes: true })
/** The customer accepts the quote. */
export const confirmOrder = (id: Id) => request({ url: path`/bus/order/confirmOffer/${id}`, changes: true })
