import { recordOf } from './recordOf'
import { useAskFirst } from './useAskFirst'

/**
 * A tap that reads a record and opens it: `const edit = useOpenRecord(getFee, (fee) => (form.value = fee))`. As with
 * `useAskFirst`, but `open` gets the record itself, and is not called for one that is gone.
 */
export function useOpenRecord<Arguments extends unknown[], Value>(
  fetch: (...values: Arguments) => Promise<{ data: Value }>,
  open: (record: NonNullable<Value>, ...values: Arguments) => unknown,
) {
  return useAskFirst((...values: Arguments) => recordOf(fetch(...values)), open)
}
