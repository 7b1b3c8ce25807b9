/*
 * Lets customers put points towards their own order and then start one of two simulated payments
 * for the rest. The points are just noted on the order at first; score, status and parts change in
 * the callback given to simulatedPay. That callback holds the amount fixed at the start and
 * compares it with what is due by then, so both payment calls share the same final checks.
 */
import { cents } from '../money'
import { changeScore } from '../rewards/scores'
import { simulatedPay } from '../simulatedPay'
import { body, data, now, ok, personOf, refuse, type Call, type StandIn } from '../standIn'
import { moveOrder, orderNamed, orderRecord, partsOf, type Order } from './orders'

/** What is paid in money at least, whatever the points. */
const leastPrice = 200

/** How customers pay for their orders, with points and then with one of the payment apps. */
export function paymentCalls(standIn: StandIn) {
  const { app } = standIn
  // For a price of 1000 the difference is 800; for 150 it is -50, and Math.max holds the limit at
  // 0.
  const mostPoints = (price: number) => Math.max(0, cents(price - leastPrice))

  /** The order, if its customer has it to pay now. */
  function payable(c: Call, orderId: unknown) {
    const order = orderNamed(standIn, orderId)
    const isOwn = order?.sysUserId === c.get('account').user.userId
    return isOwn && orderRecord(standIn, order).status === '2' ? order : undefined
  }
  const notPayable = (c: Call) => refuse(c, '当前状态不能支付')

  app.get('/app/integralRatio', (c) =>
    data(c, {
      busUserExtend: c.get('account').userExtend,
      max: mostPoints(Number(c.req.query('orderPrice')) || 0),
    }),
  )
  app.post('/app/updateOrderintegral', async (c) => {
    const { id, integral = 0 } = await body<{ id: number; integral: number }>(c)
    const order = payable(c, id)
    if (!order) return notPayable(c)
    const most = mostPoints(orderRecord(standIn, order).orderPrice)
    // Negating the whole range also refuses text that is no number, since both comparisons are
    // false for it.
    if (!(integral >= 0 && integral <= Math.min(most, c.get('account').userExtend.integralScore)))
      return refuse(c, '积分抵扣超出可用范围')
    // No points leave the score yet, so the customer can choose again until the order is paid.
    order.integral = integral
    return ok(c)
  })

  const amountOf = (order: Order) => cents(orderRecord(standIn, order).orderPrice - order.integral)
  const startPayment = simulatedPay(
    standIn,
    '/aliPay/app/simulated',
    ({ order, amount }: { order: Order; amount: number }) => {
      const { userExtend } = personOf(standIn, order.sysUserId)!
      // Since the payment was started, goods may have been cancelled and the points spent on another order.
      const isCurrent = amount === amountOf(order) && order.integral <= userExtend.integralScore
      // Both checks come before the first change, so a refused payment leaves score, order and
      // parts as they were.
      if (orderRecord(standIn, order).status !== '2' || !isCurrent) return false
      changeScore(standIn, order.sysUserId, -order.integral, '订单积分抵扣')
      moveOrder(standIn, order.id, '4')
      order.paidTime = now()
      for (const part of partsOf(standIn, order.id)) part.settleStatus = '2'
      return true
    },
  )
  app.get('/wxPay/appPay', (c) => {
    const order = payable(c, c.req.query('orderId'))
    if (!order) return notPayable(c)
    // The amount is fixed here. If 1000 is started without points and 300 points are set
    // afterwards, 700 is due and the callback returns false.
    const { trade, simulatedPayUrl } = startPayment({ order, amount: amountOf(order) })
    return data(c, {
      appId: 'wx0000000000000000',
      partnerId: '1900000000',
      prepayId: trade,
      nonceStr: trade,
      packageValue: 'Sign=WXPay',
      timeStamp: String(Math.floor(Date.now() / 1000)),
      sign: 'sample',
      simulatedPayUrl,
    })
  })
  app.get('/aliPay/app/payPageByOrderId', (c) => {
    const order = payable(c, c.req.query('orderId'))
    if (!order) return notPayable(c)
    const amount = amountOf(order)
    return data(
      c,
      String(new URLSearchParams({ total_amount: String(amount), ...startPayment({ order, amount }) })),
    )
  })
}
