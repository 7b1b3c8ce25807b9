import { usePage } from './usePage'

const readingTime = 1000

/** The way out of a screen whose step has gone through: `toast('…')`, then `await backSoon()`, once it could be read. */
export function useBackSoon() {
  const { close } = usePage()
  return async function backSoon() {
    await new Promise((resolve) => setTimeout(resolve, readingTime))
    await close()
  }
}
