import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** The assignment of an order to a designer for a day. */
export interface DesignOrderDispatch {
  id: Id
  orderId?: Id
  designUserId?: Id
  time?: string
}

/** How much a designer has to do on a day. */
export interface DayMark {
  time: string
  orderType?: string | number
  num?: number
}

export const {
  listOrderDispatch,
  getOrderDispatch,
  addOrderDispatch,
  updateOrderDispatch,
  delOrderDispatch,
} = recordSet<DesignOrderDispatch>()('/design/orderDispatch', 'OrderDispatch')
export const paidan = (dispatch: Partial<DesignOrderDispatch>) =>
  request({ url: '/design/orderDispatch/paidan', method: 'post', data: dispatch })
export const allCount = () => request({ url: '/design/orderDispatch/allCount' })
export const userIdCount = (designerId: Id) =>
  request<Reply<DayMark[]>>({ url: path`/design/orderDispatch/userIdCount/${designerId}` })
/** Answers each designer's day marks under the designer's id. */
export const groupUserCount = (designers: { userIds: Id[] }) =>
  request<Reply<Record<string, DayMark[]>>>({
    url: '/design/orderDispatch/groupUserCount',
    method: 'post',
    data: designers,
  })
