import type { StandIn } from '../standIn'
import { dailyCalls } from './daily'
import { evaluationCalls } from './evaluations'
import { weeklyCalls } from './weekly'

export function addReports(standIn: StandIn) {
  evaluationCalls(standIn)
  dailyCalls(standIn)
  weeklyCalls(standIn)
}
