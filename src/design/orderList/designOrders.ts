import type { DesignOrder } from '@/api/designOrderApi'
import type { DictRow } from '@/api/dictApi'
import type { Lines } from '@/components/FieldLines.vue'
import type { RowButton } from '@/components/RowButtons.vue'
import { usePagedList } from '@/composables/usePagedList'
import { useDictStore } from '@/store/dict'
import { rounding } from '@/utils/format'
import { parseTime } from '@/utils/time'
import { sameCode } from '@/utils/json'
import { $tab } from '@/utils/tab'
import type { SiftingField } from './sifting'

export type Named<Order> = Order & { typeText: string; statusText: string }

/** What no entry names, or more than one, has no label. */
function labelIn(entries: DictRow[], value: unknown) {
  const named = entries.filter(({ dictValue }) => sameCode(dictValue, value))
  return named.length === 1 ? named[0]!.dictLabel : ''
}

/** Loads what names the types and states of design orders. */
export async function loadOrderNames() {
  const { rowsOf } = useDictStore()
  const states = await rowsOf('order_status')
  const types = await rowsOf('order_type')
  return <Order extends DesignOrder>(order: Order): Named<Order> => ({
    ...order,
    typeText: labelIn(types, order.type),
    statusText: labelIn(states, order.status),
  })
}

interface OrderFilters {
  code: string
  type: string
  status: string
  /** The first and the last day on which an order was placed, was taken on, and was begun. */
  orderdate: string[]
  shipping: string[]
  design: string[]
  /** The designer, where a list asks for one. */
  name?: string
  job?: number
}

const noFilters: OrderFilters = { code: '', type: '', status: '', orderdate: [], shipping: [], design: [] }

function boundsOf({ orderdate, shipping, design }: OrderFilters) {
  const [startOrderTime = '', endOrderTime = ''] = orderdate
  const [startReceiveTime = '', endReceiveTime = ''] = shipping
  const [startStartDesignTime = '', endStartDesignTime = ''] = design
  return {
    startOrderTime,
    endOrderTime,
    startReceiveTime,
    endReceiveTime,
    startStartDesignTime,
    endStartDesignTime,
  }
}

/** Design orders page by page, each with the names of its type and state. */
export const useDesignOrders = <Order extends DesignOrder>(fetchRows: (query: object) => Promise<Order[]>) =>
  usePagedList(async (query: OrderFilters) => {
    const named = await loadOrderNames()
    const rows = await fetchRows({ ...query, ...boundsOf(query), reasonable: false })
    return (rows ?? []).map(named)
  }, noFilters)

/** The filters of most lists of design orders. */
export function orderFields(): SiftingField[] {
  const { dict } = useDictStore()
  const options = (type: string) => [
    { label: '全部', value: '' },
    ...(dict.get(type) ?? []).map(({ dictLabel, dictValue }) => ({ label: dictLabel, value: dictValue })),
  ]
  return [
    { title: '设计订单编号', type: 'text', key: 'code' },
    { title: '设计订单性质', type: 'radio', key: 'type', option: options('order_type') },
    { title: '设计订单状态', type: 'radio', key: 'status', option: options('order_status') },
    { title: '下单日期', type: 'daterange', key: 'orderdate' },
    { title: '接单日期', type: 'daterange', key: 'shipping' },
    { title: '开始设计日期', type: 'daterange', key: 'design' },
  ]
}

export const priceLine = {
  '设计订单金额：': ({ totalPrice }) => rounding(totalPrice),
} satisfies Lines<DesignOrder>

export const dateLines = {
  '下单日期：': 'orderTime',
  '接单日期：': 'receiveTime',
  '开始设计日期:': 'startDesignTime',
  '预计完成日期：': 'predictCompleteTime',
  '实际完成日期:': 'actualCompleteTime',
} satisfies Lines<DesignOrder>

type DateField =
  (typeof dateLines)[keyof typeof dateLines] | 'designStartDesignTime' | 'designPredictCompleteTime'

/** The day alone of a date. */
export const dayOf = (field: DateField) => (order: DesignOrder) => parseTime(order[field], '{y}-{m}-{d}')

/** Opens an order to be read, without what only its project group may do. */
export const readingButton: RowButton<DesignOrder> = {
  text: '查看详情',
  run: $tab.opener('/design/createOrder/teamOrder', ({ id }) => ({ orderId: id, edit: 0 })),
}
