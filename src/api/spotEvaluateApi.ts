import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotEvaluate {
  id: Id
  /** The kind and the id of the site record that the comment is about. */
  type?: string
  typeId?: Id
  evaluateType?: string
  feedback?: string
  date?: string
  roleName?: string
}

export const { listSpotevaluate, getSpotevaluate, addSpotevaluate, updateSpotevaluate, delSpotevaluate } =
  recordSet<SpotEvaluate>()('/spot/spotevaluate', 'Spotevaluate')
