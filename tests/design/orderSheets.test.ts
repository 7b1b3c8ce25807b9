/*
 * Takes the order forms through drawing up, saving, placing, reopening, delivering and returning
 * an order, and compares the sums on screen with those that are sent. An option costs its period
 * times the rate of the band its area falls in, with `cost` for an ordinary order and `ugtCost`
 * for an urgent one; an extra service is added on top. Much of this guards an order against losing
 * a price or a part because something failed to load. `changes()` gives what a screen has stored
 * so far, and matching it as an array also fixes how many times it did so.
 */
import { expect, it } from 'vitest'
import { openScreen } from '../openScreen'

it('draws up an order, in either tier, and places it once', async () => {
  // The first POST is refused, and the flag is lowered before the second. The form must survive
  // the refusal with everything that was filled in.
  let isRefused = true
  const screen = await openScreen('/design/createOrder/createOrder', {
    as: 'project',
    // Returning nothing leaves the request to the usual reply, so only the refused POST is
    // replaced.
    answer({ method }) {
      if (method === 'POST' && isRefused) return Response.json({ code: 500, msg: '系统繁忙' })
    },
  })
  expect(screen.text()).toContain('上海浦东项目组')
  // An empty form is stopped by its own check, before any request.
  await screen.tap('下单')
  expect(screen.text()).toContain('设计项目名称不能为空')
  expect(screen.changes()).toEqual([])

  await screen.fill('请输入设计项目名称', '休息区')
  await screen.fill('请输入设计项目地址', '世纪大道100号')
  await screen.fill('主要施工内容:', '换灯')
  await screen.fill('现场主要数据:', '120 平方米')
  await screen.tap('选择空间设计')
  await screen.tap('空间效果图')
  await screen.fill('如现代、简约', '现代')
  // 120 falls in the band from 100, which takes 5 days at 280: 5 × 280 = 1400. The area picks the
  // band and is not multiplied. Urgent, the rate is 420 and the price 5 × 420 = 2100.
  await screen.fill('请输入面积', '120')
  expect(screen.text()).toContain('5 天')
  await screen.tap('保 存')
  expect(screen.text()).toContain('1400.00元')

  await screen.tap('加急订单')
  expect(screen.text()).toContain('2100.00元')
  await screen.tap('保存')
  isRefused = false
  // Back from the urgent tier, the price has to return to 1400, so the ordinary rate must not have
  // been lost on the way.
  await screen.tap('普通订单')
  await screen.tap('下单')
  // The order is placed by now. This further tap must send nothing, or a third entry would turn up
  // in `changes()`.
  await screen.tap('保存')

  // The option goes out with the rate of the chosen tier in `cost`, so an urgent order carries 420
  // there and not 280.
  const option = (cost: number, price: number) => ({
    id: 121,
    price,
    data: expect.arrayContaining([expect.objectContaining({ materialName: '设计风格', url: '现代' })]),
    busDesignCategoryCostList: expect.arrayContaining([expect.objectContaining({ startArea: 100, cost })]),
  })
  // Type 1 is ordinary and 2 urgent; status 0 is saved and 1 placed. The area stays the string
  // that was typed.
  const order = (type: number, status: number, cost: number, price: number) => ({
    url: '/design/app/order/addBusDesignOrder',
    body: {
      name: '休息区',
      type,
      status,
      totalPrice: price,
      designedList: [{ area: '120', price, selectedOptions: [option(cost, price)] }],
      busDesignOrderServiceMoreList: [{ id: 1, totalPrice: 0 }, { id: 2 }],
    },
  })
  // The refused attempt is recorded as well, hence two entries: the urgent order that was only to
  // be saved, then the ordinary one that was placed.
  expect(screen.changes()).toMatchObject([order(2, 0, 420, 2100), order(1, 1, 280, 1400)])
  expect(screen.text()).toContain('新增成功')
})

it('opens a saved order with everything that was chosen', async () => {
  const screen = await openScreen('/design/createOrder/createOrder?orderId=3000', { as: 'project' })
  expect(screen.text()).toContain('2700.00元')
  await screen.tap('重新选择')
  // Removing an option works on a draft of the selection. 取 消 drops that draft, so the option and
  // the 2700 must both be back.
  await screen.tap('删除 平面布置图')
  await screen.tap('确定')
  await screen.tap('取 消')
  expect(screen.text()).toContain('2700.00元')
  await screen.tap('下单')
  expect(screen.changes()).toMatchObject([
    { url: '/design/app/order/editOrder', body: { id: '3000', type: 2, status: 1, totalPrice: 2700 } },
  ])
  expect(screen.text()).toContain('修改成功')
})

/**
 * At an area of 120 the middle band counts: 5 × 280 = 1400, or 5 × 420 = 2100 when urgent. The
 * bands on either side would give 900 and 2600.
 */
const bands = [
  { startArea: 0, endArea: 100, period: 3, cost: 300, ugtCost: 450 },
  { startArea: 100, endArea: 500, period: 5, cost: 280, ugtCost: 420 },
  { startArea: 500, endArea: 5000, period: 10, cost: 260, ugtCost: 390 },
]

it.each([
  ['has no rates any more', { code: 200, data: { busDesignCategoryCostList: [] } }],
  ['has rates for other areas', { code: 200, data: { busDesignCategoryCostList: [bands[0]] } }],
  ['cannot be read', { code: 500, msg: '系统繁忙' }],
])('keeps the price of a saved order whose option %s', async (_, catalogue) => {
  // In none of these cases is there a rate for the saved area of 120, so pricing anew would come
  // to 0. The price the order was saved with has to stand instead.
  const screen = await openScreen('/design/createOrder/createOrder?orderId=3000', {
    as: 'project',
    answer: ({ url }) => (url.includes('getMaterialList') ? Response.json(catalogue) : undefined),
  })
  expect(screen.text()).toContain('2700.00元')
  await screen.tap('重新选择')
  // Saving the selection untouched is the risky step, as it takes the options over into the order
  // once more. The 2100 of the option and the 2700 of the order must both survive.
  await screen.tap('保 存')
  await screen.tap('保存')
  expect(screen.changes()).toMatchObject([
    { body: { totalPrice: 2700, designedList: [{ price: 2100, selectedOptions: [{ price: 2100 }] }] } },
  ])
})

it('prices a saved order by the rates for its own area, where others are kept with it', async () => {
  // Here the order comes with every band rather than just its own, so taking the first one blindly
  // would show 900 and not 1400.
  const designedList = [
    { id: 111, name: '平面布置图', oneLvId: 1, area: 120, busDesignCategoryCostList: bands },
  ]
  const screen = await openScreen('/design/createOrder/createOrder?orderId=3000', {
    as: 'project',
    // Only the order itself is replaced, by exact address; everything else the form loads is
    // answered as usual.
    answer: ({ url }) =>
      url === '/design/app/order/3000'
        ? Response.json({ code: 200, data: { id: 3000, type: '1', status: '0', designedList } })
        : undefined,
  })
  expect(screen.text()).toContain('1400.00元')
})

it('prices a saved order anew for the other tier and another area, and without its extra service', async () => {
  const screen = await openScreen('/design/createOrder/createOrder?orderId=3000', { as: 'project' })
  const total = () => /总价 (\S+)元/.exec(screen.text())![1]
  // Urgent, the order is 2100 for the option plus 600 for the service. In the ordinary tier that
  // becomes 1400 + 400 = 1800.
  await screen.tap('普通订单')
  expect(total()).toBe('1800.00')
  await screen.tap('重新选择')
  // 50 falls in the first band: 3 × 300 = 900, with the service 1300. Clearing the time of the
  // service then takes its 400 off.
  await screen.fill('请输入面积', '50')
  await screen.tap('保 存')
  expect(total()).toBe('1300.00')
  await screen.tap('清除时间')
  expect(total()).toBe('900.00')
  // A service that ends before it starts would make the order cheaper.
  await screen.choose('开始时间:', '2099')
  // The end is confirmed where its picker stands, which is long before 2099. Placing the order
  // must stop at the message and send nothing.
  await screen.choose('结束时间:')
  await screen.tap('下单')
  expect(screen.message()).toContain('结束时间不能早于开始时间')
  expect(screen.changes()).toEqual([])
})

it('shows the project group what was delivered, for it to answer and to pass', async () => {
  const screen = await openScreen('/design/createOrder/teamOrder?orderId=3004', { as: 'project' })
  expect(screen.text()).toContain('2360元')
  expect(screen.all('img[src$="case-meeting-room.svg"]')).toHaveLength(1)
  await screen.tap('提交修改意见')
  expect(screen.text()).toContain('提交修改意见内容不能为空')
  await screen.fill('请输入内容', '灯位右移')
  await screen.tap('提交修改意见')
  expect(screen.text()).toMatch(/修改意见： \S+ \S+ 灯位右移/)
  await screen.tap('通过')
  // The answer is the single change: passing an order is a GET, as the server test shows, and does
  // not appear here.
  expect(screen.changes()).toMatchObject([
    { body: { orderId: 3004, orderCode: 'SJ20263004', type: 1, source: 1, content: '灯位右移' } },
  ])
  expect(screen.text()).toContain('通过成功')

  // With edit=0 the same page is for reading. The dispatcher sees the conversation but gets no
  // button to pass or answer.
  const dispatcher = await openScreen('/design/createOrder/teamOrder?orderId=3004&edit=0', {
    as: 'new_media',
  })
  expect(dispatcher.text()).toContain('已移到北墙')
  expect(dispatcher.text()).not.toMatch(/通过|提交修改意见|前面还有/)
})

it('lets the designer deliver, keeping what is there, and hand an order back', async () => {
  const delivering = await openScreen('/design/createOrder/designerOrder?orderId=3004', { as: 'design' })
  expect(delivering.all('button').map(({ textContent }) => textContent?.trim())).not.toContain('退单')
  // Nothing new is picked, yet the request has to list both files that were there. The delivery is
  // sent as a whole, and a file left out of it would be dropped.
  await delivering.tap('提交图纸审核')
  expect(delivering.changes()).toEqual([
    {
      url: '/design/app/orderReply/addReplyList',
      body: [
        { orderId: '3004', categoryId: 311, type: 1, url: '/files/sample/case-meeting-room.svg' },
        { orderId: '3004', categoryId: 311, type: 2, url: '/files/sample/service-smart-office.svg' },
      ],
    },
  ])

  const returning = await openScreen('/design/createOrder/designerOrder?orderId=3007', { as: 'design' })
  await returning.tap('退单')
  await returning.fill('请输入退单的理由', '排期已满')
  await returning.tap('确定')
  expect(returning.changes()).toEqual([
    { url: '/design/app/orderSale/returnOrder', body: { reason: '排期已满', orderId: '3007' } },
  ])
  expect(returning.text()).toContain('退单申请成功')
})

it.each([
  ['保存', { type: 1, status: 0 }],
  ['普通下单', { type: 1, status: 1 }],
  ['加急下单', { type: 2, status: 1 }],
])('sends a returned order anew with its plain figures: %s', async (button, sent) => {
  // The total is 2500 for all three buttons, the urgent one included, whereas createOrder shows
  // 2700 for this same order. The tier changes only `type` here, not the sum.
  const screen = await openScreen('/design/createOrder/refundOrder?orderId=3000', { as: 'project' })
  await screen.tap(button)
  expect(screen.changes()).toMatchObject([
    { url: '/design/app/order/editOrder', body: { id: '3000', ...sent, totalPrice: 2500 } },
  ])
})

const delivered = [
  { url: '/files/sample/case-meeting-room.svg' },
  { url: '/files/sample/service-smart-office.svg' },
]
/**
 * What the order must still contain when it is finally saved. The empty object stands for a second
 * service and fixes the length of that list at two.
 */
const saved = {
  totalPrice: 2700,
  designedList: [{ selectedOptions: [{ name: '平面布置图' }] }],
  busDesignOrderServiceMoreList: [{ startTime: expect.any(String) }, {}],
}
it.each([
  ['createOrder?orderId=3000', 'project', '/category/getALl', '保存', saved],
  ['createOrder?orderId=3000', 'project', '/getDesignServiceMoreList', '保存', saved],
  ['designerOrder?orderId=3004', 'design', '/getReplyList/', '提交图纸审核', delivered],
])('%s shows its order to %s without %s, and stores nothing as empty that is missing', async (...row) => {
  const [route, as, call, button, body] = row
  // One of the calls that the page needs fails until the flag is lowered; the order itself still
  // arrives, which the address on screen proves.
  let isDown = true
  const screen = await openScreen(`/design/createOrder/${route}`, {
    as,
    answer: ({ url }) =>
      isDown && url.includes(call) ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  expect(screen.text()).toContain('设计项目地址')
  // Saving now would store the part that did not load as empty, so the button must send nothing
  // until a retry has brought it.
  await screen.tap(button)
  expect(screen.changes()).toEqual([])
  isDown = false
  await screen.tap('加载失败，点击重试')
  await screen.tap(button)
  expect(screen.changes()).toMatchObject([{ body }])
})
