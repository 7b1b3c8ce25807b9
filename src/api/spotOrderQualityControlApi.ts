import { recordSet } from './recordSet'
import type { SiteRecord } from './siteRecord'

export type SpotOrderQualityControl = SiteRecord

export const {
  listSpotorderqualitycontrol,
  getSpotorderqualitycontrol,
  addSpotorderqualitycontrol,
  updateSpotorderqualitycontrol,
  delSpotorderqualitycontrol,
} = recordSet<SpotOrderQualityControl>()('/spot/spotorderqualitycontrol', 'Spotorderqualitycontrol')
