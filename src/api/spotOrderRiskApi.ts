import { recordSet } from './recordSet'
import type { SiteControlItem } from './siteControlItem'

export type SpotOrderRisk = SiteControlItem

export const {
  listSpotorderrisk,
  getSpotorderrisk,
  addSpotorderrisk,
  updateSpotorderrisk,
  delSpotorderrisk,
} = recordSet<SpotOrderRisk>()('/spot/spotorderrisk', 'Spotorderrisk')
