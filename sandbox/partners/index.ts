/*
 * Hands one `StandIn` to each group of partner calls in turn, so that customer, contractor and
 * audit routes work on the same rows: whoever an audit admits is admitted for the others at once.
 */
import type { StandIn } from '../standIn'
import { customerCalls } from './customers'
import { paymentTermCalls } from './paymentTerms'
import { contractorCalls } from './contractors'
import { agreementCalls } from './agreements'
import { cityCalls } from './cities'
import { registrationCalls } from './registrations'
import { auditCalls } from './audits'
import { rankingCalls } from './rankings'
import { scoreCalls } from './scores'

export function addPartners(standIn: StandIn) {
  customerCalls(standIn)
  contractorCalls(standIn)
  paymentTermCalls(standIn)
  cityCalls(standIn)
  agreementCalls(standIn)
  registrationCalls(standIn)
  auditCalls(standIn)
  scoreCalls(standIn)
  rankingCalls(standIn)
}
