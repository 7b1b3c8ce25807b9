/*
 * Tests the screen of the signed-in user: where its links lead, how signing out and cancelling an
 * account end, and how it behaves when the server fails or refuses. Each test opens the screen
 * with `openScreen`, mostly as a named user and with some replies replaced, then taps and checks
 * the address, the requests and the local storage. `kept` sums up what is left of a user on the
 * phone. Several tests change a flag after opening, so that the screen loads normally first and
 * meets the failure later.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'

const mine = '/pages/mine/index'
/**
 * Answers in this fixed order, whatever the order of writing, and leaves out keys with an empty
 * value.
 */
const kept = () => ['App-Token', 'storage_data', 'color'].filter((key) => localStorage.getItem(key))

/** Answers a call with this reply, every other one as the server does. */
const replying = (path: string, reply: object) => ({
  answer: ({ url }: { url: string }) => (url.startsWith(path) ? Response.json(reply) : undefined),
})
/**
 * Rejects with a `TypeError`, as `fetch` does when no connection is made; a status such as 502
 * would be an answer.
 */
const withoutNetwork = () => Promise.reject(new TypeError('Failed to fetch'))

/**
 * Without data the member is missing from the JSON altogether, which stands for a customer with no
 * registration.
 */
const customer = (data?: object) => replying('/web/register/obj', { code: 200, msg: '客户', data })
const certification = '/design/zhuche/qiyerenzheng'

// For customers the registration decides: `hasSupper` true with `isSuper` "1", or false with "2",
// leads to the certification; true with "2", or no data at all, leads to the customer form.
test.each([
  ['newcomer', '角色注册', '/design/zhuche/zhuche', {}],
  ['region', '注册信息', '/design/zhuche/info', {}],
  ['service', '注册信息', '/design/zhuche/fuwushang', {}],
  ['supplier_max', '注册信息', '/design/zhuche/gongyingshang', {}],
  ['common_worker', '注册信息', '/design/zhuche/shifu', {}],
  ['customer', '注册信息', certification, customer({ customerId: 7, hasSupper: true, isSuper: '1' })],
  ['customer', '注册信息', certification, customer({ customerId: 7, hasSupper: false, isSuper: '2' })],
  ['customer', '注册信息', '/design/zhuche/kehu', customer({ customerId: 7, hasSupper: true, isSuper: '2' })],
  ['customer', '注册信息', '/design/zhuche/kehu', customer()],
])('%s: "%s" leads to %s', async (as, link, opened, server) => {
  const screen = await openScreen(mine, { as, ...server })
  const isCustomer = as === 'customer'
  expect(screen.text().includes('我的订单')).toBe(isCustomer)
  expect(screen.text().includes('信用分')).toBe(!isCustomer)
  expect(screen.text().includes('活动')).toBe(isCustomer)

  const { $tab } = await import('@/utils/tab')
  // Records the target without opening it. This works because `$tab.opener` looks up `navigateTo`
  // on `$tab` at each tap.
  const navigateTo = vi.spyOn($tab, 'navigateTo').mockResolvedValue(true)
  await screen.tap(link)
  expect(navigateTo.mock.lastCall?.[0]).toBe(opened)
  // The query spells the name `cstomerId`, and the value is the `customerId` of the registration.
  if (opened === certification) expect(navigateTo.mock.lastCall?.[1]).toEqual({ cstomerId: 7 })
})

test('signing out without network, and a late answer, leave nothing of the user on the phone', async () => {
  let arrive = () => {}
  const late = new Promise<void>((resolve) => (arrive = resolve))
  // The first look-up must be answered, or the screen would not open as the customer; only the one
  // started below is held back.
  let isLate = false
  const screen = await openScreen(mine, {
    as: 'customer',
    answer({ url }) {
      if (url === '/logout') return withoutNetwork()
      if (url === '/getInfo' && isLate) return late
    },
  })
  expect(kept()).toEqual(['App-Token', 'storage_data', 'color'])
  isLate = true
  const { useAppStore } = await import('@/store/app')
  // Begun before signing out and not awaited, so that its answer arrives when the user has already
  // gone.
  const reload = useAppStore().getUserInfo(true)
  const { handOver } = await import('@/utils/handOver')
  handOver.put('contract', { id: 408 })

  await screen.tap('退出登录')
  await screen.tap('确定')
  await vi.waitFor(() => expect(screen.url()).toBe('/pages/login'))
  arrive()
  await reload
  await screen.settled()
  // The late answer must not write the user back. The colour is the only one of the three that
  // outlives signing out.
  expect([kept(), localStorage.getItem('contract')]).toEqual([['color'], null])
  expect(screen.requests.find(({ url }) => url === '/logout')?.token).toMatch(/^Bearer .+/)
  // One screen left means that going back cannot show the screens of the user who has signed out.
  expect(document.querySelectorAll('.screen')).toHaveLength(1)
})

test.each([
  ['a visitor', {}],
  ['an expired login', { as: 'region', ...replying('/getInfo', { code: 401 }) }],
])('%s is asked to sign in', async (_, options) => {
  const screen = await openScreen(mine, options)
  await vi.waitFor(() => expect(screen.url()).toBe('/pages/login'))
  expect(kept()).toEqual([])
})

test.each([
  ['without network', withoutNetwork],
  ['with a broken gateway', async () => new Response('<h1>Bad Gateway</h1>', { status: 502 })],
  ['with an answer that names no user', async () => Response.json({ code: 200 })],
])('%s the login stays, and the screen can be loaded again', async (_, fail) => {
  // Read at each request, so setting it to false repairs the connection for the screen that is
  // already open.
  let offline = true
  const screen = await openScreen(mine, {
    as: 'region',
    answer: () => (offline ? fail() : undefined),
  })
  // The token is first in the order of `kept`. A failure that is no 401 must not cost the user the
  // login.
  expect([screen.url(), kept()[0]]).toEqual([mine, 'App-Token'])
  offline = false
  await screen.tap('重新加载')
  expect(screen.text()).toContain('退出登录')
})

test.each([
  ['customer', '提交注销成功，等待管理员审核', mine, true],
  ['newcomer', '', '/pages/home/index/index', false],
])('cancelling the account of a %s', async (as, told, url, staysSignedIn) => {
  const screen = await openScreen(mine, { as })
  await screen.tap('注销账号')
  await screen.tap('取消')
  // Refusing the question sends nothing; the second round then confirms it.
  expect(screen.requests.filter(({ url }) => url.includes('logoffreason'))).toEqual([])
  await screen.tap('注销账号')
  await screen.tap('确定')
  await vi.waitFor(() => expect(screen.url()).toBe(url))
  // For the newcomer the text is empty, and every text contains that, so this row checks only the
  // address and the token.
  expect(screen.text()).toContain(told)
  expect(kept().includes('App-Token')).toBe(staysSignedIn)
})

test('an account that the server has not cancelled stays signed in', async () => {
  const screen = await openScreen(mine, {
    as: 'newcomer',
    // The reply has a message but no code, so it counts as a failure and its message is shown.
    answer: ({ url }) =>
      url.includes('logoffreason') ? Response.json({ msg: '还有未完成的订单' }) : undefined,
  })
  await screen.tap('注销账号')
  await screen.tap('确定')
  expect(screen.message()).toBe('还有未完成的订单')
  expect(screen.url()).toBe(mine)
})

test('however often it was shown, the screen hears of a sign-in once', async () => {
  const screen = await openScreen(mine, { as: 'region' })
  const { $tab } = await import('@/utils/tab')
  // If each showing subscribed again without unsubscribing, the event below would cause several
  // requests in place of one.
  for (let i = 0; i < 3; i++) {
    await $tab.switchTab('/pages/home/index/index')
    await $tab.switchTab(mine)
  }
  await screen.settled()
  screen.requests.length = 0
  const { emit } = await import('@/platform/events')
  emit('initUserInfo', undefined)
  await screen.settled()
  expect(screen.requests.filter(({ url }) => url === '/web/register/obj')).toHaveLength(1)
})

test('the push switch goes back when the server refuses, and keeps what it accepts for its user', async () => {
  let refused = true
  const screen = await openScreen(mine, {
    as: 'region',
    answer: ({ url }) =>
      refused && url === '/system/user/changeMessage' ? Response.json({ code: 500 }) : undefined,
  })
  // Looked up at each use, because opening the screen again puts new elements into the document.
  const push = () => document.querySelector<HTMLElement>('[role=switch]')!
  push().click()
  await screen.settled()
  // Back to on, and nothing written: a refused change leaves no trace in the storage.
  expect([push().getAttribute('aria-checked'), localStorage.getItem('message')]).toEqual(['true', null])
  refused = false
  push().click()
  await screen.settled()
  expect([push().getAttribute('aria-checked'), localStorage.getItem('message')]).toEqual(['false', '2'])
  // The choice belongs to its user: region finds the switch off again, while project, who has not
  // touched it, finds it on.
  for (const [as, on] of [
    ['region', 'false'],
    ['project', 'true'],
  ] as const) {
    const { useUserStore } = await import('@/store/user')
    // Drops the user held in memory before the screen is opened for the next one.
    useUserStore().forget()
    await (await openScreen(mine, { as })).settled()
    expect(push().getAttribute('aria-checked')).toBe(on)
  }
})
