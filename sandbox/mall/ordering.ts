/*
 * Turns the lines sent by the checkout into orders, either new ones or additions to an order still
 * open. Both ways pass through place, which resolves the goods, checks sale, customer, amount
 * limit and addresses, and only then changes the stores. addSubOrders splits the lines by address,
 * and typeOf afterwards derives from the whole order how it will be paid. placedOrder builds the
 * answer from the result.
 */
import type { Account } from '../accounts'
import { total } from '../money'
import { closedText, customerOf, isCertified, isClosed } from '../partners/partners'
import { body, bodyRows, data, nextId, now, refuse, today, type Call, type StandIn } from '../standIn'
import { addressNamed } from './addresses'
import { cartLineRecord, type GoodsLine } from './cart'
import { placedOrder } from './documents'
import {
  customerOfOrder,
  lineRecord,
  orderNamed,
  partsOf,
  sheetOf,
  subOrderRecord,
  type Order,
  type SubOrder,
} from './orders'
import { goodsOf, isOnSale, offSale, priceToday } from './products'

/** A line as the checkout sends it. */
interface SentLine {
  /**
   * For a priced inquiry this is the id of the cart line that holds the quote.
   */
  id: number
  productBrandDetailId: number
  color: string
  num: number
  customerAddressId: number
  /** Milliseconds, or the day that was picked. */
  expectedTime: number | string
  /**
   * "2" marks a priced inquiry; other values are treated as standard goods.
   */
  serviceType: string
  /**
   * The order to add to. It is read from the first line only, and all the lines go there.
   */
  orderId: number
}

/** Service begins in the morning of the day, proposed or picked. */
const morningOf = (day: number | string) =>
  `${typeof day === 'number' ? new Date(day + 8 * 3_600_000).toISOString().slice(0, 10) : day} 09:00:00`

/** Paid at once, or by a purchase document that the platform agrees to first. */
export function typeOf(standIn: StandIn, order: Order) {
  const customer = customerOfOrder(standIn, order)
  // The order of the cases matters: internal customers get "5" whatever the price, and a framework
  // order gets "4" before the price is looked at.
  if (customer.isInternal === '1') return '5'
  // Needs at least one part, since sheetOf reads the first; call this only after addSubOrders.
  const { orderPrice } = sheetOf(standIn, order)
  const isFramework = partsOf(standIn, order.id)
    .flatMap(({ lines }) => lines)
    .every(
      (line) =>
        !('quote' in line) &&
        goodsOf(standIn.mall.products, line.productBrandDetailId).product.yearBox === '1',
    )
  // Both the customer and every product must be under the framework; a single quoted line is
  // enough to fall through to the price.
  if (customer.yearBox === '1' && isFramework) return '4'
  // The lower bounds belong to the higher type: 4999.99 gives "1", 5000 gives "2" and 50000 gives
  // "3".
  return orderPrice < 5000 ? '1' : orderPrice < 50_000 ? '2' : '3'
}

/** How customers turn goods into orders. */
export function orderingCalls(standIn: StandIn) {
  const { app, mall, inquiries } = standIn

  app.post('/app/placeorderdirectly', async (c) => {
    const { productBrandDetailId = 0, color = '', num = 1 } = await body<SentLine>(c)
    const refused = offSale(mall, [productBrandDetailId])
    if (refused) return refuse(c, refused)
    // Only a preview: the line has the id 0 and is stored nowhere.
    return data(c, cartLineRecord(standIn, { id: 0, productBrandDetailId, color, num }))
  })

  /** The goods of a sent line; a priced inquiry is taken from the customer's own cart. */
  function goodsFor({ id, serviceType, productBrandDetailId, color, num }: SentLine, account: Account) {
    if (serviceType === '2')
      return mall.cart.find((one) => one.id === id && one.userId === account.user.userId && 'quote' in one)
    // Written as a negation so that a missing or non-numeric amount is turned away as well as
    // zero.
    if (!isOnSale(mall, productBrandDetailId) || !(num > 0)) return
    // Today's price is kept in the line. lineRecord prefers it to the variant's, so later price
    // changes leave the order alone.
    return { id, productBrandDetailId, color, num, saleCost: priceToday(mall, productBrandDetailId) }
  }

  /** Goods for one address are served together. */
  function addSubOrders(order: Order, lines: { sent: SentLine; goods: GoodsLine }[]) {
    for (const addressId of new Set(lines.map(({ sent }) => sent.customerAddressId))) {
      const here = lines.filter(({ sent }) => sent.customerAddressId === addressId)
      // Counted anew in each round, since the part added just before is a sibling too.
      const siblings = mall.subOrders.filter(({ orderId }) => orderId === order.id)
      const id = 100 * order.id + siblings.length + 1
      // The whole part takes the time of its first line. morningOf adds eight hours to a time in
      // milliseconds before cutting off the day, so 17:00 UTC on the 25th means 09:00 on the 26th.
      mall.subOrders.unshift({
        id,
        orderId: order.id,
        addressId,
        status: '1',
        state: '',
        approvalState: '1',
        saleStatus: '1',
        isEvaluate: '1',
        settleStatus: '1',
        remark: '',
        expectedTime: morningOf(here[0]!.sent.expectedTime),
        lines: here.map(({ goods }, index) => ({ ...goods, id: 100 * id + index + 1 })),
      })
      for (const { goods } of here) {
        const inquiry = 'quote' in goods && inquiries.find(({ orderId }) => orderId === goods.serviceOrderId)
        if (inquiry) inquiry.status = '3'
      }
    }
  }

  /** What speaks against an order of this customer. */
  function objection(account: Account, price: number) {
    const customer = customerOf(standIn, account)
    if (!customer || !isCertified(standIn, account)) return '请先完成企业认证'
    if (isClosed(customer)) return closedText
    const { isOrderAmount, orderAmount } = customer
    // The limit itself is still allowed: with 5000, an order of 5000 passes and one of 5000.01
    // does not.
    if (isOrderAmount === '1' && price > Number(orderAmount)) return `订单金额不能超过${orderAmount}元`
  }

  async function place(c: Call, orderFor: (lines: SentLine[]) => Order | undefined) {
    const account = c.get('account')
    const sent = await bodyRows<SentLine>(c)
    if (!sent.length) return refuse(c, '请勾选产品')
    // Lines without goods drop out here; comparing the lengths further down turns that into a
    // refusal of the whole order.
    const lines = sent.flatMap((line) => {
      const goods = goodsFor(line, account)
      return goods ? [{ sent: line, goods }] : []
    })
    // Quoted lines are left out, as they come from the cart and not from the products on sale.
    // Checking the others first lets the refusal name its reason.
    const standard = sent.filter(({ serviceType }) => serviceType !== '2')
    const gone = offSale(
      mall,
      standard.map(({ productBrandDetailId }) => productBrandDetailId),
    )
    if (gone) return refuse(c, gone)
    if (lines.length < sent.length) return refuse(c, '部分产品无法下单，请重新选择')
    // The limit covers what the order already holds: 4000 there and 2000 added are judged as 6000.
    const grown = orderNamed(standIn, lines[0]?.sent.orderId)
    const price = total([
      grown && sheetOf(standIn, grown).orderPrice,
      ...lines.map(({ goods }) => lineRecord(standIn, goods).orderPrice),
    ])
    const refused = objection(account, price)
    if (refused) return refuse(c, refused)
    const { customerId } = customerOf(standIn, account)!
    // An unknown address has no customerId and is refused just like another customer's.
    if (sent.some((line) => addressNamed(standIn, line.customerAddressId)?.customerId !== customerId))
      return refuse(c, '请选择服务地址')
    // Comes after all other checks because addOrder stores its order here; a later refusal would
    // leave an order without parts.
    const order = orderFor(sent)
    if (!order) return refuse(c, '当前订单不能变更')
    addSubOrders(order, lines)
    // Set after the parts are added, and again on growth: an order that rises from 4000 to 6000
    // changes from "1" to "2".
    order.type = typeOf(standIn, order)
    return data(c, placedOrder(standIn, order))
  }

  app.post('/app/addOrder', (c) =>
    place(c, () => {
      const id = nextId(mall.orders)
      // Type "1" is provisional until place sets the real one. With id 2018 on 2026-12-23 the code
      // is DD2026122328.
      const order: Order = {
        id,
        code: `DD${today().replaceAll('-', '')}${id - 2000 + 10}`,
        type: '1',
        sysUserId: c.get('account').user.userId,
        createdTime: now(),
        invoiceStatus: '1',
        signType: '',
        payDeadline: '',
        payWay: '1',
        remark: '',
        integral: 0,
        corrections: {},
      }
      mall.orders.unshift(order)
      return order
    }),
  )

  // An order can grow until its customer has confirmed it.
  const isOpen = ({ status, orderId }: SubOrder, { user }: Account) =>
    status === '1' && orderNamed(standIn, orderId)!.sysUserId === user.userId
  app.get('/app/thereareorders', (c) =>
    data(
      c,
      mall.subOrders
        .filter((one) => isOpen(one, c.get('account')))
        .map((one) => subOrderRecord(standIn, one)),
    ),
  )
  // At least one part must still be at "1" and the order placed by this very user; otherwise
  // undefined makes place refuse.
  app.post('/app/addOrderthereare', (c) =>
    place(c, ([first]) =>
      mall.subOrders.some((one) => one.orderId === first!.orderId && isOpen(one, c.get('account')))
        ? orderNamed(standIn, first!.orderId)
        : undefined,
    ),
  )
}
