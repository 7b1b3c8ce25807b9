import { getDictValueList } from '@/api/common'
import { emit } from '@/platform/events'
import { hasRole } from '@/store/app'
import { sameCode } from '@/utils/json'

declare module '@/platform/events' {
  interface GlobalEvents {
    /** A repair inquiry has changed. */
    initOrderList: undefined
    /** So has a repair or renovation project. */
    initProjectList: undefined
  }
}

export interface DictEntry {
  value: string
  title: string
}

/** The entries of a public dictionary. Where they did not come, they are asked for again with the next visit. */
export function useDictEntries(type: string) {
  const entries = useContent(async (): Promise<DictEntry[]> => (await getDictValueList(type)) || [])
  usePage().onShow(() => void (entries.failed && entries.load()))
  return entries
}

export const titleOf = (entries: DictEntry[] | undefined, code: unknown) =>
  entries?.find(({ value }) => sameCode(value, code))?.title

export const projectTypes: DictEntry[] = [
  { value: '0', title: '维修' },
  { value: '1', title: '改造' },
]

export const isCustomer = (roles: string[]) => hasRole('customer', roles)
export const isProvider = (roles: string[]) => hasRole('service', roles) || hasRole('service_worker', roles)

/** Has the lists load anew, once the screen of the change has told of its success. */
export const announceChange = () =>
  setTimeout(() => {
    emit('initOrderList', undefined)
    emit('initProjectList', undefined)
  }, 500)
