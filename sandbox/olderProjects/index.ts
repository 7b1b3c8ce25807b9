import type { StandIn } from '../standIn'
import { repairInquiryCalls } from './inquiries'
import { olderProjectCalls } from './projects'

export function addOlderProjects(standIn: StandIn) {
  repairInquiryCalls(standIn)
  olderProjectCalls(standIn)
}
