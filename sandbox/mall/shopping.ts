/*
 * Registers the calls around the cart in mall.cart, one list that holds the lines of all
 * customers, so each access has to compare the user as well. Goods arrive singly or as a list and
 * take the same path: they are checked together, then standard goods are merged into matching
 * lines while those made to measure are copied from an earlier order. The other routes offer
 * products on sale, recent orders and a few fixed answers.
 */
import { closedText, customerOf, hiddenName, isClosed } from '../partners/partners'
import { body, bodyRows, data, nextId, ok, paged, refuse, same, type Call, type StandIn } from '../standIn'
import { orderNamed } from './orders'
import { offSale, productsOnSale } from './products'

/** What customers lay into their cart and change there, and what the mall shows them beside it. */
export function shoppingCalls(standIn: StandIn) {
  const { app, openPaths, mall, partners } = standIn

  // Whose company may not order yet fills no cart either.
  app.use('/app/:call{addCart|addCartList}', async (c, next) => {
    // This has to be registered before the two cart routes, since Hono runs handlers in the order
    // of registration. An account without a customer record passes.
    const customer = customerOf(standIn, c.get('account'))
    return customer && isClosed(customer) ? refuse(c, closedText) : next()
  })

  interface Goods {
    productBrandDetailId: number
    num: number
    color?: string
    /** Of what was made to measure: the inquiry that it was priced for. */
    serviceOrderId?: number
  }

  /** The same goods again raise the number of the line that is there. */
  function lay(c: Call, { productBrandDetailId, num, color = '' }: Goods) {
    const { userId } = c.get('account').user
    // Only lines with a colour field can match, which keeps standard goods apart from made to
    // measure ones. With 2 of a product in the cart, laying 3 more in the same colour makes 5;
    // another colour starts a line of its own.
    const laid = mall.cart.find(
      (line) =>
        'color' in line &&
        line.userId === userId &&
        line.productBrandDetailId === Number(productBrandDetailId) &&
        line.color === color,
    )
    if (laid) laid.num += num
    else {
      const id = nextId(mall.cart)
      mall.cart.unshift({ id, userId, productBrandDetailId: Number(productBrandDetailId), num, color })
    }
  }

  /** What the customer has ordered made to measure: its price was approved for it, and holds. */
  const orderedFor = (c: Call, inquiryId: unknown) =>
    mall.subOrders
      .filter(({ orderId }) => orderNamed(standIn, orderId)!.sysUserId === c.get('account').user.userId)
      .flatMap(({ lines }) => lines)
      .find((line) => 'quote' in line && same(line.serviceOrderId, inquiryId))

  function layAll(c: Call, sent: Goods[]) {
    const standard = sent.filter(({ serviceOrderId }) => !serviceOrderId)
    // Both checks come before the first change to the cart, so one product that is off sale or
    // unknown refuses the whole request and leaves nothing half laid.
    const gone = offSale(
      mall,
      standard.map(({ productBrandDetailId }) => productBrandDetailId),
    )
    if (gone) return refuse(c, gone)
    const madeToMeasure = sent
      .filter(({ serviceOrderId }) => serviceOrderId)
      .map(({ serviceOrderId }) => orderedFor(c, serviceOrderId))
    // An inquiry that none of the customer's own orders contains gives undefined here. The copying
    // below relies on this check.
    if (madeToMeasure.includes(undefined)) return refuse(c, '定制产品不存在')
    for (const line of standard) lay(c, line)
    for (const line of madeToMeasure)
      mall.cart.unshift({ ...line!, id: nextId(mall.cart), userId: c.get('account').user.userId })
    return ok(c)
  }
  app.post('/app/addCart', async (c) => layAll(c, [(await body<Goods>(c)) as Goods]))
  app.post('/app/addCartList', async (c) => layAll(c, await bodyRows<Goods>(c)))

  const own = (c: Call, wanted: unknown) =>
    mall.cart.find(({ id, userId }) => same(id, wanted) && userId === c.get('account').user.userId)
  app.post('/app/editCartList', async (c) => {
    const lines = await bodyRows<{ id: number; num: number }>(c)
    // All lines are checked before a number changes, so a foreign or unknown id leaves the whole
    // cart as it was.
    if (!lines.every(({ id }) => own(c, id))) return refuse(c, '购物车中没有该产品')
    for (const { id, num } of lines) own(c, id)!.num = num
    return ok(c)
  })
  app.delete('/app/delCarts/:ids', (c) => {
    const lines = c.req.param('ids').split(',')
    for (const line of lines.map((id) => own(c, id))) if (line) mall.cart.splice(mall.cart.indexOf(line), 1)
    return ok(c)
  })

  openPaths.add('/app/relationList').add('/app/recentlyOrder')
  app.get('/app/relationList', (c) => {
    // The viewed product is taken out before the cut to four, so it doesn't use up a place. The
    // query is text, hence the comparison as strings.
    const others = productsOnSale(standIn, c.get('account')).filter(
      ({ id }) => String(id) !== c.req.query('id'),
    )
    return data(c, { relationList: others.slice(0, 4).map((opProduct) => ({ opProduct })) })
  })
  app.get('/app/relationListByOpCart', (c) => data(c, productsOnSale(standIn, c.get('account')).slice(0, 6)))
  app.get('/app/recentlyOrder', (c) =>
    data(
      c,
      mall.orders.slice(0, 5).map(({ sysUserId, createdTime }) => ({
        customerName: hiddenName(partners.customers.find(({ userId }) => userId === sysUserId)!),
        createdTime,
      })),
    ),
  )
  // The price list comes first in the mall, whatever the order here.
  app.get('/app/opbrandyearbox', (c) =>
    paged(c, [
      { type: '2', fileUrl: '/files/sample/quotation.pdf' },
      { type: '1', fileUrl: '/files/sample/material-form.pdf' },
    ]),
  )
  app.get('/app/getConfig/op_product_type2', (c) => data(c, { configValue: '2' }))
}
