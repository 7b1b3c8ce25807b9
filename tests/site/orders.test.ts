/*
 * The tests cover construction orders: which buttons an order offers, what the list asks the
 * server for, and how workers bind themselves to an order and sign in or out. The button rules are
 * checked as plain data, without a page. The rest runs on opened screens, where an answer function
 * may replace single responses and the recorded requests show what really went out. Several tests
 * repeat a step after a failure, so their order of taps matters.
 */
import { expect, test, vi } from 'vitest'
import { downstreamButtons, staffButtons } from '@/design/xianchang/spotOrderButtons'
import { openScreen, type Screen } from '../openScreen'

const controls = '风险管控 EHS管控 质量管控'
/**
 * The position gives the code: repair is '0', renovation '1' and maintenance '2'.
 */
const [repair, renovation, maintenance] = ['0', '1', '2']

// Each row holds the list, the order and the expected labels in their order. With list undefined,
// the staff list is not tied to one kind of work. An order of type '1' leads to 下游列表 where types
// '2' and '3' bind workers, and the one of type '4' offers nothing.
test.each([
  [
    undefined,
    { type: '2', projectType: renovation, isEvaluate: '2' },
    `绑定施工人员 施工人员名单 日报 周报 材料验收计划 ${controls} 节点管控 查看评价`,
  ],
  [undefined, { type: '3', projectType: repair, isEvaluate: '1' }, `绑定施工人员 施工人员名单 ${controls}`],
  [undefined, { type: '1', projectType: maintenance }, `下游列表 ${controls}`],
  [undefined, { type: '4', projectType: renovation }, ''],
  [
    renovation,
    { type: '1', projectType: renovation },
    `下游列表 日报 周报 材料验收计划 ${controls} 节点管控 售后计划`,
  ],
  [repair, { type: '3', projectType: repair }, `绑定施工人员 施工人员名单 日报 ${controls} 节点管控`],
  [repair, { type: '1', projectType: repair }, `下游列表 日报 材料验收计划 ${controls} 节点管控`],
  [
    maintenance,
    { type: '2', projectType: maintenance, isEvaluate: '2' },
    '绑定施工人员 施工人员名单 预约管理 查看评价',
  ],
  [maintenance, { type: '1', projectType: maintenance }, '下游列表'],
  [
    'downstream',
    { projectType: renovation, constructionStatus: '2' },
    `施工人员名单 日报 周报 材料验收计划 ${controls}`,
  ],
  ['downstream', { projectType: repair, constructionStatus: '3' }, `施工人员名单 ${controls} 查看评价`],
  [
    'downstream',
    { projectType: maintenance, constructionStatus: '4', isEvaluate: '1' },
    '施工人员名单 预约管理 评价',
  ],
])('in the list of %s staff can do with %j: %s', (list, order, expected) => {
  const buttons = list === 'downstream' ? downstreamButtons : staffButtons(list, () => {})
  // A button without a show rule counts as visible.
  const shown = buttons.filter(({ show }) => show?.({ id: 1, ...order }) ?? true)
  expect(shown.map(({ text }) => text).join(' ')).toBe(expected)
})

/**
 * The query becomes a plain object, so that toEqual also fails on a parameter too many, such as a
 * filter left over from another tab.
 */
const lastQuery = (screen: Screen) =>
  Object.fromEntries(new URLSearchParams(screen.requests.at(-1)!.url.split('?')[1]))

test('a customer finds the controls in the list of one kind of work, whose tabs keep to that kind', async () => {
  const screen = await openScreen('/design/xianchang/spotorder3', { as: 'customer' })
  await screen.tap('施工中')
  // The row is looked up anew at each call, since the tabs replace the list. Labels run together
  // here because textContent puts nothing between the buttons.
  const buttons = () => screen.all('.row')[0]!.querySelector('.row-buttons')!.textContent
  expect(buttons()).toBe('日报周报材料验收计划节点管控售后计划')

  const { $tab } = await import('@/utils/tab')
  // The app moves on to the list of one kind within the same screen, so lastQuery keeps reading
  // the same record of requests.
  await $tab.redirectTo('/design/xianchang/spotorder3_gz')
  await screen.settled()
  const start = { pageNum: '1', pageSize: '10', projectType: '1', constructionStatus: '1' }
  await screen.tap('已结算')
  // The settlement tab filters by settleStatus in place of constructionStatus, while projectType
  // stays at 1.
  expect(lastQuery(screen)).toEqual({ pageNum: '1', pageSize: '10', projectType: '1', settleStatus: '2' })
  await screen.fill('请输入项目名称', '总部')
  // Resetting drops the typed name and also returns to the first tab, so the query is the initial
  // one again.
  await screen.tap('重置')
  expect(lastQuery(screen)).toEqual(start)
  expect(screen.find('待开工').getAttribute('aria-selected')).toBe('true')
  await screen.tap('施工中')
  expect(buttons()).toBe('日报周报材料验收计划风险管控EHS管控质量管控节点管控售后计划')
})

/**
 * This answers only the lookup of the order being bound. For other requests it returns undefined,
 * so it can be used as the last choice in a longer answer function.
 */
const prepared = (more: object) => (request: { url: string }) =>
  request.url.startsWith('/spot/spotorderwork/spotOrderId')
    ? Response.json({ code: 200, data: { spotOrderId: 4081, workerName: '马师傅', ...more } })
    : undefined

test('a worker studies what concerns the own trade and the declaration before binding', async () => {
  let isDown = true
  const screen = await openScreen('/design/xianchang/spotorderwork?spotOrderId=4081', {
    as: 'common_worker',
    // A gateway error is not the same as having no declaration. While it lasts, the worker cannot
    // start on the documents, and a second tap tries again.
    answer: (request) =>
      request.url.includes('bussignaturefile') && isDown
        ? new Response('Bad Gateway', { status: 502 })
        : prepared({ work: '电工' })(request),
  })
  await screen.tap('立即提交')
  expect(screen.text()).not.toContain('1 / ')
  isDown = false
  await screen.tap('立即提交')
  // A video and three documents for electricians.
  expect(screen.text()).toContain('1 / 5')
  // Opening the documents is not yet a binding: nothing may be sent before they have been gone
  // through. The declaration is the fifth item, after the video and the three documents.
  expect(screen.sentTo('/spot/spotorderwork')).toEqual([])
})

test('a worker binds without a declaration where the server names none', async () => {
  const screen = await openScreen('/design/xianchang/spotorderwork?spotOrderId=4081', {
    as: 'common_worker',
    // Here the server itself replies that there is no file, in a normal response with code 500.
    // That does not block the binding, which goes out with an empty needSignatureFile.
    answer: (request) =>
      request.url.includes('bussignaturefile')
        ? Response.json({ code: 500, msg: '文件不存在' })
        : prepared({ work: '电工', position: '安全员', qianming: 'data:,' })(request),
  })
  await screen.tap('立即提交')
  expect(screen.sentTo('/spot/spotorderwork')).toMatchObject([{ needSignatureFile: '' }])
})

test('a signed binding goes out complete, and replaces an older one only when asked to', async () => {
  const screen = await openScreen('/design/xianchang/spotorderwork?spotOrderId=4081', {
    as: 'common_worker',
    answer: prepared({ work: '电工', qianming: 'data:,', bindingBoolean: true }),
  })
  await screen.tap('立即提交')
  expect(screen.text()).toContain('职位不能为空')
  await screen.tap('职位')
  await screen.tap('安全员')
  await screen.tap('确认')
  await screen.tap('立即提交')
  await screen.tap('取消')
  // Declining keeps the older binding, and the form stays usable for the second attempt.
  expect(screen.sentTo('/spot/spotorderwork')).toEqual([])
  await screen.tap('立即提交')
  await screen.tap('确定')
  expect(screen.sentTo('/spot/spotorderwork')).toMatchObject([
    {
      spotOrderId: 4081,
      position: '安全员',
      work: '电工',
      needSignatureFile: '/files/sample/safety-rules.pdf',
    },
  ])
})

test('signing in takes a photo and the position, and keeps the photo until it has gone through', async () => {
  const locate = vi.fn()
  // In the browser, geolocation is a getter on navigator, so the getter is what gets replaced.
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition: locate } as never)
  let refusals = 1
  const screen = await openScreen('/design/xianchang/spotorderworksignin', {
    as: 'common_worker',
    answer: ({ method, url }) =>
      method === 'POST' && url === '/spot/worksignin' && refusals-- > 0
        ? Response.json({ code: 500, msg: '系统繁忙' })
        : undefined,
  })
  await screen.fill('请输入项目名称', '水龙头')
  await screen.tap('搜索')
  await screen.tap('订单详情')
  await screen.tap('每日签退')
  await screen.tap('确定')
  await screen.tap('提交')
  // Without a photo the submission stops before the position is even requested.
  expect(locate).not.toHaveBeenCalled()

  screen.all('.add')[0]!.click()
  await screen.pick('a.jpg')

  // Code 2 means that the position is unavailable. Here it is reported whatever accuracy is asked
  // for, so nothing can be sent.
  locate.mockImplementation((_, fail) => fail({ code: 2 }))
  await screen.tap('提交')
  expect(screen.message()).toBe('定位失败，请稍后重试')
  expect(screen.sentTo('/spot/worksignin')).toEqual([])
  // Inside the building there is only a coarse position.
  const coords = { latitude: 0, longitude: 0 }
  // The accurate attempt fails and the coarse one succeeds, so the page has to ask a second time
  // with lower demands. Both coordinates are 0, a valid place that must not be mistaken for a
  // missing one.
  locate.mockImplementation((found, fail, { enableHighAccuracy }) =>
    enableHighAccuracy ? fail({ code: 2 }) : found({ coords }),
  )
  await screen.tap('提交')
  expect(screen.text()).toContain('系统繁忙')
  await screen.tap('提交')
  const signOut = {
    spotOrderId: 4421,
    type: '2',
    clockImg: expect.stringContaining('a.jpg'),
    latitude: 0,
    longitude: 0,
    address: '上海市浦东新区世纪大道100号晨曦大厦',
  }
  // Both requests are equal, photo included, although it was picked only once: the refusal did not
  // clear the form.
  expect(screen.sentTo('/spot/worksignin')).toEqual([signOut, signOut])
  // The return to the list may come some time after the answer, so the check waits for it.
  await vi.waitFor(() => expect(screen.url()).toBe('/design/xianchang/spotorderworksignin'))
})
