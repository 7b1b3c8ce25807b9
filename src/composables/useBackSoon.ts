import { onScopeDispose } from 'vue'
import { usePage } from './usePage'

const readingTime = 1000

/** The way out of a screen whose step has gone through: `toast('…')`, then `await backSoon()`, once it could be read. */
export function useBackSoon() {
  const { close } = usePage()
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return () =>
    new Promise<void>((resolve) => {
      timer = setTimeout(() => resolve(close()), readingTime)
    })
}
