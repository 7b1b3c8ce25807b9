import type { PlacedOrder } from '@/api/mallApi'
import { useDictStore } from '@/store/dict'
import { handOver } from '@/utils/handOver'
import { warnUnlessReported } from '@/utils/reported'

/** The order types whose customers have something to do, in their own words. */
export const orderTypes: Record<string, string> = {
  1: '立即支付',
  2: '产品采购单',
  3: '产品采购合同',
  4: '年框客户',
  5: '内部客户',
}

/**
 * The order that has just been placed or confirmed, with what its customer makes of it: `form` starts as the order and
 * is sent whole.
 */
export function usePlacedOrder(changes: (order: Partial<PlacedOrder>) => Partial<PlacedOrder> = () => ({})) {
  const order = handOver.get<Partial<PlacedOrder>>('orderProductItem', {})
  const deadlines = parseJson<string[]>(order.payDeadlineOp, []).map((label) => ({ label }))
  const form = ref<Partial<PlacedOrder>>({
    ...order,
    ...(order.expectedTime && { serviceTime: parseTime(order.expectedTime) }),
    ...(deadlines[0] && { payDeadline: deadlines[0].label }),
    ...changes(order),
  })

  /** Nothing may be sent before: the order would have no way to be paid. */
  async function findPayWay() {
    const [first] = await useDictStore().rowsOf('op_pay_type', { open: true })
    if (first) form.value.payWay = first.dictValue
  }
  // Whoever sends the form asks again where this has failed.
  findPayWay().catch(warnUnlessReported)

  return { order, form, deadlines, findPayWay }
}
