import { recordSet } from './recordSet'
import type { ControlRecord } from './siteRecord'

export interface SpotOrderEhsControl extends ControlRecord {
  /** The ids of the items at that time, joined with ",". */
  ehscontrolIds?: string
  /** The photos that they ask for, as the JSON text of their slot groups. */
  spotEhsControlText?: string
}

export const {
  listSpotorderehscontrol,
  getSpotorderehscontrol,
  addSpotorderehscontrol,
  updateSpotorderehscontrol,
  delSpotorderehscontrol,
} = recordSet<SpotOrderEhsControl>()('/spot/spotorderehscontrol', 'Spotorderehscontrol')
