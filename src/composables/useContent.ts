import { heardWhile, stillHere } from '@/utils/heard'
import { warnUnlessReported } from '@/utils/reported'
import { gone } from './recordOf'
import { overtaken, useLatest } from './useLatest'

export interface Content<Value> {
  /** Stays through a reload until the new answer is there, and for good where none comes. Nothing once it is gone. */
  value?: Value
  loading: boolean
  /** Whether the last load has failed. Its message has been shown. */
  failed: boolean
  load(): Promise<void>
}

/**
 * Something that a screen loads on opening, and anew with `load()`. Late answers of earlier loads are dropped. Shown by
 * `<Loaded :content="…">`, which offers the retry.
 */
export function useContent<Value>(fetch: () => Promise<Value>) {
  const isHere = stillHere()
  const latest = useLatest()
  let newest: Promise<void> | undefined
  const content = reactive({
    value: undefined as Value | undefined,
    loading: false,
    failed: false,
    load: () => (newest = load()),
  }) as Content<Value>

  async function load(): Promise<void> {
    content.loading = true
    content.failed = false
    try {
      content.value = await latest(heardWhile(isHere, fetch))
    } catch (failure) {
      // Whoever waits for an overtaken load goes on with what the newest one brings.
      if (failure === overtaken) return newest
      warnUnlessReported(failure)
      if (failure === gone) content.value = undefined
      else content.failed = true
    }
    content.loading = false
  }
  void content.load()
  return content
}
