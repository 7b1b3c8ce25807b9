import type { StandIn } from '../standIn'
import { feeCalls } from './fees'

export function addCostTree(standIn: StandIn) {
  feeCalls(standIn)
}
