import { ref } from 'vue'

/**
 * A submission that runs once: further taps are ignored until it has ended, and after a failure it can be sent
 * again. `every` throttles: it also ignores taps within that many milliseconds after the last run.
 * Template: `<van-button :loading="save.pending" @click="save()">`.
 */
export function useSubmit<Arguments extends unknown[], Answer>(
  send: (...values: Arguments) => Promise<Answer>,
  { every = 0 } = {},
) {
  const pending = ref(false)
  let last = -Infinity

  async function submit(...values: Arguments): Promise<Answer | undefined> {
    if (pending.value || performance.now() - last < every) return
    pending.value = true
    last = performance.now()
    try {
      return await send(...values)
    } finally {
      pending.value = false
    }
  }

  return Object.defineProperty(submit, 'pending', { get: () => pending.value }) as typeof submit & {
    readonly pending: boolean
  }
}
