/*
 * Plays whole screens of the design orders as the role given in `as`: the lists, the task square,
 * dispatching, evaluating, returns and bills. A test opens a screen, taps and fills controls by
 * the words a user sees or by their aria-label, then looks at the text on display and at the
 * requests the screen has made. `sent` picks the requests of one endpoint in the order they were
 * made, so a test can also prove that nothing went out too early. Where the order of answers or a
 * failure matters, `answer` takes the place of the usual reply.
 */
import { expect, it } from 'vitest'
import { openScreen, type SentRequest } from '../openScreen'

/**
 * Matches by prefix, so a query string may follow the path. A longer path with the same start
 * matches too: '/design/order/projectSubmit' would also take in
 * '/design/order/projectSubmitPredictCompleteTime'.
 */
const sent = ({ requests }: { requests: SentRequest[] }, path: string) =>
  requests.filter(({ url }) => url.startsWith(path))

it('dispatches an order to a designer for a day', async () => {
  const screen = await openScreen('/design/taskSquare/taskSquare', { as: 'new_media' })
  await screen.tap('派单')
  expect(screen.text()).toContain('电梯厅效果图')
  // The label of a day without marks is its bare date. It therefore serves twice, as the name to
  // tap and as the `time` that the request must carry.
  const today = screen.all('.today')[0]!.getAttribute('aria-label')!
  // Without a designer there is no calendar to choose from, so this tap must leave no day chosen.
  // The same tap counts once a designer is confirmed.
  await screen.tap(today)
  expect(screen.all('.chosen')).toEqual([])

  await screen.tap('设计师')
  await screen.tap('确认')
  expect(screen.text()).toContain('姓名：顾言')
  await screen.tap(today)
  expect(screen.all('.chosen')).toHaveLength(1)
  await screen.tap('派单')
  expect(sent(screen, '/design/app/orderDispatch/paidan')).toMatchObject([
    { body: { orderId: '3001', designUserId: expect.any(Number), time: today } },
  ])
  expect(screen.text()).toContain('派单成功')
})

it('never shows an order that an earlier visit has left as the one to dispatch', async () => {
  const screen = await openScreen('/design/taskSquare/taskSquare', { as: 'new_media' })
  await screen.tap('派单')
  expect(screen.text()).toContain('电梯厅效果图')
  // The screen before has left order 3001 behind. An address with its own orderId must win over
  // that, and an address with none must not fall back on it.
  const other = await openScreen('/design/sendTask/sendTask?orderId=3007', { as: 'new_media' })
  expect(other.text()).not.toContain('电梯厅效果图')
  const none = await openScreen('/design/sendTask/sendTask', { as: 'new_media' })
  expect(none.text()).not.toContain('电梯厅效果图')
  // With no order there is nothing to send, so the button itself has to be gone, not just the name
  // of the order.
  expect(none.all('button').map(({ textContent }) => textContent!.trim())).not.toContain('派单')
})

it('never gives a designer the calendar of another one', async () => {
  // Holds the resolver of the first calendar request, so that the test can answer it after the
  // second. Until that request is made it does nothing.
  let late = (_: Response) => {}
  const marks = (num: number) => {
    // The Swedish locale writes a local date as YYYY-MM-DD. toISOString would give the UTC day,
    // which can be the day before or after.
    const time = new Date().toLocaleDateString('sv')
    return Response.json({ code: 200, data: [{ time, orderType: 1, num }] })
  }
  const screen = await openScreen('/design/sendTask/sendTask?orderId=3001', {
    as: 'new_media',
    answer({ url }) {
      if (!url.includes('/userIdCount/')) return
      // The request being answered is already among the recorded ones: the first finds a length of
      // 1 and is left hanging, the second finds 2 and gets its 22 at once. `screen` may be used
      // here because no calendar is asked for until a designer is confirmed, after openScreen has
      // returned.
      if (sent(screen, '/design/app/order/userIdCount/').length > 1) return marks(22)
      return new Promise<Response>((resolve) => (late = resolve))
    },
  })
  // The first confirmation takes the designer on which the picker opens, the second one 陆宁.
  for (const step of ['设计师', '确认', '设计师', '陆宁', '确认']) await screen.tap(step)
  // The calendar of the first designer arrives last. Its 11 belongs to someone no longer chosen
  // and must not replace the 22.
  late(marks(11))
  await screen.settled()
  expect(screen.all('.mark').map(({ textContent }) => textContent)).toEqual(['22'])
  expect(screen.all('.day:has(.mark)')[0]!.getAttribute('aria-label')).toMatch(/^[\d-]{10}，普通订单22个$/)
})

it('chooses no designer whose calendar cannot be read', async () => {
  const screen = await openScreen('/design/sendTask/sendTask?orderId=3001', {
    as: 'new_media',
    // The failure sits in the `code` of the body while the HTTP status stays 200, so looking at
    // the status alone would miss it.
    answer: ({ url }) =>
      url.includes('/userIdCount/') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tap('设计师')
  await screen.tap('确认')
  expect(screen.text()).toContain('系统繁忙')
  // A designer shown without a calendar would look free on each day, so the choice must not stand
  // when the calendar fails.
  expect(screen.text()).not.toContain('姓名：')
})

it('filters the orders once that is asked for', async () => {
  const screen = await openScreen('/design/orderList/orderList', { as: 'project' })
  await screen.tap('筛选')
  // This number is typed and then cancelled. It must reach neither the list nor the next search,
  // which is why the URLs are searched for 3005 as a whole below.
  await screen.fill('设计订单编号', '3005')
  await screen.tap('取消')
  await screen.tap('筛选')
  await screen.tap('加急订单')
  await screen.tap('查找')
  const urls = sent(screen, '/design/order/list').map(({ url }) => url)
  // The pattern also fixes the order of the two parameters: type comes before reasonable.
  expect(urls.at(-1)).toMatch(/type=2&.*reasonable=false/)
  expect(urls.join()).not.toContain('3005')
  expect(screen.text()).toContain('设计订单性质： 加急订单')
  expect(screen.text()).not.toContain('设计订单性质： 普通订单')
})

it('takes a chosen range of days out again', async () => {
  const screen = await openScreen('/design/taskSquare/taskSquare', { as: 'new_media' })
  // Nothing is turned in the pickers, so the range is whatever they open on. Only its presence
  // matters here, not its days.
  for (const step of ['筛选', '下单日期', '下一步', '确认', '查找']) await screen.tap(step)
  for (const step of ['筛选', '清除下单日期', '查找']) await screen.tap(step)
  // An empty startOrderTime= counts as not asked for, because the pattern wants a digit after the
  // sign. The result needs one request with a day as well as a last one without, or a filter that
  // never worked would pass.
  const asked = sent(screen, '/design/app/order/taskPlaza').map(({ url }) => /startOrderTime=\d/.test(url))
  expect([asked.includes(true), asked.at(-1)]).toEqual([true, false])
})

it('offers what the state of an order allows', async () => {
  const screen = await openScreen('/design/orderList/orderList', { as: 'project' })
  // Maps the last four digits of each order code, which equal the order id, to the labels of its
  // buttons in their order on screen.
  const offered = Object.fromEntries(
    screen
      .all('.row')
      .map((row) => [
        row.textContent!.match(/SJ2026(\d{4})/)![1],
        [...row.querySelectorAll('button')].map(({ textContent }) => textContent!.trim()).join(),
      ]),
  )
  // Other orders may be in the list as well, but for these four the buttons must be exactly these,
  // in this order.
  expect(offered).toMatchObject({
    3000: '设计单详情,编辑设计单',
    3001: '设计单详情',
    3005: '评价,设计单详情',
    3006: '确认,设计单详情',
  })

  // 确认 on the row brings up the completion day, and 确定 then sends the order. Both taps together
  // make one request.
  await screen.tap('确认')
  expect(screen.text()).toContain('2026-12-31')
  await screen.tap('确定')
  expect(sent(screen, '/design/order/projectSubmit')).toMatchObject([{ body: { id: 3006 } }])
  expect(screen.text()).toContain('确认成功')
})

it.each([
  {
    path: '/design/orderList/orderList',
    save: '提交',
    placeholder: '请输入',
    done: '评价成功',
    url: '/design/orderEstimate/save',
    missing: '服务时效不能为空',
    id: 3005,
  },
  {
    path: '/design/taskOrder/taskOrder',
    save: '保 存',
    placeholder: '请输入内容',
    done: '验证成功',
    url: '/design/app/estimate/save',
    missing: '请选择服务时效',
    id: 3001,
  },
])('evaluates an order at $path', async ({ path, save, placeholder, done, url, missing, id }) => {
  // Both pages ask for the same evaluation and send the same body; they differ in wording,
  // endpoint and the message for a missing rating.
  const screen = await openScreen(path, { as: 'project' })
  await screen.tap('评价')
  await screen.fill(placeholder, '沟通顺畅')
  await screen.tap(save)
  // A comment alone is not enough: the ratings are required, and nothing may be sent without them.
  expect(screen.text()).toContain(missing)
  expect(sent(screen, url)).toEqual([])

  // 满意 appears once in each of the three ratings, so every radio with that text is clicked. Each
  // ends up as '2' in the body.
  for (const radio of screen.all('[role=radio]').filter(({ textContent }) => textContent === '满意'))
    radio.click()
  await screen.tap(save)
  expect(sent(screen, url).map(({ body }) => body)).toEqual([
    {
      orderId: id,
      thoughtEmbodyType: '2',
      timeServiceType: '2',
      coordinateType: '2',
      estimateContent: '沟通顺畅',
    },
  ])
  expect(screen.text()).toContain(done)
})

it.each([
  ['拒绝退单', '同意退单', { status: '2', done: '退单审核已同意' }],
  ['同意退单', '拒绝退单', { status: '3', done: '退单审核已拒绝' }],
])('decides on an order that its designer wants to return: not %s but %s', async (other, decision, made) => {
  const screen = await openScreen('/design/orderReview/orderReview', { as: 'new_media' })
  const buttons = () => screen.all('.row-buttons button').map(({ textContent }) => textContent!.trim())
  expect(buttons().filter((text) => text === '退单审核')).toHaveLength(1)
  await screen.tap('退单审核')
  expect(screen.text()).toMatch(/机房空调风管图.*姓名：顾言/)
  // The opposite decision is taken first, then left by going back. The status must follow the last
  // decision, 2 for agreed and 3 for refused, while the reason typed before is still sent.
  await screen.tap(other)
  await screen.fill('请输入退单理由', '图纸已补')
  await screen.back()
  await screen.tap(decision)
  await screen.tap('提交')
  expect(sent(screen, '/design/orderSale').filter(({ method }) => method === 'PUT')).toMatchObject([
    {
      body: { id: 2, orderId: 3002, orderCode: 'SJ20263002', status: made.status, rejectReason: '图纸已补' },
    },
  ])
  expect(screen.text()).toContain(made.done)
  // A decided request must not be offered for a decision again, and the list has to show that
  // without being reopened.
  expect(buttons()).not.toContain('退单审核')
})

it('leads the designer from the tasks to an order, and shows everybody how busy the designers are', async () => {
  const tasks = await openScreen('/design/engineerTask/engineerTask', { as: 'design' })
  await tasks.tap('设计单详情')
  expect(tasks.url()).toMatch(/designerOrder\?orderId=30\d\d$/)

  const studio = await openScreen('/design/studio/studio', { as: 'design' })
  expect(studio.text()).toMatch(/姓名：顾言.*姓名：陆宁/)
})

it.each([
  // The platform keeps a share of what designers are paid.
  ['design', 'engineerBill', '17910', '闭单日期：', '收款日期：'],
  ['project', 'teamBill', '19900', '下单人：', '支付日期：'],
])('shows %s what the orders of each state come to', async (as, name, payable, first, last) => {
  // The designer is owed 19900 × 0.9 = 17910, the project group pays the full 19900. The sums of
  // the lists below, 3600 and 6800, are the same for both.
  const screen = await openScreen(`/design/${name}/${name}`, { as })
  expect(screen.all('.payable')[0]!.textContent).toContain(`本月应付：${payable}元；共 6 个订单`)
  expect(screen.text()).toContain(first)
  expect(screen.text()).toContain('合计： 元 3600')
  await screen.tap('历史账单')
  expect(screen.text()).toContain(last)
  expect(screen.text()).toContain('合计： 元 6800')
})
