/*
 * Defines the lists that hold all contract data and registers the calls that work on them.
 * addContracts fills in the samples, then sets up reading and settling for customer orders, party
 * orders and monthly statements, and lastly adds the calls of the other contract modules. Each
 * settlement gets its own visibility check, record and follow-up, while the lists themselves are
 * shared.
 */
import type { Account } from '../accounts'
import { projectNamed } from '../projects/projects'
import { readCalls } from '../records'
import type { StandIn } from '../standIn'
import { contractApprovalCalls } from './approvals'
import { completionCostCalls } from './completionCosts'
import { customerBillCalls, type CustomerBill } from './customerBills'
import { designerBillCalls, type DesignerBill } from './designerBills'
import { downstreamBillCalls, type PartyBill } from './downstreamBills'
import { customerSettled, partySettled, statementSettled } from './handOvers'
import {
  customerOrderRecord,
  partyOrderRecord,
  seesCustomerOrder,
  seesPartyOrder,
  type CustomerOrder,
  type PartyOrder,
} from './orders'
import { createContractSamples } from './samples'
import { isSettling, settlementCalls } from './settlement'
import { signingCalls } from './signing'
import {
  seesStatement,
  statementCalls,
  statementRecord,
  type MonthlyItem,
  type Statement,
} from './statements'

/** What the platform is paid and pays for work, with the contracts behind it. */
export interface Contracts {
  /**
   * An order has its project's id; a change to a project gets no order here, and its bills point
   * to the main project's order.
   */
  customerOrders: CustomerOrder[]
  customerBills: CustomerBill[]
  /**
   * Unlike a customer's, a party's change is an order of its own here, tied to the main one by
   * mainOrderOf.
   */
  partyOrders: PartyOrder[]
  partyBills: PartyBill[]
  /**
   * Work without a contract and goods not paid by contract; settleShare looks here by source and
   * sourceId so that work is not added twice.
   */
  monthlyItems: MonthlyItem[]
  statements: Statement[]
  designerBills: DesignerBill[]
}

export const createContracts = (): Contracts => ({
  customerOrders: [],
  customerBills: [],
  partyOrders: [],
  partyBills: [],
  monthlyItems: [],
  statements: [],
  designerBills: [],
})

export function addContracts(standIn: StandIn) {
  createContractSamples(standIn)
  // The calls below keep hold of these very arrays, so rows must be added and removed in place; a
  // list replaced later would not reach them.
  const { customerOrders, partyOrders, statements } = standIn.contracts
  const nameOf = ({ projectId }: { projectId: number }) =>
    `${projectNamed(standIn, projectId)!.projectName}结算`

  const customerRecord = (order: CustomerOrder, account?: Account) =>
    customerOrderRecord(standIn, order, account)
  // This list adds isSettling to the visibility check; the settlement calls below get the
  // visibility check alone.
  readCalls(standIn, '/contract/ctOrder/subtraction', customerOrders, {
    owns: (order, account) => isSettling(order) && seesCustomerOrder(standIn, order, account),
    join: customerRecord,
  })
  settlementCalls(standIn, {
    type: 15,
    rows: customerOrders,
    name: nameOf,
    record: customerRecord,
    resources: ['/contract/ctOrder', '/contract/ctordersubtraction'],
    owns: (order, account) => seesCustomerOrder(standIn, order, account),
    // Settles the site work of the project together with that of its changes.
    onSettled: (order) => customerSettled(standIn, order),
  })

  const partyRecord = (order: PartyOrder, account?: Account) => partyOrderRecord(standIn, order, account)
  readCalls(standIn, '/contract/ctxyorder/subtraction', partyOrders, {
    owns: (order, account) => isSettling(order) && seesPartyOrder(standIn, order, account),
    join: partyRecord,
  })
  settlementCalls(standIn, {
    type: 16,
    rows: partyOrders,
    name: nameOf,
    record: partyRecord,
    resources: ['/contract/ctxyorder', '/contract/ctxyordersubtraction'],
    owns: (order, account) => seesPartyOrder(standIn, order, account),
    // Reaches the work of this order and of the change orders that have it as their main order.
    onSettled: (order) => partySettled(standIn, order),
  })

  settlementCalls<Statement>(standIn, {
    type: 17,
    rows: statements,
    name: ({ code }) => `月结单${code}结算`,
    resources: ['/contract/yuejie', '/contract/yuejiesubtraction'],
    owns: (statement, account) => seesStatement(standIn, statement, account),
    record: (statement, account) => statementRecord(standIn, statement, account),
    // Only items with source "1" lead to site work; those for goods have none to settle.
    onSettled: (statement) => statementSettled(standIn, statement),
  })

  customerBillCalls(standIn)
  downstreamBillCalls(standIn)
  statementCalls(standIn)
  designerBillCalls(standIn)
  signingCalls(standIn)
  completionCostCalls(standIn)
  contractApprovalCalls(standIn)
}
