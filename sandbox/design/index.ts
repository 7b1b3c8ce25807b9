/*
 * Registers the design calls, group by group, on one `StandIn`, so that an order dispatched in one
 * group is seen as such by another.
 */
import type { StandIn } from '../standIn'
import { afterwardsCalls } from './afterwards'
import { catalogueCalls } from './catalogue'
import { deliveryCalls } from './deliveries'
import { dispatchCalls } from './dispatch'
import { draftCalls } from './drafts'
import { readingCalls } from './reads'

export function addDesign(standIn: StandIn) {
  catalogueCalls(standIn)
  readingCalls(standIn)
  draftCalls(standIn)
  deliveryCalls(standIn)
  dispatchCalls(standIn)
  afterwardsCalls(standIn)
}
