/*
 * Reads and writes the evaluations of spot orders: `recordSet` supplies the common calls, and one
 * more finds an evaluation through its order.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface SpotOrderEvaluate {
  id: Id
  spotOrderId?: Id
  projectId?: Id
  content?: string
  qualityScore?: number
  attitudeScore?: number
  effectScore?: number
  syntheticScore?: number
  img01?: string
  img02?: string
  img03?: string
  img04?: string
  img05?: string
}

export const {
  listSpotorderevaluate,
  getSpotorderevaluate,
  addSpotorderevaluate,
  updateSpotorderevaluate,
  delSpotorderevaluate,
} = recordSet<SpotOrderEvaluate>()('/spot/spotorderevaluate', 'Spotorderevaluate')

/**
 * Expects the order's id, not the evaluation's own, and answers one record instead of a page.
 */
export const getSpotorderevaluateBySpotOrderId = (spotOrderId: Id) =>
  request<Reply<SpotOrderEvaluate>>({ url: path`/spot/spotorderevaluate/spotOrderId/${spotOrderId}` })
