import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderQualityControl {
  id: Id
  spotOrderId?: Id
}

export const {
  listSpotorderqualitycontrol,
  getSpotorderqualitycontrol,
  addSpotorderqualitycontrol,
  updateSpotorderqualitycontrol,
  delSpotorderqualitycontrol,
} = recordSet<SpotOrderQualityControl>()('/spot/spotorderqualitycontrol', 'Spotorderqualitycontrol')
