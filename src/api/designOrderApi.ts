import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { User } from './authApi'
import type { DesignOption } from './designAppApi'
import type { DesignOrderSale } from './designOrderSaleApi'
import { recordSet } from './recordSet'

/** A chosen option as an order keeps it: its figures are those of the order's own tier. */
export interface StoredDesignOption extends DesignOption {
  /** The first-level category, and the area that was entered for it. */
  oneLvId: Id
  area?: string | number
}

/** An extra service that an order holds; everything else about it stands in the catalogue. */
export interface StoredDesignService {
  serviceMoreId: Id
  startTime?: string
  endTime?: string
}

/** A design order. Its codes arrive as numbers or as text. */
export interface DesignOrder {
  id: Id
  code?: string
  name?: string
  address?: string
  buildContent?: string
  mainData?: string
  /** 1 normal, 2 urgent. */
  type?: string | number
  /** 0 saved, 1 placed; the server sets the later ones. */
  status?: string | number
  totalPrice?: number
  projectTeamName?: string
  projectContactName?: string
  projectContactTel?: string
  createBy?: string
  createTime?: string
  orderTime?: string
  receiveTime?: string
  startDesignTime?: string
  expectCompleteTime?: string
  predictCompleteTime?: string
  actualCompleteTime?: string
  /** What the designer proposes and the project group confirms. */
  designStartDesignTime?: string
  designPredictCompleteTime?: string
  designUserId?: Id
  designUserName?: string
  chargebackStatus?: string | number
  isComplaint?: string | number
  isEvaluate?: string | number
  /** The chosen design categories and extra services in one text each. */
  categoryName?: string
  serviceName?: string
  designedList?: StoredDesignOption[]
  busDesignOrderServiceMoreList?: StoredDesignService[]
}

/** The orders that wait before a new one, and when that would be done. */
export interface DesignQueue {
  queueCnt?: number
  predictCompleteTime?: string
}

/** The signed-in user's project group. */
export interface DesignTeam {
  name?: string
  concatName?: string
  concatPhone?: string
}

/** A page of bills: `total` is their amount in all, `data.total` their number. */
export interface DesignBills {
  total?: number
  data?: { list?: DesignOrder[]; total?: number }
}

export interface DesignBillTotal {
  price?: number
  typeNum?: number
  typeNum1?: number
  typeNum2?: number
}

export const { listOrder, getOrder, addOrder, updateOrder, delOrder } = recordSet<DesignOrder>()(
  '/design/order',
  'Order',
)
export const getCode = () => request({ url: '/design/order/getCode' })
export const addBusDesignOrder = (order: Partial<DesignOrder>) =>
  request({ url: '/design/order/addBusDesignOrder', method: 'post', data: order })
export const editOrder = (order: Partial<DesignOrder>) =>
  request({ url: '/design/order/editOrder', method: 'post', data: order })
export const getBusDesignOrder = (id: Id) =>
  request<Reply<DesignOrder>>({ url: path`/design/order/getOrderInfo/${id}` })
export const getOrderExtendInfo = () =>
  request<Reply<DesignQueue>>({ url: '/design/order/getOrderExtendInfo' })
export const getTeamInfoVo = () => request<Reply<DesignTeam>>({ url: '/design/order/getTeamInfoVo' })
export const getDesignQueueVo = (id: Id) => request({ url: path`/design/order/getDesignQueueVo/${id}` })
export const pass = (id: Id) => request({ url: path`/design/order/pass/${id}`, changes: true })
export const passOrder = (order: object) =>
  request({ url: '/design/order/passOrder', method: 'put', data: order })
/** The project group accepts the dates that the designer proposed. */
export const projectSubmitPredictCompleteTime = (order: Pick<DesignOrder, 'id'>) =>
  request({ url: '/design/order/projectSubmitPredictCompleteTime', method: 'post', data: order })
export const designSubmitPredictCompleteTime = (order: object) =>
  request({ url: '/design/order/designSubmitPredictCompleteTime', method: 'post', data: order })
export const updateOrderPredictCompleteTimeAndStartDesignTime = (order: object) =>
  request({
    url: '/design/order/updateOrderPredictCompleteTimeAndStartDesignTime',
    method: 'post',
    data: order,
  })
export const updateOrderTimeAndStatus = (order: object) =>
  request({ url: '/design/order/updateOrderTimeAndStatus', method: 'put', data: order })
export const getBillList = (query: object) =>
  request<Reply<DesignBills>>({ url: '/design/order/getBillList', method: 'post', data: query })
export const getBillTotal = (query: object) =>
  request<Reply<DesignBillTotal>>({ url: '/design/order/getBillTotal', method: 'post', data: query })
export const addReturnOrder = (sale: Partial<DesignOrderSale>) =>
  request({ url: '/design/orderSale/addReturnOrder', method: 'post', data: sale })
export const getDesignerList = () => request<Reply<User[]>>({ url: '/system/user/getDesignerList' })
export const getUserInfo = () => request<Reply<User>>({ url: '/system/user/getUserInfo' })
export const getUserInfoByUserId = (userId: Id) =>
  request<Reply<User>>({ url: path`/system/user/getUserInfoByUserId/${userId}` })
