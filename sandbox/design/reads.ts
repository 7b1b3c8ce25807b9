import type { Account } from '../accounts'
import { matches } from '../records'
import { data, paged, refuse, same, type Call, type StandIn } from '../standIn'
import { designOrderRecord, isDrawnBy, isOrderedBy, type DesignOrder } from './orders'

/** Who hands the orders to the designers. */
export const isDispatcher = ({ roles }: Account) => roles.includes('new_media')

/** Nobody but the project group sees an order before it is placed. */
const sees = (order: DesignOrder, account: Account) =>
  isOrderedBy(order, account) || isDrawnBy(order, account) || (isDispatcher(account) && order.status !== '0')

export const orderSeen = ({ designOrders }: StandIn, c: Call, id: unknown) =>
  designOrders.find((order) => same(order.id, id) && sees(order, c.get('account')))

const ranges: Record<string, keyof DesignOrder> = {
  OrderTime: 'orderTime',
  ReceiveTime: 'receiveTime',
  StartDesignTime: 'startDesignTime',
}

/** Whether an order fits the filters of the lists; `name` and `job` ask for its designer. */
export function fits(record: ReturnType<typeof designOrderRecord>, query: Record<string, string>) {
  const isWithin = Object.entries(ranges).every(([range, field]) => {
    const day = String(record[field]).slice(0, 10)
    const { [`start${range}`]: start, [`end${range}`]: end } = query
    return (!start || day >= start) && (!end || (day !== '' && day <= end))
  })
  // Designers have the first of the jobs; none of those who draw is an engineer.
  const job = record.designUserId && 1
  return isWithin && matches({ ...record, name: record.designUserName, job }, query)
}

export function readingCalls(standIn: StandIn) {
  const { app, designOrders } = standIn

  const list = (c: Call, isListed: (order: DesignOrder) => boolean) =>
    paged(
      c,
      designOrders
        .filter((order) => sees(order, c.get('account')) && isListed(order))
        .map((order) => designOrderRecord(standIn, order))
        .filter((record) => fits(record, c.req.query())),
    )

  app.get('/design/order/list', (c) => list(c, () => true))

  /** An order that a designer already has, and has not begun, is not to be dispatched. */
  app.get('/design/app/order/taskPlaza', (c) => {
    if (!isDispatcher(c.get('account'))) return refuse(c, '当前操作没有权限', 403)
    return list(c, ({ status, designUserId }) => status !== '1' || !designUserId)
  })

  for (const resource of ['/design/order', '/design/app/order']) {
    app.get(`${resource}/:id{[0-9]+}`, (c) => {
      const order = orderSeen(standIn, c, c.req.param('id'))
      return order ? data(c, designOrderRecord(standIn, order)) : refuse(c, '设计订单不存在')
    })
  }
}
