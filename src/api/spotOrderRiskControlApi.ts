import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderRiskControl {
  id: Id
  spotOrderId?: Id
}

export const {
  listSpotorderriskcontrol,
  getSpotorderriskcontrol,
  addSpotorderriskcontrol,
  updateSpotorderriskcontrol,
  delSpotorderriskcontrol,
} = recordSet<SpotOrderRiskControl>()('/spot/spotorderriskcontrol', 'Spotorderriskcontrol')
