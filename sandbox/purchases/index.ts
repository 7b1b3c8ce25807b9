import type { StandIn } from '../standIn'
import { buyOrderNamed } from './orders'
import { quoteCalls } from './quotes'
import { createBuyOrders } from './samples'
import { buyOrderCalls } from './steps'

export function addPurchases(standIn: StandIn) {
  createBuyOrders(standIn)
  quoteCalls(standIn)
  const approvals = buyOrderCalls(standIn)
  approvals.sample(buyOrderNamed(standIn, 510)!, '2026-12-23 10:40:00', { region: '0' })
}
