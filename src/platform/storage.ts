/** What a full or forbidden storage does not take: it lives until the page closes. */
const memory = new Map<string, string>()

/** Key-value storage that outlives a restart, wherever the phone lets it. */
export const storage = {
  get(key: string): string {
    try {
      return memory.get(key) ?? localStorage.getItem(key) ?? ''
    } catch {
      return ''
    }
  },
  set(key: string, value: string) {
    storage.remove(key)
    try {
      localStorage.setItem(key, value)
    } catch (failure) {
      console.warn(`"${key}" is kept in memory only`, failure)
      memory.set(key, value)
    }
  },
  remove(...keys: string[]) {
    for (const key of keys) memory.delete(key)
    try {
      for (const key of keys) localStorage.removeItem(key)
    } catch {
      // Nothing was stored where nothing may be stored.
    }
  },
}
