import type { StandIn } from '../standIn'
import { customerLedgerCalls } from './customerLedgers'
import { dashboardCalls } from './dashboards'
import { partnerReportCalls } from './partnerReports'

/** What the other folders' rows add up to; it keeps none of its own. */
export function addStatistics(standIn: StandIn) {
  partnerReportCalls(standIn)
  customerLedgerCalls(standIn)
  dashboardCalls(standIn)
}
