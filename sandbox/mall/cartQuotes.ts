/*
 * Lets quotes for cart goods pass through the region and then the deputy manager, using the
 * general approval calls. Once approved, a quote is summed and laid into the customer's cart as a
 * single line. Two sample orders are built from the products and put at different stages of the
 * approval. Approvers read the quote through a path shared with inquiries, where requests that
 * don't concern these orders are handed on.
 */
import { approvalCalls } from '../approvals'
import { sampleLines, summed } from '../inquiries/quotes'
import { data, type StandIn } from '../standIn'
import { addQuotedGoods } from './cart'
import { goodsOf, type Product } from './products'

/** What customers want priced from their cart: the variant, its number, the costs of one with fitting. */
export const createCartOrders = (products: Product[]) =>
  (
    [
      ['门店照明补货', 111, 36, [96.4, 4.2, 18.6]],
      ['机房摄像机加装', 411, 8, [246.8, 12.5, 60]],
    ] as const
  ).map(([orderName, variantId, count, costs], index) => {
    const { product, brand, variant } = goodsOf(products, variantId)
    // The tail of a material row; the category, model and group are put before it below. The costs
    // are copied because the constant list is read-only.
    const line = [
      product.name,
      `${brand.name} ${variant.model}`,
      product.unit,
      [...costs] as [number, number, number],
      count,
    ] as const
    // Ids count up with the index: the first order is 801 with item 7001, the second 802 with
    // 7002. The material lines must be given the same item id.
    return {
      orderId: 801 + index,
      orderCode: `GWC20261280${index + 1}`,
      orderName,
      orderCategory: 1,
      customerId: 601,
      schedule: '/files/sample/case-storefront.svg',
      item: {
        itemId: 7001 + index,
        name: orderName,
        remark: '含运费与安装',
        taxRate: 13,
        offerBy: '孙立群',
        offerPhone: '13800000108',
        offerTime: '2026-12-22 14:05:00',
        materialList: sampleLines(7001 + index, [['强电', variant.model, '照明与弱电', ...line]]),
      },
    }
  })

/** The quotes for what a customer has in the cart, on their way over the approvers. */
export function cartQuoteCalls(standIn: StandIn) {
  const { app, mall } = standIn
  const quotes = approvalCalls(standIn, '/business/service', {
    type: 25,
    rows: mall.cartOrders,
    id: 'orderId',
    name: ({ orderName }) => `${orderName}报价`,
    chain: ['region', 'deputy_manager'],
    calls: {
      offer: '/business/service/customerShopCartApproval',
      agree: '/business/service/customerShopApprovalAgree',
      disagree: '/business/service/customerShopApprovalDisagree',
    },
    // The order itself serves as the inquiry: its id, customer, name and schedule go into the cart
    // line.
    onApproved: (order) => addQuotedGoods(standIn, order, summed(order.item)),
    onRefused: () => {},
  })
  // Relies on the order of the samples: the first waits for the region, the second has passed it.
  const [lights, cameras] = mall.cartOrders
  quotes.sample(lights!, '2026-12-24 10:05:00', { region: '0' })
  quotes.sample(cameras!, '2026-12-22 14:10:00', { region: '1', deputy_manager: '0' })

  // The quotes of inquiries are answered by their own call.
  app.get('/business/serviceorderitem/getServiceOrderItemList/:orderId', (c, next) => {
    const order = mall.cartOrders.find(({ orderId }) => String(orderId) === c.req.param('orderId'))
    // Handing on works only if this handler is registered before the one for inquiries.
    if (!order || !quotes.isApprover(order, c.get('account'))) return next()
    return data(c, [summed({ ...order.item, orderId: order.orderId })])
  })
}
