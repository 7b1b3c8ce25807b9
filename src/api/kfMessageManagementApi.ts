import type { Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import type { Candidates } from './approvalSets'
import type { BidParty } from './bidOrderSubApi'
import type { Project } from './projectGzApi'
import { recordSet } from './recordSet'

type MessageProject = Project & { settleStatus?: string; warrantyStatus?: string }

/** A customer's feedback or bad review, and how it is followed up. */
export interface KfMessage {
  id: Id
  /** "1" bad review of an order, "2" feedback. */
  type?: string
  date?: string
  baileeName?: string
  baileePhone?: string
  companyName?: string
  projectId?: Id
  /** How far the matter has been passed up, "1" to "11". */
  kfStatus?: string
  /** "1" in progress, "2" ended by the customer. */
  khStatus?: string
  feedback?: string
  timeout?: string
  distanceDateTime?: string
  /** The projects that the message may be about; only with a single message. */
  busProjectList?: MessageProject[] | null
  opOrderEvaluate?: {
    syntheticScore?: number
    qualityScore?: number
    attitudeScore?: number
    effectScore?: number
  }
}

export const {
  listKfmessagemanagement,
  getKfmessagemanagement,
  addKfmessagemanagement,
  updateKfmessagemanagement,
  delKfmessagemanagement,
} = recordSet<KfMessage>()('/kf/kfmessagemanagement', 'Kfmessagemanagement')

export const busProjectList = (query: object = {}) =>
  request<Paged<MessageProject>>({ url: '/kf/kfmessagemanagement/busProjectList', params: query })
export const complaintlist = (query: object) =>
  request<Reply<BidParty[]>>({ url: '/kf/kfmessagemanagement/complaintlist', params: query })
export const getApproveUserList = (query: object) =>
  request<Candidates>({ url: '/kf/kfmessagemanagement/getApproveUserList', params: query })
export const getMyFinishProjectList = () =>
  request<Reply<Project[]>>({ url: '/kf/kfmessagemanagement/getMyFinishProjectList' })
/** Ends the customer's feedback; `managementClose2` closes the service with the return visit. */
export const managementClose = (message: Partial<KfMessage>) =>
  request({ url: '/kf/kfmessagemanagement/close', method: 'put', data: message })
export const managementClose2 = (message: Partial<KfMessage>) =>
  request({ url: '/kf/kfmessagemanagement/close2', method: 'put', data: message })
export const orderlist = (query: object = {}) =>
  request<Paged<unknown>>({ url: '/kf/kfmessagemanagement/orderlist', params: query })
