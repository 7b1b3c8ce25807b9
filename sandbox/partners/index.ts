import type { StandIn } from '../standIn'
import { customerCalls } from './customers'

export function addPartners(standIn: StandIn) {
  customerCalls(standIn)
}
