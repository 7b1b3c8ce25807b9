/*
 * Record calls for daily report templates, built by `recordSet`, plus a separate list call whose
 * answer has no declared type.
 */
import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import { recordSet } from './recordSet'

/**
 * Declares just the id; other fields must be added here before typed code can read them.
 */
export interface SpotOrderDailyTemplate {
  id: Id
}

export const {
  listSpotorderdailytemplate,
  getSpotorderdailytemplate,
  addSpotorderdailytemplate,
  updateSpotorderdailytemplate,
  delSpotorderdailytemplate,
} = recordSet<SpotOrderDailyTemplate>()('/spot/spotorderdailytemplate', 'Spotorderdailytemplate')

export const listTemplate = (query: object) =>
  request({ url: '/spot/spotorderdailytemplate/listTemplate', params: query })
