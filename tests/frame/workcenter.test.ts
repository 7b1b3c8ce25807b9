/*
 * Drives the work centre through a rendered screen and checks which menu each role gets, where its
 * entries lead and what happens when the server fails. Each test may pass an answer function that
 * sees the requests: a Response replaces the usual answer, undefined leaves it in place. Flags
 * such as broken and certified are read at request time, so flipping one changes the next answer
 * without opening the screen again.
 */
import { expect, test, vi } from 'vitest'
import { pages } from '@/pages'
import { routeOf } from '@/platform/navigation'
import { createAccounts } from '~sandbox/accounts'
import { menuOf } from '~sandbox/menus'
import { openScreen } from '../openScreen'

const workcenter = '/design/workcenter/workcenter'
/**
 * Compared as a whole with the requested address, so a changed query would slip past the prepared
 * answers and the request counts.
 */
const menuAsked = '/getRouters?platType=2'

const item = (title: string, more: object = {}) => ({ meta: { title }, ...more })

/** Opens the work centre of a region manager with this menu. */
const withMenu = (data: object[]) =>
  openScreen(workcenter, {
    as: 'region',
    answer: ({ url }) => (url === menuAsked ? Response.json({ code: 200, data }) : undefined),
  })

// An area without a children key is dropped, but one with an empty array keeps its tab. The area
// without a title of its own takes that of its child, 账单.
test('hidden entries and areas without entries of their own stay away', async () => {
  const screen = await withMenu([
    item('隐藏的区', { hidden: true, children: [item('甲')] }),
    item('没有下级'),
    item('现场', { children: [item('日报'), item('周报', { hidden: true })] }),
    item('空的区', { children: [] }),
    { children: [item('账单')] },
  ])
  const areas = () => screen.all('[role=tab]').map((area) => area.textContent)
  const entries = () => screen.all('.entries button').map((entry) => entry.textContent!.trim())
  expect([areas(), entries()]).toEqual([['现场', '空的区', '账单'], ['日报']])
  await screen.tap('空的区')
  expect(entries()).toEqual([])

  await screen.tap('现场')
  // 日报 has no appPath, so the tap tells the user so and the address stays the same.
  await screen.tap('日报')
  expect(screen.text()).toContain('暂无菜单')
  expect(screen.url()).toBe(workcenter)
})

test('a menu that could not be loaded can be asked for again', async () => {
  let broken = true
  const screen = await openScreen(workcenter, {
    as: 'customer',
    answer: ({ url }) => (broken && url === menuAsked ? Response.json({ code: 500 }) : undefined),
  })
  expect(screen.all('[role=tab]')).toEqual([])
  broken = false
  await screen.tap('重新加载')
  expect(screen.all('[role=tab]').length).toBeGreaterThan(0)
  expect(screen.all('[aria-label=重新加载]')).toEqual([])
})

// The role is joined with ? or &, depending on whether the path already has a query. A role or
// roleType that is already there is left alone, and the /pages path gets none.
test.each([
  ['/design/zxd/serviceConsultation', '/design/zxd/serviceConsultation?role=region'],
  ['/design/zxd/zxd?type=2', '/design/zxd/zxd?type=2&role=region'],
  ['/design/zxd/zxd?role=area', '/design/zxd/zxd?role=area'],
  ['/design/zxd/zxd?roleType=3', '/design/zxd/zxd?roleType=3'],
  ['/pages/service/index/index', '/pages/service/index/index'],
])('the entry %s opens %s', async (appPath, opened) => {
  const screen = await withMenu([item('区', { children: [item('入口', { appPath })] })])
  await screen.tap('入口')
  await vi.waitFor(() => expect(screen.url()).toBe(opened))
})

test.each([
  ['customer', true, ''],
  ['customer_check', false, '审核中'],
  ['customer_new', false, '请进行企业认证'],
])('only a certified customer gets the menu: %s', async (as, hasMenu, told) => {
  const screen = await openScreen(workcenter, { as })
  // For the uncertified customers the menu is not even requested; hiding its tabs would not be
  // enough.
  expect(screen.requests.some(({ url }) => url === menuAsked)).toBe(hasMenu)
  expect(screen.all('[role=tab]').length > 0).toBe(hasMenu)
  expect(screen.text()).toContain(told)
})

test('a customer who comes back is asked again, and gets the menu once certified', async () => {
  let certified = false
  const data = { customerId: 1, companyCode: 'C1', busUserExtend: { isRegister: '3' } }
  const screen = await openScreen(workcenter, {
    as: 'customer_new',
    answer: ({ url }) =>
      certified && url === '/app/getCustomer' ? Response.json({ code: 200, data }) : undefined,
  })
  // The dialog has to be closed first. Waiting for the other page makes the last tap a real return
  // instead of a tap on the tab already open.
  const comeBack = async () => {
    await screen.tap('取消')
    await screen.tap('我的')
    await vi.waitFor(() => expect(screen.url()).toBe('/pages/mine/index'))
    await screen.tap('工作台')
  }
  // This first return, with nothing changed on the server, must not open the menu. Only the
  // customer's answer differs in the second one.
  await comeBack()
  await vi.waitFor(() => expect(screen.text()).toContain('请进行企业认证'))
  certified = true
  await comeBack()
  await vi.waitFor(() => expect(screen.all('[role=tab]').length).toBeGreaterThan(0))
})

test('without an answer of the server the tabs are those of the last visit', async () => {
  // Stored before the screen opens, because /getInfo fails and the roles can then come only from
  // here.
  localStorage.setItem('storage_data', JSON.stringify({ roles: ['region'] }))
  const screen = await openScreen(workcenter, {
    as: 'region',
    answer: ({ url }) => (url === '/getInfo' ? new Response('', { status: 502 }) : undefined),
  })
  expect(screen.all('.tab-bar button').map(({ textContent }) => textContent!.trim())).toContain('工作台')
})

test('a worker is reminded of the registration on every visit, and has the menu all the same', async () => {
  const screen = await openScreen(workcenter, { as: 'worker_new' })
  const reminder = () => screen.all('[role=alertdialog]').map((dialog) => dialog.textContent)
  expect(reminder()).toEqual([expect.stringContaining('请认证个人资料')])
  await screen.tap('取消')
  expect(reminder()).toEqual([])
  expect(screen.all('[role=tab]').length).toBeGreaterThan(0)

  await screen.tap('我的')
  await vi.waitFor(() => expect(screen.url()).toBe('/pages/mine/index'))
  await screen.tap('工作台')
  await vi.waitFor(() => expect(reminder()).toHaveLength(1))
  // The second visit repeats the reminder but not the menu request: one request serves both
  // visits.
  expect(screen.requests.filter(({ url }) => url === menuAsked)).toHaveLength(1)
})

test('every entry of the sample menus names a screen that opens', () => {
  const entries = createAccounts().flatMap(({ roles }) => menuOf(roles).flatMap(({ children }) => children))
  for (const { appPath } of entries) {
    // The keys of pages have no leading slash, hence the slice after routeOf.
    expect(Object.keys(pages)).toContain(routeOf(appPath).slice(1))
  }
})
