import { computed, markRaw, reactive, shallowReactive, type Component } from 'vue'
import { address, type Place } from './address'
import { deployedBuild } from './deployment'
import { endBusy, noNetwork, notLoaded, toast } from './feedback'

/** One row of the page registry. */
export interface Page {
  title: string
  /** Position in the tab bar. A tab screen opens by switching to it and lives until the next relaunch. */
  tab?: number
  pullDownRefresh?: true
  disableScroll?: true
  /** The screen file, where it is not the route's own: one screen in several variants. */
  screen?: string
  /** What makes this route its variant of that screen. */
  props?: Record<string, unknown>
}

export type Query = Readonly<Record<string, string | undefined>>

/** What a screen wants to hear from the frame; see `usePage`. */
interface Hooks {
  /** The screen is on top; `first` only before it has ever been left. */
  show: (first: boolean) => void
  hide: () => void
  pullDown: () => unknown
}

/** A live screen: it keeps its state until it is closed. */
export interface Screen {
  readonly id: number
  readonly url: string
  readonly route: string
  readonly query: Query
  readonly page: Page
  readonly component: Component
  /** How many steps back lie below this screen. */
  readonly depth: number
  title: string
  /** The screen stands in the page; it may have been left before that. */
  mounted: boolean
  shown: boolean
  hooks: { [Name in keyof Hooks]: Set<Hooks[Name]> }
  /** What the back key does instead of leaving the screen; the last one has it. */
  backKey: (() => void)[]
}

export type Motion = 'none' | 'open' | 'back'

interface Frame {
  pages: Record<string, Page>
  /** The component of a screen file; nothing when there is none. */
  load(screen: string): Promise<Component | undefined> | undefined
  /** Asks the user whether the page may be loaded anew: what they have not sent is lost with it. */
  mayReload?(): Promise<boolean>
}

/** Answers an address to relaunch in place of the wanted one, or nothing to let it open. */
type Interceptor = (url: string) => string | undefined

/** The address of a screen with its parameters, whatever characters they hold. */
export function pageUrl(route: string, query: Record<string, unknown> = {}): string {
  const parts = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
  return parts.length ? `${route}${route.includes('?') ? '&' : '?'}${parts.join('&')}` : route
}

export const routeOf = (url: string) => url.split('?', 1)[0]!

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

export function queryOf(url: string): Query {
  const start = url.indexOf('?')
  const query: Record<string, string> = {}
  if (start < 0) return query
  for (const part of url.slice(start + 1).split('&')) {
    if (!part) continue
    const [name = '', ...value] = part.split('=')
    query[decode(name)] = decode(value.join('='))
  }
  return query
}

let frame: Frame
let entry: string
let lastId = 0
/** Counts the requests to go somewhere: an older one that still loads its screen gives way to a newer one. */
let turn = 0
/** Each ends a wait whose answer the user does not want any more, and holds the tap that it began with. */
const waits = new Map<() => void, Event | undefined>()
const endWaits = () => waits.forEach((_, giveUp) => giveUp())
/** Whoever has opened a popup since has gone elsewhere, too. One that opens by itself ends nothing. */
const endEarlierWaits = () => waits.forEach((tap, giveUp) => tap !== lastTap && giveUp())

function nextTurn(): number {
  endWaits()
  return ++turn
}

const interceptors: Interceptor[] = []

const screens = shallowReactive<Screen[]>([])
const state = shallowReactive<{ top?: Screen; motion: Motion; waiting: boolean }>({
  motion: 'none',
  waiting: false,
})

/** The live screens, the one that shows and how it came to show, and whether the user waits for another. */
export const navigation = {
  screens,
  top: computed(() => state.top),
  motion: computed(() => state.motion),
  waiting: computed(() => state.waiting),
}

const pageOf = (url: string): Page | undefined => frame.pages[routeOf(url).slice(1)]
export const isTab = (url: string) => pageOf(url)?.tab !== undefined
const intercepted = (url: string) =>
  interceptors.map((intercept) => intercept(url)).find((other) => other !== undefined)

/**
 * Waits for what is needed before a screen can open, and lets the user see it. Answers nothing once the user has gone
 * elsewhere or is on the way.
 */
export async function waitFor<Answer>(work: Promise<Answer>): Promise<{ answer: Answer } | undefined> {
  let giveUp = () => {}
  const givenUp = new Promise<undefined>((resolve) => (giveUp = () => resolve(undefined)))
  waits.set(giveUp, lastTap)
  state.waiting = true
  try {
    return await Promise.race([work.then((answer) => ({ answer })), givenUp])
  } finally {
    waits.delete(giveUp)
    // Not before the next wait could begin, such as that for the screen which shows the answer.
    setTimeout(() => (state.waiting = waits.size > 0))
  }
}

const load = (page: Page, url: string) => frame.load(page.screen ?? routeOf(url).slice(1))

/** Has the files of a screen at hand before it opens. One that does not come is asked for again with the tap. */
export async function loadAhead(url: string) {
  const page = pageOf(url)
  if (page) await load(page, url)?.catch(() => {})
}

/** What files fail with when the server can be reached and still they do not come. */
class Missing extends Error {}

/** Screens that a new start has not brought either: one more would not help. */
const lost = new Set<Page>()

/**
 * Files that do not come are asked for once more when the server answers: it may have been out of reach for a moment.
 * But older browsers remember a file that has failed once, and never ask for it again before the page is loaded anew.
 */
async function loadAtLast<Files>(loadFiles: () => Files): Promise<Awaited<Files>> {
  try {
    return await loadFiles()
  } catch (failure) {
    const build = await deployedBuild()
    if (!build) throw failure
    try {
      if (build === 'this') return await loadFiles()
    } catch {
      // The same as before.
    }
    // Older browsers do not take the cause as an option.
    throw Object.assign(new Missing(), { cause: failure })
  }
}

/** The user's last tap, until it has led to the question for a new start. */
let lastTap: Event | undefined
window.addEventListener('click', (tap) => (lastTap = tap), { capture: true })

/** Reloads the page on the wanted screen if the user agrees; those below it open on the way back. */
async function startAnew(url: string, depth: number): Promise<undefined> {
  // A busy text would take the taps from the question.
  endBusy()
  lastTap = undefined
  const agreed = await frame.mayReload?.()
  // The answer was a tap, too.
  lastTap = undefined
  if (!agreed) return
  await address.show(url, depth)
  location.reload()
  return new Promise(() => {})
}

/**
 * For a file that comes later than its screen: `await loadLate(() => import('./pdf'))`. Where only a new start can
 * bring it, the user is asked for one, once for each tap. `background` tells that nobody has tapped for the file.
 */
export async function loadLate<Module>(
  loadFile: () => Promise<Module>,
  { background = false } = {},
): Promise<Module> {
  const screen = state.top
  const tap = lastTap
  try {
    return await loadAtLast(loadFile)
  } catch (failure) {
    if (!(failure instanceof Missing)) throw failure
    if (background || !tap || !screen || screen !== state.top) throw failure.cause
    // Whoever has tapped something else meanwhile is not held up.
    if (tap === lastTap) await startAnew(screen.url, screen.depth)
    throw 'cancel'
  }
}

async function createScreen(url: string, depth: number): Promise<Screen | undefined> {
  const route = routeOf(url).slice(1)
  const page = url.startsWith('/') ? pageOf(url) : undefined
  try {
    const loaded = await waitFor(Promise.resolve(page && loadAtLast(() => load(page, url))))
    if (!loaded) return
    if (!page || !loaded.answer) {
      toast('页面不存在')
      return
    }
    return reactive<Screen>({
      id: ++lastId,
      url,
      route,
      query: queryOf(url),
      page,
      component: markRaw(loaded.answer),
      depth,
      title: page.title,
      mounted: false,
      shown: false,
      hooks: markRaw({ show: new Set(), hide: new Set(), pullDown: new Set() }),
      backKey: markRaw([]),
    })
  } catch (failure) {
    const isMissing = failure instanceof Missing
    if (page && isMissing) {
      // Without a screen the client has just started.
      if (state.top && !lost.has(page)) return startAnew(url, depth)
      lost.add(page)
    }
    console.warn(`The screen ${route} could not be loaded`, failure)
    toast(isMissing ? notLoaded : noNetwork)
  }
}

function announce(screen: Screen) {
  if (state.top !== screen || !screen.mounted) return
  const first = !screen.shown
  screen.shown = true
  for (const hook of [...screen.hooks.show]) hook(first)
}

/** The frame calls this once the screen stands in the page. */
export function screenMounted(screen: Screen) {
  screen.mounted = true
  announce(screen)
}

function show(screen: Screen, motion: Motion, closes: (other: Screen) => boolean) {
  const left = state.top
  // A live screen keeps its place in the page: moving it would lose its scroll position.
  const kept = screens.filter((other) => other === screen || !closes(other))
  if (!kept.includes(screen)) kept.push(screen)
  screens.splice(0, screens.length, ...kept)
  if (left === screen) return
  state.motion = motion
  state.top = screen
  endWaits()
  endBusy()
  for (const hook of [...(left?.hooks.hide ?? [])]) hook()
  announce(screen)
}

/** Tab screens stay; of the others, those at or above the depth make room. */
const above = (depth: number) => (other: Screen) => other.page.tab === undefined && other.depth >= depth
const all = () => true

async function go(
  way: 'navigateTo' | 'redirectTo' | 'reLaunch' | 'switchTab',
  url: string,
): Promise<boolean> {
  const instead = intercepted(url)
  if (instead !== undefined) {
    way = 'reLaunch'
    url = instead
  }
  if (isTab(url) ? way === 'navigateTo' || way === 'redirectTo' : way === 'switchTab') {
    console.warn(`${way} does not open ${url}: it is ${isTab(url) ? 'a' : 'no'} tab screen`)
    return false
  }
  const mine = nextTurn()
  const current = state.top?.depth ?? 0
  const depth = way === 'navigateTo' ? current + 1 : way === 'redirectTo' ? current : 0
  const live = way === 'switchTab' && screens.find((screen) => screen.route === routeOf(url).slice(1))
  const screen = live || (await createScreen(url, depth))
  if (!screen || mine !== turn) return false
  show(screen, way === 'navigateTo' ? 'open' : 'none', way === 'reLaunch' ? all : above(depth))
  await address.show(screen.url, depth)
  await brace()
  return true
}

/**
 * Each answers whether the wanted screen has opened, and none of them fails: the user has been told why, or the console
 * where a tab screen was asked for in the wrong way.
 */
export const navigateTo = (url: string, query?: Record<string, unknown>) =>
  go('navigateTo', pageUrl(url, query))
export const redirectTo = (url: string, query?: Record<string, unknown>) =>
  go('redirectTo', pageUrl(url, query))
export const reLaunch = (url: string) => go('reLaunch', url)
export const switchTab = (url: string) => go('switchTab', url)

/**
 * One or more steps back, at most to the first screen; from a screen that was opened by its address, to the entry
 * screen.
 */
export async function navigateBack(steps = 1) {
  const top = state.top
  if (!top) return
  if (top.depth > 0) {
    const mine = nextTurn()
    const place = await address.backTo(Math.max(0, top.depth - steps))
    if (mine === turn) await arrive(place)
  } else if (top.page.tab === undefined) await reLaunch(entry)
}

/** The back key: an open popup or the screen itself may want it before the way back does. */
export async function pressBack() {
  if (!backKeyTaken()) await navigateBack()
}

function backKeyTaken(): boolean {
  const act = state.top?.backKey.at(-1)
  act?.()
  return Boolean(act)
}

/** Gives the back key on a screen something else to do, until the answered function is called. */
export function takeBackKey(screen: Screen, act: () => void): () => void {
  screen.backKey.push(act)
  endEarlierWaits()
  void brace()
  return () => {
    screen.backKey.splice(screen.backKey.indexOf(act), 1)
    void brace()
  }
}

/**
 * For what stands over everything but belongs to the screen on top: the back key and leaving the screen dismiss it,
 * until the answered function is called.
 */
export function belongToScreen(dismiss: () => void): () => void {
  const screen = state.top
  if (!screen) return () => {}
  const giveBackKey = takeBackKey(screen, dismiss)
  screen.hooks.hide.add(dismiss)
  return () => {
    giveBackKey()
    screen.hooks.hide.delete(dismiss)
  }
}

const brace = () => address.brace(() => state.top?.depth === 0 && state.top.backKey.length > 0)

/** Shows the screen of a place that the address bar has moved to, and makes it anew where it is gone. */
async function arrive({ url, depth = 0 }: Place) {
  const mine = nextTurn()
  const instead = intercepted(url)
  if (instead !== undefined) return void (await reLaunch(instead))
  const left = state.top
  const live = screens.find((screen) => screen.url === url && screen.depth === depth)
  const screen = live ?? (await createScreen(url, depth))
  if (mine !== turn) return
  if (screen) show(screen, live ? 'back' : 'none', above(depth))
  else if (left) await address.show(left.url, left.depth)
  else await reLaunch(entry)
  await brace()
}

/** The user has moved the address bar, with a key of the phone or browser or by hand. */
async function follow({ url, depth }: Place) {
  nextTurn()
  const top = state.top
  if (depth === undefined) {
    depth = (top?.depth ?? -1) + 1
    address.adopt(depth)
    if (isTab(url)) return void (await switchTab(url))
  } else if (top && depth <= top.depth && backKeyTaken()) {
    // Unless it has led elsewhere, which shows its own address.
    if (state.top === top) await address.show(top.url, top.depth)
    return void (await brace())
  }
  await arrive({ url, depth })
}

/** Every address that is about to open is shown to the interceptors first. */
export function interceptNavigation(interceptor: Interceptor) {
  interceptors.push(interceptor)
}

/** Opens the screen that the address bar names, or the entry screen. */
export async function startNavigation(options: Frame) {
  frame = options
  entry = `/${Object.keys(options.pages)[0]}`
  address.watch((place) => void follow(place))
  address.unbrace()
  const { url, depth = 0 } = address.current()
  address.adopt(depth)
  if (url.length > 1) await arrive({ url, depth })
  else await reLaunch(entry)
  // Without a screen there is nothing to tap: the app tries again by itself.
  if (!state.top) setTimeout(() => void startNavigation(options), 3000)
}
