import type { Payment } from '@/api/ctOrderAccountApi'
import type { Content } from '@/composables/useContent'

interface PaidBill {
  ctOrderAccountFinances?: Payment[] | null
}

/** Reads a bill anew and names the payment that it has got since it was in this state. */
export async function newPayment<Bill extends PaidBill>(
  bill: Content<Bill>,
  before: PaidBill,
  read: () => Promise<{ data: Bill }>,
) {
  bill.value = await recordOf(read())
  const payment = bill.value.ctOrderAccountFinances?.[before.ctOrderAccountFinances?.length ?? 0]
  return payment && `一笔${payment.financePayMoney}元的付款`
}
