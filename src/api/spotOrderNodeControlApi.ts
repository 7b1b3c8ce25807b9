import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import type { Bookkeeping } from './bookkeeping'
import type { PlannedNode } from './nodeApi'
import { recordSet } from './recordSet'

/** A party that may take part in an acceptance; `type` "1" service provider, "2" supplier, "3" worker. */
export interface NodeControlAddress {
  type?: string
  companyName?: string
  baileeName?: string
  baileePhone?: string
}

/** Somebody whom the confirming side brings along. */
export interface Attendee {
  name: string
  position: string
  mobile: string
  email: string
}

/** The acceptance of a progress node. */
export interface SpotOrderNodeControl extends Bookkeeping {
  id: Id
  spotOrderId?: Id
  /** "1" the project group's work for the customer, "2" a party's for the project group. */
  type?: string
  nodeName?: string
  planTime?: string
  xmzYuyueTime?: string
  /** "1" online, "2" on site. */
  xmzType?: string
  meetingNo?: string
  /** What the customer's side has booked. */
  kfYuyueTime?: string
  kfType?: string
  /** "1" booked, "2" confirmed, "3" handed in. */
  status?: string
  /** "1" not passed, "2" passed. */
  ysStatus?: string
  /** The papers to hand in: a JSON text of `{ name, fileUrl }`. */
  controlData?: string
  recordFile?: string
  spotAbarbeitungImg?: string
  defectImg?: string
  otherImportantImg?: string
  importantPartImg?: string
  certifieMaterialFile?: string
  defectAbarbeitungImg?: string
  defectAbarbeitungBoolean?: boolean
  nodecontrolAddress?: NodeControlAddress[]
  spotOrderNodecontrolUserList?: Attendee[]
}

/** Nothing where the order has no node plan. */
type Nodes = Partial<Reply<PlannedNode[]>>

export const {
  listSpotordernodecontrol,
  getSpotordernodecontrol,
  addSpotordernodecontrol,
  updateSpotordernodecontrol,
  delSpotordernodecontrol,
} = recordSet<SpotOrderNodeControl>()('/spot/spotordernodecontrol', 'Spotordernodecontrol')

/** The parties of the project, whatever their kind. */
export const getBusServiceProvider = (projectId: Id) =>
  request<Reply<NodeControlAddress[]>>({
    url: path`/spot/spotordernodecontrol/projectId?projectId=${projectId}`,
  })
/** The downstream contract order; `addType` "1" new order, "2" change order. */
export const getCtXyOrderBySpotOrderId = (spotOrderId: Id) =>
  request<Partial<Reply<{ addType?: string }>>>({
    url: path`/spot/spotordernodecontrol/ctXyOrder/${spotOrderId}`,
  })
/** The address of the schedule file. */
export const getJdFile = (spotOrderId: Id) =>
  request<Partial<Reply<string>>>({ url: path`/spot/spotordernodecontrol/spotOrder/jdFile/${spotOrderId}` })
export const getProjectAllNodeSelectList = (spotOrderId: Id) =>
  request<Nodes>({ url: path`/spot/spotordernodecontrol/spotOrderAll/${spotOrderId}` })
/** The nodes that are still open for booking. */
export const getProjectNodeSelectList = (spotOrderId: Id) =>
  request<Nodes>({ url: path`/spot/spotordernodecontrol/spotOrder/${spotOrderId}` })
/** The acceptances of the orders below the given one. */
export const listSpotordernodecontrol2 = (query: object) =>
  request<Paged<SpotOrderNodeControl>>({ url: '/spot/spotordernodecontrol/list2', params: query })
/** Passes a node of the customer's order, `updateYsStatus2` one of a downstream order. */
export const updateYsStatus = (control: Partial<SpotOrderNodeControl>) =>
  request({ url: '/spot/spotordernodecontrol/ysStatus', method: 'put', data: control })
export const updateYsStatus2 = (control: Partial<SpotOrderNodeControl>) =>
  request({ url: '/spot/spotordernodecontrol/ysStatus2', method: 'put', data: control })
