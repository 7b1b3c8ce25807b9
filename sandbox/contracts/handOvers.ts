import { withdraw } from '../approvals'
import { priceOf, type BidOrderSub } from '../bidding/orders'
import { paymentPlanOf } from '../mall/documents'
import { orderNamed } from '../mall/orders'
import { changesOf, projectNamed, type Project } from '../projects/projects'
import { dueFor, type BuyOrder } from '../purchases/orders'
import { settleWork, spotOrderNamed, worksFor, type SpotOrder } from '../site/spotOrders'
import { nextId, now, type StandIn } from '../standIn'
import { leftOut } from './changes'
import { isPaid, type CustomerBill } from './customerBills'
import { customerOrderNamed, mainOrderOf, type PartyOrder } from './orders'
import { instalmentsOf, type Terms } from './payments'
import { unsettled } from './settlement'
import { addMonthlyItem, itemsOf, type Statement } from './statements'

/** By which instalments a project is billed; by none where its goods were paid in the mall. */
function termsOf(standIn: StandIn, { opOrderId, projectType }: Project): Terms | undefined {
  if (opOrderId) return paymentPlanOf(standIn, opOrderId)
  return projectType === '0' ? 1 : 2
}

/** The bills of a project to send one by one; what was paid in the mall is one bill, which is paid. */
export function billsOf(
  standIn: StandIn,
  project: Project,
  terms = termsOf(standIn, project),
): CustomerBill[] {
  const { projectId, mainProjectId, contractAmount, opOrderId } = project
  const bills = instalmentsOf(contractAmount, terms ?? [['商城支付', 100]]).map((instalment, index) => ({
    ...instalment,
    id: projectId * 100 + index + 1,
    ctOrderId: mainProjectId ?? projectId,
    projectId,
    status: '1',
  }))
  if (terms) return bills
  const { paidTime, createdTime } = orderNamed(standIn, opOrderId)!
  const payment = {
    financePayTime: paidTime ?? createdTime,
    financePayMoney: contractAmount,
    financePayMoneyCertificateUrl: '',
  }
  return bills.map((bill) => ({
    ...bill,
    status: '7',
    billedMoney: contractAmount,
    financeConfirmTime: payment.financePayTime,
    ctOrderAccountFinances: [payment],
  }))
}

/** A project that is agreed to becomes the customer's order, billed in its instalments; a change joins the main one. */
export function openCustomerOrder(standIn: StandIn, project: Project) {
  const { customerOrders, customerBills } = standIn.contracts
  const { projectId, contractAmount, mainProjectId } = project
  if (contractAmount < 0) project.takenFrom = worksFor(standIn, projectNamed(standIn, mainProjectId)!)
  else customerBills.push(...billsOf(standIn, project))
  if (!mainProjectId) customerOrders.unshift({ ...unsettled(), id: projectId, projectId })
}

type NewPartyOrder = Pick<PartyOrder, 'projectId' | 'xyType' | 'xyId' | 'contractAmount'> &
  Partial<PartyOrder>

function openPartyOrder({ contracts: { partyOrders }, projects }: StandIn, order: NewPartyOrder) {
  partyOrders.unshift({
    ...unsettled(),
    id: nextId(partyOrders),
    createdTime: now(),
    status: '1',
    state: '1',
    addType: projects.find(({ projectId }) => projectId === order.projectId)!.projectList,
    ...order,
  })
}

/** Work that is awarded by contract. */
export const contractWork = (standIn: StandIn, { id, projectId }: SpotOrder, sub: BidOrderSub) =>
  openPartyOrder(standIn, {
    projectId,
    spotOrderId: id,
    xyType: sub.type,
    xyId: sub.typeId,
    contractAmount: priceOf(standIn, sub),
  })

/** What was ordered in the mall is settled once it is accepted and paid, even without a signed sheet. */
export function settlePaid(standIn: StandIn, project: Project) {
  if (!project.opOrderId || project.status !== '2' || !isPaid(standIn, project)) return
  const order = customerOrderNamed(standIn, project.projectId)!
  if (order.subtractionStatus !== '8') {
    withdraw(standIn, order)
    Object.assign(order, { subtractionStatus: '8', settledTime: now() })
  }
  customerSettled(standIn, project)
}

/** A party that does not do its work has nothing to sign for it, and nobody to agree to its bills. */
export function dropContract(standIn: StandIn, { id }: SpotOrder) {
  const { partyOrders, partyBills } = standIn.contracts
  const order = partyOrders.find(({ spotOrderId }) => spotOrderId === id)
  if (!order) return
  const bills = partyBills.filter(({ ctXyOrderId }) => ctXyOrderId === order.id)
  for (const row of [order, ...bills]) withdraw(standIn, row)
  if (order.status !== '4') partyOrders.splice(partyOrders.indexOf(order), 1)
}

/** The customer's side of a finished project can be settled. */
export function settleProject(standIn: StandIn, project: Project) {
  const order = customerOrderNamed(standIn, project.projectId)
  if (order?.subtractionStatus === '') order.subtractionStatus = '0'
  settlePaid(standIn, project)
}

/** A party has finished: its contract can be settled; without one the work goes into its monthly statement. */
export function settleShare(standIn: StandIn, work: SpotOrder, sub: BidOrderSub) {
  const { id, projectId } = work
  const { partyOrders, monthlyItems } = standIn.contracts
  const order = partyOrders.find(({ spotOrderId }) => spotOrderId === id)
  const isBilled = monthlyItems.some(({ source, sourceId }) => source === '1' && sourceId === id)
  const money = priceOf(standIn, sub)
  if (order) {
    if (!order.subtractionStatus && !mainOrderOf(standIn, order)) order.subtractionStatus = '0'
  } else if (!isBilled) {
    const { type, typeId } = sub
    addMonthlyItem(
      standIn,
      { projectId, source: '1', sourceId: id, type, typeId, money },
      leftOut(standIn, work, money),
    )
  }
}

/** Goods have arrived and are confirmed. */
export function settlePurchase(standIn: StandIn, order: BuyOrder) {
  const { id, projectId, supplierId, payWay } = order
  const money = dueFor(order)
  if (payWay === '2') {
    openPartyOrder(standIn, {
      projectId,
      buyOrderId: id,
      xyType: '2',
      xyId: supplierId,
      contractAmount: money,
      subtractionStatus: '0',
    })
  } else {
    addMonthlyItem(standIn, { projectId, source: '2', sourceId: id, type: '2', typeId: supplierId, money })
  }
}

const settle = (standIn: StandIn, spotOrderId?: number) => {
  const work = spotOrderNamed(standIn, spotOrderId)
  if (work) settleWork(work)
}

/** The last sheet is signed: the work is settled on site, too, and that of the changes with it. */
export function customerSettled(standIn: StandIn, { projectId }: { projectId: number }) {
  const project = projectNamed(standIn, projectId)!
  const settled = [project, ...changesOf(standIn, project)].map((one) => one.projectId)
  for (const work of standIn.spotOrders)
    if (work.type === '1' && !work.orderMaintenanceId && settled.includes(work.projectId)) settleWork(work)
}
export function partySettled(standIn: StandIn, order: PartyOrder) {
  for (const one of standIn.contracts.partyOrders)
    if (one === order || mainOrderOf(standIn, one) === order) settle(standIn, one.spotOrderId)
}
export function statementSettled(standIn: StandIn, statement: Statement) {
  for (const { source, sourceId } of itemsOf(standIn, statement))
    if (source === '1') settle(standIn, sourceId)
}
