import type { StandIn } from '../standIn'
import { addressCalls } from './addresses'

export function addMall(standIn: StandIn) {
  addressCalls(standIn)
}
