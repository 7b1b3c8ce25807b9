import { randomUUID } from 'node:crypto'
import { ok, refuse, type StandIn } from './standIn'

/**
 * Stands in for a payment service, which calls back without a login, with what only the signed order says. `pay`
 * answers whether the bill was still to pay. The result starts a payment: it tells its number, and where to pay.
 */
export function simulatedPay<Bill>(
  { app, openPaths }: StandIn,
  callback: string,
  pay: (bill: Bill) => boolean,
) {
  const paying = new Map<string, Bill>()
  openPaths.add(callback)
  app.post(callback, (c) => {
    const bill = paying.get(c.req.query('trade') ?? '')
    return bill && pay(bill) ? ok(c) : refuse(c, '订单已支付或不存在')
  })
  return (bill: Bill) => {
    const trade = randomUUID()
    paying.set(trade, bill)
    return { trade, simulatedPayUrl: `/prod-api${callback}?trade=${trade}` }
  }
}
