/*
 * Registers the calls for work on site; the sample orders come first because the evaluations are
 * seeded from them.
 */
import type { StandIn } from '../standIn'
import { afterwardsCalls } from './afterwards'
import { spotOrderListCalls } from './lists'
import { createSpotOrders } from './spotOrders'
import { visitCalls } from './visits'
import { workerCalls } from './workers'

export function addSite(standIn: StandIn) {
  createSpotOrders(standIn)
  spotOrderListCalls(standIn)
  visitCalls(standIn)
  workerCalls(standIn)
  afterwardsCalls(standIn)
}
