/*
 * Builds the record calls under `/spot/spotorderquality`; rows share `SiteControlItem` with the
 * EHS and risk items.
 */
import { recordSet } from './recordSet'
import type { SiteControlItem } from './siteControlItem'

export const {
  listSpotorderquality,
  getSpotorderquality,
  addSpotorderquality,
  updateSpotorderquality,
  delSpotorderquality,
} = recordSet<SiteControlItem>()('/spot/spotorderquality', 'Spotorderquality')
