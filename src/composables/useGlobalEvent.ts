import { onScopeDispose } from 'vue'
import { listen, type GlobalEvents } from '@/platform/events'

/** Hears a global event for as long as the component lives. */
export function useGlobalEvent<Name extends keyof GlobalEvents>(
  name: Name,
  listener: (value: GlobalEvents[Name]) => void,
) {
  onScopeDispose(listen(name, listener))
}
