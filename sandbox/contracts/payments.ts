import { cents, divide, total } from '../money'
import { now, today } from '../standIn'

export interface Payment {
  financePayTime: string
  financePayMoney: number
  financePayMoneyCertificateUrl: string
}

/** Part of an order that is paid at once, with what has been paid of it. */
export interface Instalment {
  contractPaymentNo: string
  contractPaymentExplain: string
  scontractPaymentCale: string
  scontractPaymentMoney: number
  ctOrderAccountFinances: Payment[]
}

export interface Paid {
  status?: string
  ctOrderAccountFinances: Payment[]
  scontractPaymentMoney?: number
  customerPayMoney?: number
}

/** What finance has entered as paid. */
const enteredOf = ({ ctOrderAccountFinances }: Paid) =>
  total(ctOrderAccountFinances.map(({ financePayMoney }) => financePayMoney))

/** What has been paid of a bill. At "6" the customer has paid all of it, and finance has yet to enter it. */
export const paidOf = (bill: Paid) =>
  bill.status === '6' && bill.customerPayMoney ? (bill.scontractPaymentMoney ?? 0) : enteredOf(bill)

/** What is still to be paid of an instalment. */
export const unpaidOf = (bill: Instalment & Partial<Paid>) => cents(bill.scontractPaymentMoney - paidOf(bill))

/** What lists say of the payments of a bill over this amount. */
export function paymentRecord(bill: Paid, amount: number) {
  const paidAmount = paidOf(bill)
  return {
    paidAmount,
    unpaidAmount: cents(amount - paidAmount),
    ...bill.ctOrderAccountFinances.at(-1),
  }
}

/** What finance has yet to enter of a bill over this amount. */
export const openOf = (bill: Paid, amount: number) => cents(amount - enteredOf(bill))

/** Enters what finance has typed as paid on a bill over this amount; answers what speaks against it. */
export function enterPayment(bill: Paid, amount: number, money: unknown, certificateUrl: unknown) {
  const open = openOf(bill, amount)
  const financePayMoney = cents(Number(money))
  if (!(financePayMoney > 0 && financePayMoney <= open)) return `金额须大于0，且不超过未付金额${open}元`
  if (!certificateUrl) return '财务付款凭证不能为空'
  bill.ctOrderAccountFinances.push({
    financePayTime: now(),
    financePayMoney,
    financePayMoneyCertificateUrl: String(certificateUrl),
  })
}

export interface Deducted {
  /** What is taken off, as the bills name it. */
  what: string
  amount: number
}

/**
 * Takes an amount off what is open of these bills, off each by its share, and says so on them. `close` ends a bill with
 * nothing left to pay.
 */
export function takeOff<Bill extends Instalment & Partial<Paid>>(
  bills: Bill[],
  { what, amount }: Deducted,
  close?: (bill: Bill) => void,
) {
  const openOnes = bills.filter((bill) => unpaidOf(bill) > 0)
  const open = total(openOnes.map(unpaidOf))
  const left = divide(
    Math.max(0, cents(open - amount)),
    openOnes.map((bill) => (100 * unpaidOf(bill)) / open),
  )
  for (const [index, bill] of openOnes.entries()) {
    const less = cents(unpaidOf(bill) - left[index]!)
    if (!less) continue
    bill.scontractPaymentMoney = cents(bill.scontractPaymentMoney - less)
    bill.contractPaymentExplain += `（已扣除${what}${less}元）`
    if (!left[index]) close?.(bill)
  }
}

/** What is paid when: each instalment's share in percent. */
export type PaymentPlan = [explain: string, percent: number][]

const shares: Record<1 | 2 | 7 | 8, PaymentPlan> = {
  1: [['验收合格后一次付清', 100]],
  2: [
    ['进场后支付', 40],
    ['验收合格并结算后支付', 60],
  ],
  7: [
    ['合同签订后预付', 10],
    ['材料进场后支付', 20],
    ['隐蔽工程验收后支付', 15],
    ['墙面与吊顶完成后支付', 15],
    ['机电安装完成后支付', 15],
    ['竣工验收后支付', 20],
    ['质保金', 5],
  ],
  8: [
    ['合同签订后预付', 10],
    ['开工后支付', 10],
    ['材料进场后支付', 15],
    ['隐蔽工程验收后支付', 15],
    ['墙面与吊顶完成后支付', 15],
    ['机电安装完成后支付', 15],
    ['竣工验收后支付', 15],
    ['质保金', 5],
  ],
}

/** Divides an order into its instalments: those of its own plan, or the usual ones of this number. */
export function instalmentsOf(amount: number, by: PaymentPlan | keyof typeof shares): Instalment[] {
  const plan = typeof by === 'number' ? shares[by] : by
  const parts = divide(
    amount,
    plan.map(([, percent]) => percent),
  )
  return plan.map(([contractPaymentExplain, percent], index) => ({
    contractPaymentNo: `第${index + 1}批`,
    contractPaymentExplain,
    scontractPaymentCale: `${percent}%`,
    scontractPaymentMoney: parts[index]!,
    ctOrderAccountFinances: [],
  }))
}

export const samplePayment = (financePayMoney: number, day: string): Payment => ({
  financePayTime: `${day} 15:40:00`,
  financePayMoney,
  financePayMoneyCertificateUrl: '/files/sample/quotation.pdf',
})

/** The day until which a bill of today has to be paid. */
export const payableUntil = () => today(30)
