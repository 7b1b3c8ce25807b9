/*
 * Builds the record calls under `/spot/spotorderrisk`, typed with the shared `SiteControlItem`
 * row.
 */
import { recordSet } from './recordSet'
import type { SiteControlItem } from './siteControlItem'

export const {
  listSpotorderrisk,
  getSpotorderrisk,
  addSpotorderrisk,
  updateSpotorderrisk,
  delSpotorderrisk,
} = recordSet<SiteControlItem>()('/spot/spotorderrisk', 'Spotorderrisk')
