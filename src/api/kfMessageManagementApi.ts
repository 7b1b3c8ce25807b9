import type { Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import type { Candidates } from './approvalSets'
import type { BidParty } from './bidOrderSubApi'
import type { Project } from './projectGzApi'
import { recordSet } from './recordSet'

type MessageProject = Project & { settleStatus?: string; warrantyStatus?: string }

/** Who is asked in turn: project group, area, region and deputy manager. */
type Level = 'xmz' | 'qyjl' | 'dqjl' | 'fz'

/** For each level the person asked, what customer service writes to them, and their reply. */
type LevelFields = Partial<
  Record<`${Level}UserId`, Id> & Record<`${Level}${'UserName' | 'ServiceRemark' | 'ServiceReply'}`, string>
>

/** A customer's feedback or bad review, and how it is followed up. */
export interface KfMessage extends LevelFields {
  id: Id
  /** "1" bad review of an order, "2" feedback. */
  type?: string
  date?: string
  baileeName?: string
  baileePhone?: string
  companyName?: string
  projectId?: Id
  /** The project, where a customer sends new feedback. */
  orderId?: Id
  projectCode?: string
  projectName?: string
  projectAddress?: string
  projectStatus?: string
  orderCode?: string
  /** How far the matter has been passed up, "1" to "11". */
  kfStatus?: number | string
  /** "1" in progress, "2" ended by the customer. */
  khStatus?: string
  /** As the customer has typed it, or as HTML once customer service has edited it. */
  feedback?: string
  /** What customer service answers, and what it notes of its return visit. */
  serviceReply?: string
  serviceRevisit?: string
  /** JSON: the parties complained about. */
  complaintObject?: string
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
