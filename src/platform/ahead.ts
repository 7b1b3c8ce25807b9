import { watch } from 'vue'
import { loadAhead, navigation } from './navigation'

/**
 * A screen's first opening waits for its files. So they come when the finger goes down, and those of the entries in
 * sight once the phone has rested. An entry names its screen in `data-opens`.
 */

const restAfter = 1000

const inSight = (entry: Element) => {
  const { top, bottom, height } = entry.getBoundingClientRect()
  return height > 0 && bottom > 0 && top < innerHeight
}

const load = (entry: Element | null) => loadAhead(entry?.getAttribute('data-opens') ?? '')

/** iPhones do not tell when they are idle. */
const idle = () =>
  new Promise<unknown>((resolve) => (window.requestIdleCallback ?? ((act) => setTimeout(act, 100)))(resolve))

let rest: ReturnType<typeof setTimeout> | undefined

async function loadInSight() {
  const mine = rest
  for (const entry of document.querySelectorAll('[data-opens]')) {
    await idle()
    if (mine !== rest) return
    if (inSight(entry)) await load(entry)
  }
}

function restart() {
  clearTimeout(rest)
  rest = setTimeout(() => void loadInSight(), restAfter)
}

/** Never with the browser's data saver on: not all that is loaded is opened. */
export function loadAheadOfTaps() {
  if ((navigator as { connection?: { saveData?: boolean } }).connection?.saveData) return
  window.addEventListener('pointerdown', ({ target }) => {
    void load((target as Element).closest('[data-opens]'))
  })
  for (const move of ['pointerup', 'pointercancel', 'scroll']) {
    window.addEventListener(move, restart, { capture: true, passive: true })
  }
  watch(navigation.top, restart, { immediate: true })
  // What the screen itself still asks for goes first.
  new PerformanceObserver((list) => {
    const loaded = list.getEntries() as PerformanceResourceTiming[]
    if (loaded.some(({ initiatorType }) => /^(img|fetch)$/.test(initiatorType))) restart()
  }).observe({ type: 'resource' })
}
