import { createPinia } from 'pinia'
import { createApp, h, onUnmounted, ref } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Page } from '@/platform/navigation'
import { closeWith, freshPage } from '../openScreen'

let log: string[]
let usePage: typeof import('@/composables/usePage').usePage

/** A screen that tells what happens to it and counts its taps. */
function screenOf(name: string) {
  return {
    setup() {
      const taps = ref(0)
      const page = usePage()
      page.onShow((first) => log.push(`${name} ${first ? 'opened' : 'shown again'}`))
      page.onHide(() => log.push(`${name} hidden`))
      onUnmounted(() => log.push(`${name} closed`))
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

const pages: Record<string, Page> = {
  home: { title: 'Home', tab: 0 },
  mine: { title: 'Mine', tab: 11 },
  list: { title: 'List' },
  row: { title: 'Row' },
  ask: { title: 'Ask' },
  planned: { title: 'No file yet' },
}

async function start(url = '') {
  freshPage(url)
  vi.stubGlobal('fetch', async () => Response.json({ code: 401 }))
  const navigation = await import('@/platform/navigation')
  ;({ usePage } = await import('@/composables/usePage'))
  const { default: App } = await import('@/App.vue')
  const app = createApp(App).use(createPinia())
  app.mount('#app')
  closeWith(() => app.unmount())
  await navigation.startNavigation({
    pages,
    load: (screen) => (screen === 'planned' ? undefined : Promise.resolve(screenOf(screen))),
  })
  return navigation
}

const settled = () => new Promise((resolve) => setTimeout(resolve, 60))
const top = () => document.querySelector<HTMLElement>('.screen:not([style*="none"]) button[id]')?.textContent
const toast = () => [...document.querySelectorAll('.van-toast')].at(-1)?.textContent

beforeEach(() => {
  log = []
})

test('a stack of live screens: going back finds the screen as it was left', async () => {
  const { navigateTo, navigateBack } = await start()
  expect(top()).toBe('home 0 {}')
  expect(location.hash).toBe('#/home')

  await navigateTo('/list')
  document.getElementById('list')!.click()
  await navigateTo('/row', { id: 7 })
  await settled()
  expect([top(), location.hash]).toEqual(['row 0 {"id":"7"}', '#/row?id=7'])

  history.back()
  await settled()
  expect([top(), location.hash]).toEqual(['list 1 {}', '#/list'])
  await navigateBack()
  await settled()
  expect(top()).toBe('home 0 {}')
  expect(log).toEqual([
    ...['home opened', 'home hidden', 'list opened', 'list hidden', 'row opened'],
    ...['row hidden', 'list shown again', 'row closed', 'list hidden', 'home shown again', 'list closed'],
  ])
})

test('tab screens live until the next relaunch', async () => {
  const { navigateTo, reLaunch, switchTab, navigation } = await start()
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
  expect(navigation.screens.map(({ route }) => route)).toEqual(['mine'])
})

test('whatever a value holds survives the address, and a reload', async () => {
  const value = 'a&b=c#d%20 100% 上海+?/'
  const { navigateTo } = await start()
  await navigateTo('/row', { value })
  await settled()
  expect(top()).toBe(`row 0 ${JSON.stringify({ value })}`)

  const { pathname, hash } = location
  expect(pathname).toBe('/')
  await start(hash.slice(1))
  await settled()
  expect(top()).toBe(`row 0 ${JSON.stringify({ value })}`)
})

test('what cannot open says so and leaves the screen as it is', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const { navigateTo, redirectTo, switchTab } = await start()
  for (const url of ['/nowhere', '/planned', 'list', 'https://elsewhere.example/', 'javascript:alert(1)']) {
    expect(await navigateTo(url)).toBe(false)
    expect(toast()).toBe('页面不存在')
  }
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
  await pressBack()
  expect(top()).toBe('ask 0 {}')
  await navigateBack()
  await settled()
  expect(top()).toBe('home 0 {}')
})

test('the back key answers an open question, and leaves the app only from a tab screen without one', async () => {
  await start()
  const { showConfirm } = await import('@/platform/feedback')
  const leaving = () => !history.state.isBrace
  expect(leaving()).toBe(true)
  const answer = showConfirm('?')
  await vi.waitUntil(() => !leaving())
  history.back()
  expect(await answer).toEqual({ confirm: false })
  await settled()
  expect([top(), leaving()]).toEqual(['home 0 {}', true])
})

test('two taps on the way back lead back once, and a newer wish wins', async () => {
  const { navigateTo, navigateBack, switchTab } = await start()
  await navigateTo('/list')
  await navigateTo('/row')
  await Promise.all([navigateBack(), navigateBack()])
  await settled()
  expect([top(), location.hash]).toEqual(['list 0 {}', '#/list'])
  await Promise.all([navigateBack(), switchTab('/mine')])
  await settled()
  expect([top(), location.hash]).toEqual(['mine 0 {}', '#/mine'])
})

test('a screen opened by its address is found again, and leads back to the entry screen', async () => {
  const { navigateTo, navigateBack, navigation } = await start('/row?id=1')
  expect(top()).toBe('row 0 {"id":"1"}')
  await navigateTo('/list')
  history.back()
  await settled()
  expect([top(), navigation.screens.length]).toEqual(['row 0 {"id":"1"}', 1])
  await navigateBack()
  await settled()
  expect([top(), location.hash]).toEqual(['home 0 {}', '#/home'])
})

test('of two quick taps one opens, and an interceptor has the last word', async () => {
  const { navigateTo, interceptNavigation, navigation } = await start()
  await Promise.all([navigateTo('/row', { id: 1 }), navigateTo('/row', { id: 2 })])
  expect(navigation.screens.map(({ url }) => url)).toEqual(['/home', '/row?id=2'])

  interceptNavigation((url) => (url === '/list' ? '/mine' : undefined))
  await navigateTo('/list')
  expect(navigation.screens.map(({ url }) => url)).toEqual(['/mine'])
})
