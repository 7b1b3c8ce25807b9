import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderQuality {
  id: Id
  spotOrderId?: Id
  typeName?: string
}

export const {
  listSpotorderquality,
  getSpotorderquality,
  addSpotorderquality,
  updateSpotorderquality,
  delSpotorderquality,
} = recordSet<SpotOrderQuality>()('/spot/spotorderquality', 'Spotorderquality')
