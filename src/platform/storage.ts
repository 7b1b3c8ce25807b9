/** Key-value storage that outlives a restart. A full or forbidden storage loses the value, never the screen. */
export const storage = {
  get: (key: string): string => {
    try {
      return localStorage.getItem(key) ?? ''
    } catch {
      return ''
    }
  },
  set(key: string, value: string) {
    try {
      localStorage.setItem(key, value)
    } catch (failure) {
      console.warn(`"${key}" could not be stored`, failure)
      // The value of before would pass for this one.
      storage.remove(key)
    }
  },
  remove(...keys: string[]) {
    try {
      for (const key of keys) localStorage.removeItem(key)
    } catch {
      // Nothing was stored where nothing may be stored.
    }
  },
}
