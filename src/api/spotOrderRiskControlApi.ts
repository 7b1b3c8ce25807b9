import { recordSet } from './recordSet'
import type { ControlRecord } from './siteRecord'

export interface SpotOrderRiskControl extends ControlRecord {
  /** The ids of the items at that time, joined with ",". */
  riskcontrolIds?: string
  /** The photos that they ask for, as the JSON text of their slot groups. */
  spotRiskControlText?: string
}

export const {
  listSpotorderriskcontrol,
  getSpotorderriskcontrol,
  addSpotorderriskcontrol,
  updateSpotorderriskcontrol,
  delSpotorderriskcontrol,
} = recordSet<SpotOrderRiskControl>()('/spot/spotorderriskcontrol', 'Spotorderriskcontrol')
