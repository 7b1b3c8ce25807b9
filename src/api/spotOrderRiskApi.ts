import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderRisk {
  id: Id
  spotOrderId?: Id
  typeName?: string
}

export const {
  listSpotorderrisk,
  getSpotorderrisk,
  addSpotorderrisk,
  updateSpotorderrisk,
  delSpotorderrisk,
} = recordSet<SpotOrderRisk>()('/spot/spotorderrisk', 'Spotorderrisk')
