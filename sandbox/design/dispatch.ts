/*
 * Hands placed design orders to designers and lets a designer ask to give one back. Dispatching
 * sets the designer on the order and adds a row to `dispatches`; a request to return goes into
 * `returns`, and the decision on it either leaves the order with its designer or frees it to be
 * dispatched again. The orders live in `standIn` while both lists live inside `dispatchCalls`, so
 * a change to one has to be carried into the others.
 */
import { isOfProjectGroups, userIdOf, type Account } from '../accounts'
import { body, data, ok, paged, personOf, refuse, same, type Call, type StandIn } from '../standIn'
import { designOrderRecord, isDrawnBy, isOrderedBy, type DesignOrder } from './orders'
import { fits, isDispatcher, orderSeen } from './reads'

/** The day that a designer was given an order for. */
interface Dispatch {
  orderId: number
  designUserId: number
  time: string
}

/** A designer's wish to hand an order back. */
interface Return {
  id: number
  orderId: number
  reason: string
  /** "1" in review, "2" agreed, "3" refused. */
  status: string
  rejectReason?: string
}

/**
 * The ids have to be sample orders that start with a designer. The samples from 3010 on have a
 * designer but no row here, so `marksOf` does not count them.
 */
const createDispatches = (): Dispatch[] =>
  Object.entries({
    3002: '2026-12-28',
    3003: '2026-12-22',
    3004: '2026-12-14',
    3005: '2026-12-08',
    3006: '2026-12-28',
    3007: '2026-12-28',
  }).map(([id, time]) => ({ orderId: Number(id), designUserId: userIdOf('design'), time }))

/**
 * Each status goes with the `chargebackStatus` of its sample order: 3001 is returned ("4"), 3002
 * in review ("2"), 3003 refused ("3").
 */
const createReturns = (): Return[] => [
  { id: 1, orderId: 3001, reason: '排期已满，无法按期完成。', status: '2' },
  { id: 2, orderId: 3002, reason: '缺少机房原始图纸，无法开始设计。', status: '1' },
  { id: 3, orderId: 3003, reason: '现场数据与图纸不符。', status: '3', rejectReason: '已补充现场数据。' },
]

export function dispatchCalls(standIn: StandIn) {
  const { app, accounts } = standIn
  let dispatches = createDispatches()
  const returns = createReturns()
  // Worked out once, when the calls are registered: an account that gets the role later is not in
  // it. The last id is added whatever its roles are.
  const designers = [
    ...accounts.filter(({ roles }) => roles.includes('design')).map(({ user }) => user.userId),
    userIdOf('陆宁'),
  ]
  // The `!` holds because the first rows name sample orders and later rows take the id of an order
  // that was just found.
  const orderOf = ({ orderId }: { orderId: number }) => standIn.designOrders.find(({ id }) => id === orderId)!

  /** The project group decides on the returns of its own orders, as whoever dispatches does on all. */
  const reviews = (order: DesignOrder, account: Account) =>
    isDispatcher(account) || (isOfProjectGroups(account) && isOrderedBy(order, account))
  // Only the gate to the review calls; which returns such an account may touch is settled for each
  // order by `reviews`.
  const isReviewer = (account: Account) => isDispatcher(account) || isOfProjectGroups(account)

  /** How many orders of each kind a designer has on a day. */
  function marksOf(designer: unknown) {
    // Keyed by day and type together, so that one day can have two marks. The first rows give
    // five: 2026-12-28 has two normal orders (3002 and 3007) in one mark and an urgent one (3006)
    // in another.
    const marks = new Map<string, { time: string; orderType: string; num: number }>()
    for (const dispatch of dispatches.filter(({ designUserId }) => same(designUserId, designer))) {
      const { time } = dispatch
      const orderType = orderOf(dispatch).type
      const num = (marks.get(time + orderType)?.num ?? 0) + 1
      marks.set(time + orderType, { time, orderType, num })
    }
    return [...marks.values()]
  }

  const isPlanner = (c: Call) => isReviewer(c.get('account')) || c.get('account').roles.includes('design')
  const forbidden = (c: Call) => refuse(c, '当前操作没有权限', 403)

  for (const path of ['/system/user/getDesignerList', '/system/app/user/getDesignerList']) {
    app.get(path, (c) =>
      data(
        c,
        designers.map((userId) => ({ userId, userName: personOf(standIn, userId)!.user.nickName })),
      ),
    )
  }

  for (const resource of ['/design/app/order', '/design/orderDispatch']) {
    app.get(`${resource}/userIdCount/:userId`, (c) =>
      isPlanner(c) ? data(c, marksOf(c.req.param('userId'))) : forbidden(c),
    )
    app.post(`${resource}/groupUserCount`, async (c) => {
      const { userIds = [] } = await body<{ userIds: number[] }>(c)
      return isPlanner(c) ? data(c, Object.fromEntries(userIds.map((id) => [id, marksOf(id)]))) : forbidden(c)
    })
  }

  app.post('/design/app/orderDispatch/paidan', async (c) => {
    if (!isDispatcher(c.get('account'))) return forbidden(c)
    const { orderId, designUserId, time } = await body<Dispatch>(c)
    const order = orderSeen(standIn, c, orderId)
    if (!order) return refuse(c, '设计订单不存在')
    if (order.status !== '1' || order.designUserId) return refuse(c, '设计订单已派单')
    // The id from the list is stored, not the one that was sent, because `isDrawnBy` compares with
    // `===` and a number sent as text would fit nobody.
    const designer = designers.find((id) => same(id, designUserId))
    if (!designer) return refuse(c, '请选择设计师')
    if (!time) return refuse(c, '请选择日期')
    // The status stays "1": from here on only `designUserId` tells a dispatched order from a
    // waiting one.
    Object.assign(order, { designUserId: designer, chargebackStatus: '1' })
    dispatches.push({ orderId: order.id, designUserId: designer, time })
    return data(c, {})
  })

  app.post('/design/app/orderSale/returnOrder', async (c) => {
    const { orderId, reason = '' } = await body<Return>(c)
    const order = orderSeen(standIn, c, orderId)
    if (!order || !isDrawnBy(order, c.get('account'))) return refuse(c, '设计订单不存在')
    if (order.status !== '1') return refuse(c, '当前状态不能退单')
    Object.assign(order, { status: '2', chargebackStatus: '2' })
    // No row is ever removed from `returns`, so its length plus one is a free id; the first new
    // one is 4.
    returns.unshift({ id: returns.length + 1, orderId: order.id, reason, status: '1' })
    return ok(c)
  })

  app.get('/design/orderSale/orderSaleList', (c) => {
    const account = c.get('account')
    if (!isReviewer(account)) return forbidden(c)
    // `id` in each row is the order's; the return's own goes out as `orderSaleId`, and that is the
    // `id` which the decision below looks up.
    return paged(
      c,
      returns
        .filter((one) => reviews(orderOf(one), account))
        .map((one) => ({ one, record: designOrderRecord(standIn, orderOf(one)) }))
        .filter(({ record }) => fits(record, c.req.query()))
        .map(({ one, record }) => ({ ...record, saleStatus: one.status, orderSaleId: one.id })),
    )
  })

  app.put('/design/orderSale', async (c) => {
    const account = c.get('account')
    if (!isReviewer(account)) return forbidden(c)
    const { id, status, rejectReason } = await body<Return>(c)
    const request = returns.find((one) => one.id === Number(id) && reviews(orderOf(one), account))
    // Also catches a return that does not exist or belongs to another group, since `request` is
    // then undefined.
    if (request?.status !== '1') return refuse(c, '退单申请已审核')
    if (status !== '2' && status !== '3') return refuse(c, '审核结果不正确')
    Object.assign(request, { status, rejectReason })
    const order: DesignOrder = orderOf(request)
    // Either decision puts the order back to "1". Refused, it keeps its designer, who can ask
    // again.
    order.status = '1'
    if (status === '3') order.chargebackStatus = '3'
    else {
      Object.assign(order, { chargebackStatus: '4', designUserId: undefined })
      // Without this the former designer's day would still count the order. Agreeing to return 2
      // takes the normal orders of 2026-12-28 from two to one.
      dispatches = dispatches.filter(({ orderId }) => orderId !== order.id)
    }
    return ok(c)
  })
}
