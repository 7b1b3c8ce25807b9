/*
 * Takes a customer's confirmation of an order, moves the order to its next state and hands
 * purchases in for approval. While nobody has acted on that approval, the customer can still
 * replace the document it rests on. Both steps demand that the order is the customer's own and
 * that a price sent along equals the current one. A separate call turns the values of its query
 * into a PDF.
 */
import type { Account } from '../accounts'
import type { StoredRecord } from '../records'
import { body, ok, refuse, type Call, type StandIn } from '../standIn'
import { textPdf } from '../textPdf'
import { paperText, purchasePaper } from './documents'
import { moveOrder, orderNamed, orderRecord, sheetOf, type Order } from './orders'

/** How customers confirm their orders and fill in what the platform has to agree to. */
export function confirmationCalls(
  standIn: StandIn,
  handInPurchase: (order: Order, submitter: Account) => boolean,
) {
  const { app, approvals } = standIn

  const ownOrder = (c: Call, orderId: unknown) => {
    // An unknown order and somebody else's both give undefined, and callers refuse them alike.
    const order = orderNamed(standIn, orderId)
    return order?.sysUserId === c.get('account').user.userId ? order : undefined
  }

  /** Nobody confirms an order at another price than it has, be it typed or out of date. */
  function hasItsPrice(order: Order, sent: { orderPrice?: unknown }) {
    // Compared as numbers: for 329 the text "329.00" passes, while 328 or a word is refused. A
    // price that was not sent passes.
    const { orderPrice } = sheetOf(standIn, order)
    return Number(sent.orderPrice ?? orderPrice) === orderPrice
  }
  const notItsPrice = (c: Call) => refuse(c, '金额与订单不符，请核对后重新提交')

  app.post('/app/addOrderServiceForm', async (c) => {
    const sent = await body<Record<string, string>>(c)
    const order = ownOrder(c, sent.orderId)
    if (!order || orderRecord(standIn, order).status !== '1') return refuse(c, '当前状态不能确认订单')
    if (!hasItsPrice(order, sent)) return notItsPrice(c)
    const { productNames, customerName, customerContactsName, customerContactsPhone } = sent
    // The customer's corrections are kept beside the order's own data instead of overwriting it.
    Object.assign(order, {
      corrections: { productNames, customerName, customerContactsName, customerContactsPhone },
      remark: sent.remark ?? '',
      payDeadline: sent.payDeadline ?? '',
      payWay: sent.payWay ?? '1',
    })
    const isPurchase = order.type === '2' || order.type === '3'
    // Type "1" goes to "2", the purchase types "2" and "3" go to "3" to await approval, and any
    // other goes straight to "4".
    moveOrder(standIn, order.id, order.type === '1' ? '2' : isPurchase ? '3' : '4')
    if (isPurchase) handInPurchase(order, c.get('account'))
    return ok(c)
  })

  /** What the customer draws up takes the place of the document that was handed in with the confirmation. */
  const documentCall = (path: string, type: 20 | 21) =>
    app.post(path, async (c) => {
      const sent: StoredRecord = await body(c)
      const order = ownOrder(c, sent.orderId)
      // Matched by the identity of the order object, so approvals must hold the stored order and
      // not a copy.
      const waiting = approvals.find((one) => one.row === order && one.type === type && one.status === '0')
      if (!waiting) return refuse(c, '当前状态不能提交采购信息')
      // One turn is there from the start; a second means that the approval has moved on.
      if (waiting.turns.length > 1) return refuse(c, '审批已开始，不能修改')
      if (!hasItsPrice(order!, sent)) return notItsPrice(c)
      // The paper is drawn before the snapshot changes, so it needs the sent values merged in. Its
      // address comes last and replaces one that was sent.
      Object.assign(waiting.snapshot, sent, { pdfUrl: purchasePaper(type, { ...waiting.snapshot, ...sent }) })
      return ok(c)
    })
  documentCall('/app/addOrderProductProcurement', 20)
  documentCall('/app/addOrderProcurementContract', 21)

  app.get('/app/exportpdf', (c) => {
    // Drawn from the query alone; no stored order is read.
    const { title, lines } = paperText(21, c.req.query())
    return c.body(textPdf(title, lines), 200, { 'Content-Type': 'application/pdf' })
  })
}
