/*
 * Gives the shop screens their server calls and the shapes of what goes out and comes back. A
 * purchase can run from `search` and `productById` through `addCart` and `getCart` to `addOrder`,
 * whose `PlacedOrder` tells by its `type` what has to follow. Sub-orders are then read, confirmed,
 * cancelled and evaluated. The calls keep no state between them, so ids must be carried from one
 * reply to the next request by the caller. Except for `getRulesList`, which unwraps the data, they
 * return what the request helper returns.
 */
import type { WeChatOrder } from '@/platform/payment'
import { path, type Id } from '@/utils/path'
import { request, requestBinary, type Paged, type Reply } from '@/utils/request'
import type { UserExtend } from './authApi'
import type { Customer } from './customerApi'
import type { OpClassify } from './opClassifyApi'
import type { MaterialRow, OpOrderSub, OpOrderSubDetail } from './opOrderApi'
import type { OpProduct } from './opProductApi'
import type { OpSale } from './opSaleApi'

export { getArticleList2 as articleList } from './articleApi'
export { getOpenDict as getDict } from './dictApi'
export { getUserProfile } from './userApi'

/** What can be liked, with `updateStar`. */
export interface Likeable {
  /**
   * The id of the liked record itself, which `updateStar` expects as `dataId`.
   */
  id: Id
  starNum?: number
  /** Whether the signed-in user likes it. */
  starWhether?: boolean
}

/** A product as the lists show it. */
export interface ProductRow extends Likeable {
  name?: string
  mainImgUrl?: string
  isPromotion?: number
  promotionCityList?: string[]
  /**
   * This price and the promotion price are text, unlike the numeric `saleCost` of a cart line, so
   * they are not ready for arithmetic.
   */
  rangePrice?: string
  promotionPrice?: string
  promotionWord?: string
  syntheticScore?: number
  /** Whether the signed-in user follows it. */
  attention?: boolean
  salesVolumes?: number
}

/** What a customer writes about an order, with up to five pictures. */
interface Review {
  orderId?: Id
  subOrderId?: Id
  /** None where the whole sub-order is meant. */
  orderSubDetailId?: Id | null
  content?: string
  /**
   * The pictures are five separate fields, not an array, so a form that keeps a list has to spread
   * it over `img01` to `img05` and gather it again when reading.
   */
  img01?: string
  img02?: string
  img03?: string
  img04?: string
  img05?: string
}

export interface Recommendation extends Likeable, Review {
  title?: string
  productSearchVos?: ProductRow[]
}

export interface CartLine {
  id: Id
  productId?: Id
  productBrandId?: Id
  productBrandDetailId?: Id
  productName?: string
  productBrandName?: string
  productBrandImgUrl?: string
  model?: string
  color?: string
  mainImgUrl?: string
  materialProductId?: Id
  /** "1" a standard product, "2" a customised line, which has the tax, the rows and the whole price. */
  serviceType?: string
  type?: string
  num?: number
  minNum?: number
  unit?: string
  saleCost?: number
  totlaSaleCost?: number
  taxes?: number
  taxRate?: number
  /**
   * The rows of a customised line; a standard product does without them, so check `serviceType` or
   * the field itself before reading.
   */
  opCartDetails?: MaterialRow[]
  schedule?: string
  serviceOrderId?: Id
  customerAddressId?: Id
  timeInterval?: number
}

/** What the two purchase documents of an order say beside the order itself. */
type PurchaseText =
  | `customer${'Address' | 'ContactsName' | 'ContactsPhone'}3`
  | `supply${'Name' | 'Address' | 'ContactsName' | 'ContactsPhone'}`
  | `signing${'Time' | 'City' | 'Area'}`
  | `party${'A' | 'B'}${'' | 'BusinessEntity' | 'Address' | 'ContactsName' | 'ContactsEmail' | 'ContactsPhone'}`
  | `project${'Name' | 'Address'}`
  | `planned${'Entry' | 'Completion'}Time`

/** An order just placed or confirmed, as its confirmation form and its purchase documents show it. */
export interface PlacedOrder extends Partial<Record<PurchaseText, string>> {
  /**
   * Besides the fields below, `PurchaseText` adds optional text fields whose names are built from
   * combinations. `party`, two letters and six endings give twelve of them, from `partyA`, with
   * the empty ending, to `partyBContactsPhone`. Searching for such a full name does not find its
   * declaration.
   */
  orderId: Id
  /** 1 is paid at once, 2 needs a procurement order, 3 a procurement contract, 4 and 5 nothing more. */
  type?: string | number
  code?: string
  orderCode?: string
  orderPrice?: number
  productNames?: string
  customerName?: string
  customerAddress?: string
  /**
   * A third address, `customerAddress3`, comes from `PurchaseText`, so the three stand in two
   * declarations.
   */
  customerAddress2?: string
  customerContactsName?: string
  customerContactsPhone?: string
  duration?: string | number
  remoteServiceFee?: number
  remark?: string
  /** JSON text of the deadlines to choose from. */
  payDeadlineOp?: string
  payDeadline?: string
  payWay?: string
  expectedTime?: string | number
  serviceTime?: string
  serviceCharge?: number
  downPayment?: number
  completionPayment?: number
  warrantyPayment?: number
  /** HTML, as is `protocol2`. */
  protocol?: string
  protocol2?: string
  opOrderSubDetails?: OpOrderSubDetail[]
  msg?: string
}

/**
 * Serves both directions: `addOrderEvaluate` sends it, and `getOrderEvaluate` and
 * `getOrderSubInfo` answer lists of it. All scores are optional, so a reader must allow for a
 * missing one.
 */
export interface OrderEvaluation extends Review {
  customerName?: string
  createTime?: string
  bzhsgScore?: number
  xcwmsgScore?: number
  qualityScore?: number
  sgjdScore?: number
  fwbzhScore?: number
  attitudeScore?: number
  effectScore?: number
  syntheticScore?: number
}

/**
 * The third level of the region is called `areaId` and `areaName` here but `districtId` and
 * `districtName` in `Place`. Copying a looked-up place into an address therefore needs these
 * renamed, and `formattedAddress` turned into `address`; a plain spread would lose them unnoticed.
 */
export interface CustomerAddress {
  id: Id
  contactsName?: string
  contactsPhone?: string
  provinceId?: Id
  provinceName?: string
  cityId?: Id
  cityName?: string
  areaId?: Id
  areaName?: string
  address?: string
  latlon?: string
  sysUserId?: Id
  /** "1" for the default address. */
  isDefault?: string
  labelText?: string
}

/**
 * What `getAddressInfo` answers for a point. The longitude goes first, as in "113.2,23.1",
 * although the parameter in the address is called `latlon`.
 */
export interface Place {
  provinceId?: Id
  provinceName?: string
  cityId?: Id
  cityName?: string
  districtId?: Id
  districtName?: string
  formattedAddress?: string
  sysUserId?: Id
}

/** The signed-in user's customer record. */
export interface OwnCustomer extends Customer {
  busUserExtend?: UserExtend
  user?: { admin?: boolean }
  /** "1" with an annual framework agreement. */
  yearBox?: string
}

/**
 * Both lists may be null as well as absent, so a screen has to guard each of them before going
 * through it.
 */
export interface HomePage {
  /** `fileType` is "1" for a picture and "2" for a video. */
  banner?: { fileType?: string; fileUrl?: string; appJumpUrl?: string }[] | null
  message?: { message?: string }[] | null
}

/**
 * `type` may arrive as a number or as text, so a strict comparison with "0" needs a conversion
 * first.
 */
export interface CaseRow {
  id: Id
  title?: string
  excerpt?: string
  /** "0" for a video, whose address stands in `img`. */
  type?: string | number
  img?: string
}

export interface CaseDetail extends Likeable {
  title?: string
  coverImg?: string
  createTime?: string
  /** HTML. */
  content?: string
  productSearchVos?: ProductRow[]
}

/**
 * Rules form a tree through `parentId`. A screen starts with `getRulesList(0)` and passes the
 * `rulesId` of a chosen folder to the next call to go one level down.
 */
export interface Rule {
  rulesId: Id
  parentId?: Id
  rulesName?: string
  img?: string
  /** True for a folder. */
  isFile?: boolean
  fileUrl?: string
  /** HTML. */
  content?: string
}

/**
 * The capital in `SignInDay` belongs to the field name in the reply. Writing it as `signInDay`
 * here would still compile but read undefined.
 */
export interface SignInReport {
  /** Days signed in without a gap. */
  SignInDay?: number
  /** Points earned today. */
  integral?: number
  userReportList?: { gmtCreate: string }[]
}

export const classify = (query: object = {}) =>
  request<Reply<OpClassify[]>>({ url: '/app/classify', params: query })
export const hometoprodList = (query: object) =>
  request<Paged<ProductRow>>({ url: '/app/hometoprodList', params: query })
export const productById = (query: object) =>
  request<Reply<OpProduct>>({ url: '/app/productById', params: query })
/**
 * The products sit two levels down, at `relationList[i].opProduct`, and both levels may be
 * missing. `brandList` is added because `ProductRow` does not have it.
 */
export const getRelationList = (query: object) =>
  request<Reply<{ relationList?: { opProduct?: ProductRow & Pick<OpProduct, 'brandList'> }[] }>>({
    url: '/app/relationList',
    params: query,
  })
export const relationListByOpCart = () => request<Reply<ProductRow[]>>({ url: '/app/relationListByOpCart' })
export const recentlyOrder = (query: object = {}) =>
  request<Reply<{ customerName?: string; createdTime?: string }[]>>({
    url: '/app/recentlyOrder',
    params: query,
  })
export const getRecommendListPage = (query: object) =>
  request<Paged<Recommendation>>({ url: '/app/getRecommendListPage', params: query })
export const opbrandyearbox = () =>
  request<Paged<{ type?: string; fileUrl?: string }>>({ url: '/app/opbrandyearbox' })
/** The same call follows and unfollows, as `updateStar` gives a like and takes it back. */
export const addProductAttention = (product: { productId: Id }) =>
  request({ url: '/app/addProductAttention', method: 'post', data: product })
/**
 * The body does not say whether a like is wanted, only what it concerns. Sending the same call
 * twice therefore takes the first like back, so it must not be repeated blindly after a doubtful
 * reply.
 */
export const updateStar = (liked: { type: string; dataId: Id }) =>
  request({ url: '/app/updateStar', method: 'post', data: liked })
export const listAllBusproduct = (query: object = {}) =>
  request<Paged<{ id: Id; material?: { materialName?: string } }>>({
    url: '/business/busproduct/listAll',
    params: query,
  })

export const search = (query: object) => request<Paged<ProductRow>>({ url: '/app/search', params: query })
export const hotSearchList = (query: object) =>
  request<Paged<{ name: string }>>({ url: '/app/hotSearchList', params: query })
export const lastSearchList = (query: object) =>
  request<Paged<{ name: string }>>({ url: '/app/lastSearchList', params: query })
/**
 * The body is an array even for a single search, as in `[{ name: 'paint' }]`.
 */
export const addLastSearch = (searches: { name: string }[]) =>
  request({ url: '/app/addLastSearch', method: 'post', data: searches })

export const getCart = (query: object = {}) =>
  request<Reply<CartLine[]>>({ url: '/app/getCart', params: query })
/**
 * The line is handed over twice, as the body in `data` and as `adds`. Whoever reshapes the line
 * here has to change both together; `editCartList` passes no `adds`.
 */
export const addCart = (line: Partial<CartLine>) =>
  request({ url: '/app/addCart', method: 'post', data: line, adds: line })
export const addCartList = (lines: Partial<CartLine>[]) =>
  request({ url: '/app/addCartList', method: 'post', data: lines, adds: lines })
export const editCartList = (lines: Partial<CartLine>[]) =>
  request({ url: '/app/editCartList', method: 'post', data: lines })
/**
 * Names what to delete through query parameters, whereas `delCarts` puts its ids into the address.
 */
export const delCart = (query: object) => request({ url: '/app/delCart', method: 'delete', params: query })
export const delCarts = (ids: Id) => request({ url: path`/app/delCarts/${ids}`, method: 'delete' })

/**
 * The reply decides the next step. With type 1 the caller goes on to payment, with type 2 to
 * `addOrderProductProcurement`, with type 3 to `addOrderProcurementContract`, and with 4 or 5 it
 * is done. Since `type` may be a number or text, convert it before comparing.
 */
export const addOrder = (lines: object[]) =>
  request<Reply<PlacedOrder>>({ url: '/app/addOrder', method: 'post', data: lines })
/**
 * Answers a cart line, not a placed order, so there is no `orderId` to pay with in this reply.
 */
export const placeorderdirectly = (line: object) =>
  request<Reply<CartLine>>({ url: '/app/placeorderdirectly', method: 'post', data: line })
/**
 * Finds the existing orders that `addOrderthereare` can add lines to, so it comes first when the
 * customer extends an order.
 */
export const thereareorders = (query: object = {}) =>
  request<Reply<OpOrderSub[]>>({ url: '/app/thereareorders', params: query })
/** Adds the lines to the existing order that each of them names. */
export const addOrderthereare = (lines: object[]) =>
  request<Reply<PlacedOrder>>({ url: '/app/addOrderthereare', method: 'post', data: lines })
export const addOrderServiceForm = (form: object) =>
  request({ url: '/app/addOrderServiceForm', method: 'post', data: form })
export const addOrderProductProcurement = (procurement: object) =>
  request({ url: '/app/addOrderProductProcurement', method: 'post', data: procurement })
export const addOrderProcurementContract = (contract: object) =>
  request({ url: '/app/addOrderProcurementContract', method: 'post', data: contract })
/**
 * Uses `requestBinary` because the answer is a document and not the usual reply object. The
 * contract travels as query parameters here, while `addOrderProcurementContract` sends it as the
 * body.
 */
export const exportpdf = (contract: object) => requestBinary({ url: '/app/exportpdf', params: contract })

export const getOrderSubList = (query: object) =>
  request<Paged<OpOrderSub>>({ url: '/app/getOrderSubList', params: query })
/**
 * Brings the evaluations along with the sub-order, so a detail screen needs no second call to
 * `getOrderEvaluate`.
 */
export const getOrderSubInfo = (query: object) =>
  request<Reply<OpOrderSub & { opOrderEvaluateList?: OrderEvaluation[] }>>({
    url: '/app/getOrderSubInfo',
    params: query,
  })
/** The line, with the codes and the state of the orders it belongs to. */
export const getOrderSubDetailInfo = (query: object) =>
  request<
    Reply<
      OpOrderSubDetail &
        Pick<OpOrderSub, 'orderId' | 'orderCode' | 'subOrderCode' | 'status'> & { subOrderId?: Id }
    >
  >({ url: '/app/getOrderSubDetailInfo', params: query })
/**
 * A post without a body: the id travels in `params`. Moving it to `data` would change where the
 * server has to look for it.
 */
export const cancellationOrderSub = (subOrder: { id: Id }) =>
  request({ url: '/app/cancellationOrderSub', method: 'post', params: subOrder })
/**
 * Answers a `PlacedOrder` just as `addOrder` does, so the same choice by `type` applies after
 * confirming as after ordering.
 */
export const confirmOrderSub = (subOrder: { id: Id }) =>
  request<Reply<PlacedOrder>>({ url: '/app/confirmOrderSub', method: 'post', params: subOrder })
/**
 * The reply carries the sale as an `OpSale`, so a caller can take its data from there; the reply
 * of `editOpSale` has no such type.
 */
export const addOpSale = (sale: Partial<OpSale>) =>
  request<Reply<OpSale>>({ url: '/app/addOpSale', method: 'post', data: sale })
export const getOpSale = (query: object) => request<Reply<OpSale>>({ url: '/app/getOpSale', params: query })
export const editOpSale = (sale: Partial<OpSale>) =>
  request({ url: '/app/editOpSale', method: 'put', data: sale })
/**
 * For a review of the whole sub-order, `orderSubDetailId` stays empty; for a single line it holds
 * the id of that line.
 */
export const addOrderEvaluate = (evaluation: OrderEvaluation) =>
  request({ url: '/app/addOrderEvaluate', method: 'post', data: evaluation, adds: evaluation })
export const getOrderEvaluate = (query: object) =>
  request<Reply<OrderEvaluation[]>>({ url: '/app/getOrderEvaluate', params: query })
export const addRecommend = (recommendation: Partial<Recommendation>) =>
  request({ url: '/app/addRecommend', method: 'post', data: recommendation, adds: recommendation })

/** `max` is how many points may be deducted from the price. */
export const getIntegralRatio = (query: { orderPrice: number | string }) =>
  request<Reply<{ max?: number; busUserExtend?: UserExtend }>>({ url: '/app/integralRatio', params: query })
/**
 * `integral` is the number of points to deduct. Ask `getIntegralRatio` for the order price first:
 * if it answers a `max` of 300, the caller has to keep `integral` at 300 or less.
 */
export const updateOrderintegral = (deduction: { id: Id; integral: number }) =>
  request({ url: '/app/updateOrderintegral', method: 'post', data: deduction })
/**
 * Answers the WeChat order as an object, while `payPageByOrderId` answers a signed text. That text
 * must reach the payment service unchanged, or its signature no longer matches.
 */
export const appPay = (query: { orderId: Id }) =>
  request<Reply<WeChatOrder>>({ url: '/wxPay/appPay', params: query })
/** Answers the signed order text for the phone's payment service. */
export const payPageByOrderId = (query: { orderId: Id }) =>
  request<Reply<string>>({ url: '/aliPay/app/payPageByOrderId', params: query })

export const listOpcustomeraddress = (query: object = {}) =>
  request<Paged<CustomerAddress>>({ url: '/app/customerAddresslist', params: query })
export const getOpcustomeraddress = (id: Id) =>
  request<Reply<CustomerAddress>>({ url: path`/app/customerAddress/${id}` })
/**
 * Accepts a partial address because a new one has no `id` yet, though the type requires it.
 */
export const addOpcustomeraddress = (address: Partial<CustomerAddress>) =>
  request({ url: '/app/addCustomerAddress', method: 'post', data: address, adds: address })
export const updateOpcustomeraddress = (address: Partial<CustomerAddress>) =>
  request({ url: '/app/editCustomerAddress', method: 'put', data: address })
export const delOpcustomeraddress = (ids: Id) =>
  request({ url: path`/app/customerAddress/${ids}`, method: 'delete' })
/** `point` is the longitude and the latitude, joined with ",". */
export const getAddressInfo = (point: string) =>
  request<Reply<Place>>({ url: path`/amap/getAddressInfo?latlon=${point}` })

/**
 * `Partial` makes even `data` optional in the type, so callers must allow for a reply without a
 * customer record before reading from it.
 */
export const getCustomer = (query: object = {}) =>
  request<Partial<Reply<OwnCustomer>>>({ url: '/app/getCustomer', params: query })
export const getExtendAndOrder = (query: object = {}) =>
  request<Reply<{ score?: number; scoreRanking?: number; order?: number; orderRanking?: number }>>({
    url: '/app/getExtendAndOrder',
    params: query,
  })

export const homepagemanage = () => request<Reply<HomePage>>({ url: '/app/homepagemanage' })
export const caseList = (query: object = {}) =>
  request<Reply<{ id: Id; name?: string }[]>>({ url: '/app/caseList', params: query })
export const caseDataList = (query: object) =>
  request<Paged<CaseRow>>({ url: '/app/caseDataList', params: query })
export const caseDataById = (query: object) =>
  request<Reply<CaseDetail>>({ url: '/app/caseDataById', params: query })
/**
 * The reply has no row type here; `getRulesList` is the typed way to read a folder.
 */
export const rulesList = (query: object) => request({ url: '/app/rules/list', params: query })
export const rulesById = (query: { rulesId: Id }) =>
  request<Reply<Rule>>({ url: '/app/rules/byId', params: query })
/** The content of a folder, 0 being the topmost; the empty text where the server tells of none. */
export async function getRulesList(parentId: Id) {
  const { data } = await request<Partial<Reply<Rule[] | null>>>({
    url: path`/personalcenter/rules/list/${parentId}`,
  })
  // `??` replaces only null and undefined, so an empty folder still comes back as an array. The
  // text answer has no array methods such as `map`, so callers must tell the two apart before
  // going through the rules.
  return data ?? ''
}
/**
 * Shares its address with `userreportAdd`, and only the method separates them: leaving out `post`
 * there would no longer sign the user in.
 */
export const userreport = () => request<Reply<SignInReport>>({ url: '/app/userreport' })
/** Signs the user in for today. */
export const userreportAdd = () => request({ url: '/app/userreport', method: 'post' })

/**
 * `configValue` is text and may be missing, so a caller that needs a number or a list has to
 * convert it and have a fallback.
 */
export const getConfig = (key: string) =>
  request<Reply<{ configValue?: string }>>({ url: path`/app/getConfig/${key}` })
