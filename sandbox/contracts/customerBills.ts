import type { Account } from '../accounts'
import { actsForGroup } from '../departments'
import { cents, divide, total } from '../money'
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
import { enterPayment, payableUntil, paymentRecord, type Instalment } from './payments'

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

/** What a bill comes to by the settled sum: its share of that, and for the last one all that the others leave. */
function settledMoney(standIn: StandIn, { id, ctOrderId, scontractPaymentMoney }: CustomerBill) {
  const order = customerOrderRecord(standIn, customerOrderNamed(standIn, ctOrderId)!)
  const { settlementAmount, contractAmount, changeAmount } = order
  const others = standIn.contracts.customerBills.filter((one) => one.ctOrderId === ctOrderId && one.id !== id)
  const isLast = others.every(({ status }) => status !== '1')
  return isLast
    ? Math.max(0, cents(settlementAmount - total(others.map((one) => one.scontractPaymentMoney))))
    : cents((scontractPaymentMoney * settlementAmount) / (contractAmount + changeAmount))
}

const unpaidOf = (bill: CustomerBill) => paymentRecord(bill, bill.scontractPaymentMoney).unpaidAmount

const billsFor = ({ contracts }: StandIn, { projectId }: Project) =>
  contracts.customerBills.filter((bill) => bill.projectId === projectId)

export const openAmount = (standIn: StandIn, project: Project) =>
  total(billsFor(standIn, project).map(unpaidOf))

export function isPaid(standIn: StandIn, project: Project) {
  const bills = billsFor(standIn, project)
  return bills.length > 0 && bills.every(({ status }) => status === '7')
}

/** Goods were given back: the open bills of their project share what is left, and go where that is nothing. */
export function takeOffBills(standIn: StandIn, project: Project, amount: number) {
  const { customerBills } = standIn.contracts
  const bills = billsFor(standIn, project).filter((bill) => unpaidOf(bill) > 0)
  const open = openAmount(standIn, project)
  const left = divide(
    Math.max(0, cents(open - amount)),
    bills.map((bill) => (100 * unpaidOf(bill)) / open),
  )
  for (const [index, bill] of bills.entries()) {
    const less = cents(unpaidOf(bill) - left[index]!)
    bill.scontractPaymentMoney = cents(bill.scontractPaymentMoney - less)
    bill.contractPaymentExplain += `（已扣除退货${less}元）`
    if (left[index]) continue
    if (bill.scontractPaymentMoney) bill.status = '7'
    else customerBills.splice(customerBills.indexOf(bill), 1)
  }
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
  // Finance confirms what has come in, also from customers who have not paid in the app.
  app.get(`${resource}/list`, (c, next) => {
    const { status, ...query } = c.req.query()
    if (status !== '6') return next()
    const bills = visible(c).filter((bill) => ['5', '6'].includes(bill.status))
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
      // What the customer says to have paid is open until then.
      const open = unpaidOf({ ...bill, status: '5' })
      const { financeConfirmMoney, financeConfirmMoneyCertificateUrl } = sent
      const refused = enterPayment(bill, open, financeConfirmMoney, financeConfirmMoneyCertificateUrl)
      if (refused) return refuse(c, refused)
    }
    for (const field of [...needs, ...brings]) bill[field] = sent[field]
    if (bill.payType === '2' && sent.status === '2') bill.scontractPaymentMoney = settledMoney(standIn, bill)
    Object.assign(bill, { status: sent.status, [time]: now() })
    // Paid in part, it stays open for the rest.
    if (bill.status === '7' && unpaidOf(bill) > 0) bill.status = '5'
    settlePaid(standIn, projectNamed(standIn, bill.projectId)!)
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
