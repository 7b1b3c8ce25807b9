import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { recordSet } from './recordSet'

/** One party's part of awarded work on site. */
export interface SpotOrder {
  id: Id
  /** "1" upstream party, "2" and "3" executing party. */
  type?: string
  typeId?: Id
  projectId?: Id
  /** "0" repair, "1" renovation, "2" maintenance. */
  projectType?: string
  projectCode?: string
  projectName?: string
  projectAddress?: string
  contractAmount?: number
  headName?: string
  headPhone?: string
  /** "1" to start, "2" on site, "3" finished, "4" in warranty, "5" past it. */
  constructionStatus?: string
  /** "1" open, "2" settled. */
  settleStatus?: string
  /** "1" awaits its evaluation, "2" has one. */
  isEvaluate?: string
  /** How far a repair or maintenance visit has come. */
  wxStatus?: string
  /** The signed-in user's part in a visit: "1" does the work, "2" agrees to it, "3" sends the workers. */
  authorityType?: string
  /** When the visit is agreed, and how often one has been. */
  yuyueTime?: string
  yuyueNumber?: number
  /** How much time is left, as a text. */
  distanceDateTime?: string
  busProject?: { startTime?: string; endTime?: string }
  /** Why the order is given back. */
  sftdReason?: string
  /** The proposed time of the visit. */
  kfqryyTime?: string
  /** Another time that is proposed, and why: a code and a text. */
  kfqrbgTime?: string
  changeReason?: string
  changeReasonRemark?: string
  /** Why the visit is suspended, and why nobody could be met. */
  sfgqReason?: string
  sfyyycReason?: string
  /** Photos of the finished work, of its beginning and of its problems. */
  ysImgs?: string
  startphoto?: string
  problemphoto?: string
  /** Where the worker has checked in. */
  latitude?: number
  longitude?: number
  address?: string
}

export const { listSpotorder, getSpotorder, addSpotorder, delSpotorder } = recordSet<SpotOrder>()(
  '/spot/spotorder',
  'Spotorder',
)
export const updateSpotorder = (order: Partial<SpotOrder>) =>
  request({ url: '/spot/spotorder', method: 'put', data: order, replaces: true })

export const QRCode = (query: object) =>
  request<ArrayBuffer>({ url: '/spot/spotorder/QRCode', params: query, responseType: 'blob' })
/** The signed-in customer's orders. */
export const listSpotorder3 = (query: object) =>
  request<Paged<SpotOrder>>({ url: '/spot/spotorder/list3', params: query })
export const listSpotorderWorker = (query: object) =>
  request<Paged<SpotOrder>>({ url: '/spot/spotorder/listWorker', params: query })
/** The downstream orders of the order that `idQuery` names. */
export const listSpotorderxy = (query: Partial<SpotOrder> & { idQuery?: Id }) =>
  request<Paged<SpotOrder>>({ url: '/spot/spotorder/listxy', params: query })
export const listWorkerSginIn = (query: object) =>
  request<Paged<SpotOrder>>({ url: '/spot/spotorder/listWorkerSginIn', params: query })
/** The customer agrees to the visit that the order proposes. */
export const updateSpotorderCus = (order: Pick<SpotOrder, 'id'>) =>
  request({ url: '/spot/spotorder/cus', method: 'put', data: order })
export const updateSpotorderWorker = (order: Partial<SpotOrder>) =>
  request({ url: '/spot/spotorder/worker', method: 'put', data: order, replaces: true })
