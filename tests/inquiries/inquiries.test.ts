/*
 * Follows inquiries from the choice of the right list to their assignment to a director. The first
 * tests call the list functions directly and compare the recorded requests, the middle ones work
 * through rendered screens, and the long one near the end talks to the sample server without a
 * screen. Role, kind and mark decide together which list is read, and the screens carry all three
 * in their address.
 */
import { expect, test, vi } from 'vitest'
import { kindOf } from '@/design/zxd/inquiryKinds'
import { inquiryList, variantFor } from '@/design/zxd/inquiryLists'
import { serverAnswers } from '../api/calls'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

/**
 * Builds a line as serverAnswers records it, so the order of the query and the missing token are
 * compared as well.
 */
const list = (name: string, query: string) => `GET /business/service/${name}?${query} without token`

// Kind 1 has an address for status 0 and one for the later statuses; they differ only for
// customer_service. Kinds 2, 3 and 4 share one address and are told apart by orderCategory 4, 3
// and 2. So area with dy, kind 2 and status 1 asks listRegionCommon?status=1&orderCategory=4,
// while area without the mark asks the director's lists.
test.each([
  ['customer', '', ['listServiceOneCustomer', 'listServiceOneCustomer'], 'listCustomerCommon'],
  ['customer_service', '', ['listone', 'listonekf'], 'listcommon'],
  ['region', '', ['listServiceOneRegion', 'listServiceOneRegion'], 'listRegionCommon'],
  ['area', 'dy', ['listServiceOneRegion', 'listServiceOneRegion'], 'listRegionCommon'],
  ['area', '', ['listServiceOneDirector', 'listServiceOneDirector'], 'listDirectorCommon'],
  ['project', 'dy', ['listServiceOneDirector', 'listServiceOneDirector'], 'listDirectorCommon'],
])('the lists of %s %s', async (role, mark, [waiting, later], others) => {
  const sent = serverAnswers({ rows: [] })
  for (const kind of ['1', '2', '3', '4']) {
    // Each call is awaited before the next, which keeps the recorded order equal to the expected
    // one.
    for (const status of [0, 1, 2]) await inquiryList(kindOf(kind), role, mark)({ status })
  }
  expect(sent).toEqual([
    list(waiting!, 'status=0'),
    list(later!, 'status=1'),
    list(later!, 'status=2'),
    ...[4, 3, 2].flatMap((category) =>
      [0, 1, 2].map((status) => list(others, `status=${status}&orderCategory=${category}`)),
    ),
  ])
})

test('a list that nobody serves is empty without a request', async () => {
  const sent = serverAnswers({ rows: [] })
  for (const [type, role] of [
    ['1', 'design'],
    ['1', ''],
    ['5', 'region'],
    ['', 'region'],
  ] as const) {
    expect(await inquiryList(kindOf(type), role, 'dy')({ status: 0 })).toEqual([])
  }
  expect(sent).toEqual([])
  // The address names no role, so the list stays empty although a region is signed in.
  expect((await openScreen('/design/zxd/zxd?type=1', { as: 'region' })).text()).toContain('暂无数据')
})

// The resulting role names a list and need not be one the user has: region with area at node 1
// leads to project. Where no list fits, as for the customer, the result is undefined.
test.each([
  [['region', 'project'], '6', { role: 'project' }],
  [['area'], '6', { role: 'area', mark: 'dy' }],
  [['region', 'area'], '1', { role: 'project' }],
  [['customer_service', 'region'], '1', { role: 'region', mark: 'dy' }],
  [['customer_service'], '0', { role: 'customer_service' }],
  [['customer'], '0', undefined],
])('%j find an inquiry at node %s in the list of %j', (roles, handleNode, variant) => {
  expect(variantFor(roles, { handleNode })).toEqual(variant)
})

test('an inquiry of the consultation list opens the list of its kind', async () => {
  const screen = await openScreen('/design/zxd/serviceConsultation', { as: 'area' })
  await screen.tap('全年机电维保，每月巡检一次')
  await vi.waitFor(() => expect(screen.text()).toContain('年度机电维保'))
  // The mark has to travel along: without it, area would read the director's lists instead of the
  // region's.
  expect(screen.url()).toBe('/design/zxd/zxd?type=3&role=area&mark=dy')
  expect(screen.text()).not.toContain('取消订单')
})

test('a customer takes an inquiry back, once and for a reason', async () => {
  const screen = await openScreen('/design/zxd/customerIndexAll', { as: 'customer' })
  await screen.tap('维修咨询单')
  await screen.tap('空调机房漏水，地面已有积水')
  await vi.waitFor(() => expect(screen.text()).toContain('基本信息'))
  expect(screen.url()).toBe('/design/zxd/zxdDetail?type=4&orderId=11&role=customer')
  expect(screen.text()).not.toContain('客户信息')

  await screen.tap('取消订单')
  await screen.tap('提交')
  expect(screen.text()).toContain('请填写取消原因')
  await screen.fill('请输入取消原因', '已自行修好')
  // A bare click does not wait, so the tap that follows submits again while the first request may
  // still be under way. One PUT must come of both.
  screen.find('提交').click()
  await screen.tap('提交')
  expect(screen.requests.filter(({ method }) => method === 'PUT').map(({ body }) => body)).toEqual([
    { orderId: 11, cancelReason: '已自行修好' },
  ])
  // The list below has followed.
  await vi.waitFor(() => expect(screen.url()).toBe('/design/zxd/customerIndexAll'))
  expect(screen.text()).not.toContain('空调机房漏水')
  await screen.tap('已结束')
  expect(screen.text()).toContain('空调机房漏水')
})

test('an inquiry without address and contacts shows what it has', async () => {
  const bare = { orderId: 1, orderCode: 'XJ1', status: '1', handleNode: '1', productList: null }
  const joined = ['opCustomerAddress', 'service', 'baoJiaRen', 'busCustomer', 'regionDept', 'areaDept']
  // Sets every joined record to null. Whatever a test passes as more is spread later and wins.
  const data = { ...bare, ...Object.fromEntries(joined.map((name) => [name, null])) }
  const open = (more: object) =>
    openScreen('/design/zxd/zxdDetail?type=1&orderId=1&role=region', {
      as: 'region',
      answer: ({ url }) =>
        url === '/business/service/1' ? Response.json({ code: 200, data: { ...data, ...more } }) : undefined,
    })
  expect((await open({})).text()).toMatch(/XJ1.*服务地址：.*客户信息.*尚未分配/)
  const handedDown = await open({ regionDept: { deptName: '华东大区' } })
  // The region alone is enough to show the assignment; the other joined records are still null.
  expect(handedDown.text()).toMatch(/订单分配.*大区：\s*华东大区/)
  expect(handedDown.text()).not.toContain('尚未分配')
})

test('of two regions chosen in a row the last one is waited for, with its project group and director', async () => {
  // Holds, by region id, the function that releases the delayed answer, so the test decides in
  // which order the answers arrive.
  const answers: Record<string, () => void> = {}
  const screen = await openScreen('/design/zxd/zxdDetail?type=1&orderId=1&role=area', {
    as: 'area',
    answer: ({ url }) => {
      // Matches regions 210 and 220 only. The list asked for on opening belongs to another region
      // and gets its usual answer at once.
      const region = /listArea\/(2[12]0)/.exec(url)?.[1]
      if (!region) return
      const data = [{ deptId: Number(region) + 1, deptName: '项目组' }]
      return new Promise((resolve) => (answers[region] = () => resolve(Response.json({ code: 200, data }))))
    },
  })
  const choose = async (region: string) => {
    for (const step of ['大区', region, '确认']) await screen.tap(step)
  }
  await screen.tap('分配订单')
  await choose('华南大区')
  await screen.tap('提交')
  await choose('华北大区')
  // The answer for the region given up arrives while 220 is still open. It must neither fill in
  // project group 211 nor release the submit button's request.
  answers['210']!()
  await screen.tap('提交')
  answers['220']!()
  await screen.settled()
  await screen.tap('提交')

  const sent = screen.requests.filter(({ method }) => method === 'POST')
  // Three taps on submit give one request: the first two came while a list was awaited. Region 220
  // goes out with 221, the group from its own answer.
  expect(sent.map(({ url }) => url)).toEqual(['/business/service/distributionRegion'])
  expect(sent[0]!.body).toMatchObject({
    orderId: 1,
    regionDeptId: 220,
    areaDeptId: 221,
    remark1: '客户希望尽快上门',
  })
})

test('an inquiry goes to nobody while those to choose from could not be loaded', async () => {
  let isDown = false
  const screen = await openScreen('/design/zxd/zxdDetail?type=1&orderId=1&role=area', {
    as: 'area',
    answer: ({ url }) =>
      isDown && url.includes('listArea') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tap('分配订单')
  // Set after the dialog has opened, so its first lists are loaded and only those of the newly
  // chosen region fail. The old project group must not go out with the new region.
  isDown = true
  for (const step of ['大区', '华南大区', '确认', '提交']) await screen.tap(step)
  expect(screen.changes()).toEqual([])
  await screen.back()
  isDown = false
  await screen.tap('分配订单')
  await screen.tap('提交')
  // Opened anew, the dialog is back at its first region, whose group is 201, and can be submitted
  // without choosing anything.
  expect(screen.changes()).toMatchObject([{ body: { areaDeptId: 201, directorId: expect.any(Number) } }])
})

test('an inquiry goes from the customer down to the director, and each step is for its own role', async () => {
  const call = startServer()
  // Only the first space is replaced, so 'GET 5' becomes 'GET /business/service/5'.
  const step = (as: string, request: string, sent?: object) =>
    call(as, request.replace(' ', ' /business/service/'), sent)
  const demand = {
    startTime: '2027-01-04',
    serviceTime: '2027-01-08',
    demand: '会客区刷漆',
    orderCategory: 2,
  }
  await expect(step('region', 'POST addKhCommon', demand)).rejects.toThrow()
  await step('customer', 'POST addKhCommon', demand)
  // Takes the first row as the inquiry just created; all later steps use its id.
  const [order] = (await step('customer', 'GET listCustomerCommon?status=0&orderCategory=2')).rows
  const { orderId } = order

  const given = { ...order, orderName: '会客区', regionDeptId: 200, areaDeptId: 201, directorId: 108 }
  await expect(step('customer', 'POST distribution', given)).rejects.toThrow()
  // Too early: the region can pass an inquiry on only after customer service has assigned it.
  await expect(step('region', 'POST distributionRegion', given)).rejects.toThrow()
  await step('customer_service', 'POST distribution', given)
  // After that assignment the customer can no longer cancel, another customer cannot read the
  // inquiry, the project role cannot read it yet, and director 901 is refused. None of these
  // failed calls may change it, or the next step would fail.
  for (const [as, request, sent] of [
    ['customer', 'PUT cancel', { orderId, cancelReason: '不需要了' }],
    ['customer_check', `GET ${orderId}`],
    ['project', `GET ${orderId}`],
    ['region', 'POST distributionRegion', { ...given, directorId: 901 }],
  ] as const)
    await expect(step(as, request, sent)).rejects.toThrow()
  await step('region', 'POST distributionRegion', given)
  // Passing on works once; the same call is refused the second time.
  await expect(step('region', 'POST distributionRegion', given)).rejects.toThrow()
  // The same request was refused before the region passed the inquiry on.
  await step('project', `GET ${orderId}`)
  const { rows } = await step('project', 'GET listDirectorCommon?status=0&orderCategory=2')
  expect(rows[0]).toMatchObject({ orderId, orderName: '会客区', directorId: 108 })
})
