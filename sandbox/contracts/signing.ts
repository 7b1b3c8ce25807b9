import { readCalls } from '../records'
import type { StandIn } from '../standIn'
import { partyOrderRecord, seesPartyOrder } from './orders'

/** The contracts with the parties, from the draft to both signatures. */
export function signingCalls(standIn: StandIn) {
  readCalls(standIn, '/contract/ctxyorder', standIn.contracts.partyOrders, {
    owns: (order, account) => seesPartyOrder(standIn, order, account),
    join: (order, account) => partyOrderRecord(standIn, order, account),
  })
}
