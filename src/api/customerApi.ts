import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet } from './approvalSets'
import { recordSet } from './recordSet'

export interface Customer {
  customerId: Id
  userId?: Id
  customerName?: string
  companyName?: string
  companyCode?: string
  baileeName?: string
  baileePhone?: string
  baileeJob?: string
  baileeEmail?: string
  dept?: { deptName?: string }
  registerPhone?: string
  registerAddress?: string
  contactsEmail?: string
  customerAddress?: string
  contactsName?: string
  contactsPhone?: string
  companyPhone?: string
  companyEmail?: string
  customerPhone?: string
  jobName?: string
  /** The ids of the regions where the customer wants service, joined with ",". */
  serviceRegion?: string
  /** A value of the dictionary `bus_customer_industry`. */
  industry?: string
  businessLicenseUrl?: string
  /** The legal person. */
  businessEntity?: string
  /** The power of attorney of the person who acts for the company. */
  wts?: string
  baileeCode?: string
  /** The identity card: the side with the portrait, and the one with the emblem. */
  baileeCodeUrl1?: string
  baileeCodeUrl2?: string
  depositBank?: string
  bankAccount?: string
  /** Whether the company has a super administrator, and "1" where it is this user. */
  hasSupper?: boolean
  isSuper?: string
  /** "0" for a company that may not order yet. */
  isPlaceOrder?: string
  /** Days of credit; several joined with "," while they are to be settled. */
  zhangqi?: string
}

export const { listCustomer, getCustomer, updateCustomer, delCustomer } = recordSet<Customer>()(
  '/business/customer',
  'Customer',
)
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/business/customer')

export const customerAudit = (record: object) =>
  request({ url: '/business/customer/audit', method: 'post', data: record })
export const customerRights = (record: object) =>
  request({ url: '/business/customer/rights', method: 'post', data: record })
export const customerTransference = (record: object) =>
  request({ url: '/business/customer/transference', method: 'post', data: record })
export const getCustomerByUserId = (userId: Id) =>
  request<Reply<Customer>>({ url: path`/business/customer/userId/${userId}` })
export const listCommonCustomer = (query: object) =>
  request<Paged<Customer>>({ url: '/business/customer/listCommon', params: query })
export const listCommonCustomerAll = (query: object) =>
  request({ url: '/business/customer/listCommonAll', params: query })
/** The customers under the signed-in one, all at once. */
export const listCustomerBySuper = (query: object = {}) =>
  request<Reply<Customer[]>>({ url: '/business/customer/listBySuper', params: query })
export const listNoCheckScope = (query: object = {}) =>
  request<Paged<Customer>>({ url: '/business/customer/listNoCheckScope', params: query })
export const updateCustomerAuth = (record: object) =>
  request({ url: '/business/customer/auth', method: 'post', data: record })
