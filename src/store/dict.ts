import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import { getDict, getOpenDict, type DictRow } from '@/api/dictApi'
import { getToken } from '@/utils/auth'

/** The dictionaries that screens have asked for: each is fetched once and kept for the life of the app. */
export const useDictStore = defineStore('dict', () => {
  const dict = shallowReactive(new Map<string, DictRow[]>())
  const asked = new Map<string, Promise<DictRow[]>>()

  async function fetchRows(type: string, open: boolean): Promise<DictRow[]> {
    const { data } = await (open || !getToken() ? getOpenDict : getDict)(type)
    if (data) dict.set(type, data)
    return data ?? []
  }

  /** The rows of a type; screens that ask at the same time share one request. */
  async function rowsOf(type: string, { open = false } = {}): Promise<DictRow[]> {
    const kept = dict.get(type)
    if (kept) return kept
    const rows = asked.get(type) ?? fetchRows(type, open).finally(() => asked.delete(type))
    asked.set(type, rows)
    return rows
  }

  return { dict, rowsOf }
})
