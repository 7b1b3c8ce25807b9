import { useGlobalEvent } from './useGlobalEvent'
import { usePage } from './usePage'

/**
 * Loads again what a screen shows after a step that has failed: it may have been done all the same, or refused because
 * somebody else was faster. The same after one whose form was closed before the answer came. Screens below the one that
 * shows do so on the way back. `PagedList` does it by itself; what the user fills in must not be loaded over.
 */
export function useReloadInDoubt(load: () => unknown) {
  const { isShown, onShow } = usePage()
  let isDue = false
  function reload() {
    isDue = !isShown()
    if (!isDue) void load()
  }
  useGlobalEvent('stepInDoubt', reload)
  onShow(() => void (isDue && reload()))
}
