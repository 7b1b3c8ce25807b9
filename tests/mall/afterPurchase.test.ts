/*
 * Checks what can be done with an order after it was placed: cancelling and ordering again,
 * invoices, evaluations, refunds and recommendations. Some tests open a screen as a customer, tap
 * through it and compare the requests it sent; others talk to a server from `startServer`
 * directly, naming the role that calls. The re-order test joins the two by passing requests
 * between the screen and its own server. Two small functions, `maskedName` and `refundRows`, are
 * tested without either.
 */
import { expect, test } from 'vitest'
import { maskedName } from '@/design/product/maskedName'
import { refundRows } from '@/design/product/refundRows'
import { openScreen } from '../openScreen'
import { startServer, type Row } from '../server'

test('each order offers what its state allows', async () => {
  const screen = await openScreen('/design/product/orderlist', { as: 'customer' })
  // Reads the labels row by row from what is on screen now, so it has to be called again after a
  // change of tab.
  const buttons = () =>
    screen
      .all('.row')
      .map((row) => [...row.querySelectorAll('.row-buttons button')].map((one) => one.textContent))
  expect(buttons().slice(0, 8)).toEqual([
    ['取消订单', '确认订单'],
    ['取消订单', '支付订单'],
    ['取消订单'],
    ['申请退款'],
    ['申请退款'],
    ['追加订单', '查看服务详情'],
    ['申请开票', '申请售后服务', '去评价'],
    ['再次下单'],
  ])
  await screen.tap('已完工')
  // The second row of this tab has five equal buttons, then three others. `fill` spells out the
  // five.
  expect(buttons()[1]).toEqual([...Array<string>(5).fill('申请详情'), '开票详情', '申请售后服务', '去推荐'])

  await screen.tap('已取消')
  await screen.tap('再次下单')
  // The outer array holds the requests, the inner one the body of the single request, which is
  // itself a list of order lines.
  expect(screen.sentTo('/app/addCartList')).toEqual([
    [{ productId: 6, productBrandId: 61, productBrandDetailId: 611, num: 1, color: '3' }],
  ])
  expect(screen.url()).toBe('/design/product/shopCar')
})

test('a cancelled order is placed again, with what was made to measure at its approved price', async () => {
  const call = startServer()
  const [quote] = (await call('deputy_manager', 'GET /business/approval/getApprovalList?type=25')).rows
  // The agreed quote is what gives the customer a made-to-measure line with a price, which is read
  // from the cart next.
  await call('deputy_manager', 'POST /business/service/customerShopApprovalAgree', { itemId: quote.itemId })
  const cart = async () => (await call('customer', 'GET /app/getCart')).data as Row[]
  const [cameras] = await cart()
  const address = { customerAddressId: 1, expectedTime: '2027-01-05' }
  const { data: placed } = await call('customer', 'POST /app/addOrder', [
    { ...cameras, ...address },
    { productBrandDetailId: 211, num: 5, color: '6', ...address },
  ])
  // The old row has to go, because the first two rows read from the cart further down must be
  // those the re-order put there.
  await call('customer', `DELETE /app/delCarts/${cameras!.id}`)
  const [cancelled] = await call.rows('customer', '/app/getOrderSubList')
  await call('customer', `POST /app/cancellationOrderSub?id=${cancelled!.id}`)

  const screen = await openScreen(`/design/product/orderDetail?id=${cancelled!.id}`, {
    as: 'customer',
    // The order was placed through `call`, so the screen has to read it from there. Adding to the
    // cart is merely acknowledged here, and its body is posted to `call` afterwards. For other
    // requests `undefined` leaves the screen its usual answer.
    answer: async ({ url }) =>
      url.startsWith('/app/getOrderSubInfo')
        ? Response.json(await call('customer', `GET ${url}`))
        : url === '/app/addCartList'
          ? Response.json({ code: 200 })
          : undefined,
  })
  await screen.tap('再次下单')
  // What the screen sent now reaches the server that knows the approved price, so the cart it
  // produces can be compared with the first one.
  await call('customer', 'POST /app/addCartList', screen.sentTo('/app/addCartList')[0] as object)
  const [again, extinguishers] = await cart()
  expect(again).toMatchObject({ serviceType: '2', totlaSaleCost: cameras!.totlaSaleCost })
  expect(extinguishers).toMatchObject({ productBrandDetailId: 211, num: 5, color: '6' })
  const { data: renewed } = await call('customer', 'POST /app/addOrder', [
    { ...again, ...address },
    { ...extinguishers, ...address },
  ])
  // Placed with the same address and date, the second order must cost exactly what the first did.
  // A line that had lost its approved price would show here.
  expect(renewed.orderPrice).toBe(placed.orderPrice)
})

test('an order that is worked on leads to more goods, and to where the work is accepted', async () => {
  const screen = await openScreen('/design/product/orderDetail?id=20061', { as: 'customer' })
  await screen.tap('追加订单')
  expect(screen.url()).toBe('/design/product/ywProduct')
  await screen.back()
  await screen.tap('查看服务详情')
  // Given a string, `toMatch` looks for it as plain text, so the question mark stands for itself.
  expect(screen.url()).toMatch('/design/xianchang/spotorder3_wx?')
  expect(screen.text()).toContain('预约管理')
  await screen.tap('重置')
  expect(screen.find('待开工').getAttribute('aria-selected')).toBe('true')
})

test('an order for a region that was chosen names its city', async () => {
  // The province is empty on purpose: the city must appear alone, with nothing before it.
  const order = { id: 1, customerProvinceName: '', customerCityName: '苏州' }
  const screen = await openScreen('/design/product/orderDetail?id=1', {
    as: 'customer',
    answer: ({ url }) =>
      url.startsWith('/app/getOrderSubInfo') ? Response.json({ code: 200, data: order }) : undefined,
  })
  expect(screen.text()).toContain('所属城市： 苏州')
})

test('an invoice is asked for with the data of the company, and only once for an order', async () => {
  const screen = await openScreen('/design/product/orderDetail?id=20071', { as: 'customer' })
  await screen.tap('申请开票')
  await screen.tap('取 消')
  expect(screen.text()).not.toContain('企业统一信用代码')
  await screen.tap('申请开票')
  // The form opens filled in, as the code, address and bank in the request below were never typed.
  // The name must therefore be emptied to reach its message.
  await screen.fill('企业名称', '')
  await screen.tap('确 认')
  expect(screen.text()).toContain('公司名称不能为空')
  await screen.fill('企业名称', '上海晨曦')
  // The first click is not awaited, so the second follows before the first request can be done.
  // One request in the list below shows that the second click was ignored.
  screen.find('确 认').click()
  await screen.tap('确 认')
  expect(screen.sentTo('/opproduct/invoice')).toEqual([
    {
      companyName: '上海晨曦',
      companyCode: '91310115MA1K4C7X2P',
      remark: '',
      customerId: 601,
      registerAddress: '上海市浦东新区世纪大道100号',
      registerPhone: '021-58001234',
      depositBank: '工商银行上海分行',
      bankAccount: '1001184709300012345',
      orderId: 2007,
      orderCode: 'DD2026120017',
      subOrderId: 20071,
      subOrderCode: 'DD2026120017-1',
      sysUserId: expect.any(Number),
    },
  ])
  await screen.tap('开票详情')
  expect(screen.text()).toContain('申请中')
})

test('an evaluation has its stars and pictures, and is sent once', async () => {
  const screen = await openScreen('/design/product/orderTalkAll?id=20071', { as: 'customer' })
  await screen.attach('添加文件', 'a.png')
  await screen.fill('写20字获得20积分，本评价将在商品评价页匿名展示', '安装很快')
  // Two clicks in a row again, with no wait after the first: one evaluation may leave the screen.
  screen.find('提交').click()
  await screen.tap('提交')
  // No star is touched in this test, so the eight scores of 5 are what the form starts with. The
  // one picture fills `img01`, and the other four places go out as empty strings.
  expect(screen.sentTo('/app/addOrderEvaluate')).toEqual([
    {
      orderId: 2007,
      subOrderId: 20071,
      orderSubDetailId: '',
      content: '安装很快',
      bzhsgScore: 5,
      xcwmsgScore: 5,
      qualityScore: 5,
      sgjdScore: 5,
      fwbzhScore: 5,
      attitudeScore: 5,
      effectScore: 5,
      syntheticScore: 5,
      img01: expect.stringContaining('a.png'),
      img02: '',
      img03: '',
      img04: '',
      img05: '',
    },
  ])
  expect(screen.url()).toBe('/design/product/orderlist')
  await screen.tap('已完工')
  // `find` throws when there is no such button, so the call alone already proves that the
  // evaluated order now offers the next step.
  expect(screen.find('去推荐')).toBeTruthy()
})

// The form names one missing thing at a time: remark, picture, product, quantity, reason. The test
// supplies them in that order, so changing the order of the checks breaks it even if each of them
// still works.
test('a refund needs a reason to believe and goods, and its request opens', async () => {
  let isDown = true
  const screen = await openScreen('/design/product/backOrderDetail?id=20041', {
    as: 'customer',
    answer: ({ url }) => (isDown && url.endsWith('/reason_type') ? Response.json({ code: 500 }) : undefined),
  })
  const refused = async (text: string) => {
    await screen.tap('批量申请退款')
    expect(screen.text()).toContain(text)
  }
  await refused('请填写备注')
  await screen.fill('请填写备注', '买多了')
  await refused('请上传凭证图片')
  await screen.attach('添加文件', 'proof.png')
  await refused('请选择退款产品')
  await screen.tap('退款 手提式干粉灭火器')
  await refused('退款数量不能是0')
  screen.all('.van-stepper__plus')[0]!.click()
  await screen.settled()
  // From here the reasons can be read again. The next tap is still refused for want of a reason,
  // but the one after it goes through with `reasonType` '1', though the test never picks any.
  isDown = false
  await refused('请选择退款原因')
  await screen.tap('批量申请退款')
  expect(screen.sentTo('/app/addOpSale')).toEqual([
    {
      subOrderId: 20041,
      reasonType: '1',
      remark: '买多了',
      pic01: expect.stringContaining('proof.png'),
      opSaleDetailList: [{ orderSubDetailId: 200411, serviceType: '1', refundNumber: 1 }],
    },
  ])
  expect(screen.url()).toBe('/design/product/shouhouDetail?id=6')
  expect(screen.text()).not.toContain('确认退款金额')
  // Nothing is asked back twice by one more tap.
  await screen.back()
  // Back on the form, the first message of the series appears again, so the remark and what
  // followed it were cleared once the request was sent.
  await refused('请填写备注')
})

test('the customer agrees once to what a refund comes to', async () => {
  const screen = await openScreen('/design/product/shouhouDetail?id=2', { as: 'customer' })
  // The two amounts add up to 329.00: the penalty of 16.45 is 5% of it, and 312.55 is what
  // remains.
  expect(screen.text()).toMatch(/实际退款金额： 312\.55 违约金额： 16\.45/)
  await screen.tap('确认')
  expect(screen.sentTo('/app/editOpSale')).toEqual([{ id: 2 }])
  expect(() => screen.find('确认')).toThrow()
})

test('of a customised line its materials are asked back, each by itself', () => {
  const rows = refundRows({
    id: 1,
    orderSubDetailList: [
      { id: 11, serviceType: '1', productName: '灯', orderNumber: 3 },
      { id: 12, serviceType: '2', materialList: [{ id: 7, materialCount: 2.5 }, { id: 8 }] },
      { id: 13, serviceType: '2', materialList: [] },
    ],
  })
  expect(rows.map(({ id, serviceType, orderNumber }) => [id, serviceType, orderNumber])).toEqual([
    [11, '1', 3],
    [7, '2', 2.5],
    [8, '2', undefined],
    [13, '1', undefined],
  ])
})

test('visitors read a recommendation, customers answer it', async () => {
  const visitor = await openScreen('/design/product/productRecommend?id=1')
  expect(visitor.text()).toContain('唐*')
  const question = '您还没有登录，是否登录？'
  // Four ways to take part, each of which must lead a visitor to the question about logging in.
  for (const wish of ['.product .open', '[aria-label=点赞]', '.reply', '[aria-label=评论]']) {
    const [one] = visitor.all(wish)
    // An input field asks when it gets the focus, the other elements when they are clicked.
    if (one instanceof HTMLInputElement) one.focus()
    else one!.click()
    await visitor.settled()
    expect(visitor.text()).toContain(question)
    // The question has to be closed and gone before the next round, or that round would find the
    // old one and pass for nothing.
    await visitor.tap('取消')
    expect(visitor.text()).not.toContain(question)
  }

  const screen = await openScreen('/design/product/productRecommend?id=1', { as: 'customer' })
  await screen.tap('回复')
  await screen.fill('回复唐*', '可以的')
  await screen.tap('提交评论')
  expect(screen.sentTo('/app/addRecommendEvaluateReply')).toEqual([
    { recommendId: 1, recommendEvaluateId: 1, pid: 1, type: '1', content: '可以的' },
  ])
  expect(screen.text()).toContain('产品评价（3）')
})

// An empty name stays empty and a single character is hidden entirely. With five characters the
// first and the last two remain, and the two between become `**`.
test.each([
  ['', ''],
  ['甲', '*'],
  ['甲乙', '甲*'],
  ['甲乙丙', '甲*丙'],
  ['甲乙丙丁戊', '甲**丁戊'],
])('%s is shown as %s', (name, shown) => expect(maskedName(name)).toBe(shown))

test('steps after the purchase are for its customer, and each for its time', async () => {
  const call = startServer()
  // Order 20011 is refused to a stranger. Order 20051 is refused to its own customer because of
  // its state, with the same words.
  await expect(call('customer_check', 'POST /app/cancellationOrderSub?id=20011')).rejects.toThrow('不能取消')
  await expect(call('customer', 'POST /app/cancellationOrderSub?id=20051')).rejects.toThrow('不能取消')
  const back = { subOrderId: 20141, remark: '坏了', pic01: 'a.png' }
  const asked = (refundNumber: number) => ({
    ...back,
    opSaleDetailList: [{ orderSubDetailId: 201411, serviceType: '1', refundNumber }],
  })
  // Five of the twelve are on their way back already.
  await expect(call('customer', 'POST /app/addOpSale', asked(8))).rejects.toThrow('可退数量')
  // Twelve less five leaves seven, so eight was one too many and seven, the limit itself, is still
  // accepted.
  await call('customer', 'POST /app/addOpSale', asked(7))

  const review = { subOrderId: 20071, syntheticScore: 5, content: '好'.repeat(20) }
  await call('customer', 'POST /app/addOrderEvaluate', review)
  await expect(call('customer', 'POST /app/addOrderEvaluate', review)).rejects.toThrow('不能评价')
  // What is billed is invoiced with its bills.
  const invoice = { companyName: '晨曦', companyCode: '91310115MA1K4C7X2P' }
  await call('customer', 'POST /opproduct/invoice', { subOrderId: 20071, ...invoice })
  // 20071 was invoiced just above and is refused the second time. 20051 is refused at its very
  // first request.
  for (const subOrderId of [20071, 20051])
    await expect(call('customer', 'POST /opproduct/invoice', { subOrderId, ...invoice })).rejects.toThrow(
      '不能申请开票',
    )
})

/**
 * The address is complete, so that the refusal is about whose address it is and not about an empty
 * field.
 */
const street = { contactsName: '赵启明', contactsPhone: '13800000102', address: '申长路688号' }

// Each row holds the request, the words of the refusal and, where the call needs one, a body. The
// ids belong to somebody other than `customer_check`, who sends them all.
test.each([
  ['GET /app/getOrderSubInfo?id=20041', '订单不存在'],
  ['GET /opproduct/oporder/2004', '订单不存在'],
  ['GET /app/getOpSale?id=1', '售后申请不存在'],
  ['GET /app/customerAddress/1', '地址不存在'],
  ['PUT /app/editCustomerAddress', '地址不存在', { id: 1, ...street }],
  ['PUT /app/editOpSale', '不能确认', { id: 2 }],
  // What was priced for the other.
  ['POST /app/addCartList', '定制产品不存在', [{ serviceOrderId: 802, num: 1 }]],
  ['POST /app/addOrder', '无法下单', [{ id: 6, serviceType: '2', customerAddressId: 4 }]],
  ['POST /app/addOrderServiceForm', '不能确认订单', { orderId: 2001 }],
  ['POST /app/addOrderEvaluate', '不能评价', { subOrderId: 20071, syntheticScore: 5 }],
  ['POST /opproduct/oporder/kfSign', '订单不存在', { id: 2010, kfUploadSignUrl: 'a.pdf' }],
  ['POST /opproduct/oporder/gsSign', '订单不存在', { id: 2009, gsUploadSignUrl: 'a.pdf' }],
])('another customer gets nothing by %s', async (request, refusal, sent?: object) => {
  // A new server for every row keeps one request from changing what the next one finds.
  await expect(startServer()('customer_check', request, sent)).rejects.toThrow(refusal)
})

test('customers delete addresses of their own alone', async () => {
  const call = startServer()
  const addresses = async () => (await call.rows('customer', '/app/customerAddresslist')).map(({ id }) => id)
  // Deleting the addresses of others raises no error. It just has no effect, which is why the list
  // is read again afterwards.
  await call('customer_check', 'DELETE /app/customerAddress/1,2')
  expect(await addresses()).toEqual([1, 2, 3])
  await call('customer', 'DELETE /app/customerAddress/1,2')
  expect(await addresses()).toEqual([3])
})

// The steps depend on each other: the project group agrees, the customer confirms the amount, and
// then the region agrees. '0' is the value for agreeing. The status is '2' after the group's turn
// and '4' at the end. Here the whole 1280 comes back, with no penalty.
test('a refund goes from the customer to the project group, back, and on to the region', async () => {
  const call = startServer()
  const goods = [{ orderSubDetailId: 200711, serviceType: '1', refundNumber: 1 }]
  const asked = { subOrderId: 20071, remark: '不识别', pic01: 'a.png', opSaleDetailList: goods }
  const { id } = (await call('customer', 'POST /app/addOpSale', asked)).data
  const sale = async () => (await call('customer', `GET /app/getOpSale?id=${id}`)).data

  await call('project', 'PUT /opproduct/opsale', { id, projectIsAgree: '0' })
  expect(await sale()).toMatchObject({ status: '2', breakContractPrice: 0, actualRefundPrice: 1280 })
  await call('customer', 'PUT /app/editOpSale', { id })
  await call('region', 'PUT /opproduct/opsale', { id, managerIsAgree: '0' })
  expect(await sale()).toMatchObject({ status: '4' })
})
