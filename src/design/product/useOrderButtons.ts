/*
 * Decides from an order's state which buttons it gets and what a tap on them does. Each button
 * tests the order it is shown for, so the same lists serve any number of orders. Most lead to
 * another screen; cancelling and invoices are left to the caller's steps, while confirming and
 * buying again send a request first and move on afterwards.
 */
import { addCartList, confirmOrderSub } from '@/api/mallApi'
import type { OpOrderSub } from '@/api/opOrderApi'
import type { RowButton } from '@/components/RowButtons.vue'
import { waitFor } from '@/platform/navigation'
import { handOver } from '@/utils/handOver'
import type { Id } from '@/utils/path'
import { successful } from '@/utils/successful'
import type { ScreenOf } from '@/utils/tab'
import { isCustomised } from './goods'

type OrderButton = RowButton<OpOrderSub>

const open = (screen: ScreenOf<'design/product'>, id: Id) =>
  $tab.navigateTo(`/design/product/${screen}`, { id })
/**
 * The state is compared as text, so 2 and "2" both pass at('1', '2', '3'); an order without a
 * state passes none.
 */
const at =
  (...states: string[]) =>
  ({ status }: OpOrderSub) =>
    states.includes(String(status))
/**
 * Any invoice status other than 1 counts as invoiced, so the two invoice buttons below never show
 * together.
 */
const isInvoiced = ({ opOrder }: OpOrderSub) => !sameCode(opOrder?.invoiceStatus, 1)
const canHaveInvoice = (order: OpOrderSub) => sameCode(order.status, 7) && sameCode(order.type, 1)

/** What only the list of orders offers. */
export const evaluateOrder: OrderButton[] = [
  {
    text: '去评价',
    next: true,
    show: (order) => sameCode(order.status, 7) && sameCode(order.isEvaluate, 1),
    run: ({ id }) => open('orderTalkAll', id),
  },
  {
    text: '去推荐',
    show: (order) => sameCode(order.status, 7) && sameCode(order.isEvaluate, 2),
    run: ({ id }) => open('orderRecommendAll', id),
  },
]

/** A button for each refund that was asked for. */
export const refundsOf = ({ saleStatus, opSaleList }: OpOrderSub): OrderButton[] =>
  sameCode(saleStatus, 2) && opSaleList
    ? opSaleList.map(({ id }) => ({ text: '申请详情', run: () => open('shouhouDetail', id) }))
    : []

/** What a customer can do with an order in its state, in the list and on the order's own screen. */
export function useOrderButtons(steps: {
  cancel(order: OpOrderSub): unknown
  openInvoice(order: OpOrderSub): unknown
}) {
  const confirm = useOpenRecord(
    ({ id }: OpOrderSub) => successful(confirmOrderSub({ id })),
    (order) => {
      // This has to be put there before the screen opens: usePlacedOrder reads the same key while
      // it sets up and starts from an empty order if nothing is found.
      handOver.put('orderProductItem', order)
      return $tab.navigateTo('/design/product/order')
    },
  )

  async function buyAgain({ orderSubDetailList: lines }: OpOrderSub) {
    if (!lines?.length) return toast('订单有误')
    // All lines go in one request, each with the number ordered then: a line of 3 comes back as 3.
    const adding = successful(
      addCartList(
        lines.map((line) => ({
          productId: line.productId,
          productBrandId: line.productBrandId,
          productBrandDetailId: line.productBrandDetailId,
          num: line.orderNumber,
          color: line.productBrandDetailColor,
          // Made to measure, it is known by the inquiry that it was priced for.
          ...(isCustomised(line) && { serviceType: line.serviceType, serviceOrderId: line.serviceOrderId }),
        })),
      ),
    )
    // Tied to the request itself, so the message also reaches those who have left; if adding
    // fails, it is skipped.
    const added = adding.then(() => toast('加入购物车成功'))
    // Who has turned to something else by then stays there.
    if (await waitFor(added)) await $tab.switchTab('/design/product/shopCar')
  }

  // States 1 to 5. In state 2, for example, an order can be cancelled or paid, but no longer
  // confirmed.
  const beforeWork: OrderButton[] = [
    { text: '取消订单', show: at('1', '2', '3'), run: steps.cancel },
    { text: '确认订单', next: true, show: at('1'), run: confirm },
    {
      text: '支付订单',
      next: true,
      show: at('2'),
      run: $tab.opener('/design/product/payType', ({ orderPrice, orderId }) => ({ orderPrice, orderId })),
    },
    { text: '申请退款', show: at('4', '5'), run: ({ id }) => open('backOrderDetail', id) },
  ]
  // States 6 to 8. Both invoice buttons run the same step, which has to tell from the order
  // whether to ask for an invoice or show one.
  const sinceWork: OrderButton[] = [
    { text: '追加订单', show: at('6'), run: $tab.opener('/design/product/ywProduct') },
    // There the customer follows the work and accepts it.
    {
      text: '查看服务详情',
      show: at('6'),
      run: $tab.opener('/design/xianchang/spotorder3_wx', () => ({ constructionStatus: '2' })),
    },
    {
      text: '申请开票',
      show: (order) => canHaveInvoice(order) && !isInvoiced(order),
      run: steps.openInvoice,
    },
    { text: '开票详情', show: (order) => canHaveInvoice(order) && isInvoiced(order), run: steps.openInvoice },
    { text: '申请售后服务', show: at('7'), run: ({ id }) => open('backOrderDetail', id) },
    { text: '再次下单', show: at('8'), run: buyAgain },
  ]
  return { beforeWork, sinceWork }
}
