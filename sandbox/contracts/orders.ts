import type { Account } from '../accounts'
import { actsForGroup, isOfGroup } from '../departments'
import { returnsFor } from '../mall/returnedGoods'
import { total } from '../money'
import { isOfParty, partyNamed } from '../partners/partners'
import { isOfCustomer, projectNamed, projectRecord, type Project } from '../projects/projects'
import type { StoredRecord } from '../records'
import { same, type StandIn } from '../standIn'
import { accountOf } from './account'
import { amountOf, changeBy, customerChanges, deductionsFrom, type Change } from './changes'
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

export function customerAccount(standIn: StandIn, order: CustomerOrder) {
  const project = projectOf(standIn, order)
  return accountOf({
    agreed: project.contractAmount,
    changed: amountOf(customerChanges(standIn, project)),
    deducted: deductedFrom(order.subtractionList),
    paidBack: total(returnsFor(standIn, project).map(({ paidBack }) => paidBack)),
    bills: standIn.contracts.customerBills.filter(({ ctOrderId }) => ctOrderId === order.id),
  })
}

/** What the customer still has to pay for a project, billed or not. */
export const openAmount = (standIn: StandIn, { projectId }: Project) =>
  customerAccount(standIn, customerOrderNamed(standIn, projectId)!).amounts.outstandingAmount

/** A party's order with those for changes of the same work. */
export const withChanges = (standIn: StandIn, order: PartyOrder) => [
  order,
  ...standIn.contracts.partyOrders.filter((one) => mainOrderOf(standIn, one) === order),
]

/** The account that an order of a party belongs to: that of its main order. */
export function partyAccount(standIn: StandIn, order: PartyOrder) {
  const orders = withChanges(standIn, mainOrderOf(standIn, order) ?? order)
  const [agreed, ...changed] = orders.map(({ contractAmount }) => contractAmount)
  const ids = orders.map(({ id }) => id)
  return accountOf({
    agreed: agreed!,
    changed: total(changed),
    deducted: deductedFrom(deductionsFrom(standIn, orders)),
    bills: standIn.contracts.partyBills.filter(({ ctXyOrderId }) => ids.includes(ctXyOrderId)),
    unsigned: total(orders.map(({ status, contractAmount }) => (status === '4' ? 0 : contractAmount))),
  })
}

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
    changeRecordVoList: changes.map(({ code, amount, createdTime }) => ({
      code,
      amount,
      createdTime,
      name: about.contactsName,
      phone: about.contactsPhone,
    })),
  }
}

/** Without a user it is the order as its approvers read it. */
export function customerOrderRecord(standIn: StandIn, order: CustomerOrder, account?: Account) {
  const project = projectOf(standIn, order)
  const side = sideOf(project, account, (user) => isOfOrderingCustomer(standIn, order, user))
  return {
    ...orderRecord(standIn, project, customerChanges(standIn, project)),
    ...settlementRecord(order, side),
    ...customerAccount(standIn, order).amounts,
  }
}

export function partyOrderRecord(standIn: StandIn, order: PartyOrder, account?: Account) {
  const project = projectOf(standIn, order)
  const orders = withChanges(standIn, order)
  const { amounts, lines } = partyAccount(standIn, order)
  const party = partyNamed(standIn, { type: order.xyType, typeId: order.xyId })!
  const side = sideOf(project, account, (user) => isOfOrderedParty(standIn, order, user))
  return {
    ...orderRecord(
      standIn,
      project,
      orders.slice(1).map((one) => changeBy(projectOf(standIn, one), one.contractAmount)),
    ),
    ...settlementRecord({ ...order, subtractionList: deductionsFrom(standIn, orders) }, side),
    ...amounts,
    contractAmount: order.contractAmount,
    orderCreatedTime: order.createdTime,
    orderOrderPrice: order.contractAmount,
    orderPayPrice: total(lines.filter(({ bill }) => bill.ctXyOrderId === order.id).map(({ paid }) => paid)),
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
