import { isReported } from '@/utils/reported'
import { overtaken, useLatest } from './useLatest'

export interface Content<Value> {
  /** Stays through a reload until the new answer is there, and for good where none comes. */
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
  const latest = useLatest()
  const content = reactive({
    value: undefined as Value | undefined,
    loading: false,
    failed: false,
    async load() {
      content.loading = true
      content.failed = false
      try {
        content.value = await latest(fetch())
      } catch (failure) {
        if (failure === overtaken) return
        if (!isReported(failure)) console.warn(failure)
        content.failed = true
      }
      content.loading = false
    },
  }) as Content<Value>
  void content.load()
  return content
}
