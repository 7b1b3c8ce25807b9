import { recordSet } from './recordSet'
import type { SiteControlItem } from './siteControlItem'

export type SpotOrderQuality = SiteControlItem

export const {
  listSpotorderquality,
  getSpotorderquality,
  addSpotorderquality,
  updateSpotorderquality,
  delSpotorderquality,
} = recordSet<SpotOrderQuality>()('/spot/spotorderquality', 'Spotorderquality')
