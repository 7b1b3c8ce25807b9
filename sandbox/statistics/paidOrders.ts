/*
 * Turns the settled sub-orders of the mall into payment rows for a set of customers. Each
 * sub-order is followed to its order, its customer and its record, and falls out if it has a
 * project or belongs to someone else. What remains after returns counts as billed and paid at
 * once, in a single batch, so the unpaid and overdue columns are zero.
 */
import { addressNamed, fullAddress } from '../mall/addresses'
import { workNameOf } from '../mall/orderApprovals'
import { customerOfOrder, orderNamed, subOrderRecord } from '../mall/orders'
import { moneyPriceOf, returnsFor } from '../mall/returnedGoods'
import { cents, total } from '../money'
import { customerRecord } from '../partners/customers'
import type { StandIn } from '../standIn'

/**
 * What these customers have paid in the mall for orders that are no project yet, each as a row of both ledgers of
 * payments. With its project an order gets a bill, which takes the place of this row.
 */
export const paidOrderRows = (standIn: StandIn, customerIds: number[]) =>
  standIn.mall.subOrders.flatMap((subOrder) => {
    // An empty list makes flatMap leave the sub-order out; the test for project and customer below
    // works the same way.
    if (subOrder.settleStatus !== '2') return []
    const order = orderNamed(standIn, subOrder.orderId)!
    const customer = customerOfOrder(standIn, order)
    const { busProject, directorName, directorPhone } = subOrderRecord(standIn, subOrder)
    if (busProject || !customerIds.includes(customer.customerId)) return []

    const { baileeName, baileePhone } = customerRecord(standIn, customer)
    const price = moneyPriceOf(standIn, subOrder)
    const returns = returnsFor(standIn, { opOrderSubId: subOrder.id })
    // Money paid back for returns lowers what counts as paid but not the contract amount: a price
    // of 100 with returns of 30 and 20 gives 50 paid on a contract of 100.
    const paid = cents(price - total(returns.map(({ paidBack }) => paidBack)))
    return {
      orderCode: order.code,
      projectCode: '',
      projectName: workNameOf(standIn, subOrder),
      address: fullAddress(addressNamed(standIn, subOrder.addressId)),
      projectStatus: subOrder.status === '8' ? '4' : '0',
      projectLeaderName: baileeName,
      projectLeaderPhone: baileePhone,
      projectDirectorName: directorName ?? '',
      projectDirectorPhone: directorPhone ?? '',
      contractAmount: price,
      closeAmount: '',
      realPayDate: (order.paidTime ?? order.createdTime).slice(0, 10),
      changeAmountTickets: 0,
      progressivePayment: paid,
      progressivePaymentScale: paid ? '100%' : '',
      changeAmountTicketsUnpaid: 0,
      overdueNotPayment: 0,
      billBatch: '第1批',
      billRemark: '商城支付',
      billScale: '100%',
      billAmount: paid,
      realPayAmount: paid,
      billAmountsUnpaid: 0,
    }
  })
