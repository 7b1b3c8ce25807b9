/*
 * Mounts the real App with small made-up screens and checks how the client's stack of screens and
 * the browser's history keep in step. Each test calls start(), which sets up a fresh page, imports
 * the modules and opens the first screen; it then navigates and reads the result from top(),
 * toast(), the address and the log. The variables below steer the screens and files of the running
 * test, and beforeEach resets them. Navigation and history settle asynchronously, so most steps
 * are followed by settled() or pass() before anything is compared.
 */
import { createPinia } from 'pinia'
import { createApp, h, onUnmounted, ref } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Page } from '@/platform/navigation'
import { closeWith, freshPage, pass, settled } from '../openScreen'

let log: string[]
/**
 * Filled by start() from the same round of imports as the mounted App, so it may be called only by
 * screens that are set up after that.
 */
let usePage: typeof import('@/composables/usePage').usePage
/** The screens whose files were asked for. */
let loaded: string[]
/** What a test's own part of the screen "list" does with the composables of the running client. */
let inList = () => {}
/** Whether the file of "lost" comes when it is asked for a second time. */
let isBack: boolean
/** What the user answers to the question for a new start, and how often it came. */
let mayReload: boolean
let questions: number

/** A screen that tells what happens to it and counts its taps. */
function screenOf(name: string) {
  // The text holds name, taps and query, as in 'row 0 {"id":"7"}'. A count that survives shows
  // that the very same instance came back and not a new one.
  return {
    setup() {
      const taps = ref(0)
      const page = usePage()
      page.onShow((first) => log.push(`${name} ${first ? 'opened' : 'shown again'}`))
      page.onHide(() => log.push(`${name} hidden`))
      onUnmounted(() => log.push(`${name} closed`))
      // This runs inside setup, the only place where composables can register their lifecycle
      // hooks with the screen.
      if (name === 'list') inList()
      if (name === 'ask') page.onBackKey(() => log.push('ask keeps the back key'))
      return () =>
        h(
          'button',
          { id: name, onClick: () => taps.value++ },
          `${name} ${taps.value} ${JSON.stringify(page.query)}`,
        )
    },
  }
}

/**
 * A tab makes a page a tab screen. That of home is 0, which a plain truth test would take for
 * none.
 */
const pages: Record<string, Page> = {
  home: { title: 'Home', tab: 0 },
  mine: { title: 'Mine', tab: 11 },
  list: { title: 'List' },
  row: { title: 'Row' },
  ask: { title: 'Ask' },
  planned: { title: 'No file yet' },
  lost: { title: 'Its file is out of reach' },
}

/**
 * The url is what stands behind the # at the start, so a second call with the current address acts
 * as a reload. Unless a test passes its own answer, each request gets the code 401.
 */
async function start(url = '', answer: typeof fetch = async () => Response.json({ code: 401 })) {
  await freshPage(url)
  vi.stubGlobal('fetch', answer)
  const navigation = await import('@/platform/navigation')
  ;({ usePage } = await import('@/composables/usePage'))
  const { default: App } = await import('@/App.vue')
  const app = createApp(App).use(createPinia())
  app.mount('#app')
  closeWith(() => app.unmount())
  await navigation.startNavigation({
    pages,
    // No return value means that the page has no file, a rejection that the file cannot be had.
    // The name is noted first, so the second request for "lost" already counts 2 and succeeds if
    // isBack is set.
    load(screen) {
      loaded.push(screen)
      if (screen === 'planned') return
      const isLost = screen === 'lost' && !(isBack && loaded.filter((name) => name === 'lost').length > 1)
      return isLost ? Promise.reject(new TypeError('No such file')) : Promise.resolve(screenOf(screen))
    },
    async mayReload() {
      questions++
      // The answer is a tap, too.
      document.body.click()
      return mayReload
    },
  })
  return navigation
}

/**
 * Screens further down stay in the document with display: none, so the style tells which one is
 * visible. The id keeps other buttons out, such as those of a question.
 */
const top = () => document.querySelector<HTMLElement>('.screen:not([style*="none"]) button[id]')?.textContent
const toast = () => [...document.querySelectorAll('.van-toast')].at(-1)?.textContent

beforeEach(() => {
  log = []
  loaded = []
  inList = () => {}
  isBack = false
  mayReload = true
  questions = 0
})

test('a stack of live screens: going back finds the screen as it was left', async () => {
  const { navigateTo, navigateBack } = await start()
  expect(top()).toBe('home 0 {}')
  expect(location.hash).toBe('#/home')

  await navigateTo('/list')
  document.getElementById('list')!.click()
  // The number 7 comes back as the string "7", because a query passes through the address.
  await navigateTo('/row', { id: 7 })
  await settled()
  expect([top(), location.hash]).toEqual(['row 0 {"id":"7"}', '#/row?id=7'])

  // This is the browser's own way back, as the back key takes it; navigateBack below is that of
  // the app. Both have to leave the stack and the address in agreement.
  history.back()
  await settled()
  expect([top(), location.hash]).toEqual(['list 1 {}', '#/list'])
  // There are no three steps: it ends at the first screen, which is still the same.
  await navigateBack(3)
  await settled()
  expect(top()).toBe('home 0 {}')
  // The order matters: a screen is hidden before the next one opens, and on the way back the lower
  // screen is shown again before the upper one is closed.
  expect(log).toEqual([
    'home opened',
    'home hidden',
    'list opened',
    'list hidden',
    'row opened',
    'row hidden',
    'list shown again',
    'row closed',
    'list hidden',
    'home shown again',
    'list closed',
  ])
})

test('tab screens live until the next relaunch', async () => {
  const { navigateTo, reLaunch, switchTab, navigation } = await start()
  // The count of 1 has to be there after the visit to the other tab, while the list, which is no
  // tab screen, is closed by the switch.
  document.getElementById('home')!.click()
  await navigateTo('/list')
  await switchTab('/mine')
  await settled()
  expect(log).toContain('list closed')
  expect(location.hash).toBe('#/mine')

  await switchTab('/home')
  await settled()
  expect(top()).toBe('home 1 {}')
  await reLaunch('/mine')
  // The relaunch drops the tab screens as well, so home with its tap is gone from the stack.
  expect(navigation.screens.map(({ route }) => route)).toEqual(['mine'])
})

test('whatever a value holds survives the address, and a reload', async () => {
  // It holds the separators of a query, a lone percent sign and the literal characters %20, which
  // must not come back as a space.
  const value = 'a&b=c#d%20 100% 上海+?/'
  const { navigateTo } = await start()
  await navigateTo('/row', { value })
  await settled()
  expect(top()).toBe(`row 0 ${JSON.stringify({ value })}`)

  const { pathname, hash } = location
  expect(pathname).toBe('/')
  // Without its # the address goes into a fresh client, which has nothing but this text to restore
  // the value from.
  await start(hash.slice(1))
  await settled()
  expect(top()).toBe(`row 0 ${JSON.stringify({ value })}`)
})

test('what cannot open says so and leaves the screen as it is', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const { navigateTo, redirectTo, switchTab } = await start()
  // In turn: a page that is not in the table, one without a file, a path that lacks its leading
  // slash, and two addresses that do not belong to the app.
  for (const url of ['/nowhere', '/planned', 'list', 'https://elsewhere.example/', 'javascript:alert(1)']) {
    expect(await navigateTo(url)).toBe(false)
    expect(toast()).toBe('页面不存在')
  }
  // Tab screens open by switchTab alone, and switchTab takes no other screens; both mistakes are
  // refused with false.
  expect(await navigateTo('/mine')).toBe(false)
  expect(await redirectTo('/mine')).toBe(false)
  expect(await switchTab('/list')).toBe(false)
  expect([top(), location.hash]).toEqual(['home 0 {}', '#/home'])
})

test('a screen may keep the back key, but not the way back that the app itself asks for', async () => {
  const { navigateTo, navigateBack, pressBack } = await start()
  await navigateTo('/ask')
  log = []
  history.back()
  await settled()
  expect([top(), location.hash]).toEqual(['ask 0 {}', '#/ask'])
  log = []
  // pressBack respects the screen's wish just as the browser's key does, while navigateBack passes
  // over it.
  await pressBack()
  expect(top()).toBe('ask 0 {}')
  await navigateBack()
  await settled()
  expect(top()).toBe('home 0 {}')
})

test('the back key answers an open question, and leaves the app only from a tab screen without one', async () => {
  await start()
  const { showConfirm } = await import('@/platform/feedback')
  // The mark isBrace belongs to an extra history entry that catches the back key. Where the
  // current entry lacks it on the first screen, one more step back would leave the app.
  const leaving = () => !history.state.isBrace
  expect(leaving()).toBe(true)
  const answer = showConfirm('?')
  // The extra entry comes a moment after the question, and going back before it is there would
  // leave the page.
  await vi.waitFor(() => expect(leaving()).toBe(false))
  history.back()
  expect(await answer).toEqual({ confirm: false })
  await settled()
  expect([top(), leaving()]).toEqual(['home 0 {}', true])
})

test('two taps on the way back lead back once, and a newer wish wins', async () => {
  const { navigateTo, navigateBack, switchTab } = await start()
  await navigateTo('/list')
  await navigateTo('/row')
  // From the third screen two steps would end at home; ending at the list shows that the second
  // call was taken as a repetition of the first.
  await Promise.all([navigateBack(), navigateBack()])
  await settled()
  expect([top(), location.hash]).toEqual(['list 0 {}', '#/list'])
  await Promise.all([navigateBack(), switchTab('/mine')])
  await settled()
  expect([top(), location.hash]).toEqual(['mine 0 {}', '#/mine'])
})

test('one step back is one where the browser still holds the state of the entry above', async () => {
  const { navigateTo, navigateBack } = await start()
  await navigateTo('/list')
  await navigateTo('/row')
  const above = history.state
  // Puts the state of "row" over the entry of "list" just as the browser reports the step. With
  // capture it runs ahead of ordinary listeners, so the client reads a depth that is one too high
  // and still must not step back again.
  addEventListener('popstate', () => history.replaceState(above, ''), { once: true, capture: true })
  await navigateBack()
  await settled()
  expect([top(), location.hash]).toEqual(['list 0 {}', '#/list'])
})

test('a screen opened by its address is found again, and leads back to the entry screen', async () => {
  const { navigateTo, navigateBack, navigation } = await start('/row?id=1')
  expect(top()).toBe('row 0 {"id":"1"}')
  await navigateTo('/list')
  history.back()
  await settled()
  // A single screen is in the stack, with no home beneath it. The next navigateBack therefore has
  // to open the entry screen instead of uncovering one.
  expect([top(), navigation.screens.length]).toEqual(['row 0 {"id":"1"}', 1])
  await navigateBack()
  await settled()
  expect([top(), location.hash]).toEqual(['home 0 {}', '#/home'])
})

test('of two quick taps one opens, and an interceptor has the last word', async () => {
  const { navigateTo, interceptNavigation, navigation } = await start()
  // Both calls start before either has opened its screen. The later one wins, and the stack holds
  // one row, not two.
  await Promise.all([navigateTo('/row', { id: 1 }), navigateTo('/row', { id: 2 })])
  expect(navigation.screens.map(({ url }) => url)).toEqual(['/home', '/row?id=2'])

  // An ordinary navigateTo to a tab screen is refused, but the target named by an interceptor
  // opens, and it replaces the whole stack.
  interceptNavigation((url) => (url === '/list' ? '/mine' : undefined))
  await navigateTo('/list')
  expect(navigation.screens.map(({ url }) => url)).toEqual(['/mine'])
})

test('a question belongs to its screen: the back key, leaving it and another question are a "cancel"', async () => {
  const { navigateTo, navigateBack } = await start()
  const { $showModal } = await import('@/store/modal')
  const button = (text: string) =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === text)
  // The same result is expected whether the back key, leaving the screen or another question has
  // put an end to this one.
  const declined = { confirm: false, cancel: true, dismissed: true }

  // On a tab screen the back key would leave the app.
  const success = vi.fn()
  const onTab = $showModal({ content: '?', success })
  await vi.waitFor(() => expect(history.state.isBrace).toBe(true))
  // The button is fetched while the question is open, so that it can still be clicked once the
  // answer is given and the popup is fading.
  const confirm = button('确定')!
  history.back()
  expect(await onTab).toEqual(declined)
  // It fades out, and must not hear a late tap.
  confirm.click()
  expect(success.mock.calls).toEqual([[declined]])
  await settled()
  expect([top(), button('确定')]).toEqual(['home 0 {}', undefined])

  await navigateTo('/list')
  // The first way opens "row" on top of the list, so the second needs two steps to reach home.
  // Neither is awaited, because the answer has to come from the leaving itself.
  for (const leave of [() => navigateTo('/row'), () => navigateBack(2)]) {
    const answer = $showModal({ content: '?' })
    void leave()
    expect(await answer).toEqual(declined)
    await settled()
    expect(button('确定')).toBeUndefined()
  }

  const former = $showModal({ content: '?' })
  const answer = $showModal({ content: '?' })
  expect(await former).toEqual(declined)
  await settled()
  button('确定')!.click()
  expect(await answer).toEqual({ confirm: true, cancel: false, dismissed: false })
})

test('a list that asks for it is loaded again on coming back, others keep their rows', async () => {
  const { navigateTo, navigateBack } = await start()
  const { usePagedList } = await import('@/composables/usePagedList')
  const [kept, reloaded] = [vi.fn(async () => []), vi.fn(async () => [])]
  // Both lists live in the same screen and see the same return from "row"; only the option
  // onReturn makes the second one load twice.
  inList = () => {
    usePagedList(kept)
    usePagedList(reloaded, {}, { onReturn: 'reload' })
  }
  await navigateTo('/list')
  await navigateTo('/row')
  await navigateBack()
  await settled()
  expect([kept.mock.calls.length, reloaded.mock.calls.length]).toEqual([1, 2])
})

test('what a tap has asked for opens only for the user who still waits', async () => {
  const { navigateTo, navigateBack, navigation } = await start()
  const { useAskFirst } = await import('@/composables/useAskFirst')
  // Collects the functions that resolve each request, so the test decides when and in which order
  // the answers arrive.
  const answers: ((id: number) => void)[] = []
  const ask = vi.fn((_row: string) => new Promise<number>((resolve) => answers.push(resolve)))
  let open!: (row: string) => Promise<unknown>
  inList = () => (open = useAskFirst(ask, (id, row) => navigateTo('/row', { id, row })))

  await navigateTo('/list')
  void open('a')
  // A second tap while the first still waits asks nothing: one call is counted.
  void open('a')
  expect([ask.mock.calls.length, navigation.waiting.value]).toEqual([1, true])
  await navigateTo('/ask')
  // The answer to "a" arrives when another screen is on top. It must open nothing, and the sign of
  // waiting is gone.
  answers[0]!(1)
  await settled()
  expect([top(), navigation.waiting.value]).toEqual(['ask 0 {}', false])

  // Back on the list a tap does not wait for the forgotten one.
  await navigateBack()
  void open('b')
  answers[1]!(2)
  await settled()
  expect(top()).toBe('row 0 {"id":"2","row":"b"}')

  await navigateBack()
  void open('c')
  history.back()
  await settled()
  answers[2]!(3)
  await settled()
  expect([top(), navigation.waiting.value]).toEqual(['home 0 {}', false])
})

test.each([
  { user: 'stays', way: () => {}, ends: 'row 0 {}' },
  { user: 'goes back', way: () => history.back(), ends: 'home 0 {}' },
])('a finished screen leads on a moment later, unless it is left: the user $user', async ({ way, ends }) => {
  const { navigateTo, redirectTo } = await start()
  let backSoon!: ReturnType<typeof usePage>['backSoon']
  inList = () => ({ backSoon } = usePage())
  await navigateTo('/list')
  // Not awaited, as the user's way has to fall into the moment before it leads on. Until
  // pass(1000) the redirect must not have happened, and after a step back it must not happen at
  // all.
  void backSoon(() => redirectTo('/row'))
  way()
  await settled()
  expect(top()).not.toBe('row 0 {}')
  await pass(1000)
  expect(top()).toBe(ends)
})

/**
 * The start page as the server would send it, reduced to the script that it names.
 */
const page = (script: string) => new Response(`<script type="module" src="${script}"></script>`)

// A reload makes sense only if the server delivers a start page, whether it names a newer script
// or the same. It is spared when the second request for the file succeeds or the user declines.
test.each([
  { server: 'has a newer client', answer: async () => page('./new.js'), reloads: 1 },
  { server: 'has this client', answer: async () => page('./now.js'), reloads: 1 },
  { server: 'has it, and it comes now', answer: async () => page('./now.js'), reloads: 0, comes: true },
  { server: 'has it, but the user stays', answer: async () => page('./now.js'), reloads: 0, stays: true },
  { server: 'is out of reach', answer: () => Promise.reject(new TypeError()), reloads: 0 },
  { server: 'fails', answer: async () => new Response('', { status: 502 }), reloads: 0 },
])(
  'a screen whose file cannot be had, when the server $server',
  async ({ answer, reloads, comes, stays }) => {
    vi.spyOn(console, 'warn').mockReturnValue()
    // The replaced reload does nothing, so the test can go on and look at the state that a new
    // start would find.
    const reload = vi.spyOn(location, 'reload').mockReturnValue()
    const { navigateTo } = await start()
    // Plays the script tag of the running client, which the page from the server can be compared
    // with. It is taken out again at the end so that it does not leak into the next test.
    document.head.insertAdjacentHTML('beforeend', '<script type="module" src="./now.js"></script>')
    vi.stubGlobal('fetch', answer)

    await navigateTo('/list')
    isBack = Boolean(comes)
    mayReload = !stays
    void navigateTo('/lost', { id: 1 })
    await settled()
    document.head.lastElementChild!.remove()
    expect(reload).toHaveBeenCalledTimes(reloads)
    // Before a reload the address already names the wanted screen at depth 2, so the new client
    // opens it directly. In the other cases address and depth are still those of the list.
    expect([location.hash, history.state.depth]).toEqual(
      reloads || comes ? ['#/lost?id=1', 2] : ['#/list', 1],
    )
    expect(Boolean(toast()?.includes('无法连接网络'))).toBe(!reloads && !comes && !stays)
  },
)

test('a screen that does not come with a new start either is no reason for another', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  document.head.insertAdjacentHTML('beforeend', '<script type="module" src="./now.js"></script>')
  // The client is started with the address of the missing screen, as after a reload. It falls back
  // to home, and a further tap brings a message where a reload could go on for ever.
  const { navigateTo } = await start('/lost', async () => page('./now.js'))
  expect(top()).toBe('home 0 {}')
  await navigateTo('/lost')
  document.head.lastElementChild!.remove()
  expect([top(), toast()]).toEqual(['home 0 {}', expect.stringContaining('加载失败')])
  expect(reload).not.toHaveBeenCalled()
})

test.each([
  { user: 'agrees to a new start', taps: true, asks: 1, reloads: 1 },
  { user: 'stays', taps: true, stays: true, asks: 1 },
  { user: 'has only just started the client' },
  { user: 'has tapped for something else', taps: true, background: true },
  { user: 'has gone on', taps: true, leaves: true },
])(
  'a late file that does not come, when the user $user',
  async ({ taps, stays, background, leaves, asks = 0, reloads = 0 }) => {
    const reload = vi.spyOn(location, 'reload').mockReturnValue()
    document.head.insertAdjacentHTML('beforeend', '<script type="module" src="./now.js"></script>')
    // The server's page is delayed so that a user who goes on has left the list before the client
    // knows whether a new start would help.
    const { loadLate, navigateTo } = await start('/list', async () => {
      await settled()
      return page('./now.js')
    })
    mayReload = !stays
    if (taps) document.getElementById('list')!.click()
    const missing = new TypeError('No such file')
    const failed = vi.fn()
    loadLate(() => Promise.reject(missing), { background }).catch(failed)
    if (leaves) await navigateTo('/row')
    // Waits for the one outcome that is expected: the reload, or else the rejection that the
    // caller of loadLate gets.
    await vi.waitFor(() => expect(reloads ? reload : failed).toHaveBeenCalled())
    document.head.lastElementChild!.remove()
    expect([questions, reload.mock.calls.length]).toEqual([asks, reloads])
    // With a reload ahead the caller hears nothing, since the page is about to go. Whoever
    // declines makes it fail with 'cancel', and in the remaining cases it gets the original error.
    expect(failed.mock.calls).toEqual(reloads ? [] : [[stays ? 'cancel' : missing]])
    expect(location.hash).toBe(leaves ? '#/row' : '#/list')
  },
)

test('whoever stays is asked about all late files once, and again with the next tap only', async () => {
  document.head.insertAdjacentHTML('beforeend', '<script type="module" src="./now.js"></script>')
  const { loadLate } = await start('/list', async () => page('./now.js'))
  const load = () => loadLate(() => Promise.reject(new TypeError('No such file'))).catch(() => {})
  const tap = () => document.getElementById('list')!.click()
  mayReload = false
  tap()
  // Two files fail at once and share one question; the third load comes without a new tap and asks
  // nothing. The click on the body that mayReload makes must not count as such a tap.
  await Promise.all([load(), load()])
  await load()
  expect(questions).toBe(1)
  tap()
  await load()
  expect(questions).toBe(2)
  document.head.lastElementChild!.remove()
})

test.each([
  { saveData: false, expected: ['home', 'mine', 'list'] },
  { saveData: true, expected: ['home'] },
])('files come ahead of the tap, unless data is to be saved: $saveData', async ({ saveData, expected }) => {
  vi.stubGlobal('navigator', { ...navigator, connection: { saveData } })
  await start()
  const entry = (opens: string, height: number) => {
    const button = document.createElement('button')
    button.dataset.opens = opens
    // The size is given by hand, since the height decides here whether an entry counts as visible:
    // 0 is hidden, 40 is seen.
    button.getBoundingClientRect = () => new DOMRect(0, 0, 100, height)
    document.getElementById('app')!.append(button)
    return button
  }
  // It is not visible, so waiting alone does not load its file; the pointerdown below does, ahead
  // of the click. The foreign address is passed over.
  const hidden = entry('/list', 0)
  entry('/mine?id=1', 40)
  entry('https://elsewhere.example', 40)
  ;(await import('@/platform/ahead')).loadAheadOfTaps()
  await pass(3000)
  hidden.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  await settled()
  // "home" is there from the start itself, "mine" from the wait and "list" from the pointerdown.
  // With saveData even the pointerdown loads nothing.
  expect(loaded).toEqual(expected)
})
