import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { CtOrder } from './ctOrderApi'
import { recordSet } from './recordSet'

/** A downstream party's contract order. */
export interface CtXyOrder extends CtOrder {
  status?: string
  projectId?: Id
  projectDirectorName?: string
  projectDirectorPhone?: string
  signContractId?: Id
  signContractUrl?: string
}

export const { listCtxyorder, getCtxyorder, addCtxyorder, updateCtxyorder, delCtxyorder } =
  recordSet<CtXyOrder>()('/contract/ctxyorder', 'Ctxyorder')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/contract/ctxyorder')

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
