/*
 * Registers the calls for repair inquiries, older projects and renovation records, all on one
 * `standIn`.
 */
import type { StandIn } from '../standIn'
import { repairInquiryCalls } from './inquiries'
import { olderProjectCalls } from './projects'
import { olderProjectRecordCalls } from './records'

export function addOlderProjects(standIn: StandIn) {
  repairInquiryCalls(standIn)
  olderProjectCalls(standIn)
  olderProjectRecordCalls(standIn)
}
