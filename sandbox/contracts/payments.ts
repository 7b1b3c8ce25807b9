import { cents, divide, total } from '../money'
import { now, today } from '../standIn'

export interface Payment {
  financePayTime: string
  financePayMoney: number
  financePayMoneyCertificateUrl: string
}

/** Part of a contract that is paid at once. */
export interface Instalment {
  contractPaymentNo: string
  contractPaymentExplain: string
  scontractPaymentCale: string
  /** What the contract names for it. */
  agreedMoney: number
  /** What it asked for when it went out; once it is paid, what came in. */
  billedMoney?: number
  ctOrderAccountFinances: Payment[]
}

interface Paid {
  billedMoney?: number
  /** When the customer has paid it in the app. */
  customerPayTime?: string
  ctOrderAccountFinances: Payment[]
}

/** What finance has entered as paid. */
export const enteredOf = ({ ctOrderAccountFinances }: Paid) =>
  total(ctOrderAccountFinances.map(({ financePayMoney }) => financePayMoney))

/** What has been paid of a bill. In the app a customer pays all of it, whatever finance enters afterwards. */
export const paidOf = (bill: Paid) => (bill.customerPayTime && bill.billedMoney) || enteredOf(bill)

/** What lists say of the payments of a bill over this amount. */
export const paymentRecord = (bill: Paid, amount: number, paidAmount = paidOf(bill)) => ({
  paidAmount,
  unpaidAmount: cents(amount - paidAmount),
  ...bill.ctOrderAccountFinances.at(-1),
})

/** Enters what finance has typed as paid, of what is open; answers what speaks against it. */
export function enterPayment(bill: Paid, open: number, money: unknown, certificateUrl: unknown) {
  const financePayMoney = cents(Number(money))
  if (!(financePayMoney > 0 && financePayMoney <= open)) return `金额须大于0，且不超过未付金额${open}元`
  if (!certificateUrl) return '财务付款凭证不能为空'
  bill.ctOrderAccountFinances.push({
    financePayTime: now(),
    financePayMoney,
    financePayMoneyCertificateUrl: String(certificateUrl),
  })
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

/** A plan of its own, or the usual one with so many instalments. */
export type Terms = PaymentPlan | keyof typeof shares

/** Divides an order into its instalments. */
export function instalmentsOf(amount: number, by: Terms): Instalment[] {
  const plan = typeof by === 'number' ? shares[by] : by
  const parts = divide(
    amount,
    plan.map(([, percent]) => percent),
  )
  return plan.map(([contractPaymentExplain, percent], index) => ({
    contractPaymentNo: `第${index + 1}批`,
    contractPaymentExplain,
    scontractPaymentCale: `${percent}%`,
    agreedMoney: parts[index]!,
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
