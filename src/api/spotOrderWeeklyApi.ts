import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderWeekly {
  id: Id
  spotOrderId?: Id
}

export const {
  listSpotorderweekly,
  getSpotorderweekly,
  addSpotorderweekly,
  updateSpotorderweekly,
  delSpotorderweekly,
} = recordSet<SpotOrderWeekly>()('/spot/spotorderweekly', 'Spotorderweekly')
