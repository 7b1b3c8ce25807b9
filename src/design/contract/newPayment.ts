import type { Payment } from '@/api/ctOrderAccountApi'
import type { Content } from '@/composables/useContent'

interface PaidBill {
  ctOrderAccountFinances?: Payment[] | null
}

export const paymentsOf = ({ ctOrderAccountFinances }: PaidBill) => ctOrderAccountFinances?.length ?? 0

/** Reads a bill anew and names the payment that it has got since it had this many. */
export async function newPayment<Bill extends PaidBill>(
  bill: Content<Bill>,
  before: number,
  read: () => Promise<{ data: Bill }>,
) {
  bill.value = await recordOf(read())
  const payment = bill.value.ctOrderAccountFinances?.[before]
  return payment && `一笔${payment.financePayMoney}元的付款`
}
