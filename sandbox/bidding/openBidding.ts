/*
 * Sets up the two approvals of open bidding, which share one chain. Approving an order opens it
 * for applications and invites its parties; approving an offer awards the order to it. Both also
 * put a sample into approval straight away, so order 491 and sub-order 4941 must exist by then.
 */
import { approvalCalls } from '../approvals'
import type { Party } from '../partners/partners'
import type { StandIn } from '../standIn'
import { bidOrderNamed, bidOrderSubmission, bidOrderSubNamed, offerSubmission, invite } from './orders'

/** Open bidding is run in the office: the managers release its orders and decide who wins. */
export function openBiddingCalls(standIn: StandIn) {
  const resource = '/bid/bidorder'
  const chain = ['region', 'deputy_manager']

  approvalCalls(standIn, resource, {
    type: 5,
    chain,
    rows: standIn.bidOrders,
    id: 'id' as const,
    name: ({ projectName }) => `${projectName}招标`,
    shown: (order) => bidOrderSubmission(standIn, order),
    onApproved(order) {
      order.status = '5'
      // The parties get "2" and may only apply, unlike those of a direct dispatch, which start at
      // "3".
      invite(standIn, order, JSON.parse(order.zbdxData) as Party[], '2')
    },
    onRefused: (order) => void (order.status = '3'),
  }).sample(bidOrderNamed(standIn, 491)!, '2026-12-23 13:20:00', { region: '0' })

  approvalCalls(standIn, resource, {
    type: 6,
    chain,
    rows: standIn.bidOrderSubs,
    id: 'id' as const,
    name: (sub) => `${bidOrderNamed(standIn, sub.bidOrderId)!.projectName}投标`,
    shown: (sub) => offerSubmission(standIn, sub),
    onApproved(sub) {
      const order = bidOrderNamed(standIn, sub.bidOrderId)!
      Object.assign(order, { status: '8', bidOrderSub: sub.id, zbjgPrice: sub.hbPrice })
      // Approving one offer closes all the others on the same order.
      for (const one of standIn.bidOrderSubs)
        if (one.bidOrderId === order.id) one.status = one === sub ? '5' : '6'
    },
    onRefused: (sub) => void (sub.status = '6'),
  }).sample(bidOrderSubNamed(standIn, 4941)!, '2026-12-22 09:50:00', { region: '0' })
}
