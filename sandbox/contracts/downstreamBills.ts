import { isOfProjectGroups, type Account } from '../accounts'
import { cents } from '../money'
import { readCalls, search } from '../records'
import { body, nextId, ok, refuse, type Call, type StandIn } from '../standIn'
import { billRecord, isBill } from './account'
import {
  billedOrder,
  isOfOrderedParty,
  mainOrderOf,
  partyAccount,
  partyOrderNamed,
  partyOrderRecord,
  seesPartyOrder,
  withChanges,
  type PartyOrder,
} from './orders'
import {
  enteredOf,
  enterPayment,
  payableUntil,
  paymentRecord,
  type Instalment,
  type Payment,
} from './payments'

/** What the platform owes: an instalment, a monthly statement or a designer's work. */
export interface OwedBill {
  id: number
  /**
   * "0" to apply for, "1" for the group to hand in, "2" in approval, "3" to invoice, "7" for the group to confirm the
   * invoice, "4" to pay, "5" paid.
   */
  status: string
  heyueInvoiceUrl: string
  projectTeamLatestPayTime?: string
  ctOrderAccountFinances: Payment[]
}

/** One instalment of a party's order. */
export interface PartyBill extends Instalment, OwedBill {
  ctXyOrderId: number
}

/** The states in which a bill is the user's to move on. */
export const authorityOf = (account: Account, isCreditor: boolean) => [
  ...(isCreditor ? ['0', '3'] : []),
  ...(isOfProjectGroups(account) ? ['1', '7'] : []),
  ...(account.roles.includes('finance_affairs') ? ['4'] : []),
]

/** What every list of such bills offers to the user. */
const stepsFor = (account: Account, isCreditor: boolean) => ({
  authorityList: authorityOf(account, isCreditor),
  estimatedTime: payableUntil(),
})

export const owedRecord = (bill: OwedBill, amount: number, account: Account, isCreditor: boolean) => ({
  ...paymentRecord(bill, amount),
  ...stepsFor(account, isCreditor),
})

export const owed = (status: string): Omit<OwedBill, 'id'> => ({
  status,
  heyueInvoiceUrl: '',
  ctOrderAccountFinances: [],
})

/** Bills a signed order in its instalments. */
export function billPartyOrder(standIn: StandIn, order: PartyOrder, instalments: Instalment[]) {
  const { partyBills } = standIn.contracts
  const first = nextId(partyBills)
  partyBills.push(
    ...instalments.map((instalment, index) => ({
      ...instalment,
      ...owed('0'),
      id: first + index,
      ctXyOrderId: order.id,
    })),
  )
}

const lineOf = (standIn: StandIn, bill: PartyBill) =>
  partyAccount(standIn, partyOrderNamed(standIn, bill.ctXyOrderId)!).lines.find((line) => line.bill === bill)!

/** An instalment goes out: over its part of what is owed by then. */
export const applyFor = (standIn: StandIn, bill: PartyBill) =>
  void (bill.billedMoney = lineOf(standIn, bill).amount)

/** The bill with what it says of its order; one for a change stands with those of the main order. */
export function partyBillRecord(standIn: StandIn, bill: PartyBill) {
  const order = partyOrderNamed(standIn, bill.ctXyOrderId)!
  const { projectId, contractAmount, createdTime } = order
  const line = lineOf(standIn, bill)
  return {
    ...billRecord(line),
    // What is no longer asked for needs no step more.
    status: bill.status === '4' && line.amount === line.paid ? '5' : bill.status,
    ctXyOrderId: (mainOrderOf(standIn, order) ?? order).id,
    projectId,
    contractAmount,
    createTime: createdTime,
  }
}

/** All instalments that ask, or asked, for something. */
export const allPartyBills = (standIn: StandIn) =>
  standIn.contracts.partyBills
    .filter((bill) => isBill(lineOf(standIn, bill)))
    .map((bill) => partyBillRecord(standIn, bill))

interface OwedSteps<Bill extends OwedBill> {
  find: (c: Call, id: unknown) => Bill | undefined
  isCreditor: (bill: Bill, account: Account) => boolean
  amountOf: (bill: Bill) => number
  /** The state after each state. */
  next: Record<string, string>
  onApplied?: (bill: Bill) => void
  onPaid?: (bill: Bill) => void
}

/** Moves the bills of a resource on, from the application to the payment; approval is a way of its own. */
export function owedSteps<Bill extends OwedBill>(
  { app }: StandIn,
  resource: string,
  { find, isCreditor, amountOf, next, onApplied, onPaid }: OwedSteps<Bill>,
) {
  app.put(resource, async (c) => {
    const sent = await body<OwedBill & Payment>(c)
    const bill = find(c, sent.id)
    if (!bill) return refuse(c, '账单不存在')
    const { status } = bill
    if (!sent.status || next[status] !== sent.status) return refuse(c, '当前状态不能操作')
    const account = c.get('account')
    if (!authorityOf(account, isCreditor(bill, account)).includes(status))
      return refuse(c, '没有权限操作该账单')
    if (status === '0') onApplied?.(bill)
    if (status === '3') {
      if (!sent.heyueInvoiceUrl) return refuse(c, '发票不能为空')
      bill.heyueInvoiceUrl = sent.heyueInvoiceUrl
      bill.projectTeamLatestPayTime = sent.projectTeamLatestPayTime
    }
    if (status === '4') {
      const { financePayMoney, financePayMoneyCertificateUrl } = sent
      const open = cents(amountOf(bill) - enteredOf(bill))
      const refused = enterPayment(bill, open, financePayMoney, financePayMoneyCertificateUrl)
      if (refused) return refuse(c, refused)
      // Paid in part, it stays open for the rest.
      if (enteredOf(bill) < amountOf(bill)) return ok(c)
      onPaid?.(bill)
    }
    bill.status = sent.status
    return ok(c)
  })
}

export function downstreamBillCalls(standIn: StandIn) {
  const { app } = standIn
  const { partyOrders, partyBills } = standIn.contracts
  const resource = '/contract/ctxyorderaccounthetong'
  const orderOf = ({ ctXyOrderId }: PartyBill) => partyOrderNamed(standIn, ctXyOrderId)!

  app.get(`${resource}/xylist`, (c) =>
    search(
      c,
      partyOrders
        .filter((order) => !mainOrderOf(standIn, order))
        // A change may be signed, and billed, before the work itself.
        .filter((order) => withChanges(standIn, order).some(({ status }) => status === '4'))
        .filter((order) => seesPartyOrder(standIn, order, c.get('account')))
        .map((order) => billedOrder(partyOrderRecord(standIn, order, c.get('account')))),
    ),
  )

  const { find } = readCalls(standIn, resource, partyBills, {
    owns: (bill, account) => seesPartyOrder(standIn, orderOf(bill), account) && isBill(lineOf(standIn, bill)),
    join: (bill, account) => ({
      ...partyBillRecord(standIn, bill),
      ...stepsFor(account, isOfOrderedParty(standIn, orderOf(bill), account)),
    }),
  })
  owedSteps(standIn, resource, {
    find,
    next: { 0: '1', 3: '7', 7: '4', 4: '5' },
    isCreditor: (bill, account) => isOfOrderedParty(standIn, orderOf(bill), account),
    amountOf: (bill) => lineOf(standIn, bill).amount,
    onApplied: (bill) => applyFor(standIn, bill),
    onPaid: (bill) => void (bill.billedMoney = enteredOf(bill)),
  })
}
