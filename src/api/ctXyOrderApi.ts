/*
 * Sends the requests for the contract orders of downstream parties. The usual record calls and the
 * approval calls come from shared factories, both given the same base path `/contract/ctxyorder`.
 * The rest are single requests under that path, and those under `subtraction` carry the same
 * `CtXyOrder` type as the orders themselves. Ids in a URL go through the `path` tag, while queries
 * travel as `params` and records as `data`.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { CtOrder } from './ctOrderApi'
import type { CtXySignContract } from './ctXySignContractApi'
import type { PartnerCompany } from './providerApi'
import { recordSet } from './recordSet'

/** A downstream party's contract order. */
export interface CtXyOrder extends CtOrder {
  /** "1" without agreed contract, "2" for the party to sign, "3" for the platform to sign, "4" signed. */
  status?: string
  /** The approval of the contract. */
  state?: string
  /** "1" service provider, "2" supplier. */
  xyType?: string
  xyId?: Id
  xyCompanyName?: string
  xyContactName?: string
  xyContactPhone?: string
  busServiceProvider?: PartnerCompany
  busSupplier?: PartnerCompany
  /** "1" new order, "2" change. */
  addType?: string
  orderCreatedTime?: string
  orderOrderPrice?: number
  orderPayPrice?: number
  projectId?: Id
  projectDirectorName?: string
  projectDirectorPhone?: string
  signContractId?: Id
  signContractUrl?: string
  ctXySignContract?: CtXySignContract
  /** The copies that the party and the platform have signed. */
  xySignContractUrl?: string
  gsSignContractUrl?: string
}

export const { listCtxyorder, getCtxyorder, addCtxyorder, updateCtxyorder, delCtxyorder } =
  recordSet<CtXyOrder>()('/contract/ctxyorder', 'Ctxyorder')
/**
 * `ctXyOrderSubtractionApi` and `customerApi` export these same four names for other base paths,
 * so a module that needs two of them must rename or import by namespace.
 */
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/contract/ctxyorder')

/**
 * Takes a partial order, so the compiler does not report a field that is left out.
 */
export const addSubtraction = (order: Partial<CtXyOrder>) =>
  request({ url: '/contract/ctxyorder/subtraction/add', method: 'post', data: order })
export const getCtOrderInfo = (id: Id) => request({ url: path`/contract/ctxyorder/getCtOrderInfo/${id}` })
export const getListByContractId = (contractId: Id) =>
  request({ url: path`/contract/ctxyorder/getListByContractId/${contractId}` })
export const getSubtraction = (id: Id) =>
  request<Reply<CtXyOrder>>({ url: path`/contract/ctxyorder/subtraction/${id}` })
export const listSubtraction = (query: object) =>
  request<Paged<CtXyOrder>>({ url: '/contract/ctxyorder/subtraction/list', params: query })
export const relateContract = (record: object) =>
  request({ url: '/contract/ctxyorder/relateContract', method: 'post', data: record })
