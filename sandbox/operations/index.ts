/*
 * Registers the maintenance calls, then the penalty bill calls, on the same `standIn`.
 */
import type { StandIn } from '../standIn'
import { maintenanceCalls } from './maintenanceCalls'
import { penaltyBillCalls } from './penaltyBills'

export function addOperations(standIn: StandIn) {
  maintenanceCalls(standIn)
  penaltyBillCalls(standIn)
}
