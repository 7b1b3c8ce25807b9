/*
 * Drives the sign-in, password, registration, web view and expired-login screens as a user would,
 * through `openScreen`, and checks what they show, what they send and what stays in the browser.
 * Most tests follow one path: open an address, perhaps as a user, fill and tap, then read the
 * message, the address or the recorded requests. An `answer` hook can replace single replies;
 * where it returns undefined, the usual reply comes. Login codes are read from the console log, so
 * a screen must have drawn or sent its code before `lastCode` is called. The cutting frame is
 * tested apart, on plain numbers.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { moveFrame, resizeFrame, startFrame, type Frame } from '@/pages/mine/avatar/frame'
import { openScreen, type Screen } from '../openScreen'

let log: ReturnType<typeof vi.spyOn>
// The spy keeps the log silent and records it, which is what `lastCode` reads.
beforeEach(() => {
  log = vi.spyOn(console, 'log').mockImplementation(() => {})
})

/** The stand-in writes the codes that it would send or draw. */
const lastCode = () => String(log.mock.lastCall).match(/(\d+)$/)![1]!
/**
 * Undefined means that there is no such input, which is different from an empty one; the test
 * without picture codes relies on this.
 */
const valueOf = (placeholder: string) =>
  document.querySelector<HTMLInputElement>(`[placeholder="${placeholder}"]`)?.value
/**
 * Compares only the start of the address, so a query text does not matter. The bodies come in the
 * order of sending, and an empty list proves that nothing was sent.
 */
const sentTo = (screen: Screen, url: string) =>
  screen.requests.filter((request) => request.url.startsWith(url)).map(({ body }) => body)

/**
 * Retries until the address fits, because the move follows only after the answers to the sign-in
 * have come in.
 */
const home = (screen: Screen) => vi.waitFor(() => expect(screen.url()).toBe('/pages/home/index/index'))

async function fillIn(screen: Screen, fields: Record<string, string>) {
  for (const [label, value] of Object.entries(fields)) await screen.fill(label, value)
}

test('signing in by phone: the agreement, the number and the code, in this order', async () => {
  const screen = await openScreen('/pages/login')
  /** Taps once the time that the buttons ask for has passed since the last tap. */
  const tap = async (button: string) => {
    // Without this wait a second tap on the same button could fall into the time in which further
    // taps are ignored, and the old message would still stand.
    await screen.pass(20_000)
    await screen.tap(button)
  }
  await tap('登录')
  expect(screen.message()).toBe('请先同意相关协议！')
  await screen.tap('阅读并接受')
  await tap('登录')
  expect(screen.message()).toBe('请填写正确手机号')
  await screen.fill('请输入手机号', '13800000106')
  await tap('登录')
  expect(screen.message()).toBe('请输入验证码')
  // Only POST requests count here, since the screen may fetch things of its own; the three
  // incomplete attempts must not have sent any.
  expect(screen.requests.filter(({ method }) => method === 'POST')).toEqual([])

  await screen.tap('获取验证码')
  expect(screen.text()).toContain('60s后重新获取')
  await screen.fill('请输入验证码', lastCode())
  await tap('登录')
  await home(screen)
})

test('a visitor with an invitation signs in, in spite of a failed look-up, and is back at the registration', async () => {
  const url = '/design/zhuche/fuwushang?yqm=VM7'
  // Counts down only for a look-up with a token, since `&&` stops before `failures--` otherwise.
  // The first such call sees 1 > 0 and gets the 502, the next sees 0 > 0 and is answered as usual.
  // A visitor's look-up does not use up the failure.
  let failures = 1
  const screen = await openScreen(url, {
    answer: (sent) =>
      sent.url === '/getInfo' && sent.token && failures-- > 0 ? new Response('', { status: 502 }) : undefined,
  })
  expect(screen.text()).not.toContain('注册须知')
  await screen.tap('确认')
  await screen.tap('帐号密码登录')
  await fillIn(screen, { 请输入账号: 'newcomer', 请输入密码: 'demo', 请输入验证码: lastCode() })
  await screen.tap('登录')
  await vi.waitFor(() => expect(screen.text()).toContain('注册须知'))
  // The whole address is compared, so the invitation in `yqm` must have survived the way through
  // both sign-in screens.
  expect(screen.url()).toBe(url)
  const { useUserStore } = await import('@/store/user')
  expect(useUserStore().userId).not.toBe('')
})

test('the client starts anew when somebody else signs in in another tab', async () => {
  await openScreen('/design/product/buy', { as: 'customer' })
  // Replaced, so that the call is recorded and the test page itself is not reloaded.
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  // Browsers send this event only to the other tabs of a site, so a write in the test's own tab
  // would not raise it.
  const hear = () => window.dispatchEvent(new StorageEvent('storage'))
  // The token is still the same, so a storage event alone must not cause a reload.
  hear()
  expect(reload).not.toHaveBeenCalled()
  localStorage.setItem('App-Token', 'of somebody else')
  hear()
  expect(reload).toHaveBeenCalledOnce()
})

test('signing in by account: what is missing is named first', async () => {
  const screen = await openScreen('/pages/login2')
  // Each round expects one message and then fills the field that it named, so the next round meets
  // the next gap. The last entry has no field: with the code filled in, a further tap would send
  // the form.
  for (const [message, field] of [
    ['请输入账号', '请输入账号'],
    ['请输入密码', '请输入密码'],
    ['请输入验证码'],
  ]) {
    await screen.tap('登录')
    expect(screen.message()).toBe(message)
    if (field) await screen.fill(field, 'x')
  }
  expect(sentTo(screen, '/login')).toEqual([])
})

/** A browser that keeps passwords. */
function passwordStore(kept?: { id: string; password: string }) {
  // The unused parameter gives the mock its type; what was stored is read from `store.mock.calls`.
  const store = vi.fn(async (_account: object) => {})
  vi.stubGlobal(
    'PasswordCredential',
    class {
      constructor(account: object) {
        // Copies the members onto the instance, so that `toEqual` can compare a stored credential
        // with a plain object.
        Object.assign(this, account)
      }
    },
  )
  const credentials = { store, get: async () => kept }
  // Must be configurable: a later test defines the property again with another value, which would
  // throw otherwise.
  Object.defineProperty(navigator, 'credentials', { value: credentials, configurable: true })
  return store
}

test('a refused account leaves the inputs, an accepted one is remembered', async () => {
  const store = passwordStore()
  const screen = await openScreen('/pages/login2')
  const picture = () => document.querySelector('.code img')?.getAttribute('src')
  // Kept to show later that the refused attempt has brought another picture.
  const first = picture()
  // The spaces around the name are deliberate: the input keeps them after the refusal, while the
  // name that is remembered later is "region" without them.
  await fillIn(screen, { 请输入账号: ' region ', 请输入密码: 'wrong', 请输入验证码: lastCode() })
  await screen.tap('登录')
  expect(screen.message()).toBe('用户不存在/密码错误')
  expect([valueOf('请输入账号'), valueOf('请输入密码')]).toEqual([' region ', 'wrong'])
  expect(localStorage.getItem('username')).toBeNull()

  // The used code has made room for a new one.
  expect([valueOf('请输入验证码'), picture() === first]).toEqual(['', false])
  // The account is not filled in again, so this attempt also shows that the name left in the input
  // still works.
  await fillIn(screen, { 请输入密码: 'demo', 请输入验证码: lastCode() })
  await screen.tap('登录')
  await home(screen)
  expect(localStorage.getItem('username')).toBe('region')
  // One call for two attempts: the refused password was not handed to the browser's store.
  expect(store.mock.calls).toEqual([[{ id: 'region', password: 'demo' }]])
  // Searches every entry of the local storage, so the password may not turn up under another key
  // either.
  expect(JSON.stringify({ ...localStorage })).not.toContain('demo')
})

test('without 记住密码 nothing is written, and what was remembered fills the form', async () => {
  localStorage.setItem('username', 'area')
  const store = passwordStore({ id: 'area', password: 'demo' })
  const screen = await openScreen('/pages/login2')
  expect([valueOf('请输入账号'), valueOf('请输入密码')]).toEqual(['area', 'demo'])
  // Only the account is replaced; the password is still the one that the store has filled in.
  await fillIn(screen, { 请输入账号: 'project', 请输入验证码: lastCode() })
  // Turns the choice off. It is on at first, as the test before shows, where the account is
  // remembered without a tap on it.
  await screen.tap('记住密码')
  await screen.tap('登录')
  await home(screen)
  // "area" is the name from before: a sign-in that is not to be remembered neither overwrites nor
  // removes it.
  expect([localStorage.getItem('username'), store.mock.calls]).toEqual(['area', []])
})

test.each([
  { phone: 'a shell with a secure store', offer: '记住密码' },
  { phone: 'a browser without one', offer: '记住账号' },
])('only what is kept is promised: $phone', async ({ offer }) => {
  // Stays empty in the browser case, and the last check uses this to tell the two cases apart.
  const kept: object[] = []
  if (offer === '记住密码') {
    vi.stubGlobal('velmoraShell', {
      rememberAccount: async (account: object) => void kept.push(account),
      // Undefined until the first sign-in has been remembered, so the form starts empty.
      recallAccount: async () => kept[0],
    })
  }
  const screen = await openScreen('/pages/login2')
  screen.find(offer)
  await fillIn(screen, { 请输入账号: 'region', 请输入密码: 'demo', 请输入验证码: lastCode() })
  await screen.tap('登录')
  await home(screen)
  // A second opening shows what has really been kept: name and password with the shell, the name
  // alone without it.
  await openScreen('/pages/login2')
  expect([valueOf('请输入账号'), valueOf('请输入密码')]).toEqual(['region', kept.length ? 'demo' : ''])
})

test('a server without picture codes asks for none', async () => {
  const screen = await openScreen('/pages/login2', {
    answer: ({ url }) => {
      if (url === '/captchaImage') return Response.json({ code: 200, captchaEnabled: false })
      // This message can only appear if the form was sent, so the missing code did not hold it
      // back.
      if (url === '/login') return Response.json({ code: 500, msg: '账号已停用' })
    },
  })
  expect(valueOf('请输入验证码')).toBeUndefined()
  await fillIn(screen, { 请输入账号: 'region', 请输入密码: 'demo' })
  await screen.tap('登录')
  expect(screen.message()).toBe('账号已停用')
})

test('an answer without a token signs nobody in', async () => {
  const screen = await openScreen('/pages/login2', {
    // The reply claims success with code 200 but carries no token; the code alone must not count
    // as a sign-in.
    answer: ({ url }) => (url === '/login' ? Response.json({ code: 200 }) : undefined),
  })
  await fillIn(screen, { 请输入账号: 'region', 请输入密码: 'demo', 请输入验证码: '1' })
  await screen.tap('登录')
  expect(screen.message()).toBe('系统未知错误，请反馈给管理员')
  expect(localStorage.getItem('App-Token')).toBeNull()
})

// `as const` keeps the two texts as literal types, which `$tab.navigateTo` needs for its
// `Address`.
test.each(['/pages/login', '/pages/login2'] as const)('the way back from %s is the home tab', async (url) => {
  const screen = await openScreen('/pages/mine/index')
  const { $tab } = await import('@/utils/tab')
  await $tab.navigateTo(url)
  await screen.settled()
  // The sign-in was opened from another tab, yet going back must show the title of the home tab
  // and not return there.
  await screen.back()
  expect(screen.title()).toBe('Velmora')
})

/**
 * The four numbers are distances from the edges of the square. A move therefore adds to one side
 * what it takes from the opposite one: 10 to the right turns left 50 and right 50 into 60 and 40.
 */
const frame = (left: number, top: number, right: number, bottom: number): Frame => ({
  left,
  top,
  right,
  bottom,
})

// Moves stop at an edge without changing the size: left 50 moved by -90 ends at 0, and right
// becomes 100. Resizing changes only the named sides: bottom 50 pulled by 70 stops at 0, and left
// 50 pulled by 400 stops at 375 - 50 = 325, where no width is left.
test.each([
  ['starts centred', startFrame(375), frame(50, 50, 50, 50)],
  ['starts without room on a tiny square', startFrame(61), frame(31, 31, 31, 31)],
  ['follows the finger', moveFrame(frame(50, 50, 50, 50), 10, -20), frame(60, 30, 40, 70)],
  ['stops in a corner', moveFrame(frame(50, 50, 50, 50), -90, -51), frame(0, 0, 100, 100)],
  ['stops in the other', moveFrame(frame(20, 30, 10, 5), 90, 90), frame(30, 35, 0, 0)],
  ['grows', resizeFrame(frame(50, 50, 50, 50), ['right', 'bottom'], 20, 70, 375), frame(50, 50, 30, 0)],
  ['narrows to nothing', resizeFrame(frame(50, 50, 50, 50), ['left'], 400, 9, 375), frame(325, 50, 50, 50)],
  ['shortens to nothing', resizeFrame(frame(9, 50, 9, 50), ['bottom'], 9, -400, 375), frame(9, 50, 9, 325)],
])('the cutting frame %s', (_, moved, expected) => expect(moved).toEqual(expected))

test('a new password is checked before it is sent', async () => {
  const screen = await openScreen('/pages/mine/pwd/index', { as: 'region' })
  // The texts come in the order of the fields on the screen, so the expected lists depend on that
  // order.
  const errors = () => screen.all('.van-field__error-message').map(({ textContent }) => textContent)
  await screen.tap('提交')
  expect(errors()).toEqual(['旧密码不能为空', '新密码不能为空', '确认密码不能为空'])
  await screen.fill('请输入旧密码', 'demo')
  // Two inputs, then the messages they must cause. Five characters are too few and 21 too many;
  // the empty confirmation adds its own message; 123456 has a valid length, so only the difference
  // is reported.
  for (const [newPassword, confirmPassword, ...messages] of [
    ['12345', '12345', '长度在 6 到 20 个字符'],
    ['123456789012345678901', '', '长度在 6 到 20 个字符', '确认密码不能为空'],
    ['123456', '123457', '两次输入的密码不一致'],
  ]) {
    await fillIn(screen, { 请输入新密码: newPassword!, 请确认新密码: confirmPassword! })
    await screen.tap('提交')
    expect(errors()).toEqual(messages)
  }
  const changes = () => screen.requests.filter(({ method }) => method === 'PUT').map(({ url }) => url)
  expect(changes()).toEqual([])
  // The new password is still 123456 from the last round, so correcting the confirmation is
  // enough.
  await screen.fill('请确认新密码', '123456')
  await screen.tap('提交')
  expect(screen.message()).toBe('修改成功')
  expect(changes()).toEqual(['/system/user/profile/updatePwd?oldPassword=demo&newPassword=123456'])
})

test('a customer sends the data of the company', async () => {
  const screen = await openScreen('/pages/mine/info/info', { as: 'newcomer' })
  await screen.tap('提交')
  expect(screen.message()).toBe('请填写企业名称,企业地址,办公面积,公司规模,联系人,所属部门,联系电话')
  await fillIn(screen, {
    企业名称: '晨曦物业',
    地址: '世纪大道100号',
    办公面积: '1200',
    '公司规模(人)': '80',
  })
  // The number has eleven digits, but 2 in second place, which `isPhone` does not accept. It is
  // reported with the same words as a missing one.
  await fillIn(screen, { 联系人: '林晓岚', 所属部门: '行政部', 联系电话: '12800000101' })
  await screen.tap('提交')
  expect(screen.message()).toBe('请填写联系电话')
  await screen.fill('联系电话', '13800000101')
  await screen.tap('城市')
  // Confirms the picker without choosing, so the city it starts with is taken; that gives the
  // `deptId` 301 below.
  await screen.tap('确认')
  await screen.tap('提交')
  // Exactly one body: the two refused attempts before have sent nothing.
  expect(sentTo(screen, '/personalcenter/register/customer')).toEqual([
    {
      customerName: '晨曦物业',
      customerAddress: '世纪大道100号',
      area: '1200',
      scale: '80',
      contactsName: '林晓岚',
      contactsDepartment: '行政部',
      contactsPhone: '13800000101',
      deptId: 301,
    },
  ])
  expect(screen.text()).toContain('已提交')
})

test('a supplier sends the papers as the server has stored them, once', async () => {
  const screen = await openScreen('/pages/mine/register/register?action=add&idx=2', { as: 'newcomer' })
  await fillIn(screen, {
    企业名称: '恒信建材',
    地址: '沪太路1号',
    负责人: '周明',
    联系电话: '13800000112',
  })
  for (const step of ['所在城市', '上海市', '确定']) await screen.tap(step)
  for (const [place, name] of ['licence.png', 'certificate.png', 'authority.png'].entries()) {
    // The buttons are found by position, anew for each file. This needs each button to stay in
    // place after its file has been added, or the next position would point to the wrong paper.
    screen.all('[aria-label=添加文件]')[place]!.click()
    await screen.pick(name)
  }
  // This click is not waited for, so the tap after it comes while the first submission may still
  // be running. The list below has one entry, and `toMatchObject` compares the length of arrays
  // too.
  screen.find('提交').click()
  await screen.tap('提交')
  expect(sentTo(screen, '/personalcenter/register/supplier')).toMatchObject([
    {
      supplierName: '恒信建材',
      businessLicense: expect.stringMatching(/^http.*licence\.png$/),
      zizhiZhengshuUrl: expect.stringContaining('certificate.png'),
      authBookUrl: expect.stringContaining('authority.png'),
    },
  ])
})

test.each(['javascript:alert(1)', 'data:text/html,<script>alert(1)</script>', '//help.example', 'https://'])(
  'the web view does not open %s',
  async (url) => {
    const { pageUrl } = await import('@/platform/navigation')
    const screen = await openScreen(pageUrl('/pages/common/webview/index', { url, title: '帮助' }))
    expect(screen.title()).toBe('帮助')
    expect(screen.text()).toContain('该地址无法打开')
    expect(document.querySelector('iframe')).toBeNull()
  },
)

test('a text shows as it is', async () => {
  const screen = await openScreen('/pages/common/textview/index?title=说明&content=<b>一</b>', {
    as: 'region',
  })
  expect(screen.title()).toBe('说明')
  // Were the content taken as markup, the tags would be gone from the text and only 一 would
  // remain.
  expect(screen.text()).toContain('<b>一</b>')
})

test.each([
  ['region', '/pages/mine/pwd/index'],
  ['area', '/pages/home/index/index'],
])('after an expired login %s goes on at %s', async (account, url) => {
  // Switched on only once the form is filled in, so that the login expires at the moment of
  // sending.
  let isExpired = false
  const screen = await openScreen('/pages/mine/index', {
    as: 'region',
    answer({ method, url }) {
      if (isExpired && method === 'PUT') return Response.json({ code: 401 })
      // The scores can take their time.
      if (isExpired && url.includes('getUserExtend')) return new Promise(() => {})
    },
  })
  const { handOver } = await import('@/utils/handOver')
  // Leaves something of the first user in the local storage; the last check looks at whether it is
  // still there.
  handOver.put('contract', { id: 408 })
  await screen.tap('修改密码')
  const passwords = { 请输入旧密码: 'demo', 请输入新密码: '123456', 请确认新密码: '123456' }
  await fillIn(screen, passwords)
  isExpired = true
  await screen.tap('提交')
  expect(screen.text()).toContain('登录状态已过期')
  await screen.tap('确认')
  await screen.tap('帐号密码登录')
  await fillIn(screen, { 请输入账号: account, 请输入密码: 'demo', 请输入验证码: lastCode() })
  await screen.tap('登录')
  // The same user returns to the screen that was interrupted; another one starts at home, since
  // that screen belonged to somebody else.
  await vi.waitFor(() => expect(screen.url()).toBe(url))
  if (account === 'region') expect(valueOf('请输入新密码')).toBe('123456')
  // What one user has left on the phone is nothing for the next.
  expect(localStorage.getItem('contract') === null).toBe(account !== 'region')
})

/**
 * Without the code, which `lastCode` can read only after the screen has been opened.
 */
const account = { 请输入账号: 'region', 请输入密码: 'demo' }

test('a sign-in goes on where the server does not answer who it is', async () => {
  const screen = await openScreen('/pages/login2', {
    // Only the look-up with a token hangs; one without is answered, so the sign-in screen itself
    // opens normally.
    answer: ({ url, token }) => (url === '/getInfo' && token ? new Promise(() => {}) : undefined),
  })
  await fillIn(screen, { ...account, 请输入验证码: lastCode() })
  await screen.tap('登录')
  expect(screen.url()).toBe('/pages/login2')
  // The look-up never ends, so only the passing of time can let the sign-in go on.
  await screen.pass(10_000)
  await home(screen)
})

test('whoever has left the sign-in before it has gone through stays where they are, with the new look', async () => {
  let goOn = () => {}
  const screen = await openScreen('/pages/login2', {
    // Holds the login back until `goOn` is called. Resolving with undefined then lets the usual
    // reply through, so the sign-in succeeds, only late.
    answer: ({ url }) =>
      url === '/login' ? new Promise((resolve) => (goOn = () => resolve(undefined))) : undefined,
  })
  await fillIn(screen, { ...account, 请输入验证码: lastCode() })
  await screen.tap('登录')
  const { $tab } = await import('@/utils/tab')
  await $tab.navigateTo('/pages/about/about')
  goOn()
  await screen.settled()
  const { tabBar } = await import('@/platform/tabBar')
  expect([screen.url(), tabBar.selectedColor]).toEqual(['/pages/about/about', '#3aa7bd'])
})

test.each([
  ['answers an error', async () => Response.json({ code: 500, msg: '系统繁忙' })],
  ['cannot be reached', () => Promise.reject(new TypeError('Failed to fetch'))],
])('whoever signs in after an expired login is nobody while the server %s', async (_, fail) => {
  // Two switches, because the failures must come one after the other: first the login expires,
  // then the look-up of the new user fails.
  let isExpired = false
  let isDown = false
  const screen = await openScreen('/pages/mine/index', {
    as: 'region',
    answer({ method, url }) {
      if (isExpired && method === 'PUT') return Response.json({ code: 401 })
      if (isDown && url === '/getInfo') return fail()
    },
  })
  const tabs = () => screen.all('.tab-bar button').map(({ textContent }) => textContent!.trim())
  expect(tabs()).toContain('工作台')
  isExpired = true
  // Any PUT would do to meet the expired login; the switch sends one with a single click.
  screen.all('[role=switch]')[0]!.click()
  await screen.settled()
  await screen.tap('确认')
  await screen.tap('帐号密码登录')
  await fillIn(screen, { 请输入账号: 'customer', 请输入密码: 'demo', 请输入验证码: lastCode() })
  // Set only now, so that the login itself goes through and just the question who has signed in
  // fails.
  isDown = true
  // Empties the list in place, so that the check for `userId` sees only what was sent from the new
  // sign-in on.
  screen.requests.length = 0
  await screen.tap('登录')
  await home(screen)
  // The tabs of the first user must be gone, though nobody knows yet which ones the new user
  // should have.
  expect(tabs()).toEqual(['Velmora', '我的'])
  await screen.tap('我的')
  expect(screen.text()).not.toContain('region')
  expect(screen.text()).not.toContain('注销账号')
  expect(screen.requests.filter(({ body }) => JSON.stringify(body).includes('userId'))).toEqual([])

  // The screen has not been touched when the server knows the user again.
  isDown = false
  // No tap and no navigation: the look-up has to be repeated by the client itself within this
  // minute.
  await screen.pass(60_000)
  await screen.settled()
  expect(screen.text()).toContain('customer 注册信息')
  expect(tabs()).toContain('购物车')
})
