/*
 * Answers the project group's calls on a design order: agreeing to the proposed dates, rating the
 * order and listing what is billed. Orders are the shared objects in `designOrders`, changed in
 * place, so a new status is seen by the other design calls at once. Each step checks the status
 * before it writes. Lists and totals of bills start from the same selection, which designers can
 * read as well.
 */
import { feeOf } from '../contracts/designerBills'
import { cents, total } from '../money'
import { body, data, ok, pageOf, refuse, type Call, type StandIn } from '../standIn'
import { designOrderRecord, isDrawnBy, isOrderedBy, type DesignOrder } from './orders'
import { orderSeen } from './reads'

/** What the project group says to a proposal and to the finished design, and what it pays. */
export function afterwardsCalls(standIn: StandIn) {
  const { app, designOrders } = standIn

  // Gives undefined both for an order that cannot be seen and for one that somebody else placed,
  // so callers refuse both with the same message.
  const ownOrder = (c: Call, id: unknown) => {
    const order = orderSeen(standIn, c, id)
    return order && isOrderedBy(order, c.get('account')) ? order : undefined
  }

  app.post('/design/order/projectSubmitPredictCompleteTime', async (c) => {
    const order = ownOrder(c, (await body<DesignOrder>(c)).id)
    if (!order) return refuse(c, '设计订单不存在')
    if (order.status !== '6') return refuse(c, '设计师尚未提交设计时间')
    // The designer's proposal is kept in its own fields and becomes the agreed dates here. Status
    // "3" then lets the next delivery count as the design.
    Object.assign(order, {
      status: '3',
      startDesignTime: order.designStartDesignTime,
      predictCompleteTime: order.designPredictCompleteTime,
    })
    return ok(c)
  })

  const notOurs = '只有下单的项目组可以评价'
  // The same two calls are served under both paths and work on the same orders, so a rating saved
  // under one is refused as a repeat under the other.
  for (const resource of ['/design/app/estimate', '/design/orderEstimate']) {
    app.get(`${resource}/order/:id`, (c) => {
      const order = ownOrder(c, c.req.param('id'))
      if (!order) return refuse(c, notOurs)
      const { user } = c.get('account')
      return data(c, {
        orderId: order.id,
        orderCode: order.code,
        teamName: order.name,
        estimateName: user.nickName,
        estimateTel: user.phonenumber,
      })
    })

    app.post(`${resource}/save`, async (c) => {
      const order = ownOrder(c, (await body<{ orderId: number }>(c)).orderId)
      if (!order) return refuse(c, notOurs)
      if (!['1', '5'].includes(order.status)) return refuse(c, '当前状态不能评价')
      if (order.isEvaluate === '1') return refuse(c, '设计订单已评价')
      order.isEvaluate = '1'
      return ok(c)
    })
  }

  /** The closed orders of the signed-in designer or project group, in one state of billing. */
  const billed = (c: Call, billType: unknown) => {
    const account = c.get('account')
    return designOrders.filter(
      (order) =>
        order.status === '5' &&
        order.billType === String(billType) &&
        (isDrawnBy(order, account) || isOrderedBy(order, account)),
    )
  }
  const amount = (orders: DesignOrder[]) => total(orders.map(({ totalPrice }) => totalPrice))

  app.post('/design/order/getBillList', async (c) => {
    const { billType, projectTeamId, ...page } = await body<Record<string, number>>(c)
    // Without a `projectTeamId`, or with 0, the orders of all teams stay in.
    const orders = billed(c, billType).filter(
      (order) => !projectTeamId || order.projectTeamId === Number(projectTeamId),
    )
    const { rows, total: count } = pageOf(orders, page)
    const list = rows.map((order) => designOrderRecord(standIn, order))
    // The outer `total` is the money of all matching orders, not just of this page; the inner one
    // is their number.
    return data(c, { total: amount(orders), data: { list, total: count } })
  })

  app.post('/design/order/getBillTotal', (c) => {
    const orders = billed(c, '2')
    const price = amount(orders)
    const isDesigner = c.get('account').roles.includes('design')
    const numberOf = (type: string) => orders.filter((order) => order.type === type).length
    // Designers see the sum after `feeOf` is taken off, project groups the full one. The counts
    // are the same for both.
    return data(c, {
      price: isDesigner ? cents(price - feeOf(price)) : price,
      typeNum: orders.length,
      typeNum1: numberOf('1'),
      typeNum2: numberOf('2'),
    })
  })
}
