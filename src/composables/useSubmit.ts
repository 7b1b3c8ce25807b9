import { onScopeDispose, ref } from 'vue'
import { emit } from '@/platform/events'
import { toast } from '@/platform/feedback'
import { changes } from '@/utils/request'

/**
 * A submission that runs once: further taps are ignored until it has ended, and after a failure it can be sent
 * again. Who taps for something else meanwhile, by other `values`, is told so. `every` throttles: it also ignores taps
 * for the same within that many milliseconds after the last run.
 * Template: `<van-button :loading="save.pending" @click="save()">`.
 */
export function useSubmit<Arguments extends unknown[], Answer>(
  send: (...values: Arguments) => Promise<Answer>,
  { every = 0 } = {},
) {
  const pending = ref(false)
  let running: unknown[] = []
  let last = -Infinity
  /** How many answers had come when what waits for them closed: of later ones it tells nobody. */
  let heard = Infinity
  onScopeDispose(() => (heard = changes.answered), true)

  async function submit(...values: Arguments): Promise<Answer | undefined> {
    const isSame = values.every((value, index) => value === running[index])
    if (pending.value) {
      if (!isSame) toast('上一项尚未完成，请稍后再试')
      return
    }
    if (isSame && performance.now() - last < every) return
    pending.value = true
    running = values
    last = performance.now()
    const before = changes.sent
    let isKnown = false
    try {
      const answer = await send(...values)
      isKnown = changes.answered <= heard
      return answer
    } finally {
      pending.value = false
      if (!isKnown && changes.sent > before) emit('stepInDoubt', undefined)
    }
  }

  return Object.defineProperty(submit, 'pending', { get: () => pending.value }) as typeof submit & {
    readonly pending: boolean
  }
}
