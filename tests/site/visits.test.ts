/*
 * The tests cover single visits to an order: the steps that each state allows, and the way a step
 * is filled in, refused, repeated and stored. Workers and customers use the same lists with
 * different rights. Most tests tap a step on the card of a known order and then compare the bodies
 * sent, often after a lost or refused answer. The photo tests also check that a later step does
 * not overwrite what was stored in the meantime.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen, type SentRequest } from '../openScreen'

const general = '/design/xianchang/spotorderworker'
const repairs = '/design/xianchang/spotorderworker_wx'
const maintenance = '/design/xianchang/spotorderworker_wb'

const popups = (screen: Screen) => screen.all('.step-popup--bottom')
/**
 * Toasts are read from the whole document and not through the screen.
 */
const messages = () => [...document.querySelectorAll('.van-toast')].map(({ textContent }) => textContent)

/**
 * Builds an answer with one visit per state, in the order given. Requests other than the list get
 * undefined and are left alone.
 */
const visitsIn = (states: (string | number)[], authorityType: string | number) => (request: SentRequest) =>
  request.url.includes('listWorker')
    ? Response.json({
        code: 200,
        total: states.length,
        rows: states.map((wxStatus, id) => ({ id, wxStatus, authorityType })),
      })
    : undefined

// Each row lists, for one part in one list, the labels expected at each wxStatus. A suspended
// visit (5) offers no other step than ending that state, apart from 退单, and the general list
// treats 6 likewise. At 10 a repair leaves nothing to do for part 2.
test.each([
  {
    list: general,
    part: '1',
    offers: {
      7: '退单 预约时间 更改时间 挂起订单 预约异常 上门打卡 开始维修',
      2: '退单 预约时间 挂起订单 预约异常',
      3: '退单 更改时间 挂起订单 预约异常',
      5: '退单 取消挂起订单',
      6: '退单 取消预约异常',
      8: '退单 上门打卡 开始维修 验收',
      4: '退单',
      9: '退单',
      10: '退单',
    },
  },
  {
    list: repairs,
    part: '2',
    offers: { 7: '退单', 2: '退单 确认', 3: '退单 确认', 4: '退单 确认', 8: '退单', 9: '详情', 10: '' },
  },
  { list: repairs, part: '3', offers: { 7: '退单', 5: '退单', 8: '退单', 9: '详情' } },
  {
    list: maintenance,
    part: '3',
    offers: {
      7: '退单 预约时间 更改时间 挂起订单 预约异常',
      5: '退单 取消挂起订单',
      8: '退单 预约时间',
      9: '详情',
    },
  },
  { list: maintenance, part: '2', offers: { 7: '', 2: '确认', 9: '详情' } },
  // The server may send its codes as numbers.
  {
    list: repairs,
    part: 1,
    offers: { 5: '退单 取消挂起订单', 8: '退单 预约时间 上门打卡 开始维修 验收', 9: '详情' },
  },
])('$list offers part $part what each state allows', async ({ list, part, offers }) => {
  // Object keys are strings, so they are turned into numbers for the row whose part is a number.
  // Both codes then arrive as numbers, and the buttons must not depend on the type.
  const states = Object.keys(offers).map((state) => (typeof part === 'number' ? Number(state) : state))
  const screen = await openScreen(list, { as: 'common_worker', answer: visitsIn(states, part) })
  const shown = screen
    .all('article')
    .map((card) =>
      [...card.querySelectorAll('button')].map(({ textContent }) => textContent!.trim()).join(' '),
    )
  // Cards are matched to states by position, which relies on the list keeping the order of the
  // rows. An object that differs names the state that is wrong.
  expect(Object.fromEntries(states.map((state, index) => [state, shown[index]]))).toEqual(offers)
})

test('a step goes out once its fields are filled in, and stays open with them when it is refused', async () => {
  let isDown = true
  const screen = await openScreen(repairs, {
    as: 'common_worker',
    answer: ({ method }) =>
      method === 'PUT' && isDown ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tapIn('插座无电', '挂起订单')
  await screen.tap('立即提交')
  expect(screen.text()).toContain('挂起原因不能为空')
  // The missing reason is noticed on the page, before anything is sent.
  expect(screen.changes()).toEqual([])

  await screen.fill('请输入', '等待配件')
  await screen.tap('立即提交')
  expect(messages()).toContain('系统繁忙')
  // After the refusal the popup is still open with the reason in it, so the next tap can send the
  // same body without typing.
  expect(popups(screen)).toHaveLength(1)

  isDown = false
  await screen.tap('立即提交')
  const sent = { id: 4471, wxStatus: '5', sfgqReason: '等待配件' }
  expect(screen.changes().map(({ body }) => body)).toEqual([sent, sent])
  expect(messages()).toContain('修改成功')
  expect(popups(screen)).toHaveLength(0)
  await screen.tapIn('插座无电', '取消挂起订单')
  expect(screen.text()).toContain('是否确认取消挂起订单？')
  await screen.tap('确定')
  // Ending the suspension sets the state back to 7, and toEqual makes sure that the old reason is
  // not sent again.
  expect(screen.changes().at(-1)!.body).toEqual({ id: 4471, wxStatus: '7' })
})

test('photos of the work stay when others are added, also what another phone has filed since', async () => {
  const screen = await openScreen(general, { as: 'common_worker' })
  // Field 0 takes the photos from the start of the work and field 1 those of the problem. Each
  // call opens the step afresh, so the form has to fetch what is already stored.
  const add = async (field: number, name: string) => {
    await screen.tapIn('插座无电', '开始维修')
    screen.all('[aria-label=添加文件]')[field]!.click()
    await screen.pick(name)
    await screen.tap('立即提交')
  }
  await add(0, 'socket.png')
  const [first] = screen.sentTo('/spot/spotorder') as { startphoto: string }[]
  expect(first).toMatchObject({
    id: 4471,
    startphoto: expect.stringContaining('socket.png'),
    problemphoto: '',
  })
  // Photos are kept in one string, separated by commas. The second one is added by a direct
  // request, so the open page is not told about it.
  const startphoto = `${first!.startphoto},/files/other.png`
  await fetch('/prod-api/spot/spotorder', {
    method: 'PUT',
    headers: { Authorization: `Bearer ${localStorage.getItem('App-Token')}` },
    body: JSON.stringify({ ...first, startphoto }),
  })
  await add(1, 'burnt.png')
  // The step sends both photo fields together. If it were filled from the old list, other.png
  // would be overwritten while adding burnt.png.
  expect(screen.sentTo('/spot/spotorder').at(-1)).toMatchObject({
    startphoto,
    problemphoto: expect.stringContaining('burnt.png'),
  })
})

test('photos that are still on their way stay when others are added', async () => {
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openScreen(general, {
    as: 'common_worker',
    // PUT requests wait until the test calls arrive. The void makes the result undefined, so the
    // request is then answered as usual.
    answer: async ({ method }) => void (method === 'PUT' && (await arriving)),
  })
  const add = async (field: number, name: string) => {
    screen.all('[aria-label=添加文件]')[field]!.click()
    await screen.pick(name)
    await screen.tap('立即提交')
  }
  await screen.tapIn('插座无电', '开始维修')
  await add(0, 'socket.png')
  // The popup is left and opened again while the first photo is still being stored. A form filled
  // at that moment from the stored order would have an empty startphoto and would wipe out
  // socket.png with the next submission.
  await screen.back()
  await screen.tapIn('插座无电', '开始维修')
  arrive()
  await screen.settled()
  await add(1, 'burnt.png')
  expect(screen.sentTo('/spot/spotorder').at(-1)).toMatchObject({
    startphoto: expect.stringContaining('socket.png'),
    problemphoto: expect.stringContaining('burnt.png'),
  })
})

test('the customer agrees to another time and sees why', async () => {
  const screen = await openScreen(repairs, { as: 'customer' })
  await screen.tapIn('空调异响', '确认')
  // The customer sees the reason, the remark and the proposed time before agreeing.
  for (const text of ['确认变更时间', '材料未到场', '配件明日到货', '2026-12-26 14:00:00'])
    expect(screen.text()).toContain(text)
  await screen.tap('确定')
  // Only the id is sent; the new time is not part of the request, yet the list shows it
  // afterwards.
  expect(screen.changes()).toEqual([{ url: '/spot/spotorder/cus', body: { id: 4431 } }])
  expect(screen.text()).toContain('预约时间: 2026-12-26 14:00:00')
})

test('whoever agrees once more after a lost answer does not accept what was proposed since', async () => {
  let state = '2'
  const screen = await openScreen(repairs, {
    as: 'customer',
    // Each PUT ends in a gateway error, so the page cannot know whether its consent arrived. The
    // list is built from the current value of state at every request.
    answer: (request) =>
      request.method === 'PUT' ? new Response('', { status: 502 }) : visitsIn([state], '2')(request),
  })
  for (const button of ['确认', '确定']) await screen.tap(button)
  // The visit moves on from 2 to 4 while the old question is still open. Confirming it again must
  // not count as accepting the work, so the number of requests stays at one.
  state = '4'
  await screen.tap('确定')
  expect(screen.sentTo('/spot/spotorder/cus')).toHaveLength(1)
  await screen.tap('确认')
  // The customer must first see the new question. Only its confirmation sends the second request.
  expect(screen.text()).toContain('确认验收')
  await screen.tap('确定')
  expect(screen.sentTo('/spot/spotorder/cus')).toHaveLength(2)
})

// The general list also sends the address of the position, while the repair list sends only the
// coordinates.
test.each([
  [general, { address: '上海市浦东新区世纪大道100号晨曦大厦' }],
  [repairs, {}],
])('checking in from %s sends where the worker is', async (list, more) => {
  const coords = { latitude: 1, longitude: 2 }
  let isAllowed = false
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({
    // Code 1 means that the user has denied access to the position. Permission is read at each
    // call, so the second check-in succeeds without reopening the page.
    getCurrentPosition: (found: (position: object) => void, refused: (failure: object) => void) =>
      isAllowed ? found({ coords }) : refused({ code: 1 }),
  } as unknown as Geolocation)
  const screen = await openScreen(list, { as: 'common_worker' })
  const checkIn = async () => {
    await screen.tapIn('插座无电', '上门打卡')
    await screen.tap('确定')
  }
  await checkIn()
  expect(messages()).toContain('定位失败，请稍后重试')
  expect(screen.changes()).toEqual([])
  isAllowed = true
  await checkIn()
  // The list of changes has a single entry, which also shows that the denied attempt sent nothing.
  expect(screen.changes()).toEqual([
    { url: '/spot/spotorder/worker', body: { id: 4471, wxStatus: '8', ...coords, ...more } },
  ])
})

test('an evaluation has the pictures that are stored and still there, from the first place on', async () => {
  let stored = 0
  const screen = await openScreen('/design/xianchang/spotorderorderTalk?spotOrderId=4491&projectId=449', {
    as: 'project',
    answer: ({ url }) => {
      // Uploads are numbered as they arrive: a.png becomes 1, b.png is refused as 2, c.png becomes
      // 3 and d.png 4.
      if (url !== '/common/upload') return
      stored++
      return Response.json(
        stored === 2 ? { code: 500, msg: '图片过大' } : { code: 200, url: `/files/${stored}.png` },
      )
    },
  })
  await screen.attach('添加文件', 'a.png', 'b.png', 'c.png', 'd.png')
  expect(messages()).toContain('图片过大')
  // This removes a.png, the first picture that was stored. With b.png refused, only 3 and 4
  // remain.
  screen.all('.remove')[0]!.click()
  await screen.settled()
  await screen.tap('提交')
  const [sent] = screen.changes().filter(({ url }) => url === '/spot/spotorderevaluate')
  // The remaining pictures move up to img01 and img02 without gaps, and unused places go out as
  // empty strings. Scores that were not touched are sent as 5.
  expect(sent!.body).toEqual({
    spotOrderId: '4491',
    projectId: '449',
    content: '',
    syntheticScore: 5,
    qualityScore: 5,
    attitudeScore: 5,
    effectScore: 5,
    img01: '/files/3.png',
    img02: '/files/4.png',
    img03: '',
    img04: '',
    img05: '',
  })
  expect(messages()).toContain('新增评价成功')
})

test('a plan is started, and ended with a file', async () => {
  const url = '/design/xianchang/aftersalesplan?spotOrderId=4080'
  const screen = await openScreen(url, { as: 'project' })
  await screen.tapIn('空调滤网季度清洗', '开始')
  await screen.tap('确定')
  await screen.tapIn('空调滤网季度清洗', '结束')
  await screen.tap('确定')
  expect(screen.text()).toContain('文件不能为空')
  await screen.attach('添加文件', 'report.pdf')
  await screen.tap('确定')
  // The change skipped in the middle is the upload of the file, which goes out before the plan is
  // ended.
  const [start, , end] = screen.changes().map(({ body }) => body)
  expect(start).toEqual({ id: 1, typeTime: '1' })
  expect(end).toEqual({
    id: 1,
    spotOrderId: '4080',
    typeTime: '2',
    file: expect.stringContaining('report.pdf'),
  })
  // A plan that has ended cannot be ended again, as its button is gone.
  await expect(screen.tapIn('空调滤网季度清洗', '结束')).rejects.toThrow('is not offered')

  const reader = await openScreen(url, { as: 'customer' })
  const offered = reader.all('article button').map(({ textContent }) => textContent!.trim())
  // The set removes repeated labels, so whatever the number of plans, the customer may only look
  // at the details.
  expect([...new Set(offered)]).toEqual(['详情'])
  expect(reader.text()).not.toContain('新增')
})
