import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** Binds a worker to a spot order. */
export interface SpotOrderWork {
  id: Id
  spotOrderId?: Id
  workerName?: string
  phone?: string
  /** The label of the worker's position and the name of the trade, as they are shown. */
  position?: string
  work?: string
  idNo?: string
  address?: string
  /** The worker's signature as a picture, under the declaration at `needSignatureFile`. */
  qianming?: string
  needSignatureFile?: string
}

/** The binding as the server prepares it for a worker, with the order that it is about. */
export interface PreparedBinding extends SpotOrderWork {
  projectCode?: string
  projectName?: string
  projectAddress?: string
  companyName?: string
  baileeName?: string
  baileePhone?: string
  /** Whether the worker is bound to the order already. */
  bindingBoolean?: boolean
}

export const {
  listSpotorderwork,
  getSpotorderwork,
  addSpotorderwork,
  updateSpotorderwork,
  delSpotorderwork,
} = recordSet<SpotOrderWork>()('/spot/spotorderwork', 'Spotorderwork')

/** The signed-in worker's own record for the order. */
export const getBySpotOrderId = (query: { spotOrderId: Id }) =>
  request<Reply<PreparedBinding>>({ url: '/spot/spotorderwork/spotOrderId', params: query })
