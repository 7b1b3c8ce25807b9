import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import * as designOrderApi from './designOrderApi'
import type { DesignOrder, DesignQueue, DesignTeam } from './designOrderApi'
import type { DayMark, DesignOrderDispatch } from './designOrderDispatchApi'
import type { DesignOrderEstimate, EvaluatedOrder } from './designOrderEstimateApi'
import type { DesignOrderSale } from './designOrderSaleApi'

export interface DesignCategory {
  id: Id
  pid?: Id
  name?: string
}

/** What a design option asks the project group for. */
export interface DesignMaterial {
  materialName?: string
  illustrate?: string
  /** 1 pictures, 2 a line of text, 3 a text block, 4 files. */
  fieldType?: string | number
  /** The answer: addresses joined with ",", or the text. */
  url?: string
  remark?: string
}

/** The rates of a design option for areas from `startArea` to below `endArea`. */
export interface DesignCost {
  startArea?: number
  endArea?: number
  period?: number
  cost?: number
  ugtCost?: number
}

export interface DesignService {
  id: Id
  name?: string
  conteng?: string
  /** 1 days, 2 hours. */
  unit?: string | number
  price?: number
  ugtPrice?: number
}

/** An option that was chosen, with the answers to its materials; `ugtPrice` is its price in an urgent order. */
export interface DesignOption {
  id: Id
  name?: string
  data?: DesignMaterial[]
  busDesignCategoryCostList?: DesignCost[]
  price?: number
  ugtPrice?: number
}

/** What an order names of one first-level category. */
export interface DesignChoice {
  area: string | number
  selectedOptions: DesignOption[]
  price?: number
  ugtPrice?: number
}

/** An extra service as an order holds it: not at all without its times. */
export interface TimedDesignService extends DesignService {
  startTime?: string
  endTime?: string
  totalPrice?: number
}

/** An order as its form sends it. */
export interface SentDesignOrder extends Pick<
  DesignOrder,
  'code' | 'name' | 'address' | 'buildContent' | 'mainData' | 'expectCompleteTime' | 'type' | 'status'
> {
  id?: Id
  totalPrice: number
  designedList: DesignChoice[]
  busDesignOrderServiceMoreList: TimedDesignService[]
}

export interface DesignMessage {
  orderId?: Id
  orderCode?: string
  /** 1 opinion, 2 complaint. */
  type?: string | number
  /** 1 project group, 2 designer. */
  source?: string | number
  content?: string
  createTime?: string
}

/** What the designer delivers for a chosen option. */
export interface DesignReply {
  orderId?: Id
  categoryId?: Id
  /** 1 drawings, 2 renderings. */
  type?: string | number
  url?: string
}

/** The rows of a page; none where the reply states no success. */
const rowsOf = async <Row>(reply: Promise<Paged<Row>>): Promise<Row[]> => {
  const { code, rows } = await reply
  return (code === 200 && rows) || []
}

/** The same for `data`: the empty list stands in for the record, with none of its members. */
const dataOf = async <Data extends object>(reply: Promise<Reply<Data>>): Promise<Partial<Data>> => {
  const { code, data } = await reply
  return (code === 200 && data) || ([] as object as Partial<Data>)
}

export const buildOrderCode = () => request<Reply<string>>({ url: '/design/app/order/buildOrderCode' })
export const addBusDesignOrder = (order: SentDesignOrder) =>
  request({ url: '/design/app/order/addBusDesignOrder', method: 'post', data: order })
export const editOrder = (order: SentDesignOrder) =>
  request({ url: '/design/app/order/editOrder', method: 'post', data: order })
export const getBusDesignOrder = (id: Id) =>
  request<Reply<DesignOrder>>({ url: path`/design/app/order/${id}` })
export const getOrderExtendInfo = () =>
  request<Reply<DesignQueue>>({ url: '/design/app/order/getOrderExtendInfo' })
export const getTeamInfoVo = () => request<Reply<DesignTeam>>({ url: '/design/app/order/getTeamInfoVo' })
export const pass = (orderId: Id) => request({ url: path`/design/app/order/pass/${orderId}`, changes: true })
export const userIdCount = (designerId: Id) =>
  request<Reply<DayMark[]>>({ url: path`/design/app/order/userIdCount/${designerId}` })
export const groupUserCount = (designers: { userIds: Id[] }) =>
  dataOf(
    request<Reply<Record<string, DayMark[]>>>({
      url: '/design/app/order/groupUserCount',
      method: 'post',
      data: designers,
    }),
  )
export const getTaskPlazaList = (query: object) =>
  rowsOf(request<Paged<DesignOrder>>({ url: '/design/app/order/taskPlaza', data: query }))
export const getOrderList = (query: object) =>
  rowsOf(request<Paged<DesignOrder>>({ url: '/design/order/list', data: query }))
export const paidanDispatch = (dispatch: Partial<DesignOrderDispatch>) =>
  dataOf(request<Reply<object>>({ url: '/design/app/orderDispatch/paidan', method: 'post', data: dispatch }))
export const getAllCategory = () => request<Reply<DesignCategory[]>>({ url: '/design/app/category/getALl' })
export const getMaterialList = (categoryId: Id) =>
  request<
    Reply<{ busDesignCategoryMaterialList?: DesignMaterial[]; busDesignCategoryCostList?: DesignCost[] }>
  >({ url: path`/design/app/categoryMaterial/getMaterialList/${categoryId}` })
export const getDesignServiceMoreList = () =>
  request<Reply<DesignService[]>>({ url: '/design/app/designServiceMore/getDesignServiceMoreList' })
export const opinionList = (orderId: Id) =>
  request<Reply<DesignMessage[]>>({ url: path`/design/app/orderMessage/opinionList/${orderId}` })
export const complaintList = (orderId: Id) =>
  request<Reply<DesignMessage[]>>({ url: path`/design/app/orderMessage/complaintList/${orderId}` })
export const replyMessage = (message: DesignMessage) =>
  request({ url: '/design/app/orderMessage/replyMessage', method: 'post', data: message, adds: message })
export const getReplyList = (orderId: Id) =>
  request<Reply<DesignReply[]>>({ url: path`/design/app/orderReply/getReplyList/${orderId}` })
export const addReplyList = (replies: DesignReply[]) =>
  request({ url: '/design/app/orderReply/addReplyList', method: 'post', data: replies, replaces: true })
export const estimateOrder = (orderId: Id) =>
  request<Reply<EvaluatedOrder>>({ url: path`/design/app/estimate/order/${orderId}` })
export const estimateSave = (estimate: Partial<DesignOrderEstimate>) =>
  request({ url: '/design/app/estimate/save', method: 'post', data: estimate })
export const returnOrder = (sale: Partial<DesignOrderSale>) =>
  request({ url: '/design/app/orderSale/returnOrder', method: 'post', data: sale })
export const getBillList = (query: object) => dataOf(designOrderApi.getBillList(query))
export const getBillTotal = (query: object) => dataOf(designOrderApi.getBillTotal(query))
