import { recordSet } from './recordSet'
import type { SiteRecord } from './siteRecord'

export type SpotOrderRiskControl = SiteRecord

export const {
  listSpotorderriskcontrol,
  getSpotorderriskcontrol,
  addSpotorderriskcontrol,
  updateSpotorderriskcontrol,
  delSpotorderriskcontrol,
} = recordSet<SpotOrderRiskControl>()('/spot/spotorderriskcontrol', 'Spotorderriskcontrol')
