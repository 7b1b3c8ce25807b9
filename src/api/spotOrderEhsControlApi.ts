import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderEhsControl {
  id: Id
  spotOrderId?: Id
}

export const {
  listSpotorderehscontrol,
  getSpotorderehscontrol,
  addSpotorderehscontrol,
  updateSpotorderehscontrol,
  delSpotorderehscontrol,
} = recordSet<SpotOrderEhsControl>()('/spot/spotorderehscontrol', 'Spotorderehscontrol')
