import { path, type Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import { recordSet } from './recordSet'

export interface ApprovalStep {
  userName?: string
  status?: string
  remark?: string
  approvalTime?: string
}

/** One submission of a record, with the steps of its approvers. */
export interface Approval {
  approvalId: Id
  mainId?: Id
  /** What is approved, as a code of `bus_approval_type`. */
  type?: number | string
  name?: string
  status?: string
  /** The record as it was submitted, as JSON text. */
  attach?: string
  approvalItems?: ApprovalStep[]
}

/** An entry of the signed-in approver's list. */
export interface ApprovalItem {
  itemId: Id
  type?: number | string
  name?: string
  createTime?: string
  approvalTime?: string
  /** 0 pending, 1 agreed, 2 rejected. */
  itemStatus?: number | string
}

export interface ApprovalDetail extends Approval, ApprovalItem {
  content?: string
  remark?: string
  /** Only with the quote of an inquiry. */
  orderCategory?: number | string
}

export const { listApproval, getApproval, addApproval, updateApproval, delApproval } = recordSet<Approval>()(
  '/business/approval',
  'Approval',
)

export const MylistApproval = (query: object) => request({ url: '/business/approval/Mylist', params: query })
export const biddingWinApproval = (record: object) =>
  request({ url: '/business/approval/biddingWinApproval', method: 'put', data: record })
export const cannlServiceOrder = (approvalId: Id) =>
  request({ url: path`/business/approval/cannlServiceOrder/${approvalId}` })
export const getApprovalItemList = (query: object) =>
  request<Paged<ApprovalStep>>({ url: '/business/approval/getApprovalItemList', params: query })
export const getApprovalList = (query: object) =>
  request<Paged<ApprovalItem>>({ url: '/business/approval/getApprovalList', params: query })
export const { offerApproval } = approvalSet('/business/approval')
export const projectApproval = (record: object) =>
  request({ url: '/business/approval/projectApproval', method: 'put', data: record })
