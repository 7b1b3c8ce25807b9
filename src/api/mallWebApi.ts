import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import type { Recommendation } from './mallApi'
import type { OpSale } from './opSaleApi'

export {
  classify,
  hometoprodList,
  productById,
  getRelationList,
  recentlyOrder,
  getRecommendListPage,
  addProductAttention,
  updateStar,
  search,
  hotSearchList,
  lastSearchList,
  addLastSearch,
  getCart,
  addCart,
  addCartList,
  editCartList,
  delCart,
  delCarts,
  addOrder,
  placeorderdirectly,
  thereareorders,
  addOrderthereare,
  addOrderServiceForm,
  addOrderProductProcurement,
  addOrderProcurementContract,
  getOrderSubList,
  getOrderSubInfo,
  getOrderSubDetailInfo,
  cancellationOrderSub,
  confirmOrderSub,
  addOpSale,
  getOpSale,
  editOpSale,
  addOrderEvaluate,
  getOrderEvaluate,
  addRecommend,
  listOpcustomeraddress,
  getOpcustomeraddress,
  addOpcustomeraddress,
  updateOpcustomeraddress,
  delOpcustomeraddress,
  getAddressInfo,
  getCustomer,
  getExtendAndOrder,
  homepagemanage,
  caseList,
  caseDataList,
  caseDataById,
  getConfig,
} from './mallApi'

interface Comment {
  id: Id
  customerName?: string
  createTime?: string
  content?: string
  starNum?: number
}

/** `num` is how many comments the recommendation has in all. */
export interface RecommendationComment extends Comment {
  num?: number
  children?: Comment[]
}

export const exportpdf = (contract: object) =>
  request<ArrayBuffer>({ url: '/app/exportpdf', params: contract, responseType: 'blob' })
export const payPageByOrderId = (query: { orderId: Id }) =>
  request({ url: '/aliPay/web/payPageByOrderId', params: query })
export const getRecommendById = (query: { id: Id }) =>
  request<Reply<Recommendation>>({ url: '/app/getRecommendById', params: query })
export const getEvaluate = (recommendationId: Id) =>
  request<Paged<RecommendationComment>>({ url: path`/app/evaluate/${recommendationId}` })
export const addRecommendEvaluate = (comment: { recommendId: Id; content: string }) =>
  request({ url: '/app/addRecommendEvaluate', method: 'post', data: comment, adds: comment })
export const addRecommendEvaluateReply = (reply: object) =>
  request({ url: '/app/addRecommendEvaluateReply', method: 'post', data: reply, adds: reply })
export const getOpSaleByOrderSubId = (query: object) =>
  request<Reply<OpSale>>({ url: '/app/getOpSaleByOrderSubId', params: query })
