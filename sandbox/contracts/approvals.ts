/*
 * Puts statements, party bills, designer bills and downstream contracts through approval by the
 * same two roles. Each kind gives approvalCalls its rows and callbacks that decide who may offer a
 * row and how its state moves. The callbacks write straight into the rows of standIn.contracts, so
 * other code reading those rows sees the change at once. The three kinds of bill share one helper,
 * while contracts are set up separately because they keep their progress in two fields.
 */
import type { Account } from '../accounts'
import { approvalCalls } from '../approvals'
import { actsForGroup } from '../departments'
import { projectNamed } from '../projects/projects'
import type { StandIn } from '../standIn'
import { designerBillRecord, seesDesignerBill } from './designerBills'
import { authorityOf, partyBillRecord, type OwedBill } from './downstreamBills'
import { partyOrderNamed, partyOrderRecord, seesPartyOrder } from './orders'
import { seesStatement, statementBill, type Statement } from './statements'

interface Owed<Row extends OwedBill> {
  type: 11 | 12 | 24
  resource: string
  rows: Row[]
  name: (bill: Row) => string
  shown: (bill: Row) => object
  sees: (bill: Row, account: Account) => boolean
}

const chain = ['region', 'deputy_manager']

/** What is owed is paid, and a contract is signed, only once the managers have agreed. */
export function contractApprovalCalls(standIn: StandIn) {
  const { partyOrders, partyBills, statements, designerBills } = standIn.contracts
  // The lookup is asserted to succeed, so each party bill must refer to an existing order, and
  // each order to an existing project.
  const orderOf = (id: number) => partyOrderNamed(standIn, id)!
  const projectNameOf = ({ projectId }: { projectId: number }) =>
    projectNamed(standIn, projectId)!.projectName

  // Takes resource and sees out for its own use and passes the rest, type, rows, name and shown,
  // on to approvalCalls unchanged.
  function owedCalls<Row extends OwedBill>({ resource, sees, ...bills }: Owed<Row>) {
    const approvals = approvalCalls<Row>(standIn, resource, {
      ...bills,
      id: 'id' as keyof Row & string,
      chain,
      // Requiring status "1" keeps a bill that is pending or approved from being offered again.
      // The account also needs authority "1" and must be able to see this very bill.
      mayOffer: (bill, account) =>
        bill.status === '1' && authorityOf(account, false).includes('1') && sees(bill, account),
      // Here and below, void makes the callback return nothing instead of the assigned string.
      onTurn: (bill) => void (bill.status = '2'),
      onApproved: (bill) => void (bill.status = '3'),
      // It can be handed in again.
      onRefused: (bill) => void (bill.status = '1'),
    })
    // Bills that already stand at "2" during setup did not get there through onTurn, so they are
    // given to sample here.
    for (const bill of bills.rows)
      if (bill.status === '2') approvals.sample(bill, '2026-12-22 14:05:00', { region: '0' })
  }
  owedCalls<Statement>({
    type: 11,
    resource: '/contract/yuejie',
    rows: statements,
    name: ({ code }) => `月结账单${code}`,
    shown: (statement) => statementBill(standIn, statement),
    sees: (statement, account) => seesStatement(standIn, statement, account),
  })
  owedCalls({
    type: 12,
    resource: '/contract/ctxyorderaccounthetong',
    rows: partyBills,
    // A party bill is tied to its project by way of its order, which is why both the name and the
    // check on who sees it look up the order first.
    name: ({ ctXyOrderId, contractPaymentNo }) =>
      `${projectNameOf(orderOf(ctXyOrderId))}合同账单${contractPaymentNo}`,
    shown: (bill) => partyBillRecord(standIn, bill),
    sees: ({ ctXyOrderId }, account) => seesPartyOrder(standIn, orderOf(ctXyOrderId), account),
  })
  owedCalls({
    type: 24,
    resource: '/design/designorderaccount',
    rows: designerBills,
    name: ({ code }) => `设计账单${code}`,
    shown: (bill) => designerBillRecord(standIn, bill),
    sees: (bill, account) => seesDesignerBill(standIn, bill, account),
  })

  const contracts = approvalCalls(standIn, '/contract/ctxyorder', {
    type: 23,
    rows: partyOrders,
    id: 'id',
    chain,
    name: (order) => `${projectNameOf(order)}下游合同`,
    shown: (order) => partyOrderRecord(standIn, order),
    // State "1" is a contract not handed in or taken back, and "5" one that was refused; both may
    // be offered. The signed contract must be attached, and the account must act for the project's
    // group.
    mayOffer: (order, account) =>
      order.status === '1' &&
      ['1', '5'].includes(order.state) &&
      Boolean(order.signContractUrl) &&
      actsForGroup(projectNamed(standIn, order.projectId)!, account),
    onTurn: (order) => void (order.state = '2'),
    // Approval moves both fields. Since mayOffer asks for status "1", an approved contract cannot
    // be offered again, whereas refusing or revoking leaves status alone and so keeps that way
    // open.
    onApproved: (order) => void Object.assign(order, { status: '2', state: '3' }),
    onRefused: (order) => void (order.state = '5'),
    onRevoked: (order) => void (order.state = '1'),
  })
  for (const order of partyOrders)
    if (order.state === '2') contracts.sample(order, '2026-12-22 15:30:00', { region: '0' })
}
