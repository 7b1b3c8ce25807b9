import { recordSet } from './recordSet'
import type { SiteRecord } from './siteRecord'

export type SpotOrderEhsControl = SiteRecord

export const {
  listSpotorderehscontrol,
  getSpotorderehscontrol,
  addSpotorderehscontrol,
  updateSpotorderehscontrol,
  delSpotorderehscontrol,
} = recordSet<SpotOrderEhsControl>()('/spot/spotorderehscontrol', 'Spotorderehscontrol')
