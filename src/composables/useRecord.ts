import { useContent } from './useContent'

/**
 * The record that a screen is about: `const order = useRecord(() => getService(orderId))`, shown by
 * `<RecordScreen :record="order">`; in the script it is `order.value`. After a step that changes it: `order.load()`.
 */
export const useRecord = <Value>(fetch: () => Promise<{ data: Value }>) =>
  useContent(async () => (await fetch()).data)
