/*
 * Covers a customer's inquiry from its entry through distribution and cancelling to the approval
 * of the quote, all under `/business/service`. `orders` builds the paged lists and `send` the
 * changes, where each call picks its method; both have to stand above the exports, which call them
 * while the module loads. Some exports differ from their path, as `listServiceOneKf` asks for
 * `listonekf`, so renaming one must leave the quoted text alone. Rows are `ServiceOrder`s, whose
 * `orderCategory` may be 2 or "2" and needs converting before a strict comparison.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet, type Approver, type Decision, type Submission } from './approvalSets'
import type { CustomerAddress } from './mallApi'
import { recordSet } from './recordSet'

interface Contact {
  userName?: string
  phonenumber?: string
}

/** A customer's inquiry, from the demand to the quote. */
export interface ServiceOrder {
  orderId: Id
  orderCode?: string
  orderName?: string
  /** 1 service and product, 2 repair, 3 brand service, 4 brand product. */
  orderCategory?: number | string
  /** The brand service, or the kind of repair. */
  type?: Id
  /** "0" new, "1" in progress, "2" and "3" quoted, "9" cancelled. */
  status?: string
  /** "0" customer service, "2" quote in approval, "5" quote released, "6" the area acts for the region. */
  handleNode?: string
  customerId?: Id
  /**
   * May be null as well as missing, like `opCustomerAddress`, so a test for `undefined` alone is
   * not enough.
   */
  addressId?: Id | null
  startTime?: string
  serviceTime?: string
  duration?: number
  demand?: string
  fileUrl?: string
  imageUrl?: string
  drawingUrl?: string
  videoUrl?: string
  /** The products in question, as JSON text. */
  productList?: string | null
  price?: number
  quotation?: string
  schedule?: string
  cancelReason?: string
  cancelTime?: string
  remark?: string
  remark1?: string
  remark2?: string
  remark3?: string
  regionDeptId?: Id
  areaDeptId?: Id
  directorId?: Id
  directorName?: string
  regionDept?: { deptName?: string }
  areaDept?: { deptName?: string }
  opCustomerAddress?: CustomerAddress | null
  service?: Contact
  baoJiaRen?: Contact
  busCustomer?: { companyName?: string; baileeName?: string; baileePhone?: string }
}

/**
 * `Query` is open by default, so misspelt filters pass the compiler; a list that names a type, as
 * `listServiceAll` does, has its filters checked.
 */
const orders =
  <Query extends object = object>(list: string) =>
  (query: Query) =>
    request<Paged<ServiceOrder>>({ url: `/business/service/${list}`, params: query })
/**
 * Bodies default to parts of a `ServiceOrder`. Calls that carry something else, such as a decision
 * or a submission, have to name its type, or the compiler would hold them to the order's fields.
 * `send('put', 'cancel')` puts its body to `/business/service/cancel`.
 */
const send =
  <Body extends object = Partial<ServiceOrder>>(method: 'post' | 'put', step: string) =>
  (body: Body) =>
    request({ url: `/business/service/${step}`, method, data: body })

export const { listService, getService, addService, updateService, delService } = recordSet<ServiceOrder>()(
  '/business/service',
  'Service',
)

export const addCommon = send('post', 'addCommon')
export const addCustomerShopCart = send<object>('post', 'addCustomerShopCart')
export const addKhCommon = send('post', 'addKhCommon')
export const addOne = send('post', 'addone')
export const cancel = send('put', 'cancel')
/**
 * `customerShopApprovalAgree` and `serviceApprovalItemAgree` take the same `Decision` body but go
 * to different addresses, so mixing them up would pass the type check.
 */
export const customerShopApprovalAgree = send<Decision>('post', 'customerShopApprovalAgree')
export const customerShopApprovalDisagree = send<Decision>('post', 'customerShopApprovalDisagree')
export const customerShopCartApproval = send<Submission>('put', 'customerShopCartApproval')
export const distribution = send('post', 'distribution')
export const distributionRegion = send('post', 'distributionRegion')
/**
 * Takes only the list of approvers from the set; submitting and deciding go through the calls
 * built with `send`.
 */
export const { getApproveUserList } = approvalSet('/business/service')
export const listCustomerCommon = orders('listCustomerCommon')
export const listCustomerShopCart = orders('listCustomerShopCart')
export const listDirectorCommon = orders('listDirectorCommon')
export const listRegionCommon = orders('listRegionCommon')
/**
 * Filters by the company's name or the bailee's name and phone, the fields of `busCustomer`. It
 * asks for `/listAll`, while `listService` asks for `/list`.
 */
export const listServiceAll = orders<NonNullable<ServiceOrder['busCustomer']>>('listAll')
export const listServiceOne = orders('listone')
export const listServiceOneCustomer = orders('listServiceOneCustomer')
export const listServiceOneDirector = orders('listServiceOneDirector')
export const listServiceOneKf = orders('listonekf')
export const listServiceOneRegion = orders('listServiceOneRegion')
/** The users of a project group, as a bare list without an envelope. */
export const listUserByXmz = (deptId: Id) =>
  request<(Approver & { deptId?: Id })[]>({ url: path`/business/service/listUserByXmz/${deptId}` })
export const listcommon = orders('listcommon')
/**
 * Submissions are puts, here and in `customerShopCartApproval`, while the decisions are posts.
 */
export const offerPriceApproval = send<Submission>('put', 'offerPriceApproval')
export const saveCustomerShopCart = send<object>('post', 'saveCustomerShopCart')
export const serviceApprovalItemAgree = send<Decision>('post', 'serviceApprovalItemAgree')
export const serviceApprovalItemDisagree = send<Decision>('post', 'serviceApprovalItemDisagree')
