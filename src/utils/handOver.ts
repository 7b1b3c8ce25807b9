import { storage } from '@/platform/storage'
import { parseJson } from './json'

const keysKey = 'handOverKeys'
const keys = () => parseJson<string[]>(storage.get(keysKey), [])

/**
 * Records that one screen leaves in local storage for the next. They hold people's and contract data, so signing
 * out removes them all.
 */
export const handOver = {
  put(key: string, record: unknown) {
    storage.set(key, JSON.stringify(record))
    if (!keys().includes(key)) storage.set(keysKey, JSON.stringify([...keys(), key]))
  },
  get: <Value>(key: string, fallback: Value): Value => parseJson(storage.get(key), fallback),
  remove: (key: string) => storage.remove(key),
  clear: () => storage.remove(...keys(), keysKey),
}
