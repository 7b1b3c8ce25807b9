import { ref } from 'vue'
import { emit } from '@/platform/events'
import { toast } from '@/platform/feedback'
import { changesSent } from '@/utils/request'

/**
 * A submission that runs once: further taps are ignored until it has ended, and after a failure it can be sent
 * again. Who taps for something else meanwhile, by other `values`, is told so. `every` throttles: it also ignores taps
 * within that many milliseconds after the last run.
 * Template: `<van-button :loading="save.pending" @click="save()">`.
 */
export function useSubmit<Arguments extends unknown[], Answer>(
  send: (...values: Arguments) => Promise<Answer>,
  { every = 0 } = {},
) {
  const pending = ref(false)
  let running: unknown[] = []
  let last = -Infinity

  async function submit(...values: Arguments): Promise<Answer | undefined> {
    if (pending.value) {
      const isSame = values.every((value, index) => value === running[index])
      if (!isSame) toast('上一项尚未完成，请稍后再试')
      return
    }
    if (performance.now() - last < every) return
    pending.value = true
    running = values
    last = performance.now()
    const before = changesSent()
    try {
      return await send(...values)
    } catch (failure) {
      if (changesSent() > before) emit('stepInDoubt', undefined)
      throw failure
    } finally {
      pending.value = false
    }
  }

  return Object.defineProperty(submit, 'pending', { get: () => pending.value }) as typeof submit & {
    readonly pending: boolean
  }
}
