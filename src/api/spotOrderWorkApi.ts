import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** Binds a worker to a spot order. */
export interface SpotOrderWork {
  id: Id
  spotOrderId?: Id
  workerName?: string
  phone?: string
  position?: string
  work?: string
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
  request<Reply<SpotOrderWork>>({ url: '/spot/spotorderwork/spotOrderId', params: query })
