import type { Account } from '../accounts'
import { actsForGroup } from '../departments'
import { cents, total } from '../money'
import { projectNamed, type Project } from '../projects/projects'
import { readCalls, search } from '../records'
import { simulatedPay } from '../simulatedPay'
import { body, data, now, ok, refuse, type StandIn } from '../standIn'
import { settlePaid } from './handOvers'
import {
  aboutProject,
  billedOrder,
  customerOrderNamed,
  customerOrderRecord,
  isOfOrderingCustomer,
  seesCustomerOrder,
} from './orders'
import {
  enterPayment,
  openOf,
  payableUntil,
  paymentRecord,
  takeOff,
  unpaidOf,
  type Deducted,
  type Instalment,
} from './payments'

/** One instalment of a customer's order. */
export interface CustomerBill extends Instalment {
  id: number
  ctOrderId: number
  /** The order's own project, or a change of it. */
  projectId: number
  /** "1" for the group to send, "2" for the customer to confirm, "3" and "4" until the invoice, "5" to pay, "6" paid, "7" received. */
  status: string
  customerPayMoney?: number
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

/**
 * What a bill comes to when it is sent: its share of the contract or of the settled sum. The last one brings what the
 * others leave of the settled sum, so that nobody pays more.
 */
function moneyToPay(standIn: StandIn, { id, ctOrderId, scontractPaymentMoney, payType }: CustomerBill) {
  const order = customerOrderRecord(standIn, customerOrderNamed(standIn, ctOrderId)!)
  const { settlementAmount, contractAmount, changeAmount } = order
  const others = standIn.contracts.customerBills.filter((one) => one.ctOrderId === ctOrderId && one.id !== id)
  if (others.every(({ status }) => status !== '1'))
    return Math.max(0, cents(settlementAmount - total(others.map((one) => one.scontractPaymentMoney))))
  return payType === '2'
    ? cents((scontractPaymentMoney * settlementAmount) / (contractAmount + changeAmount))
    : scontractPaymentMoney
}

/** The bills of a project and of its changes. */
const billsFor = ({ contracts }: StandIn, { projectId }: Project) =>
  contracts.customerBills.filter(({ ctOrderId }) => ctOrderId === projectId)

export const openAmount = (standIn: StandIn, project: Project) =>
  total(billsFor(standIn, project).map(unpaidOf))

export function isPaid(standIn: StandIn, project: Project) {
  const bills = billsFor(standIn, project)
  return bills.length > 0 && bills.every(({ status }) => status === '7')
}

/** Less is to be paid for a project: a bill of which nothing is left goes. */
export function takeOffBills(standIn: StandIn, project: Project, less: Deducted) {
  const { customerBills } = standIn.contracts
  takeOff(billsFor(standIn, project), less, (bill) => {
    if (bill.scontractPaymentMoney) bill.status = '7'
    else customerBills.splice(customerBills.indexOf(bill), 1)
  })
  settlePaid(standIn, project)
}

export function customerBillCalls(standIn: StandIn) {
  const { app } = standIn
  const { customerBills, customerOrders } = standIn.contracts
  const resource = '/contract/ctorderaccount'
  const orderOf = ({ ctOrderId }: CustomerBill) => customerOrderNamed(standIn, ctOrderId)!

  const isBy = (by: Step['by'], bill: CustomerBill, account: Account) => {
    if (by === 'finance') return account.roles.includes('finance_affairs')
    const order = orderOf(bill)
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
    ...bill,
    ...aboutProject(standIn, bill),
    contractAmount: projectNamed(standIn, bill.projectId)!.contractAmount,
    ...paymentRecord(bill, bill.scontractPaymentMoney),
    estimatedTime: payableUntil(),
    payTypeBoolean: true,
  })
  app.get(`${resource}/list`, (c, next) => {
    const { status, ...query } = c.req.query()
    const isCustomer = c.get('account').roles.includes('customer')
    // Finance confirms what has come in, also from customers who have not paid in the app; for them it is paid before.
    const states = status === '6' ? ['5', '6'] : status === '7' && isCustomer ? ['6', '7'] : undefined
    if (!states) return next()
    const bills = visible(c).filter((bill) => states.includes(bill.status))
    return search(c, bills.map(join), query)
  })
  const { find, visible } = readCalls(standIn, resource, customerBills, {
    owns: (bill, account) => seesCustomerOrder(standIn, orderOf(bill), account),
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
      const { financeConfirmMoney, financeConfirmMoneyCertificateUrl } = sent
      const refused = enterPayment(
        bill,
        bill.scontractPaymentMoney,
        financeConfirmMoney,
        financeConfirmMoneyCertificateUrl,
      )
      if (refused) return refuse(c, refused)
    }
    for (const field of [...needs, ...brings]) bill[field] = sent[field]
    if (sent.status === '2') bill.scontractPaymentMoney = moneyToPay(standIn, bill)
    bill[time] = now()
    // Entered in part, it waits for the rest where it is; with nothing left to pay it is done.
    if (openOf(bill, bill.scontractPaymentMoney) <= 0) bill.status = '7'
    else if (sent.status !== '7') bill.status = sent.status!
    settlePaid(standIn, projectNamed(standIn, bill.ctOrderId)!)
    return ok(c)
  })

  const startPayment = simulatedPay(
    standIn,
    '/aliPay/ct/simulated',
    ({ bill, amount }: { bill: CustomerBill; amount: number }) => {
      // Since the payment was started, goods may have been given back.
      if (bill.status !== '5' || amount !== unpaidOf(bill)) return false
      Object.assign(bill, { status: '6', customerPayTime: now(), customerPayMoney: amount })
      return true
    },
  )
  app.get('/aliPay/ct/app/payPageByCtOrderAccount', (c) => {
    const bill = find(c, c.req.query('id'))
    if (bill?.status !== '5' || !isBy('customer', bill, c.get('account')))
      return refuse(c, '当前状态不能支付')
    const amount = unpaidOf(bill)
    const order = { total_amount: String(amount), ...startPayment({ bill, amount }) }
    return data(c, String(new URLSearchParams(order)))
  })
}
