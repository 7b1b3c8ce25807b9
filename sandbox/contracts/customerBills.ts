import type { Account } from '../accounts'
import { actsForGroup } from '../departments'
import { cents } from '../money'
import { projectNamed, type Project } from '../projects/projects'
import { readCalls, search } from '../records'
import { simulatedPay } from '../simulatedPay'
import { body, data, now, ok, refuse, type StandIn } from '../standIn'
import { billRecord, isBill, type Bill, type Line } from './account'
import { settlePaid } from './handOvers'
import {
  aboutProject,
  billedOrder,
  customerAccount,
  customerOrderNamed,
  customerOrderRecord,
  isOfOrderingCustomer,
  seesCustomerOrder,
} from './orders'
import { enteredOf, enterPayment, paidOf, payableUntil } from './payments'

/** One instalment of a customer's order. */
export interface CustomerBill extends Bill {
  id: number
  ctOrderId: number
  /** The order's own project, or a change of it. */
  projectId: number
  /** "1" for the group to send, "2" for the customer to confirm, "3" and "4" until the invoice, "5" to pay, "6" paid, "7" received. */
  status: string
  customerPayMoney?: number
  customerPayTime?: string
  financeInvoiceUploadTime?: string
  projectTeamLatestPayTime?: string
  /** What the steps bring. */
  [field: string]: unknown
}

interface Step {
  from: string[]
  by: 'group' | 'customer' | 'finance'
  needs?: string[]
  brings?: string[]
  time: string
}

/** By the state that the step leads to; paying leads to "6". */
const steps: Record<string, Step> = {
  2: {
    from: ['1'],
    by: 'group',
    time: 'projectTeamConfirmTime',
    needs: ['projectTeamLatestPayTime'],
    brings: ['payType', 'payTypeBoolean'],
  },
  3: { from: ['2'], by: 'customer', time: 'customerConfirmTime' },
  4: { from: ['3'], by: 'group', time: 'projectTeamApplyInvoiceTime' },
  5: { from: ['4'], by: 'finance', time: 'financeInvoiceUploadTime', needs: ['financeInvoiceUrl'] },
  7: {
    from: ['5', '6'],
    by: 'finance',
    time: 'financeConfirmTime',
    needs: ['financeConfirmMoney', 'financeConfirmMoneyCertificateUrl'],
  },
}

const orderOf = (standIn: StandIn, { ctOrderId }: CustomerBill) => customerOrderNamed(standIn, ctOrderId)!

const lineOf = (standIn: StandIn, bill: CustomerBill, order = orderOf(standIn, bill)) =>
  customerAccount(standIn, order).lines.find((line) => line.bill === bill)!

/** Whether finance has nothing left to enter, also where the bill asks for less by now. */
const hasArrived = ({ bill, amount, paid }: Line) =>
  bill.status === '6' ? enteredOf(bill) >= amount : bill.status === '5' && amount === paid

/** The bill as the server answers it. */
const customerBillRecord = (line: Line<CustomerBill>) => ({
  ...billRecord(line),
  status: hasArrived(line) ? '7' : line.bill.status,
})

/** The bills of a project and of its changes. */
export const billsFor = (standIn: StandIn, { projectId }: { projectId: number }) =>
  customerAccount(standIn, customerOrderNamed(standIn, projectId)!)
    .lines.filter(isBill)
    .map(customerBillRecord)

export function isPaid(standIn: StandIn, project: Project) {
  const bills = customerOrderNamed(standIn, project.projectId) ? billsFor(standIn, project) : []
  return bills.length > 0 && bills.every(({ status }) => status === '7')
}

/**
 * Sends a bill out: over its part of the settled sum, or of what was agreed before the settlement took anything off.
 * Answers what speaks against it.
 */
export function sendBill(standIn: StandIn, bill: CustomerBill, payType: unknown) {
  const order = orderOf(standIn, bill)
  const basis = payType === '1' ? { ...order, subtractionList: [] } : order
  const { amount } = lineOf(standIn, bill, basis)
  const { unbilledAmount } = customerAccount(standIn, order)
  if (amount > unbilledAmount)
    return `按合同金额应付${amount}元，超过剩余结算金额${unbilledAmount}元，请选择结算金额`
  bill.billedMoney = amount
}

export function customerBillCalls(standIn: StandIn) {
  const { app } = standIn
  const { customerBills, customerOrders } = standIn.contracts
  const resource = '/contract/ctorderaccount'

  const isBy = (by: Step['by'], bill: CustomerBill, account: Account) => {
    if (by === 'finance') return account.roles.includes('finance_affairs')
    const order = orderOf(standIn, bill)
    return by === 'customer'
      ? isOfOrderingCustomer(standIn, order, account)
      : actsForGroup(projectNamed(standIn, order.projectId)!, account)
  }

  app.get(`${resource}/listXmz`, (c) =>
    search(
      c,
      customerOrders
        .filter((order) => seesCustomerOrder(standIn, order, c.get('account')))
        .map((order) => billedOrder(customerOrderRecord(standIn, order, c.get('account')))),
    ),
  )

  const join = (bill: CustomerBill) => ({
    ...customerBillRecord(lineOf(standIn, bill)),
    ...aboutProject(standIn, bill),
    contractAmount: projectNamed(standIn, bill.projectId)!.contractAmount,
    estimatedTime: payableUntil(),
    payTypeBoolean: true,
  })
  app.get(`${resource}/list`, (c, next) => {
    const { status, ...query } = c.req.query()
    const isCustomer = c.get('account').roles.includes('customer')
    // Finance confirms what has come in, also from customers who have not paid in the app; for them it is paid before.
    const states = status === '6' ? ['5', '6'] : status === '7' && isCustomer ? ['6', '7'] : undefined
    if (!states) return next()
    const bills = visible(c).map(join)
    return search(
      c,
      bills.filter((bill) => states.includes(bill.status)),
      query,
    )
  })
  const { find, visible } = readCalls(standIn, resource, customerBills, {
    owns: (bill, account) =>
      seesCustomerOrder(standIn, orderOf(standIn, bill), account) && isBill(lineOf(standIn, bill)),
    join,
  })

  app.put(resource, async (c) => {
    const sent = await body<CustomerBill>(c)
    const bill = find(c, sent.id)
    const step = steps[sent.status ?? '']
    if (!bill) return refuse(c, '账单不存在')
    if (!step?.from.includes(bill.status)) return refuse(c, '当前状态不能操作')
    const { by, needs = [], brings = [], time } = step
    if (!isBy(by, bill, c.get('account'))) return refuse(c, '没有权限操作该账单')
    if (needs.some((field) => !sent[field])) return refuse(c, '请将信息填写完整')
    if (sent.status === '7') {
      const { financeConfirmMoney: money, financeConfirmMoneyCertificateUrl: certificate } = sent
      const { amount, paid } = lineOf(standIn, bill)
      // Of what was paid in the app some may have gone back: finance enters all that came in, or what is left of it.
      const open = cents(bill.status === '6' ? bill.billedMoney! - enteredOf(bill) : amount - paid)
      const refused = enterPayment(bill, open, money, certificate)
      if (refused) return refuse(c, refused)
      // Entered in part, it waits for the rest where it is.
      if (hasArrived(lineOf(standIn, bill))) Object.assign(bill, { status: '7', billedMoney: paidOf(bill) })
    } else {
      const refused = sent.status === '2' && sendBill(standIn, bill, sent.payType)
      if (refused) return refuse(c, refused)
      bill.status = sent.status!
    }
    for (const field of [...needs, ...brings]) bill[field] = sent[field]
    bill[time] = now()
    settlePaid(standIn, projectNamed(standIn, bill.ctOrderId)!)
    return ok(c)
  })

  const toPay = (bill: CustomerBill) => customerBillRecord(lineOf(standIn, bill)).unpaidAmount
  const startPayment = simulatedPay(
    standIn,
    '/aliPay/ct/simulated',
    ({ bill, amount }: { bill: CustomerBill; amount: number }) => {
      // Since the payment was started, goods may have been given back.
      if (bill.status !== '5' || amount !== toPay(bill)) return false
      const billedMoney = cents(enteredOf(bill) + amount)
      Object.assign(bill, { status: '6', billedMoney, customerPayTime: now(), customerPayMoney: amount })
      return true
    },
  )
  app.get('/aliPay/ct/app/payPageByCtOrderAccount', (c) => {
    const bill = find(c, c.req.query('id'))
    const amount = bill?.status === '5' && isBy('customer', bill, c.get('account')) && toPay(bill)
    if (!amount) return refuse(c, '当前状态不能支付')
    const order = { total_amount: String(amount), ...startPayment({ bill, amount }) }
    return data(c, String(new URLSearchParams(order)))
  })
}
