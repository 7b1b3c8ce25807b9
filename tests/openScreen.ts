import { expect, vi } from 'vitest'
import { createStandIn } from '~sandbox/server'

export interface SentRequest {
  method: string
  /** Below the base address, with its query string. */
  url: string
  body: unknown
  token: string
}

let close: (() => void) | undefined
/** How many requests of the running client the stand-in has not answered yet. What a test holds back is not waited for. */
let waiting = () => 0

// The event listeners of a client on the window end with it: the next one in the same test file starts alone.
const heard: Parameters<typeof window.removeEventListener>[] = []
const listen = window.addEventListener.bind(window)
window.addEventListener = (...listener: Parameters<typeof window.removeEventListener>) => {
  heard.push(listener)
  listen(...listener)
}

/** Ends the running client, for the next one to start on a clean page. */
export async function closeApp() {
  if (close) {
    close()
    close = undefined
    // Its last steps through the browser's history must not lead the next client astray.
    await settled()
  }
  waiting = () => 0
  // What it has put off ends with it, too: a message that closes later would find no page any more.
  const now = Date.now()
  vi.clearAllTimers()
  vi.setSystemTime(now)
  for (const listener of heard.splice(0)) window.removeEventListener(...listener)
  document.getElementById('app')?.remove()
  // Messages take themselves away when their time has come; until then nobody sees them.
  for (const message of document.body.children) (message as HTMLElement).style.display = 'none'
}

/** An empty page at an address, for the next client. */
export async function freshPage(url: string) {
  await closeApp()
  vi.resetModules()
  history.replaceState(null, '', `#${url}`)
  document.body.insertAdjacentHTML('beforeend', '<div id="app"></div>')
}
export const closeWith = (end: () => void) => void (close = end)

const { setTimeout: onTheMachine } = globalThis

/** Waits until nothing is asked of the server or loaded any more, and the page has followed. */
export async function settled() {
  const busy = () => waiting() || document.querySelector('[class*=-enter-active], [class*=-leave-active]')
  for (let quiet = 0; quiet < 3; quiet = busy() ? 0 : quiet + 1) {
    await vi.dynamicImportSettled()
    await new Promise((resolve) => onTheMachine(resolve, 5))
    vi.advanceTimersByTime(5)
  }
}

/** Lets this much of the client's time pass: nothing else does, however long the machine takes. */
export async function pass(milliseconds: number) {
  await vi.advanceTimersByTimeAsync(milliseconds)
  await settled()
}

/** Lets the client's time pass, ten seconds at most, until the check throws no more. */
export async function eventually<Result>(check: () => Result | Promise<Result>): Promise<Result> {
  for (let passed = 0; ; passed += 50) {
    await settled()
    try {
      return await check()
    } catch (failure) {
      if (passed >= 10_000) throw failure
    }
    vi.advanceTimersByTime(50)
  }
}

export type Screen = Awaited<ReturnType<typeof openScreen>>

/** Answers a request in place of the stand-in, for what that server never does; nothing to let it answer. */
type Interference = (
  request: SentRequest,
) => Response | undefined | void | Promise<Response | undefined | void>

interface Options {
  /** The demo account that is signed in; a visitor unless given. */
  as?: string
  answer?: Interference
  /** Whether the stand-in's answer to a request gets lost on its way: what was asked for has been done. */
  loses?: (request: SentRequest) => boolean
}

const visible = (element: Element): boolean => {
  for (let node: Element | null = element; node; node = node.parentElement) {
    if (node instanceof HTMLElement && node.style.display === 'none') return false
  }
  return true
}

/**
 * Starts the real client against a stand-in server of its own, at the screen of the address:
 * `const screen = await openScreen('/design/zxd/zxd?type=1', { as: 'region' })`.
 */
export async function openScreen(url: string, { as, answer, loses }: Options = {}) {
  await freshPage(url)
  const standIn = createStandIn()
  const requests: SentRequest[] = []
  let unanswered = 0
  waiting = () => unanswered

  vi.stubGlobal('fetch', async (input: string, init: RequestInit = {}) => {
    const request = new Request(new URL(input, 'http://localhost:3000'), init)
    const text = init.body instanceof FormData ? init.body : await request.clone().text()
    const sent: SentRequest = {
      method: request.method,
      url: decodeURIComponent(request.url.replace(/^.*\/prod-api/, '')),
      body: typeof text === 'string' && text ? JSON.parse(text) : text,
      token: request.headers.get('Authorization') ?? '',
    }
    requests.push(sent)
    const ownAnswer = await answer?.(sent)
    if (ownAnswer) return ownAnswer
    unanswered++
    try {
      const reply = await standIn.fetch(request)
      if (loses?.(sent)) throw new TypeError('Failed to fetch')
      return reply
    } finally {
      unanswered--
    }
  })

  async function start() {
    const { app } = await import('@/main')
    closeWith(() => app.unmount())
    await vi.waitFor(() => expect(document.querySelector('.screen')).not.toBeNull())
  }
  if (as) localStorage.setItem('App-Token', standIn.tokenOf(as))
  await start()

  const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)].filter(visible)
  const text = () =>
    all('body *')
      .flatMap((element) => [...element.childNodes])
      .filter((node) => node.nodeType === Node.TEXT_NODE)
      .map((node) => node.textContent!.trim())
      .filter(Boolean)
      .join(' ')

  function find(label: string): HTMLElement {
    const named = all('button, a, [role], .van-cell, label, p, span, div, h1, h2, h3, img').filter(
      (element) => element.textContent?.trim() === label || element.getAttribute('aria-label') === label,
    )
    const found =
      named.find((element) => element.matches('button, a, [role=tab], [role=button]')) ?? named.at(-1)
    if (!found) throw new Error(`"${label}" is not on the screen, which reads: ${text()}`)
    return found
  }

  const changes = () =>
    requests.filter(({ method }) => method !== 'GET').map(({ url, body }) => ({ url, body }))
  const field = (label: string) =>
    all('.van-field').find((one) => one.querySelector('.van-field__label')?.textContent === label)!

  return {
    requests,
    /** What was sent to change something, in its order. */
    changes,
    /** What of it went to this address. */
    sentTo: (address: string) => changes().flatMap(({ url, body }) => (url === address ? [body] : [])),
    settled,
    pass,
    text,
    /** The message that came up last. */
    message: () => [...document.querySelectorAll('.van-toast')].at(-1)?.textContent,
    all,
    find,
    /** The field of a form under this label. */
    field,
    title: () => document.title,
    url: () => decodeURIComponent(location.hash.slice(1)),
    /** Taps the button, link or other element that reads so. */
    async tap(label: string) {
      find(label).click()
      await settled()
    },
    /** Taps a button in the first row that tells of this record. */
    async tapIn(record: string, button: string) {
      const row = all('.row, article').find(({ textContent }) => textContent.includes(record))
      const found = [...(row?.querySelectorAll('button') ?? [])].find(
        ({ textContent }) => textContent.trim() === button,
      )
      if (!found) throw new Error(`"${button}" is not offered: ${row?.textContent ?? `no ${record}`}`)
      found.click()
      await settled()
    },
    /** Opens the picker of a field and takes the named entry, or else what it offers first. */
    async choose(label: string, entry?: string) {
      field(label).click()
      await settled()
      if (entry) find(entry).click()
      await settled()
      all('.van-picker__confirm')[0]!.click()
      await vi.waitFor(() => expect(all('.van-picker')).toEqual([]))
    },
    /** Types into the field with this label or placeholder. */
    async fill(label: string, value: string) {
      const inputs = all('input, textarea') as HTMLInputElement[]
      const input = inputs.find(
        (one) => one.placeholder === label || one.closest('.van-field')?.textContent?.includes(label),
      )
      if (!input) throw new Error(`No field "${label}" on the screen, which reads: ${text()}`)
      input.value = value
      input.dispatchEvent(new Event('input', { bubbles: true }))
      await settled()
    },
    /** Chooses files in the picker that the last tap has opened. */
    async pick(...files: (File | string)[]) {
      const picker = document.querySelector<HTMLInputElement>('input[type=file]')!
      const picked = files.map((file) => (typeof file === 'string' ? new File(['x'], file) : file))
      vi.spyOn(picker, 'files', 'get').mockReturnValue(picked as unknown as FileList)
      picker.dispatchEvent(new Event('change'))
      await settled()
    },
    /** Taps what asks for files, and picks these. */
    async attach(button: string, ...files: (File | string)[]) {
      await this.tap(button)
      await this.pick(...files)
    },
    /** Starts the client anew with what it has stored, at the same server; signed in anew where an account is given. */
    async restart(url: string, account?: string) {
      await freshPage(url)
      if (account) localStorage.setItem('App-Token', standIn.tokenOf(account))
      waiting = () => unanswered
      await start()
      await settled()
    },
    /** The phone's back key. */
    async back() {
      history.back()
      await settled()
    },
  }
}
