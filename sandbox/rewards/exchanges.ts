/*
 * Lets users exchange points for goods and follow the delivery. An exchange lowers the stock,
 * takes the points through `changeScore` and adds a record with `state` "0"; later the record
 * turns to "1" by itself, and the user's confirmation sets "2". Goods and exchanges are lists of
 * the shared rewards, changed in place.
 */
import { userIdOf } from '../accounts'
import { matches, search } from '../records'
import { body, data, happensLater, now, ok, paged, refuse, type Call, type StandIn } from '../standIn'
import { changeScore } from './scores'

const picture = (name: string) => `/files/sample/${name}.svg`

/** What users exchange their points for: one that all can afford, one that nobody can, one that is sold out. */
export const createGoods = () =>
  [
    { name: 'LED 护眼台灯', integral: 300, stock: 20, img: picture('product-led-panel') },
    { name: '智能监控套装', integral: 8800, stock: 5, img: picture('product-camera') },
    { name: '车载灭火器', integral: 200, stock: 0, img: picture('product-extinguisher') },
  ].map((good, index) => ({ productId: index + 1, status: '0', content: good.name, ...good }))

interface Exchange {
  exchangeId: number
  productId: number
  userId: number
  integral: number
  address: string
  /** "0" to be sent, "1" on its way, "2" received. */
  state: string
  expressName: string
  expressNum: string
  createTime: string
}

/**
 * One sample for each state, dated 2026-12-20, 2026-12-15 and 2026-12-10. They are written
 * directly, so the score entries show nothing of them.
 */
export const createExchanges = (): Exchange[] =>
  ['0', '1', '2'].map((state, index) => ({
    exchangeId: index + 1,
    productId: index === 2 ? 3 : 1,
    userId: userIdOf('customer'),
    integral: index === 2 ? 200 : 300,
    address: '上海市浦东新区世纪大道100号',
    state,
    ...(state === '0'
      ? { expressName: '', expressNum: '' }
      : { expressName: '1', expressNum: `SF10298837465${index}` }),
    createTime: `2026-12-${20 - index * 5} 11:20:00`,
  }))

export function exchangeCalls(standIn: StandIn) {
  const { app, rewards } = standIn
  const { goods, exchanges } = rewards

  for (const path of ['/personalcenter/integral/productList', '/business/integralProduct/list']) {
    app.get(path, (c) => search(c, goods))
  }

  function own(c: Call) {
    const { userId, nickName, phonenumber } = c.get('account').user
    return exchanges
      .filter((exchange) => exchange.userId === userId)
      .map((exchange) => {
        // Name and picture come from the goods, while `integral` stays what was paid at the time.
        const { name, img } = goods.find(({ productId }) => productId === exchange.productId)!
        return { ...exchange, productName: name, productImg: img, userName: nickName, phone: phonenumber }
      })
  }
  for (const path of ['/personalcenter/integral/exchangeRecordList', '/business/integralExchange/myList']) {
    app.get(path, (c) => {
      // The two bounds are taken out of the query because rows have no such fields to match. Their
      // defaults leave the range open on either side, as days are compared as text.
      const { beginCreateTime = '', endCreateTime = '9999', ...query } = c.req.query()
      const within = (day: string) => day >= beginCreateTime && day <= endCreateTime
      return paged(
        c,
        own(c).filter((row) => within(row.createTime.slice(0, 10)) && matches(row, query)),
      )
    })
  }

  app.get('/personalcenter/integral/exchange', (c) => {
    const { user, userExtend } = c.get('account')
    const good = goods.find(({ productId }) => String(productId) === c.req.query('productId'))
    if (!good) return refuse(c, '商品不存在')
    if (!good.stock) return refuse(c, '商品库存不足')
    // A score equal to the price is enough. All checks come before the first change, so a refusal
    // leaves stock and points untouched.
    if (userExtend.integralScore < good.integral) return refuse(c, '积分不足')
    if (!userExtend.address) return refuse(c, '请填写收货地址')
    good.stock -= 1
    // The negative amount both lowers the score and leaves an entry with the reason. With 500
    // points, a lamp for 300 leaves 200.
    changeScore(standIn, user.userId, -good.integral, `兑换${good.name}`)
    const exchange: Exchange = {
      exchangeId: exchanges.length + 1,
      productId: good.productId,
      userId: user.userId,
      integral: good.integral,
      address: userExtend.address,
      state: '0',
      createTime: now(),
      expressName: '',
      expressNum: '',
    }
    exchanges.unshift(exchange)
    // The change is made to the object already in the list, so the next request for the records
    // shows it.
    happensLater(() =>
      Object.assign(exchange, {
        state: '1',
        expressName: '1',
        expressNum: `SF2029883746${exchange.exchangeId}`,
      }),
    )
    return ok(c)
  })

  app.put('/business/integralExchange', async (c) => {
    const { exchangeId, state } = await body<Exchange>(c)
    const { userId } = c.get('account').user
    const exchange = exchanges.find((one) => one.exchangeId === exchangeId && one.userId === userId)
    // Only the step from "1" to "2" is possible. A missing exchange, or one of another user, fails
    // the same test.
    if (exchange?.state !== '1' || state !== '2') return refuse(c, '当前状态不能确认收货')
    exchange.state = state
    return ok(c)
  })

  // The path starts at the root, so the result keeps the host of the request but not its
  // `/prod-api` prefix.
  app.get('/system/user/getIntegralShoppingUrl', (c) =>
    data(c, new URL('/files/documents/gift-mall.html', c.req.url).href),
  )
}
