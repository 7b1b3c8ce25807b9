/*
 * Answers what customers do with a sub-order once it is placed: confirm or cancel it, ask for a
 * refund or an invoice, and evaluate it. The steps that change something first pass through one
 * check of owner and state, then write to the shared lists of the mall and set a status on the
 * order or sub-order, which governs what is possible next. Reading calls use the wider rule of who
 * may see a sub-order. Bad evaluations are also reported, and longer ones are rewarded.
 */
import type { Invoice as SentInvoice } from '@/api/invoiceApi'
import type { OrderEvaluation } from '@/api/mallApi'
import type { OpSale } from '@/api/opSaleApi'
import { customerOf } from '../partners/partners'
import { reportBadReview } from '../service/messages'
import { changeScore } from '../rewards/scores'
import {
  body,
  data,
  happensLater,
  nextId,
  now,
  ok,
  refuse,
  same,
  today,
  type Call,
  type StandIn,
} from '../standIn'
import { cancelPart } from './cancellation'
import { placedOrder } from './documents'
import { orderNamed, seesSubOrder, subOrderNamed, subOrderRecord } from './orders'
import { returnable, returnableGoods } from './returnedGoods'

/** What customers do with their orders after the purchase. */
export function afterPurchaseCalls(standIn: StandIn) {
  const { app, mall } = standIn
  const resource = '/app'

  /** A sub-order of the signed-in customer, in one of the states in which a step is possible. */
  function own(c: Call, wanted: unknown, states: string[]) {
    // An unknown sub-order, somebody else's and one in the wrong state all give undefined, so
    // callers refuse them with the same message. The lookup of the order relies on every sub-order
    // having one.
    const found = subOrderNamed(standIn, wanted)
    const isOwn = found && orderNamed(standIn, found.orderId)!.sysUserId === c.get('account').user.userId
    return isOwn && states.includes(found.status) ? found : undefined
  }

  app.get(`${resource}/getOrderSubDetailInfo`, (c) => {
    const wanted = c.req.query('id')
    // The id is that of a line, so the sub-order is found through its lines.
    const subOrder = mall.subOrders.find(({ lines }) => lines.some(({ id }) => String(id) === wanted))
    if (!subOrder || !seesSubOrder(standIn, subOrder, c.get('account'))) return refuse(c, '订单不存在')
    const { orderId, orderCode, subOrderCode, status, orderSubDetailList } = subOrderRecord(standIn, subOrder)
    const line = orderSubDetailList.find(({ id }) => String(id) === wanted)!
    // The id in the answer stays that of the line, which is why the sub-order's own id is sent
    // beside it. The status is the sub-order's, even if the line has one.
    return data(c, { ...line, orderId, orderCode, subOrderCode, status, subOrderId: subOrder.id })
  })

  app.post(`${resource}/confirmOrderSub`, (c) => {
    const subOrder = own(c, c.req.query('id'), ['1'])
    return subOrder
      ? data(c, placedOrder(standIn, orderNamed(standIn, subOrder.orderId)!))
      : refuse(c, '当前状态不能确认订单')
  })

  app.post(`${resource}/cancellationOrderSub`, (c) => {
    const subOrder = own(c, c.req.query('id'), ['1', '2', '3'])
    if (!subOrder) return refuse(c, '当前状态不能取消订单')
    // Reaches beyond this part: approvals of the whole order are withdrawn, and a rest that stood
    // at "3" goes back to "1" to be confirmed again.
    cancelPart(standIn, subOrder)
    return ok(c)
  })

  app.post(`${resource}/addOpSale`, async (c) => {
    const {
      subOrderId,
      reasonType = '',
      remark,
      pic01,
      opSaleDetailList = [],
      ...rest
    } = await body<OpSale>(c)
    const subOrder = own(c, subOrderId, ['4', '5', '7'])
    if (!subOrder) return refuse(c, '当前状态不能申请售后')
    if (!remark || !pic01 || !opSaleDetailList.length) return refuse(c, '请填写完整的售后信息')
    // Ids and numbers may arrive as text. What is no number becomes NaN here and is refused by the
    // next check.
    const goods = opSaleDetailList.map(({ orderSubDetailId, serviceType = '1', refundNumber }) => ({
      orderSubDetailId: Number(orderSubDetailId),
      serviceType,
      refundNumber: Number(refundNumber),
    }))
    // Written as a negated condition so that NaN fails it, too. With 2 returnable, 1 and 2 pass,
    // while 0, 3 and NaN are refused.
    if (
      goods.some(
        (one) =>
          !(one.refundNumber > 0 && one.refundNumber <= returnable(standIn, subOrder, one.orderSubDetailId)),
      )
    )
      return refuse(c, '退款数量超过可退数量')
    // Only the further pictures are taken from the rest, so a status or price in the request does
    // not get into the sale.
    const { pic02, pic03, pic04, pic05 } = rest
    const id = nextId(mall.sales)
    const sale = {
      id,
      code: `SH${today().replaceAll('-', '')}${id}`,
      subOrderId: subOrder.id,
      status: '1',
      reasonType,
      remark,
      pic01,
      pic02,
      pic03,
      pic04,
      pic05,
      customerApplyTime: now(),
      orderStatus: subOrder.status,
      opSaleDetailList: goods,
    }
    mall.sales.unshift(sale)
    // Set only after the sale is stored; a refused request leaves the sub-order as it was.
    subOrder.saleStatus = '2'
    return data(c, sale)
  })

  app.get(`${resource}/getOpSale`, (c) => {
    const sale = mall.sales.find(({ id }) => String(id) === c.req.query('id'))
    const subOrder = subOrderNamed(standIn, sale?.subOrderId)
    if (!sale || !subOrder || !seesSubOrder(standIn, subOrder, c.get('account')))
      return refuse(c, '售后申请不存在')
    const opOrderSub = subOrderRecord(standIn, subOrder)
    // The number asked for replaces any of the same name in the goods' record. If the goods are
    // not found, the details hold that number alone.
    const opSaleDetailList = sale.opSaleDetailList.map((one) => ({
      ...one,
      detailVo: {
        ...returnableGoods(standIn, subOrder).find(({ id }) => id === one.orderSubDetailId),
        refundNumber: one.refundNumber,
      },
    }))
    return data(c, { ...sale, opOrderSub, opSaleDetailList })
  })

  app.post('/opproduct/invoice', async (c) => {
    const sent = await body<SentInvoice>(c)
    const subOrder = own(c, sent.subOrderId, ['7'])
    const order = subOrder && orderNamed(standIn, subOrder.orderId)!
    // A missing sub-order fails here as well, since its order is undefined. The invoice status
    // belongs to the order, so a request for one sub-order blocks a second for the others.
    if (order?.type !== '1' || order.invoiceStatus !== '1') return refuse(c, '当前状态不能申请开票')
    const { companyName, companyCode, registerAddress, registerPhone, depositBank, bankAccount } = sent
    const invoice = {
      id: nextId(mall.invoices),
      orderId: order.id,
      subOrderId: subOrder!.id,
      status: '1',
      invoiceUrl: '',
      companyName,
      companyCode,
      registerAddress,
      registerPhone,
      depositBank,
      bankAccount,
      remark: sent.remark ?? '',
    }
    if (!companyName || !companyCode) return refuse(c, '请填写开票信息')
    mall.invoices.push(invoice)
    order.invoiceStatus = '2'
    // Changes the very objects stored above, so the invoice in the list gets its file and status
    // without being looked up again.
    happensLater(() => {
      order.invoiceStatus = '3'
      Object.assign(invoice, { status: '2', invoiceUrl: '/files/sample/advert.svg' })
    })
    return ok(c)
  })

  app.post(`${resource}/addOrderEvaluate`, async (c) => {
    const { subOrderId, orderSubDetailId, content = '', ...sent } = await body<OrderEvaluation>(c)
    const subOrder = own(c, subOrderId, ['7'])
    // A filtered copy, taken before the new evaluation is stored; the count below therefore adds
    // one. With three lines and two judged earlier, 2 + 1 reaches 3 and closes the sub-order.
    const evaluated = mall.evaluations.filter((one) => one.subOrderId === subOrder?.id)
    const isAgain = evaluated.some((one) => same(one.orderSubDetailId, orderSubDetailId))
    if (subOrder?.isEvaluate !== '1' || isAgain) return refuse(c, '当前状态不能评价')
    const { syntheticScore = 0, qualityScore = 0, attitudeScore = 0 } = sent
    // What was sent comes first, so the id, the time and the order's ids set here win over it.
    // Without a line id, Number gives NaN and the field becomes undefined, which stands for the
    // whole sub-order.
    const evaluation = {
      ...sent,
      syntheticScore,
      qualityScore,
      attitudeScore,
      content,
      createTime: now(),
      id: nextId(mall.evaluations),
      orderId: subOrder.orderId,
      subOrderId: subOrder.id,
      orderSubDetailId: Number(orderSubDetailId) || undefined,
    }
    mall.evaluations.unshift(evaluation)
    // A missing overall score counts as 0 and is reported like 1 and 2; 3 is not.
    if (syntheticScore <= 2) reportBadReview(standIn, evaluation, customerOf(standIn, c.get('account'))!)
    // Judged line by line, it is done with the last one.
    if (!orderSubDetailId || evaluated.length + 1 >= subOrder.lines.length) subOrder.isEvaluate = '2'
    // Counted for each accepted evaluation, so an order judged line by line can earn it several
    // times. A text of 19 characters earns nothing, one of 20 does.
    if (content.length >= 20) changeScore(standIn, c.get('account').user.userId, 20, '订单评价奖励')
    return ok(c)
  })
}
