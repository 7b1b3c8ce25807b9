/*
 * Answers the reading calls for orders, sub-orders, invoices and evaluations. Sub-orders go
 * through subOrderRecord, which joins them with their order, goods, address and people, and whole
 * orders through orderRecord. What an account may read is decided by seesSubOrder and seesOrder,
 * and for whole orders also by the approvals it takes part in. The calls here change no order;
 * they work out prices and states anew for each answer.
 */
import type { Account } from '../accounts'
import { isOfGroup } from '../departments'
import { customerRecord } from '../partners/customers'
import { hiddenName } from '../partners/partners'
import { data, ok, paged, refuse, type StandIn } from '../standIn'
import {
  orderRecord,
  partsOf,
  seesOrder,
  seesSubOrder,
  subOrderNamed,
  subOrderRecord,
  type Order,
  type SubOrder,
} from './orders'

/** Orders as customers and staff read them, with their refunds, invoices and evaluations. */
export function orderCalls(standIn: StandIn) {
  const { app, mall, partners } = standIn
  const record = (subOrder: SubOrder) => subOrderRecord(standIn, subOrder)

  app.get('/app/getOrderSubList', (c) => {
    const { status = '0' } = c.req.query()
    const { userId } = c.get('account').user
    // Status "0" stands for all. Only orders the user placed personally are listed, not those of
    // the rest of the company's team.
    return paged(
      c,
      mall.subOrders
        .map(record)
        .filter((one) => one.sysUserId === userId && (status === '0' || one.status === status)),
    )
  })
  app.get('/app/getOrderSubInfo', (c) => {
    const found = subOrderNamed(standIn, c.req.query('id'))
    // A sub-order that is unknown and one the account may not see get the same answer.
    return found && seesSubOrder(standIn, found, c.get('account'))
      ? data(c, record(found))
      : refuse(c, '订单不存在')
  })

  /** Whether the order or one of its parts has been laid before the user. */
  function isApprover(order: Order, account: Account) {
    // Approvals hold the order or the sub-order itself, so both are gathered and compared by
    // identity. A copied record would not be found.
    const rows: object[] = [order, ...mall.subOrders.filter(({ orderId }) => orderId === order.id)]
    return standIn.approvals.some(
      ({ row, turns }) => rows.includes(row) && turns.some(({ approver }) => approver === account),
    )
  }

  // A row for each sub-order, but filters of the whole order.
  app.get('/opproduct/oporder/list', (c) => {
    // An empty text is part of every string, so an absent filter lets all rows through.
    const { code = '', customerContactsName = '', status } = c.req.query()
    // partsOf drops parts that were cancelled unpaid, unless the order has nothing else. The
    // status compared is that of the slowest part: with parts at "4" and "6", the order is found
    // under "4". displayBoolean tells staff of the order's departments from others who may merely
    // see it.
    return paged(
      c,
      mall.subOrders
        .filter((one) => seesSubOrder(standIn, one, c.get('account')))
        .filter((one) => partsOf(standIn, one.orderId).includes(one))
        .map((one) => ({ ...record(one), displayBoolean: isOfGroup(one, c.get('account')) }))
        .filter(
          (one) =>
            one.opOrder.code.includes(code) &&
            one.customerContactsName.includes(customerContactsName) &&
            (!status || one.opOrder.status === status),
        ),
    )
  })
  app.get('/opproduct/oporder/:id{[0-9]+}', (c) => {
    const order = mall.orders.find(({ id }) => String(id) === c.req.param('id'))
    const account = c.get('account')
    // An approver can open the order even when it belongs to none of their departments.
    return order && (seesOrder(standIn, order, account) || isApprover(order, account))
      ? data(c, orderRecord(standIn, order))
      : refuse(c, '订单不存在')
  })

  app.get('/opproduct/invoice/orderId/:orderId', (c) => {
    const invoice = mall.invoices.find(({ orderId }) => String(orderId) === c.req.param('orderId'))
    const subOrder = invoice && subOrderNamed(standIn, invoice.subOrderId)!
    // No invoice, or one the account may not see, gives a plain success without data instead of a
    // refusal.
    if (!subOrder || !seesSubOrder(standIn, subOrder, c.get('account'))) return ok(c)
    const { orderCode, subOrderCode, sysUserId } = record(subOrder)
    const customer = partners.customers.find(({ userId }) => userId === sysUserId)!
    const { customerId, companyName, companyCode, registerAddress, registerPhone, depositBank, bankAccount } =
      customerRecord(standIn, customer)
    // The company's present details come first, so what the invoice itself holds replaces them.
    // The codes and ids at the end hold whatever the invoice says.
    return data(c, {
      companyName,
      companyCode,
      registerAddress,
      registerPhone,
      depositBank,
      bankAccount,
      ...invoice,
      orderCode,
      subOrderCode,
      sysUserId,
      customerId,
    })
  })

  standIn.openPaths.add('/app/getOrderEvaluate')
  app.get('/app/getOrderEvaluate', (c) => {
    // An evaluation that names a line counts for that line's product only; one that names none
    // counts for each product of its sub-order. Without a productId nothing matches.
    const wanted = c.req.query('productId')
    // An order can also be judged as a whole.
    const about = mall.evaluations.filter(({ subOrderId, orderSubDetailId }) =>
      record(subOrderNamed(standIn, subOrderId)!).orderSubDetailList.some(
        ({ id, productId }) => String(productId) === wanted && (!orderSubDetailId || id === orderSubDetailId),
      ),
    )
    return data(
      c,
      about.map((one) => {
        const { sysUserId } = record(subOrderNamed(standIn, one.subOrderId)!)
        const customer = partners.customers.find(({ userId }) => userId === sysUserId)!
        // The answer carries the name as hiddenName gives it.
        return { ...one, customerName: hiddenName(customer) }
      }),
    )
  })
}
