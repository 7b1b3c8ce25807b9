import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface SpotOrderDaily {
  id: Id
  spotOrderId?: Id
  dayLaborNum?: number
}

export const {
  listSpotorderdaily,
  getSpotorderdaily,
  addSpotorderdaily,
  updateSpotorderdaily,
  delSpotorderdaily,
} = recordSet<SpotOrderDaily>()('/spot/spotorderdaily', 'Spotorderdaily')

/** The number of day labourers that a new report starts from. */
export const getDayLaborNum = (query: { spotOrderId: Id }) =>
  request<Reply<number>>({ url: '/spot/spotorderdaily/getDayLaborNum', params: query })
