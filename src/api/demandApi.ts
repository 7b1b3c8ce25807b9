/*
 * Builds the record requests for demands under `/business/demand` with `recordSet`.
 */
import { recordSet } from './recordSet'

export interface Demand {
  demandRole?: string
  demand?: string
}

export const { listDemand, getDemand, addDemand, updateDemand, delDemand } = recordSet<Demand>()(
  '/business/demand',
  'Demand',
)
