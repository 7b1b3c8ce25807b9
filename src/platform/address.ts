/** The address bar and the browser's back and forward keys: one entry a screen, each knowing its depth. */

export interface Place {
  url: string
  /** How many steps back lie below this place; unknown for an address that was typed or followed by hand. */
  depth?: number
}

/** Of the current entry. Once an iframe has navigated, `history` on iPhones answers that of the entry above. */
let state: (Place & { isBrace?: true }) | null = history.state

function write(how: 'pushState' | 'replaceState', next: Place & { isBrace?: true }, url?: string) {
  state = next
  history[how](next, '', url)
}

const here = (): Place => ({ url: state?.url ?? location.hash.slice(1), depth: state?.depth })

/** Set while a move of our own is on its way. */
let arrived: (() => void) | undefined
let onMove: (place: Place) => void = () => {}

/** Pages followed in an iframe have history entries of their own; stepping over one fires no `popstate` here. */
const untoldAfter = () => (document.querySelector('iframe') ? 200 : 1000)

const step = (steps: number) =>
  new Promise<void>((resolve) => {
    arrived = resolve
    history.go(steps)
    setTimeout(resolve, untoldAfter())
  })

async function moveDownTo(depth: number) {
  const above = () => (here().depth ?? 0) - depth
  for (let tries = history.length; above() > 0 && tries > 0; tries--) await step(-above())
  arrived = undefined
}

// The browser moves in its own time, so the moves wait for each other.
let moves: Promise<unknown> = Promise.resolve()
const inTurn = <Result>(work: () => Promise<Result>) => {
  const result = moves.then(work)
  // One that fails does not hold up those after it.
  moves = result.catch(() => {})
  return result
}

export const address = {
  current: here,

  /** Shows the address at the depth: above the current entry, in its place, or in place of one below it. */
  show: (url: string, depth: number) =>
    inTurn(async () => {
      const from = here().depth ?? 0
      await moveDownTo(depth)
      write(depth > from ? 'pushState' : 'replaceState', { url, depth }, `#${url}`)
    }),

  /** Goes down to the depth and answers the place found there. */
  backTo: (depth: number) =>
    inTurn(async () => {
      await moveDownTo(depth)
      return here()
    }),

  /**
   * From the first entry the back key leaves the app. While the screen there wants that key for itself, one more
   * entry above it keeps the app open.
   */
  brace: (wanted: () => boolean) =>
    inTurn(async () => {
      const isBrace = Boolean(state?.isBrace)
      if (isBrace === wanted()) return
      if (isBrace) await moveDownTo(0)
      else if (here().depth === 0) write('pushState', { ...here(), depth: 1, isBrace: true })
    }),

  /** Gives the depth to an address that came in by hand. */
  adopt(depth: number) {
    write('replaceState', { url: here().url, depth })
  },

  /** Hears every move that the user makes with the keys of the phone or browser, or by typing an address. */
  watch(listener: typeof onMove) {
    onMove = listener
  },
}

window.addEventListener('popstate', (event) => {
  state = event.state
  const own = arrived
  arrived = undefined
  if (own) own()
  // The forward key has found an entry that is needed no more.
  else if (state?.isBrace) void address.backTo(0).then(onMove)
  else onMove(here())
})
