/*
 * Checks the way from the cart or a product page through checkout, confirmation and payment, above
 * all where replies fail, come late or get lost. The screen tests steer those replies with
 * `answer` and `loses` and then count and compare the requests the page made. The tests at the end
 * call the server directly for the rules it keeps by itself: which document an order needs, what
 * can be sold, and who may order and pay.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/**
 * Compares by prefix: 'DELETE' gathers the deletions of every path, and 'POST /app/addOrder' also
 * matches `addOrderServiceForm`. Counts of new orders are therefore taken before any confirmation
 * goes out.
 */
const sent = ({ requests }: Screen, call: string) =>
  requests.filter(({ method, url }) => `${method} ${url}`.startsWith(call)).map(({ body }) => body)
/**
 * Goods bought at once travel in the address as JSON and do not pass through the cart.
 */
const buyNow = (goods: object) => `/design/product/buy?data=${encodeURIComponent(JSON.stringify(goods))}`
const camera = { productId: 4, productBrandId: 41, productBrandDetailId: 411, num: 2, color: '2' }

test('one product is ordered for another address, confirmed and paid with points', async () => {
  const screen = await openScreen(buyNow({ ...camera, timeInterval: 3 }), { as: 'customer' })
  await screen.tap('更换地址')
  await screen.tap('选择')
  await screen.tap('立即支付')
  await screen.tap('新订单')
  // The body of the first matching request is a list, and its first line is taken. No confirmation
  // has been sent yet, so the prefix can match nothing else.
  const [[line]] = sent(screen, 'POST /app/addOrder') as [[Record<string, unknown>]]
  expect(line).toMatchObject({ ...camera, customerAddressId: 2, serviceType: '1', source: '2' })
  // The interval of 3 days became a date. Three decimals of a day allow for about 43 seconds
  // between the request and this line.
  expect((Number(line.expectedTime) - Date.now()) / 86_400_000).toBeCloseTo(3, 3)
  // These goods came from no cart, so there is nothing to take out of one.
  expect(sent(screen, 'DELETE')).toEqual([])

  await screen.fill('其他说明', '送货前电话联系')
  await screen.tap('确认并下单')
  expect(sent(screen, 'POST /app/addOrderServiceForm')).toMatchObject([
    { remark: '送货前电话联系', payDeadline: '下单后3日内', payWay: '1', customerContactsName: '唐蕾' },
  ])

  expect(screen.url()).toContain('/design/product/payType')
  // Two cameras at 329 cost 658. Less the 458 sent as `integral` below, the 200.00 shown remains.
  await screen.tap('全部抵扣')
  expect(screen.text()).toContain('200.00')
  await screen.tap('支付宝支付')
  await screen.tap('立即支付')
  await screen.tap('确认')
  // The change to the order list may come after the tap has settled, so it is waited for.
  await vi.waitFor(() => expect(screen.url()).toContain('orderlist'))
  expect(sent(screen, 'POST /app/updateOrderintegral')).toMatchObject([{ integral: 458 }])
  expect(sent(screen, 'GET /aliPay/app/payPageByOrderId')).toHaveLength(1)
})

// Two cameras cost 658 and are paid at once. Thirty cost 9870 and need a purchase order, for which
// the screen first asks who is to draw it up; hence the additional tap.
test.each([
  [2, 'payType', '立即支付'],
  [30, 'productPurchaseOrder', '采购方信息'],
])('who comes back to a confirmed order of %i cameras goes on with it', async (num, next, text) => {
  const screen = await openScreen(buyNow({ ...camera, num }), { as: 'customer' })
  await screen.tap('立即支付')
  await screen.tap('新订单')
  await screen.tap('确认并下单')
  if (num > 2) await screen.tap('亲自创建')
  // Going back shows the confirmed order again. Its button must lead on to the next step without a
  // second confirmation, which the server would refuse.
  await screen.back()
  await screen.tap('确认并下单')
  expect(screen.url()).toContain(next)
  expect(screen.text()).toContain(text)
  expect(sent(screen, 'POST /app/addOrderServiceForm')).toHaveLength(1)
})

test('an order whose confirmation was not answered can be paid', async () => {
  const screen = await openScreen(buyNow(camera), {
    as: 'customer',
    loses: ({ url }) => url === '/app/addOrderServiceForm',
  })
  for (const step of ['立即支付', '新订单', '确认并下单']) await screen.tap(step)
  expect(screen.url()).not.toContain('payType')
  // The server did get the first confirmation; just the reply was lost. The second tap has to find
  // that out and go on to the payment, so the count stays at one.
  await screen.tap('确认并下单')
  expect(screen.url()).toContain('payType')
  expect(sent(screen, 'POST /app/addOrderServiceForm')).toHaveLength(1)
})

test.each([
  ['was refused', () => Response.json({ code: 500, msg: '系统繁忙' })],
  ['has never arrived', () => new Response('<html>', { status: 502 })],
])('a confirmation that %s goes out again, whatever the list of open orders holds', async (_, failure) => {
  // The counterpart of the test above: here the confirmation took no effect, so it must be sent a
  // second time.
  let isDown = true
  const screen = await openScreen(buyNow(camera), {
    as: 'customer',
    answer({ url }) {
      // An empty list of open orders could be mistaken for a sign that this order was confirmed.
      // The page must not conclude that from the list.
      if (url === '/app/thereareorders') return Response.json({ code: 200, data: [] })
      if (url === '/app/addOrderServiceForm' && isDown) return failure()
    },
  })
  // As no open order is listed, there is no choice between a new and an existing one, and the tap
  // on 新订单 is left out.
  for (const step of ['立即支付', '确认并下单']) await screen.tap(step)
  isDown = false
  await screen.tap('确认并下单')
  expect(sent(screen, 'POST /app/addOrderServiceForm')).toHaveLength(2)
  expect(screen.url()).toContain('payType')
})

test('points deduct no more than there are, also while they are typed', async () => {
  const screen = await openScreen('/design/product/payType?orderPrice=500&orderId=2002', { as: 'customer' })
  const input = screen.all('.van-stepper__input')[0] as HTMLInputElement
  // The value is set and announced by an `input` event alone, as while typing. The field is not
  // left, so a limit applied on leaving it would come too late for this test.
  input.value = '99999'
  input.dispatchEvent(new Event('input', { bubbles: true }))
  await screen.settled()
  expect(screen.text()).toContain('200.00')
  // A minus sign anywhere on the page would mean that more was deducted than there is to pay.
  expect(screen.text()).not.toContain('-')
})

test('whose points cannot be read can still pay, what the order costs and not what the address says', async () => {
  const screen = await openScreen('/design/product/payType?orderPrice=500&orderId=2002', {
    as: 'customer',
    answer: ({ url }) =>
      url.startsWith('/app/integralRatio') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  expect(screen.text()).not.toContain('积分')
  // The address says 500, but the amount shown is the one the server has for order 2002.
  expect(screen.text()).toContain('1316.00')
  await screen.tap('立即支付')
  // Without points the deduction is still sent, as 0. The id is a string because it comes from the
  // address of the page.
  expect(sent(screen, 'POST /app/updateOrderintegral')).toEqual([{ id: '2002', integral: 0 }])
  expect(sent(screen, 'GET /wxPay/appPay')).toHaveLength(1)
  // Broken off, it is still to pay.
  await screen.tap('取消')
  // Three more seconds give a delayed move to another page the time to happen; none may.
  await screen.pass(3000)
  expect(screen.url()).toContain('/design/product/payType')
})

test('no payment opens for who has left, and one without an answer is looked up in its order', async () => {
  let arrive = () => {}
  // Keeps the promise's `resolve` outside, so the test decides when the payment request gets its
  // reply.
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openScreen('/design/product/orderlist', {
    as: 'customer',
    // `void` turns the result into undefined, so the usual reply is given, just later. After
    // `arrive()` the promise stays resolved, and the second attempt below does not wait.
    answer: async ({ url }) => void (url.startsWith('/wxPay') && (await arriving)),
    loses: ({ url }) => url.includes('simulated'),
  })
  for (const button of ['支付订单', '立即支付']) await screen.tap(button)
  // The customer leaves while the payment is still being prepared. When the reply comes in, no
  // payment window may open over the list.
  await screen.back()
  arrive()
  await screen.settled()
  expect(screen.text()).not.toContain('模拟支付')

  for (const button of ['支付订单', '立即支付', '确认']) await screen.tap(button)
  // The reply to the simulated payment is lost, and still the page ends at the order list, having
  // learned the outcome in another way.
  await vi.waitFor(() => expect(screen.url()).toContain('orderlist'))
})

test('the checkout holds nothing that was not ticked', async () => {
  const screen = await openScreen('/design/product/buy?id=', { as: 'customer' })
  await screen.tap('立即支付')
  expect(screen.text()).toContain('请勾选产品')
  // With no id in the address the page must not ask for the cart at all. Otherwise goods that
  // nobody ticked could slip into the order.
  expect(sent(screen, 'GET /app/getCart')).toEqual([])
  expect(sent(screen, 'POST')).toEqual([])
})

test('a price that has risen since the cart is named before anything is ordered', async () => {
  // Read anew by each reply for the cart, so an assignment between two taps is a price change on
  // the server.
  let saleCost = 329
  const cameras = {
    id: 2,
    productBrandDetailId: 411,
    productName: '半球网络摄像机',
    serviceType: '1',
    num: 6,
  }
  const screen = await openScreen('/design/product/shopCar', {
    as: 'customer',
    answer: ({ url }) =>
      url.startsWith('/app/getCart')
        ? Response.json({ code: 200, data: [{ ...cameras, saleCost }] })
        : undefined,
  })
  screen.all('.van-checkbox')[0]!.click()
  saleCost = 345
  await screen.tap('立即购买')
  expect(screen.text()).toContain('单价已由329.00元涨至345.00元')
  saleCost = 360
  // The tap reads the price once more. 360 is set against the 329 seen in the cart, not the 345
  // named in between, and the order is held back.
  await screen.tap('立即支付')
  expect(screen.text()).toContain('单价已由329.00元涨至360.00元')
  expect(screen.message()).toContain('半球网络摄像机价格已上涨')
  expect(screen.text()).not.toContain('新订单')
  // The price has not moved since it was last named, so this time the tap leads on to the order.
  await screen.tap('立即支付')
  expect(screen.text()).toContain('新订单')
})

test('an order whose goods could not leave the cart is not placed twice', async () => {
  let failures = 1
  const screen = await openScreen('/design/product/buy?id=1', {
    as: 'customer',
    // The first deletion fails, as 1 > 0, and later ones pass. The method is tested first, so
    // other requests do not use up the counter.
    answer: ({ method }) =>
      method === 'DELETE' && failures-- > 0 ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tap('立即支付')
  await screen.tap('新订单')
  expect(screen.url()).toContain('/buy')
  // The order exists by now. This tap has to repeat the deletion alone and then go on, which the
  // single POST below confirms.
  await screen.tap('立即支付')
  expect(screen.url()).toContain('/design/product/order')
  expect(sent(screen, 'POST /app/addOrder')).toHaveLength(1)
})

test('no order is confirmed without a way to pay it', async () => {
  // While the ways to pay cannot be read, no confirmation may leave the page. The next tap after
  // they are back must suffice, without opening the page anew.
  let isDown = true
  const screen = await openScreen(buyNow(camera), {
    as: 'customer',
    answer: ({ url }) =>
      isDown && url.includes('op_pay_type') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tap('立即支付')
  await screen.tap('新订单')
  await screen.tap('确认并下单')
  expect(sent(screen, 'POST /app/addOrderServiceForm')).toEqual([])
  isDown = false
  await screen.tap('确认并下单')
  expect(sent(screen, 'POST /app/addOrderServiceForm')).toMatchObject([{ payWay: '1' }])
})

test.each([
  ['/design/product/shopCar', '/app/getCart', '空的购物车'],
  ['/design/product/address', '/app/customerAddresslist', '暂无地址'],
])('%s is empty where the server has null', async (url, call, text) => {
  const screen = await openScreen(url, {
    as: 'customer',
    // Both `data` and `rows` are null, so the same reply serves a page that reads its list from
    // either of them.
    answer: (request) =>
      request.url.startsWith(call) ? Response.json({ code: 200, data: null, rows: null }) : undefined,
  })
  expect(screen.text()).toContain(text)
})

test('goods join an order that is not confirmed yet', async () => {
  const screen = await openScreen('/design/product/buy?id=2', { as: 'customer' })
  await screen.tap('立即支付')
  // The back key answers nothing.
  await screen.back()
  expect(screen.text()).toContain('填写订单')
  // Choosing to change an order leads away from the checkout, and the back key returns to it. The
  // way is then taken a second time, up to the choice of order 2001.
  for (const button of ['立即支付', '变更订单']) await screen.tap(button)
  expect(screen.text()).not.toContain('填写订单')
  await screen.back()
  expect(screen.text()).toContain('填写订单')
  for (const button of ['立即支付', '变更订单', '选择订单']) await screen.tap(button)
  // The goods go to the call for existing orders, with the number of the chosen order in the line.
  expect(sent(screen, 'POST /app/addOrderthereare')).toMatchObject([[{ id: 2, orderId: 2001 }]])
  expect(screen.url()).toContain('/design/product/orderlist')
})

test('a large order is contracted for: a preview leaves the contract whole', async () => {
  const screen = await openScreen(buyNow({ productBrandDetailId: 711, num: 2, color: '4' }), {
    as: 'customer',
  })
  await screen.tap('立即支付')
  await screen.tap('新订单')
  await screen.tap('确认并下单')
  expect(screen.text()).toContain('专属于您的产品采购合同')
  await screen.tap('确认')
  // Loaded inside the test and used to open the contract page directly, without a button on the
  // way.
  const { $tab } = await import('@/utils/tab')
  await $tab.navigateTo('/design/product/procurementContractOrder')
  await screen.settled()
  await screen.fill('工程名称', '')
  await screen.tap('预览合同')
  expect(screen.text()).toContain('工程名称不能为空')
  await screen.fill('工程名称', '增压泵组更换')
  await screen.tap('预览合同')
  // The last request is that of the preview, and it must carry the name as it was typed.
  expect(screen.requests.at(-1)!.url).toContain('projectName=增压泵组更换')
  // After the preview, the form must still hold the whole contract: the order sent next contains
  // the typed name, the total and the order lines.
  await screen.back()
  await screen.tap('确认并下单')
  expect(sent(screen, 'POST /app/addOrderProcurementContract')).toMatchObject([
    { projectName: '增压泵组更换', serviceCharge: 77200, opOrderSubDetails: [{ orderNumber: 2 }] },
  ])
})

test('another address for the order is none for what is made to measure', async () => {
  const cart = [
    { id: 1, serviceType: '1', num: 1 },
    { id: 2, serviceType: '2', num: 1, customerAddressId: 2 },
  ]
  const screen = await openScreen('/design/product/buy?id=1,2', {
    as: 'customer',
    answer: ({ url }) =>
      url.startsWith('/app/getCart') ? Response.json({ code: 200, data: cart }) : undefined,
  })
  // Orders once and returns the address of each line. It is called three times on the same page,
  // so `slice(-1)` picks the latest order.
  const addresses = async () => {
    await screen.tap('立即支付')
    await screen.tap('新订单')
    const [lines] = sent(screen, 'POST /app/addOrder').slice(-1) as [{ customerAddressId: number }[]]
    return lines.map(({ customerAddressId }) => customerAddressId)
  }
  // The ordinary line goes to address 1 and the customised one to its own address 2. Choosing
  // another address gives [2, 2], and choosing the first again gives [1, 2]: the second line never
  // follows.
  expect(await addresses()).toEqual([1, 2])
  for (const address of [2, 1]) {
    screen.all('button.address')[0]!.click()
    await screen.settled()
    await screen.tap('选择')
    expect(await addresses()).toEqual([address, 2])
  }
})

test('an order goes to the address chosen after the return from the address book, however late that loads', async () => {
  let isLate = false
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openScreen(buyNow(camera), {
    as: 'customer',
    // Delays the address list from the moment `isLate` is set, so the first visit to the address
    // book still loads at once.
    answer: async ({ url }) =>
      void (isLate && url.startsWith('/app/customerAddresslist') && (await arriving)),
  })
  await screen.tap('更换地址')
  await screen.tap('地址管理')
  isLate = true
  await screen.back()
  // What would be taken back is not taken.
  await screen.tap('选择')
  // The tap had no effect: the former address is still the chosen one, and the pay button lies in
  // an inert part of the page until the list has arrived.
  expect(screen.find('已选择').parentElement!.textContent).toContain('林晓岚')
  expect(screen.find('立即支付').closest('[inert]')).toBeTruthy()
  arrive()
  await screen.settled()
  for (const button of ['选择', '立即支付', '新订单']) await screen.tap(button)
  expect(screen.sentTo('/app/addOrder')).toMatchObject([[{ customerAddressId: 2 }]])
})

test('an address gets its region from the place, and is sent once filled in', async () => {
  // Replaces the browser's geolocation and reports a position at once. `configurable` lets the
  // property be defined again later.
  const geolocation = {
    getCurrentPosition: (found: PositionCallback) =>
      found({ coords: { latitude: 31.23, longitude: 121.5 } } as GeolocationPosition),
  }
  Object.defineProperty(navigator, 'geolocation', { value: geolocation, configurable: true })
  const screen = await openScreen('/design/product/address', { as: 'customer' })
  await screen.tap('添加地址')
  await screen.fill('联系人', '陆敏')
  await screen.fill('联系电话', '13800001234')
  await screen.tap('所在地区')
  await screen.tap('使用当前位置')
  await screen.tap('默认地址')
  await screen.tap('提交')
  expect(sent(screen, 'POST /app/addCustomerAddress')).toMatchObject([
    { contactsName: '陆敏', areaName: '浦东新区', address: '世纪大道100号晨曦大厦' },
  ])
  expect(screen.text()).toContain('陆敏 13800001234')

  // The customer need not stand where the work is.
  screen.all('.row-buttons button').at(-2)!.click()
  await screen.settled()
  // The region is chosen by hand this time, first the larger area and then the city.
  for (const step of ['所在地区', '华东大区', '苏州']) await screen.tap(step)
  // Nobody is sent to a street of the former city.
  await screen.tap('提交')
  expect(screen.message()).toContain('请填写联系人、联系电话和详细地址')
  await screen.fill('详细地址', '工业园区星湖街328号')
  await screen.tap('提交')
  // Nothing of the first place may survive the change of city: province, district and `latlon` go
  // out empty, while the city gets its new id and name. The first PUT is not part of the
  // comparison.
  expect(sent(screen, 'PUT /app/editCustomerAddress').slice(1)).toMatchObject([
    {
      provinceName: '',
      cityId: 302,
      cityName: '苏州',
      areaName: '',
      address: '工业园区星湖街328号',
      latlon: '',
    },
  ])
})

test('an address is changed from what was stored, and deleted only on a yes', async () => {
  const screen = await openScreen('/design/product/address', { as: 'customer' })
  await screen.tap('编辑')
  await screen.fill('标签', '总公司')
  await screen.tap('提交')
  // Only the label was typed. The other fields must come back as they were stored, or saving would
  // wipe them.
  expect(sent(screen, 'PUT /app/editCustomerAddress')).toMatchObject([
    { id: 1, contactsName: '林晓岚', areaName: '浦东新区', isDefault: '1', labelText: '总公司' },
  ])
  await screen.tap('删除')
  await screen.tap('取消')
  expect(sent(screen, 'DELETE')).toEqual([])
  await screen.tap('删除')
  // The button in the row and the one in the question bear the same word. The question comes last
  // in the document, so the last match is the yes.
  const yes = screen.all('button').filter(({ textContent }) => textContent!.trim() === '删除')
  yes.at(-1)!.click()
  await screen.settled()
  expect(sent(screen, 'DELETE /app/customerAddress/1')).toHaveLength(1)
})

let call: ReturnType<typeof startServer>
// Also runs before the screen tests above, which make no use of it.
beforeEach(() => {
  call = startServer()
})

const lineOf = (productBrandDetailId: number, num: number) => ({
  id: 0,
  productBrandDetailId,
  num,
  color: '1',
  serviceType: '1',
  customerAddressId: 1,
  expectedTime: '2027-01-05',
})

// The form depends on quantity as well as on goods: ten of variant 111 are paid at once, fifty
// need a procurement order. The last column is the status once the customer has confirmed, and
// framework goods go straight to '4'.
test.each([
  ['a small order is paid at once', [111, 10], '1', '2'],
  ['a larger one needs a procurement order', [111, 50], '2', '3'],
  ['a large one needs a contract', [711, 2], '3', '3'],
  ['framework goods need nothing more', [311, 10], '4', '4'],
] as const)('%s', async (_, [variant, num], type, status) => {
  const { data: order } = await call('customer', 'POST /app/addOrder', [lineOf(variant, num)])
  expect(order.type).toBe(type)
  await call('customer', 'POST /app/addOrderServiceForm', order)
  expect((await call('customer', `GET /opproduct/oporder/${order.orderId}`)).data.status).toBe(status)
})

test('goods that are not sold any more are named', async () => {
  // Variant 111 can still be bought, the other two cannot. The whole request is refused, and the
  // message names just those two, for an order as well as for the cart.
  const goods = [111, 911, 1011].map((variant) => lineOf(variant, 10))
  for (const path of ['addOrder', 'addCartList'])
    await expect(call('customer', `POST /app/${path}`, goods)).rejects.toThrow(
      '应急照明灯、独立式烟感探测器已下架',
    )
})

test('what the customer draws up is what the approvers read', async () => {
  const { data: order } = await call('customer', 'POST /app/addOrder', [lineOf(111, 50)])
  // The order of steps is fixed: the document is refused before the order is confirmed, and the
  // confirmation is accepted once.
  await expect(call('customer', 'POST /app/addOrderProductProcurement', order)).rejects.toThrow()
  await call('customer', 'POST /app/addOrderServiceForm', order)
  await expect(call('customer', 'POST /app/addOrderServiceForm', order)).rejects.toThrow('不能确认订单')
  await call('customer', 'POST /app/addOrderProductProcurement', { ...order, supplyName: '晨曦' })
  const [{ itemId }] = (await call('region', 'GET /business/approval/getApprovalList?type=20')).rows
  const { data: turn } = await call('region', `GET /business/approval/getApprovalDetail?itemId=${itemId}`)
  // The approver gets the document as a JSON string in `attach`, so it is parsed before it is
  // compared.
  expect(JSON.parse(turn.attach)).toMatchObject({ orderId: order.orderId, supplyName: '晨曦' })
  await call('region', 'POST /opproduct/oporder/approvalItemAgree2', { itemId, userId: 109 })
  // One agreement is enough to close the document. Otherwise the customer could change what the
  // first approver has already agreed to.
  await expect(call('customer', 'POST /app/addOrderProductProcurement', order)).rejects.toThrow('审批已开始')
})

test('nobody pays for others, orders without a certified company or to others, or deducts too much', async () => {
  await expect(call('customer_check', 'GET /wxPay/appPay?orderId=2002')).rejects.toThrow('支付')
  await expect(call('customer_new', 'POST /app/addOrder', [lineOf(111, 10)])).rejects.toThrow('认证')
  // Address 4 belongs to another customer. The spread keeps the rest of the line valid, so the
  // address is the one reason to refuse.
  const elsewhere = { ...lineOf(111, 10), customerAddressId: 4 }
  await expect(call('customer', 'POST /app/addOrder', [elsewhere])).rejects.toThrow('服务地址')
  // 1200 is less than the 1316.00 that order 2002 costs, and it is refused all the same.
  await expect(
    call('customer', 'POST /app/updateOrderintegral', { id: 2002, integral: 1200 }),
  ).rejects.toThrow('积分')
})
