import type { Account } from '../accounts'
import { actsForGroup, isOfGroup } from '../departments'
import { returnsFor } from '../mall/returnedGoods'
import { cents, total } from '../money'
import { isOfParty, partyNamed } from '../partners/partners'
import { changesOf, isOfCustomer, projectNamed, projectRecord, type Project } from '../projects/projects'
import type { StoredRecord } from '../records'
import { same, type StandIn } from '../standIn'
import { paidOf, type Instalment, type Paid } from './payments'
import { deductedFrom, settlementRecord, type Settlement } from './settlement'

/** What a customer has ordered with a project; it has the project's number. */
export interface CustomerOrder extends Settlement {
  id: number
  projectId: number
}

/** The share of a party that is paid by contract: for its work on site, or for goods. */
export interface PartyOrder extends Settlement {
  id: number
  projectId: number
  spotOrderId?: number
  buyOrderId?: number
  /** "1" a service provider, "2" a supplier. */
  xyType: string
  xyId: number
  /** "1" new work, "2" a change. */
  addType: string
  contractAmount: number
  createdTime: string
  /** "1" without agreed contract, "2" for the party to sign, "3" for the platform to sign, "4" signed. */
  status: string
  /** The contract: "1" to be handed in, "2" in approval, "3" agreed, "5" refused. */
  state: string
  signContractId?: number
  /** The contract as it was drawn up, with its instalments as a JSON text. */
  ctXySignContract?: StoredRecord
  signContractUrl?: string
  xySignContractUrl?: string
  gsSignContractUrl?: string
}

const projectOf = (standIn: StandIn, { projectId }: { projectId: number }) =>
  projectNamed(standIn, projectId)!

export const customerOrderNamed = ({ contracts }: StandIn, id: unknown) =>
  contracts.customerOrders.find((order) => same(order.id, id))
export const partyOrderNamed = ({ contracts }: StandIn, id: unknown) =>
  contracts.partyOrders.find((order) => same(order.id, id))

/** The user's side of a settlement or bill: "1" acts for the platform, "2" is the customer or the party. */
const sideOf = (project: Project, account: Account | undefined, isOther: (account: Account) => boolean) =>
  account && actsForGroup(project, account) ? '1' : account && isOther(account) ? '2' : ''

export const isOfOrderingCustomer = (standIn: StandIn, order: CustomerOrder, account: Account) =>
  isOfCustomer(standIn, projectOf(standIn, order), account)
export const isOfOrderedParty = (standIn: StandIn, { xyType, xyId }: PartyOrder, account: Account) =>
  isOfParty(standIn, { type: xyType, typeId: xyId }, account)

export const seesCustomerOrder = (standIn: StandIn, order: CustomerOrder, account: Account) =>
  isOfGroup(projectOf(standIn, order), account) || isOfOrderingCustomer(standIn, order, account)
export const seesPartyOrder = (standIn: StandIn, order: PartyOrder, account: Account) =>
  isOfGroup(projectOf(standIn, order), account) || isOfOrderedParty(standIn, order, account)

/** What the lists of orders and bills say of the project. */
export function aboutProject(standIn: StandIn, order: { projectId: number }) {
  const { orderCode, projectCode, projectName, projectAddress } = projectRecord(
    standIn,
    projectOf(standIn, order),
  )
  return { orderCode, projectCode, projectName, projectAddress }
}

type Billed = Instalment & Paid

/** How much is agreed, changed, taken off, invoiced and paid. */
function amounts(
  order: Settlement,
  contractAmount: number,
  changeAmount: number,
  bills: Billed[],
  invoiced: Billed[],
) {
  const settlementAmount = cents(contractAmount + changeAmount - deductedFrom(order))
  const invoicedAmount = total(invoiced.map(({ scontractPaymentMoney }) => scontractPaymentMoney))
  const receivedAmount = total(bills.map(paidOf))
  return {
    contractAmount,
    changeAmount,
    settlementAmount,
    invoicedAmount,
    receivedAmount,
    uninvoicedAmount: cents(settlementAmount - invoicedAmount),
    outstandingAmount: cents(settlementAmount - receivedAmount),
    retentionMoney: cents(settlementAmount * 0.05),
  }
}

/** The order that a change is billed and settled with: what the same party does for the main project by contract. */
export function mainOrderOf(standIn: StandIn, { projectId, spotOrderId, xyType, xyId }: PartyOrder) {
  const { mainProjectId } = projectOf(standIn, { projectId })
  return standIn.contracts.partyOrders.find(
    (one) =>
      spotOrderId &&
      one.spotOrderId &&
      one.projectId === mainProjectId &&
      one.xyType === xyType &&
      one.xyId === xyId,
  )
}

interface Change {
  code: string
  amount: number
  createdTime: string
}

const changeBy = ({ orderCode, startTime }: Project, amount: number): Change => ({
  code: orderCode,
  amount,
  createdTime: `${startTime} 09:30:00`,
})

/** The order as the server answers it, with the changes that were made on the way and the amounts. */
function orderRecord(standIn: StandIn, project: Project, changes: Change[]) {
  const about = projectRecord(standIn, project)
  return {
    ...aboutProject(standIn, project),
    customerCompanyName: about.companyName,
    customerContactName: about.contactsName,
    customerContactPhone: about.contactsPhone,
    projectDirectorName: about.projectDirectorName,
    projectDirectorPhone: about.projectDirectorPhone,
    busProject: { startTime: about.startTime, endTime: about.endTime },
    changeRecordVoList: changes.map((change) => ({
      ...change,
      name: about.contactsName,
      phone: about.contactsPhone,
    })),
  }
}

/** Without a user it is the order as its approvers read it. */
export function customerOrderRecord(standIn: StandIn, order: CustomerOrder, account?: Account) {
  const project = projectOf(standIn, order)
  const changes = [
    ...changesOf(standIn, project).map((one) => changeBy(one, one.contractAmount)),
    ...returnsFor(standIn, project).map(({ code, goodsPrice, customerApplyTime }) => ({
      code,
      amount: -goodsPrice,
      createdTime: customerApplyTime,
    })),
  ]
  const bills = standIn.contracts.customerBills.filter(({ ctOrderId }) => ctOrderId === order.id)
  const side = sideOf(project, account, (user) => isOfOrderingCustomer(standIn, order, user))
  return {
    ...orderRecord(standIn, project, changes),
    ...settlementRecord(order, side),
    ...amounts(
      order,
      project.contractAmount,
      total(changes.map(({ amount }) => amount)),
      bills,
      bills.filter(({ financeInvoiceUrl }) => financeInvoiceUrl),
    ),
  }
}

export function partyOrderRecord(standIn: StandIn, order: PartyOrder, account?: Account) {
  const project = projectOf(standIn, order)
  const { partyOrders, partyBills } = standIn.contracts
  const changes = partyOrders.filter((one) => mainOrderOf(standIn, one) === order)
  const billsOf = ({ id }: PartyOrder) => partyBills.filter(({ ctXyOrderId }) => ctXyOrderId === id)
  const bills = [order, ...changes].flatMap(billsOf)
  const party = partyNamed(standIn, { type: order.xyType, typeId: order.xyId })!
  const side = sideOf(project, account, (user) => isOfOrderedParty(standIn, order, user))
  return {
    ...orderRecord(
      standIn,
      project,
      changes.map((one) => changeBy(projectOf(standIn, one), one.contractAmount)),
    ),
    ...settlementRecord(order, side),
    ...amounts(
      order,
      order.contractAmount,
      total(changes.map(({ contractAmount }) => contractAmount)),
      bills,
      bills.filter(({ heyueInvoiceUrl }) => heyueInvoiceUrl),
    ),
    orderCreatedTime: order.createdTime,
    orderOrderPrice: order.contractAmount,
    orderPayPrice: total(billsOf(order).map(paidOf)),
    xyCompanyName: party.name,
    xyContactName: party.user.nickName,
    xyContactPhone: party.user.phonenumber,
    [order.xyType === '1' ? 'busServiceProvider' : 'busSupplier']: party.partner,
  }
}

/** The order as the lists show it from which its bills are opened. */
export function billedOrder({
  id,
  orderCode,
  projectCode,
  projectName,
  projectAddress,
  contractAmount,
  changeAmount,
  settlementAmount,
}: ReturnType<typeof customerOrderRecord | typeof partyOrderRecord>) {
  const about = { orderCode, projectCode, projectName, projectAddress }
  return { ctOrderId: id, ...about, contractAmount, changeAmount, settleAmount: settlementAmount }
}
