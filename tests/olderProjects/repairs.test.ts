import { expect, test, vi } from 'vitest'
import { userIdOf } from '~sandbox/accounts'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/**
 * The position counts only the visible add buttons. The click has to come first, because
 * screen.pick fills the first file input it finds in the document.
 */
const pick = async (screen: Screen, position: number, name: string) => {
  screen.all('[aria-label=添加文件]')[position]!.click()
  await screen.pick(name)
}
/**
 * Goes through both steps of the picker, taking whatever each of them has preselected, so a test
 * can only check the form of the time and not its value.
 */
const pickTime = async (screen: Screen, label: string) => {
  await screen.tap(label)
  await screen.tap('下一步')
  await screen.tap('确认')
}
/**
 * Unlike screen.sentTo, this also finds GET requests, which is how a quote is agreed to; the
 * address must match in full, query string included.
 */
const sentTo = (screen: Screen, url: string) => screen.requests.filter((request) => request.url === url)

test('a repair request runs to its acceptance', async () => {
  const call = startServer()
  const request = { orderCategory: '1', startTime: '2026-12-30 09:00:00', demand: '插座没电' }
  await call('customer', 'POST /bus/order/addOrder', request)
  // Takes the first row as the request just made, so the list must have the newest on top.
  const [{ orderId }] = (await call('customer', 'GET /bus/order/getXJList_kh?status=0')).rows
  await expect(call('customer', `GET /bus/order/confirmOffer/${orderId}`)).rejects.toThrow('当前状态')
  // A quote cannot be agreed to right after the request, but it can once a minute of the fake
  // clock has gone by; without this step the confirmation below would be refused like the one
  // above.
  vi.advanceTimersByTime(60_000)
  // To another customer the order does not exist, whether it is read or agreed to; the answer does
  // not tell that somebody else has it.
  for (const request of ['confirmOffer', 'getXJOrder'])
    await expect(call('customer_new', `GET /bus/order/${request}/${orderId}`)).rejects.toThrow('不存在')
  await call('customer', `GET /bus/order/confirmOffer/${orderId}`)

  // Reads the project anew at each call, so the status at the end is the server's and not the one
  // from the start.
  const project = async () => (await call('customer', 'GET /bus/project/getList?projectType=0')).rows[0]
  const { projectId, status } = await project()
  expect(status).toBe(1)
  await expect(call('customer_new', `GET /bus/project/${projectId}`)).rejects.toThrow('不存在')
  const report = (step: string, sent: object) =>
    call('service', `POST /bus/project_wx/${step}`, { projectId, ...sent })
  const confirm = (step: string) => call('customer', `GET /bus/project_wx/${step}/${projectId}`)

  await expect(
    call('customer', 'POST /bus/project_wx/yuyue', { projectId, nodeTime: '2026-12-30' }),
  ).rejects.toThrow('没有权限')
  await report('distributionSPWorker', { userId: 115 })
  await report('yuyue', { nodeTime: '2026-12-30 10:00:00' })
  // Each confirmation by the customer is tried before the provider's report and must fail, then
  // again after it and must pass. The status goes from 1 to 4 on the way.
  await expect(confirm('shangmenConfirm')).rejects.toThrow('还没有上门')
  await report('shangmen', { nodeImgs: 'a.png' })
  await confirm('shangmenConfirm')
  await expect(confirm('yanshouConfirm')).rejects.toThrow('还没有提交验收')
  await report('yanshou', { nodeImgs: 'b.png' })
  await confirm('yanshouConfirm')
  await expect(confirm('yanshouConfirm')).rejects.toThrow('当前状态')
  expect((await project()).status).toBe(4)
})

test('a repair is asked for with everything that the platform needs, and the list follows', async () => {
  const screen = await openScreen('/pages/order/index/index', { as: 'customer' })
  expect(screen.all('[aria-label=维修申请]')).toHaveLength(1)
  await screen.tap('询价记录')
  expect(screen.all('.row')).toHaveLength(1)
  await screen.tap('维修申请')
  await screen.tap('提交申请')
  expect(screen.text()).toContain('请维护：维修类型、上门时间、您的需求、现场照片、现场视频')

  await screen.tap('电气维修')
  await pickTime(screen, '上门时间')
  // The emoji must be gone from the demand that is sent, while the text before it stays.
  await screen.fill('请描述您的需求', '插座没电😀')
  await pick(screen, 0, 'a.png')
  await pick(screen, 1, 'b.mp4')
  // A second of the client's time sets the refused attempt apart from the two quick taps that
  // follow.
  await screen.pass(1000)
  // This click is not waited for, so the next tap comes while the first may still be under way;
  // together they must send a single request.
  screen.find('提交申请').click()
  await screen.tap('提交申请')
  const [sent, ...more] = sentTo(screen, '/bus/order/addOrder')
  expect(more).toEqual([])
  expect(sent!.body).toMatchObject({
    orderCategory: '1',
    demand: '插座没电',
    startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:/),
    imageUrl: expect.stringContaining('a.png'),
    videoUrl: expect.stringContaining('b.mp4'),
  })
  // The list had one row before the request, so the second row shows that it was loaded again on
  // return.
  await vi.waitFor(() => expect(screen.all('.row')).toHaveLength(2))
  expect(screen.url()).toBe('/pages/order/index/index')
})

test('the lists show what their filters say', async () => {
  const screen = await openScreen('/pages/order/index/index', { as: 'customer' })
  // Only the last request below /bus/ counts, so each check must follow its tap directly.
  const asked = () => screen.requests.filter(({ url }) => url.startsWith('/bus/')).at(-1)!.url
  expect(screen.all('.row')).toHaveLength(6)
  await screen.tap('改造')
  expect(screen.all('.row').map((row) => row.textContent)).toEqual([
    expect.stringMatching(/二层办公区改造.*项目状态\s*施工中/),
  ])
  // The second tap on the same filter lifts it: 6 repairs at the start, 1 renovation after the
  // first tap, then both kinds, 6 + 1 = 7.
  await screen.tap('改造')
  expect(screen.all('.row')).toHaveLength(7)
  await screen.tap('询价记录')
  expect(asked()).toContain('status=0')
  await screen.tap('已取消')
  expect(asked()).toContain('status=3')
  await screen.tap('文件柜门铰链松动')
  expect(screen.text()).toContain('已自行修好')
  expect(screen.text()).not.toContain('报价金额')
})

test('staff see the repairs alone', async () => {
  const screen = await openScreen('/pages/order/index/index', { as: 'project' })
  expect(screen.all('.row')).toHaveLength(6)
  expect(screen.text()).not.toMatch(/询价记录|订单类型/)
  expect(screen.all('[aria-label=维修申请]')).toEqual([])
})

test('a quote is agreed to once, and a request is cancelled only on a yes', async () => {
  const screen = await openScreen('/pages/order/applyInfoDetail/applyInfoDetail?orderId=2', {
    as: 'customer',
  })
  expect(screen.text()).toMatch(/报价金额 680.*材料名称/)
  await screen.tap('取消')
  // A raw click does not wait, hence settled() after it: a cancellation sent late would otherwise
  // slip past the check for an empty list.
  screen.all('.card button')[0]!.click()
  await screen.settled()
  expect(sentTo(screen, '/bus/order/cancel/2')).toEqual([])
  await screen.pass(1000)
  // Two taps in a row must lead to one confirmation, after which the footer offers nothing more.
  screen.find('确认报价').click()
  await screen.tap('确认报价')
  expect(sentTo(screen, '/bus/order/confirmOffer/2')).toHaveLength(1)
  expect(screen.text()).toContain('已确认')
  expect(screen.all('footer button')).toEqual([])
})

test('a quote can be agreed to once its materials are in sight', async () => {
  let isDown = true
  const screen = await openScreen('/pages/order/applyInfoDetail/applyInfoDetail?orderId=2', {
    as: 'customer',
    answer: ({ url }) =>
      isDown && url.includes('getXJOrderItem') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  expect(screen.text()).toContain('报价金额')
  // The amount alone is not enough: as long as the materials could not be loaded, the button to
  // agree is held back.
  expect(screen.text()).not.toContain('确认报价')
  isDown = false
  await screen.tap('加载失败，点击重试')
  expect(screen.text()).toMatch(/安装辅材.*确认报价/)
})

test('a quote for labour alone can be agreed to', async () => {
  const screen = await openScreen('/pages/order/applyInfoDetail/applyInfoDetail?orderId=2', {
    as: 'customer',
    // Null rows with code 200 mean a quote without materials, not a failed load, so the button
    // must appear here, unlike in the test above.
    answer: ({ url }) =>
      url.includes('getXJOrderItem') ? Response.json({ code: 200, rows: null }) : undefined,
  })
  expect(screen.text()).toContain('确认报价')
})

test.each([
  ['service', 1, []],
  ['service', 2, ['预约', '退单', '选择师傅']],
  ['customer', 2, []],
  ['service', 3, ['上门']],
  ['customer', 3, ['确认上门']],
  ['service', 4, ['提交验收']],
  ['customer', 4, ['确认验收']],
  ['customer', 5, []],
])('%s can do with repair %i: %j', async (as, projectId, buttons) => {
  const screen = await openScreen(`/pages/order/orderInfo/orderInfo?projectId=${projectId}`, { as })
  // Compares the whole footer in its order, so a button too many fails as well. Repair 3, for
  // example, offers the provider only 上门 and the customer only 确认上门.
  expect(screen.all('footer button').map((button) => button.textContent?.trim())).toEqual(buttons)
})

test.each([
  ['customer', 3, '确认上门', 'shangmenConfirm', false],
  ['customer', 4, '确认验收', 'yanshouConfirm', true],
  ['service', 2, '退单', 'chargeback', true],
])('%s takes the step of repair %i by %s', async (as, projectId, button, step, asks) => {
  const screen = await openScreen(`/pages/order/orderInfo/orderInfo?projectId=${projectId}`, { as })
  // Looks at all requests and not at screen.changes(), which would leave out the confirmations
  // sent by GET.
  const sent = () => screen.requests.map(({ url }) => url).filter((url) => url.includes('/project_wx/'))
  await screen.tap(button)
  // Steps that ask first are declined once, which must send nothing, and then accepted; the others
  // go out on the first tap.
  if (asks) {
    await screen.tap('取消')
    expect(sent()).toEqual([])
    await screen.pass(1000)
    await screen.tap(button)
    await screen.tap('确定')
  }
  // The list covers the whole test, so it also proves that the step was sent once.
  expect(sent()).toEqual([`/bus/project_wx/${step}/${projectId}`])
  expect(() => screen.find(button)).toThrow()
})

test('the provider books the visit and reports it with pictures', async () => {
  let isRefused = true
  const screen = await openScreen('/pages/order/orderInfo/orderInfo?projectId=2', {
    as: 'service',
    // The reply has a message but no code, and the client must not take it for a success.
    answer: ({ url }) => (isRefused && url.endsWith('/yuyue') ? Response.json({ msg: '请重试' }) : undefined),
  })
  await screen.tap('预约')
  await screen.tap('提交预约')
  expect(screen.text()).toContain('请选择预约时间')
  await pickTime(screen, '预约时间')
  await screen.tap('提交预约')
  expect(screen.text()).not.toContain('操作成功')
  isRefused = false
  await screen.tap('提交预约')
  const [first, second] = sentTo(screen, '/bus/project_wx/yuyue').map(({ body }) => body)
  // After the refusal the chosen time is still in the form: the second attempt sends the same body
  // without picking again. It also shows that the attempt without a time was not sent, as its body
  // would come first and differ.
  expect(second).toEqual(first)
  expect(screen.text()).toContain('待上门')

  await screen.tap('上门')
  await screen.tap('提交上门')
  expect(screen.text()).toContain('请上传开工图片')
  await pick(screen, 0, 'start.png')
  await screen.tap('提交上门')
  expect(sentTo(screen, '/bus/project_wx/shangmen').map(({ body }) => body)).toEqual([
    { projectId: '2', nodeImgs: expect.stringContaining('start.png') },
  ])
  expect(screen.text()).toContain('操作成功')
})

test('the provider sends a worker, and reports the finished work with pictures', async () => {
  const repair = await openScreen('/pages/order/orderInfo/orderInfo?projectId=2', { as: 'service' })
  await repair.tap('选择师傅')
  await repair.tap('周师傅')
  expect(repair.sentTo('/bus/project_wx/distributionSPWorker')).toEqual([
    { projectId: '2', userId: userIdOf('周师傅') },
  ])

  const finished = await openScreen('/pages/order/orderInfo/orderInfo?projectId=4', { as: 'service' })
  await finished.tap('提交验收')
  await pick(finished, 0, 'done.png')
  // The popup's own submit button is taken by its place, as the last visible one in it.
  finished.all('.van-popup button').at(-1)!.click()
  await finished.settled()
  expect(finished.sentTo('/bus/project_wx/yanshou')).toEqual([
    { projectId: '4', nodeImgs: expect.stringContaining('done.png') },
  ])
})
