import type { StandIn } from '../standIn'
import { customerCalls } from './customers'
import { paymentTermCalls } from './paymentTerms'
import { contractorCalls } from './contractors'

export function addPartners(standIn: StandIn) {
  customerCalls(standIn)
  contractorCalls(standIn)
  paymentTermCalls(standIn)
}
