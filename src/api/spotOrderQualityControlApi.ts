import { recordSet } from './recordSet'
import type { ControlRecord } from './siteRecord'

export interface SpotOrderQualityControl extends ControlRecord {
  /** The ids of the items at that time, joined with ",". */
  qualitycontrolIds?: string
  /** The photos that they ask for, as the JSON text of their slot groups. */
  spotQualityControlText?: string
}

export const {
  listSpotorderqualitycontrol,
  getSpotorderqualitycontrol,
  addSpotorderqualitycontrol,
  updateSpotorderqualitycontrol,
  delSpotorderqualitycontrol,
} = recordSet<SpotOrderQualityControl>()('/spot/spotorderqualitycontrol', 'Spotorderqualitycontrol')
