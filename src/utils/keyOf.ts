import { toRaw } from 'vue'

const keys = new WeakMap<object, string>()
let last = 0

/** A key for a row that has no id of its own: the same for as long as the record is the same object. */
export function keyOf(record: object): string {
  const raw = toRaw(record)
  const key = keys.get(raw) ?? `row-${++last}`
  keys.set(raw, key)
  return key
}
