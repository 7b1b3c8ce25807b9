/*
 * Gathers the calls that service order screens work with: it passes on functions that live in
 * other API modules and adds its own for item materials, quota rows, companies and regions. Each
 * function defined here only describes a call and hands it to `request`, so no state is kept
 * between calls. Filters travel as `params`, a written line as `data`, and an id inside a URL goes
 * through the `path` tag. A name that is passed on stays the same function as in its home module,
 * so a change there reaches the importers of both.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import type { ApprovalDetail } from './approvalApi'
import type { Dept } from './deptApi'
import type { CustomerAddress } from './mallApi'
import type { QuoteLine } from './serviceOrderItemApi'

export { cannlServiceOrder, getApprovalItemList, getApprovalList, listApproval } from './approvalApi'
export { listNoCheckScope } from './customerApi'
export { listArea } from './deptApi'
export { updateOpformApproval } from './opFormApi'
export { serviceOrderList } from './productQuotaApi'
export { getServiceOrderItemList, taxRateChange } from './serviceOrderItemApi'
export {
  addCommon,
  addKhCommon,
  addOne,
  cancel,
  distribution,
  getApproveUserList,
  getService,
  listCustomerCommon,
  listDirectorCommon,
  listRegionCommon,
  listServiceAll,
  listServiceOne,
  listServiceOneCustomer,
  listServiceOneDirector,
  listServiceOneKf,
  listServiceOneRegion,
  listUserByXmz,
  listcommon,
  offerPriceApproval,
  serviceApprovalItemAgree,
  serviceApprovalItemDisagree,
} from './serviceShopCartApi'
export { uploadResources } from './userApi'

export interface QuotaCompany {
  id: Id
  name?: string
}

/**
 * Keyed by `deptId`, unlike the company above it: company `id` 7 may hold a child with `deptId` 12
 * and `parentId` 7. Code that walks both levels has to read two different key names.
 */
interface QuotaDept {
  deptId: Id
  /** The company's `id`. */
  parentId?: Id
  name?: string
}

/** A row of the region's or the customers' quota library. */
export interface Quota {
  id: Id
  companyId?: Id
  professionType?: string
  subjectNo?: string
  subjectName?: string
  productName?: string
  computeRule?: string
  brand?: string
  specification?: string
  jobContent?: string
  unit?: string
  status?: string
  remark?: string
  customerNameList?: string[]
  /**
   * Prices and `num` may each be missing; arithmetic on a missing one yields NaN, so give it a
   * default first.
   */
  mainMaterialPrice?: number
  assistMaterialPrice?: number
  laborUnitPrice?: number
  comprehensiveUnitPrice?: number
  num?: number
  totalPrice?: number
}

/**
 * The whole line serves as `adds` too, where `addWorksignin` names just the fields that stay equal
 * between two tries. Here a change to any field of the line changes `adds` as well.
 */
export const addOrderItemMaterial = (line: Partial<QuoteLine>) =>
  request({
    url: '/business/serviceorderitemmaterial/addOrderItemMaterial',
    method: 'post',
    data: line,
    adds: line,
  })
export const delServiceorderitemmaterialUseRole = (materialId: Id) =>
  request({ url: path`/business/serviceorderitemmaterial/del/${materialId}`, method: 'delete' })
export const getApprovalDetail = (query: object) =>
  request<Reply<ApprovalDetail>>({ url: '/business/approval/getApprovalDetail', params: query })
export const getUseBusMaterialProductList = (query: object) =>
  request({ url: '/business/serviceorderitemmaterial/getUseBusMaterialProductList', params: query })
export const getUseBusMaterialRegionList = (query: object) =>
  request({ url: '/business/serviceorderitemmaterial/getUseBusMaterialRegionList', params: query })
export const listBuscompany = (query: object) =>
  request<Paged<QuotaCompany>>({ url: '/quota/buscompany/list', params: query })
/**
 * `children` can be absent or null as well as empty, so fall back to an empty list before looping
 * over it.
 */
export const listBuscompanyAndDept = (query: object) =>
  request<Paged<QuotaCompany & { children?: QuotaDept[] | null }>>({
    url: '/quota/buscompany/listAndDept',
    params: query,
  })
export const listByCustomerId = (customerId: Id) =>
  request<Paged<CustomerAddress>>({ url: path`/opproduct/opcustomeraddress/listByCustomerId/${customerId}` })
/**
 * Can be called without a filter. The answer is typed as a plain `Reply` holding an array, not as
 * a page of rows.
 */
export const listRegion = (query: object = {}) =>
  request<Reply<Dept[]>>({ url: '/system/dept/listRegion', params: query })
export const listSelect = (query: object) =>
  request({ url: '/business/materialCategory/listSelect', params: query })
/**
 * Shares its row type with `serviceOrderList3`, and `Quota` has no field that names the library,
 * so the caller must remember which call a row came from.
 */
export const serviceOrderList2 = (query: object) =>
  request<Paged<Quota>>({ url: '/quota/busproviderquotadept/serviceOrderList', params: query })
export const serviceOrderList3 = (query: object) =>
  request<Paged<Quota>>({ url: '/quota/buscustomerquotacustomer/serviceOrderList', params: query })
export const serviceTypeList = () =>
  request<Paged<{ articleId: Id; title?: string }>>({ url: '/business/qelAd/serviceTypeList' })
/**
 * Wants a complete `QuoteLine`, where adding accepts a partial one. The URL carries no id, so the
 * body alone tells which line is meant.
 */
export const updateServiceorderitemmaterialUseRole = (line: QuoteLine) =>
  request({ url: '/business/serviceorderitemmaterial/update', method: 'put', data: line })
