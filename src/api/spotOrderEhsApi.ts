import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface SpotOrderEhs {
  id: Id
  spotOrderId?: Id
  typeName?: string
}

export const { listSpotorderehs, getSpotorderehs, addSpotorderehs, updateSpotorderehs, delSpotorderehs } =
  recordSet<SpotOrderEhs>()('/spot/spotorderehs', 'Spotorderehs')
