/*
 * Creates the sample bid orders before registering any calls, because the registration itself
 * already looks through the orders and samples some approvals.
 */
import type { StandIn } from '../standIn'
import { issuerCalls } from './issuer'
import { messageCalls } from './messages'
import { openBiddingCalls } from './openBidding'
import { partyCalls } from './parties'
import { createBidSamples } from './samples'

export function addBidding(standIn: StandIn) {
  createBidSamples(standIn)
  issuerCalls(standIn)
  partyCalls(standIn)
  openBiddingCalls(standIn)
  messageCalls(standIn)
}
