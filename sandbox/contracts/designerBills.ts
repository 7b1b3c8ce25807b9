/*
 * Bills closed design orders, less the platform's fee, and serves the calls that create, list and
 * pay such bills. The POST joins the chosen orders into one bill and marks them as billed;
 * owedSteps moves that bill on, and full payment marks its orders again. A bill stores only order
 * ids, so its amounts are worked out from the design orders at each read.
 */
import { permissionsOf, type Account } from '../accounts'
import { designOrderRecord, isDrawnBy, isOrderedBy, type DesignOrder } from '../design/orders'
import { cents, total } from '../money'
import { readCalls, search } from '../records'
import { body, nextId, now, ok, refuse, type StandIn } from '../standIn'
import { owed, owedRecord, owedSteps, type OwedBill } from './downstreamBills'

/** Closed design orders of a project group that one designer is paid for. */
export interface DesignerBill extends OwedBill {
  code: string
  applyTime: string
  /**
   * Order ids joined by commas, such as "4,9"; ordersOf compares whole ids, so 4 does not match
   * "14".
   */
  designOrderIds: string
}

const ordersOf = ({ designOrders }: StandIn, { designOrderIds }: DesignerBill) =>
  designOrders.filter(({ id }) => designOrderIds.split(',').includes(String(id)))

const sees = (order: DesignOrder, account: Account) =>
  isDrawnBy(order, account) || isOrderedBy(order, account)

export const seesDesignerBill = (standIn: StandIn, bill: DesignerBill, account: Account) =>
  ordersOf(standIn, bill).some((order) => sees(order, account))

/** What the platform keeps of what is paid for design orders. */
export const feeOf = (orderMoney: number) => cents(orderMoney * 0.1)

/** The bill as the server answers it; without a user as its approvers read it. */
export function designerBillRecord(standIn: StandIn, bill: DesignerBill, account?: Account) {
  const orders = ordersOf(standIn, bill).map((order) => designOrderRecord(standIn, order))
  // The first order speaks for all: the POST below lets in only orders of one project group and
  // one designer, and at least one.
  const { projectTeamId, projectTeamName, projectContactName, projectContactTel } = orders[0]!
  const orderMoney = total(orders.map(({ totalPrice }) => totalPrice))
  const platformMoney = feeOf(orderMoney)
  // Orders of 1000 give a fee of 100 and leave 900; subtracting the fee keeps both parts adding up
  // to the order money.
  const settleMoney = cents(orderMoney - platformMoney)
  return {
    ...bill,
    projectTeamId,
    projectTeamName,
    projectContactName,
    projectContactTel,
    orderMoney,
    platformMoney,
    settleMoney,
    busDesignOrders: orders,
    ...(account && owedRecord(bill, settleMoney, account, orders[0]!.designUserId === account.user.userId)),
  }
}

export function designerBillCalls(standIn: StandIn) {
  const { app, designOrders } = standIn
  const { designerBills } = standIn.contracts
  const resource = '/design/designorderaccount'

  const { find } = readCalls(standIn, resource, designerBills, {
    owns: (bill, account) => seesDesignerBill(standIn, bill, account),
    join: (bill, account) => designerBillRecord(standIn, bill, account),
  })

  // An invoice moves from "3" straight to "4", without the confirmation in "7"; a PUT in "1" or
  // "2" is refused, as next has no entry for them.
  owedSteps(standIn, resource, {
    find,
    next: { 3: '4', 7: '4', 4: '5' },
    isCreditor: (bill, { user }) => ordersOf(standIn, bill)[0]!.designUserId === user.userId,
    amountOf: (bill) => designerBillRecord(standIn, bill).settleMoney,
    // Runs only once the payments reach settleMoney; a part payment returns before it.
    onPaid(bill) {
      for (const order of ordersOf(standIn, bill)) order.billType = '3'
    },
  })

  app.post(resource, async (c) => {
    const { designOrderIdList: ids = [] } = await body<{ designOrderIdList: unknown[] }>(c)
    const account = c.get('account')
    if (!permissionsOf(account).includes('design:designorderaccount:add'))
      return refuse(c, '没有权限，请联系管理员授权', 403)
    const orders = designOrders.filter((order) => ids.map(String).includes(String(order.id)))
    const [first] = orders
    // Each order is found once, so ids 5 and 5 give one order for two ids and are refused, like an
    // unknown id or an empty list.
    if (!first || orders.length < ids.length) return refuse(c, '请选择')
    // Needing billType "1" keeps an order out of a second bill. All checks come before the first
    // write, so a refusal changes nothing.
    if (orders.some((order) => !sees(order, account) || order.status !== '5' || order.billType !== '1'))
      return refuse(c, '所选订单不能出账')
    const isOfFirst = ({ projectTeamId, designUserId }: DesignOrder) =>
      projectTeamId === first.projectTeamId && designUserId === first.designUserId
    if (!orders.every(isOfFirst)) return refuse(c, '请选择同一项目组的订单')
    const id = nextId(designerBills)
    // Starts at "1", since this call is itself the application.
    designerBills.unshift({
      ...owed('1'),
      id,
      code: `SZ202612${id}`,
      applyTime: now(),
      designOrderIds: orders.map((order) => order.id).join(','),
    })
    for (const order of orders) order.billType = '2'
    return ok(c)
  })

  /** "1" asks for the closed orders that are in no bill yet, "2" for those of one. */
  app.get(`${resource}/designOrderList`, (c) => {
    const { statusType, designOrderIds = '', ...query } = c.req.query()
    const wanted = designOrderIds.split(',')
    return search(
      c,
      designOrders
        .filter((order) => order.status === '5' && sees(order, c.get('account')))
        .filter(({ id, billType }) => (statusType === '2' ? wanted.includes(String(id)) : billType === '1'))
        .map((order) => designOrderRecord(standIn, order)),
      query,
    )
  })
}
