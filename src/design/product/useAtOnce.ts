/**
 * A mark that a tap sets or takes away, such as a like. It shows the tap at once, takes it back where the server
 * refuses, and follows the record again as soon as that comes anew.
 */
export function useAtOnce<Row>(row: () => Row, isSet: (row: Row) => boolean, send: () => Promise<unknown>) {
  const tapped = ref<boolean>()
  watch(row, () => (tapped.value = undefined))
  const shown = computed(() => tapped.value ?? isSet(row()))

  const turn = useSubmit(async () => {
    tapped.value = !shown.value
    try {
      await send()
    } catch (failure) {
      tapped.value = undefined
      throw failure
    }
  })
  return { shown, turn }
}
