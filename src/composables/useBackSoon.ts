import { onScopeDispose } from 'vue'
import { navigateBack } from '@/platform/navigation'
import { usePage } from './usePage'

/**
 * The way out of a screen whose step has gone through: `toast('…')`, then `await backSoon()`, once it could be read.
 * Where it leads elsewhere than back: `backSoon(() => $tab.redirectTo('…'))`. Whoever has left by then stays there.
 */
export function useBackSoon(delay = 1000) {
  const { isShown } = usePage()
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))

  return async (wayOn: () => unknown = navigateBack) => {
    await new Promise((resolve) => (timer = setTimeout(resolve, delay)))
    if (isShown()) await wayOn()
  }
}
