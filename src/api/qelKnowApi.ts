/*
 * Reads and edits records shaped as `Article` under `/business/qelKnow`.
 */
import type { Article } from './articleApi'
import { recordSet } from './recordSet'

export const { listQelKnow, getQelKnow, addQelKnow, updateQelKnow, delQelKnow } = recordSet<Article>()(
  '/business/qelKnow',
  'QelKnow',
)
