/**
 * One part of the home screen, each loading and failing by itself. A refresh leaves what stands until the new answer
 * is there, and for good where none comes.
 */
export function useContent<Value>(fetch: () => Promise<Value>) {
  const latest = useLatest()
  const content = reactive({
    value: undefined as Value | undefined,
    failed: false,
    async load() {
      content.failed = false
      try {
        content.value = await latest(fetch())
      } catch {
        // The message has been shown.
        content.failed = content.value === undefined
      }
    },
  }) as { value?: Value; failed: boolean; load(): Promise<void> }
  return content
}

export type Content<Value> = ReturnType<typeof useContent<Value>>
