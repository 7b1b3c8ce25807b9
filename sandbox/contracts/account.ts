import { cents, total } from '../money'
import { paidOf, paymentRecord, type Instalment } from './payments'

export interface Bill extends Instalment {
  status: string
  /** The invoice: by the platform, or by the party. */
  financeInvoiceUrl?: unknown
  heyueInvoiceUrl?: unknown
}

/** What has happened under a contract, with a customer or a party. All that is owed follows from it. */
interface Contract<Kind> {
  agreed: number
  /** What agreed changes have added or taken away. */
  changed: number
  /** What the settlement takes off. */
  deducted: number
  paidBack?: number
  bills: Kind[]
  /** What is agreed, but only billed once it is signed. */
  unsigned?: number
}

/** A bill with what it asks for today, and what of that has been paid. */
export interface Line<Kind = Bill> {
  bill: Kind
  amount: number
  paid: number
}

const isOut = ({ bill }: Line) => bill.billedMoney !== undefined
const amountOf = (lines: Line[]) => total(lines.map(({ amount }) => amount))

/**
 * What a contract comes to today. A bill that is still to go out asks for what is due by then, its share and those
 * before it, less what was billed before; one that is out never asks for more than is owed. Where more was paid, the
 * rest counts towards the next bills.
 */
export function accountOf<Kind extends Bill>({
  agreed,
  changed,
  deducted,
  paidBack = 0,
  bills,
  unsigned = 0,
}: Contract<Kind>) {
  const settlementAmount = Math.max(0, cents(agreed + changed - deducted))
  const lines = bills.map((bill) => ({ bill, amount: bill.billedMoney ?? 0, paid: paidOf(bill) }))

  const sent = lines.filter(isOut)
  let toReturn = paidBack
  let tooMuch = Math.max(0, cents(amountOf(sent) - paidBack - settlementAmount))
  for (const line of sent.reverse()) {
    const returned = Math.min(line.paid, toReturn)
    const dropped = Math.min(cents(line.amount - line.paid), tooMuch)
    toReturn = cents(toReturn - returned)
    tooMuch = cents(tooMuch - dropped)
    line.paid = cents(line.paid - returned)
    line.amount = cents(line.amount - returned - dropped)
  }

  const all = cents(total(bills.map(({ agreedMoney }) => agreedMoney)) + unsigned)
  let share = total(sent.map(({ bill }) => bill.agreedMoney))
  let billed = amountOf(sent)
  const unbilledAmount = Math.max(0, cents(settlementAmount - billed))
  for (const line of lines.filter((one) => !isOut(one))) {
    share = cents(share + line.bill.agreedMoney)
    const due = share === all ? settlementAmount : cents((settlementAmount * share) / all)
    line.amount = Math.max(0, cents(due - billed))
    billed = cents(billed + line.amount)
  }

  const receivedAmount = total(lines.map(({ paid }) => paid))
  const invoicedAmount = amountOf(lines.filter(({ bill }) => bill.financeInvoiceUrl || bill.heyueInvoiceUrl))
  return {
    lines,
    unbilledAmount,
    amounts: {
      contractAmount: agreed,
      changeAmount: changed,
      settlementAmount,
      invoicedAmount,
      receivedAmount,
      uninvoicedAmount: Math.max(0, cents(settlementAmount - invoicedAmount)),
      outstandingAmount: Math.max(0, cents(settlementAmount - receivedAmount)),
      retentionMoney: cents(settlementAmount * 0.05),
    },
  }
}

/** Whether there is, or was, anything to pay on a bill. */
export const isBill = ({ bill, amount }: Line) => amount > 0 || paidOf(bill) > 0

/** A bill as the server answers it. */
export function billRecord<Kind extends Bill>({ bill, amount, paid }: Line<Kind>) {
  const { agreedMoney, contractPaymentExplain } = bill
  const less = cents(agreedMoney - amount)
  return {
    ...bill,
    contractPaymentExplain: contractPaymentExplain + (less > 0 ? `（已扣除${less}元）` : ''),
    scontractPaymentMoney: amount,
    ...paymentRecord(bill, amount, paid),
  }
}
