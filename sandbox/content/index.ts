import type { StandIn } from '../standIn'
import { articleCalls, homeCalls } from './home'

export function addContent(standIn: StandIn) {
  homeCalls(standIn)
  articleCalls(standIn)
}
