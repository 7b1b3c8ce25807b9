import type { StandIn } from '../standIn'
import { controlCalls } from './controls'
import { dailyCalls } from './daily'
import { evaluationCalls } from './evaluations'
import { nodeAcceptanceCalls } from './nodes'
import { weeklyCalls } from './weekly'

export function addReports(standIn: StandIn) {
  evaluationCalls(standIn)
  controlCalls(standIn)
  dailyCalls(standIn)
  weeklyCalls(standIn)
  nodeAcceptanceCalls(standIn)
}
