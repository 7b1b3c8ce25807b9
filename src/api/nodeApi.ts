import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A progress node that a project plan can hold. */
export interface ProgressNode {
  nodeId: Id
  name?: string
  /** Every plan holds it. */
  readonly?: boolean
  sort?: number
  /** What must be handed in for its acceptance. */
  busControlDataList?: { name: string }[]
}

/** A node of a plan, with the day on which it is to be accepted. */
export interface PlannedNode extends ProgressNode {
  acceptanceTime?: string
}

export const { listNode, getNode, addNode, updateNode, delNode } = recordSet<ProgressNode>()(
  '/business/node',
  'Node',
)

export const getNodeDataList = (query: object) =>
  request({ url: '/business/node/getNodeDataList', params: query })
export const listNodeNoPage = (query: object) =>
  request<Reply<ProgressNode[]>>({ url: '/business/node/listNoPage', params: query })
