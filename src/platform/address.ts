/** The address bar and the browser's back and forward keys: one entry a screen, each knowing its depth. */

export interface Place {
  url: string
  /** How many steps back lie below this place; unknown for an address that was typed or followed by hand. */
  depth?: number
}

const here = (): Place => ({
  url: history.state?.url ?? location.hash.slice(1),
  depth: history.state?.depth,
})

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
      const entry = [{ url, depth }, '', `#${url}`] as const
      if (depth > from) history.pushState(...entry)
      else history.replaceState(...entry)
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
      const isBrace = Boolean(history.state?.isBrace)
      if (isBrace === wanted()) return
      if (isBrace) await moveDownTo(0)
      else if (here().depth === 0) history.pushState({ ...here(), depth: 1, isBrace: true }, '')
    }),

  /**
   * A page that was left while it was braced has its entry still. What lies below it is uncertain: an entry that comes
   * while the page already reloads takes the place of the one below. So the back key rather needs one press more.
   */
  unbrace() {
    if (history.state?.isBrace) address.adopt(0)
  },

  /** Gives the depth to an address that came in by hand. */
  adopt(depth: number) {
    history.replaceState({ url: here().url, depth }, '')
  },

  /** Hears every move that the user makes with the keys of the phone or browser, or by typing an address. */
  watch(listener: typeof onMove) {
    onMove = listener
  },
}

window.addEventListener('popstate', ({ state }) => {
  // Once an iframe has navigated, iPhones leave the state of the entry above in place of this one's.
  if (history.state?.depth !== state?.depth) history.replaceState(state, '')
  const own = arrived
  arrived = undefined
  if (own) own()
  // The forward key has found an entry that is needed no more.
  else if (history.state?.isBrace) void address.backTo(0).then(onMove)
  else onMove(here())
})
