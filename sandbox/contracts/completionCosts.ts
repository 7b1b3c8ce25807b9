import { isOfGroup } from '../departments'
import { cents, total } from '../money'
import { projectNamed } from '../projects/projects'
import { search } from '../records'
import { paged, same, type Call, type StandIn } from '../standIn'
import {
  aboutProject,
  customerOrderRecord,
  mainOrderOf,
  partyOrderNamed,
  partyOrderRecord,
  type CustomerOrder,
} from './orders'
import { paymentRecord } from './payments'
import { isSettling } from './settlement'
import { itemRecord, itemsOf } from './statements'

/** Whether something is for this project, or for a change of it. */
const isFor = (standIn: StandIn, wanted: unknown) => (one: { projectId?: number }) => {
  const project = projectNamed(standIn, one.projectId)
  return same(project?.mainProjectId ?? project?.projectId, wanted)
}

/** What an order has brought and cost so far. */
function completionCost(standIn: StandIn, order: CustomerOrder) {
  const { partyOrders, monthlyItems, statements } = standIn.contracts
  const { projectId } = order
  const { projectType, startTime, endTime } = projectNamed(standIn, projectId)!
  const { changeAmount, settlementAmount, receivedAmount, outstandingAmount, contractAmount } =
    customerOrderRecord(standIn, order)

  const shares = partyOrders
    .filter(isFor(standIn, projectId))
    .filter((share) => !mainOrderOf(standIn, share))
    .map((share) => partyOrderRecord(standIn, share))
  const items = monthlyItems.filter(isFor(standIn, projectId))
  const paid = statements.filter(({ status }) => status === '5')
  const paidItems = paid.flatMap((statement) => itemsOf(standIn, statement))
  /** What the monthly settlements take off for this project. */
  const takenOff = (some: typeof statements) =>
    total(
      some
        .flatMap(({ subtractionList }) => subtractionList)
        .filter(isFor(standIn, projectId))
        .map(({ subtractionAmount }) => -subtractionAmount),
    )
  const costAmount = total([
    ...shares.map((share) => share.settlementAmount),
    ...items.map(({ money }) => money),
    takenOff(statements),
  ])
  const amountPaid = total([
    ...shares.map((share) => share.receivedAmount),
    ...items.filter((item) => paidItems.includes(item)).map(({ money }) => money),
    takenOff(paid),
  ])
  return {
    ...aboutProject(standIn, order),
    projectId,
    type: projectType === '1' ? '3' : '1',
    startTime,
    endTime,
    contractAmount,
    changeAmount,
    settlementAmount,
    receivedAmount,
    outstandingAmount,
    costAmount,
    amountPaid,
    unpaidAmount: cents(costAmount - amountPaid),
    completionProfitMargin: cents((100 * (settlementAmount - costAmount)) / settlementAmount),
  }
}

/** What the project group's finished orders cost, with the bills behind it. */
export function completionCostCalls(standIn: StandIn) {
  const { app } = standIn
  const { customerOrders, customerBills, partyBills, monthlyItems } = standIn.contracts
  const resource = '/contract/completioncost'
  const isOwn = (c: Call) => (row: { projectId: number }) =>
    isOfGroup(projectNamed(standIn, row.projectId)!, c.get('account'))

  app.get(`${resource}/list`, (c) =>
    search(
      c,
      customerOrders
        .filter((order) => isSettling(order) && isOwn(c)(order))
        .map((order) => completionCost(standIn, order)),
    ),
  )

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
    customerBills.map((bill) => {
      const { contractAmount } = projectNamed(standIn, bill.projectId)!
      return { ...bill, ...aboutProject(standIn, bill), contractAmount }
    }),
  )
  bills('ctXyOrderAccountHetongList', () =>
    partyBills.map((bill) => {
      const order = partyOrderNamed(standIn, bill.ctXyOrderId)!
      const { projectId, contractAmount } = order
      const paid = paymentRecord(bill, bill.scontractPaymentMoney)
      return { ...bill, ...paid, ...aboutProject(standIn, order), projectId, contractAmount }
    }),
  )
  bills('ctXyOrderYuejieList', () =>
    monthlyItems.map((item) => ({ ...itemRecord(standIn, item), ...aboutProject(standIn, item) })),
  )
}
