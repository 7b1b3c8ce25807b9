/*
 * Registers the calls of the project area one after another on the same StandIn and hands back
 * what setUpCalls returns.
 */
import type { StandIn } from '../standIn'
import { afterSalesCalls } from './afterSales'
import { changeCalls } from './changes'
import { nodeCatalogueCalls } from './controls'
import { projectReadCalls } from './reads'
import { setUpCalls } from './setUps'

export function addProjects(standIn: StandIn) {
  nodeCatalogueCalls(standIn)
  projectReadCalls(standIn)
  afterSalesCalls(standIn)
  const setUps = setUpCalls(standIn)
  changeCalls(standIn)
  return setUps
}
