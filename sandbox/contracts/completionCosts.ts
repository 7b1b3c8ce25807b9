/*
 * Sets what a customer's order brings in against what its parties cost, and lists the bills behind
 * those figures. Costs come from two sources, party orders and a project's share of monthly
 * statements, which are brought into the same shape and then summed. A change counts towards its
 * main project throughout, by way of isFor. Nothing is stored: each request works the figures out
 * again from the current contracts, and shows just the projects of the account's group.
 */
import { isOfGroup } from '../departments'
import { orderNamed } from '../mall/orders'
import { cents, total } from '../money'
import { projectNamed } from '../projects/projects'
import { search } from '../records'
import { paged, same, type Call, type StandIn } from '../standIn'
import { billsFor } from './customerBills'
import { allPartyBills } from './downstreamBills'
import { aboutProject, customerOrderRecord, mainOrderOf, partyAccount, type CustomerOrder } from './orders'
import { paidOf } from './payments'
import { isSettling } from './settlement'
import { dueOf, itemRecord, itemsLeft, type Statement } from './statements'

/** Whether something is for this project, or for a change of it. */
const isFor = (standIn: StandIn, wanted: unknown) => (one: { projectId?: number }) => {
  // A change is matched by its mainProjectId, a main project by its own id. If project 9 is a
  // change of project 7, asking for 7 finds both, and asking for 9 finds neither.
  const project = projectNamed(standIn, one.projectId)
  return same(project?.mainProjectId ?? project?.projectId, wanted)
}

/** What a monthly statement bills for a project, and the same share of what has been paid of the whole. */
function monthlyShare(standIn: StandIn, statement: Statement, projectId: number) {
  const due = dueOf(standIn, statement)
  const own = itemsLeft(standIn, statement).filter(isFor(standIn, projectId))
  const settlementAmount = total(own.map(({ money }) => money))
  // A statement with nothing due gives 0 here, which also avoids dividing by zero. Otherwise
  // payment is spread in proportion: with 1000 due, 250 of it for this project and 400 paid, 100
  // counts as received and 150 stays outstanding.
  const receivedAmount = due && cents((settlementAmount * paidOf(statement)) / due)
  return {
    settlementAmount,
    receivedAmount,
    outstandingAmount: cents(settlementAmount - receivedAmount),
  }
}

/** What an order has brought and cost so far. */
function completionCost(standIn: StandIn, order: CustomerOrder) {
  const { partyOrders, statements } = standIn.contracts
  const { projectId } = order
  const { projectType, opOrderId, startTime, endTime } = projectNamed(standIn, projectId)!
  const { changeAmount, settlementAmount, receivedAmount, outstandingAmount, contractAmount } =
    customerOrderRecord(standIn, order)

  // Party orders and statement shares both end up with settlementAmount, receivedAmount and
  // outstandingAmount, so the totals below need not tell them apart. An order for which
  // mainOrderOf finds a main order gets no share of its own.
  const shares = [
    ...partyOrders
      .filter(isFor(standIn, projectId))
      .filter((share) => !mainOrderOf(standIn, share))
      .map((share) => partyAccount(standIn, share).amounts),
    ...statements.map((statement) => monthlyShare(standIn, statement, projectId)),
  ]
  // The margin below is a percentage of the settlement: 1000 settled at a cost of 800 gives 20. It
  // turns negative when costs are higher, and is left undefined when nothing is settled.
  const costAmount = total(shares.map((share) => share.settlementAmount))
  return {
    ...aboutProject(standIn, order),
    projectId,
    type: orderNamed(standIn, opOrderId)?.type ?? (projectType === '1' ? '3' : '1'),
    startTime,
    endTime,
    contractAmount,
    changeAmount,
    settlementAmount,
    receivedAmount,
    outstandingAmount,
    costAmount,
    amountPaid: total(shares.map((share) => share.receivedAmount)),
    // What one party was paid too much is not paid to another.
    unpaidAmount: total(shares.map((share) => share.outstandingAmount)),
    completionProfitMargin: settlementAmount
      ? cents((100 * (settlementAmount - costAmount)) / settlementAmount)
      : undefined,
  }
}

/** What the project group's finished orders cost, with the bills behind it. */
export function completionCostCalls(standIn: StandIn) {
  const { app } = standIn
  const { customerOrders, statements } = standIn.contracts
  const resource = '/contract/completioncost'
  // Takes the call first and the row second, so that isOwn(c) can be passed to filter. Each row's
  // projectId must belong to an existing project.
  const isOwn = (c: Call) => (row: { projectId: number }) =>
    isOfGroup(projectNamed(standIn, row.projectId)!, c.get('account'))

  // Orders are filtered before completionCost runs, so the sums are worked out for settling orders
  // of the own group alone.
  app.get(`${resource}/list`, (c) =>
    search(
      c,
      customerOrders
        .filter((order) => isSettling(order) && isOwn(c)(order))
        .map((order) => completionCost(standIn, order)),
    ),
  )

  // Rows come as a function so that they are collected anew on each request and show payments made
  // since setup. Both filters read projectId, so each row must carry one.
  const bills = (name: string, rows: () => { projectId: number }[]) =>
    app.get(`${resource}/${name}`, (c) =>
      paged(
        c,
        rows()
          .filter(isOwn(c))
          .filter(isFor(standIn, c.req.query('projectId'))),
      ),
    )
  bills('ctorderaccountlist', () =>
    customerOrders
      .flatMap((order) => billsFor(standIn, order))
      .map((bill) => {
        // The amount is that of the bill's own project, so a bill for a change shows the change's
        // amount. It is spread last and replaces a field of the same name.
        const { contractAmount } = projectNamed(standIn, bill.projectId)!
        return { ...bill, ...aboutProject(standIn, bill), contractAmount }
      }),
  )
  bills('ctXyOrderAccountHetongList', () =>
    allPartyBills(standIn).map((bill) => ({ ...bill, ...aboutProject(standIn, bill) })),
  )
  // A statement can cover several projects, so it is split into its items, which can each be
  // matched to one.
  bills('ctXyOrderYuejieList', () =>
    statements
      .flatMap((statement) => itemsLeft(standIn, statement))
      .map((item) => ({ ...itemRecord(standIn, item), ...aboutProject(standIn, item) })),
  )
}
