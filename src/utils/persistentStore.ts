import { storage } from '@/platform/storage'
import { parseJson } from './json'

const key = 'storage_data'
const all = () => parseJson<Record<string, unknown>>(storage.get(key), {})

/** What the next start knows of the last signed-in user before the server has answered. */
export const persistentStore = {
  get: (name: string) => all()[name],
  set: (name: string, value: unknown) => storage.set(key, JSON.stringify({ ...all(), [name]: value })),
  clean: () => storage.remove(key),
}
