import type { SiteControlItem } from '@/api/siteControlItem'
import type { Photo } from '@/utils/photoPair'

/** A photo that an item asks for. */
interface Slot {
  description?: string
  /** "0": taken once and for all; any other photo is taken anew for each report. */
  isCycle?: string
}

/** The photos of one control item as a report stores them. */
export interface SlotGroup {
  name?: string
  list: Photo[]
  /** Whether photos were still missing when the report was begun. */
  flag: boolean
  sort: number
}

/** What a new report has to show, with the lasting photos of the latest one. Items without photos have no group. */
export const buildSlotGroups = (items: SiteControlItem[], latest: SlotGroup[]): SlotGroup[] =>
  items
    .filter(({ picNumListJson }) => picNumListJson)
    .map(({ name, picNumListJson }, index) => {
      const slots = parseJson<Slot[]>(picNumListJson, [])
      const taken = latest.find((group) => group.name === name)?.list ?? []
      const list = slots.map(({ description = '', isCycle }, at) => ({
        imgUrl: (taken.length === slots.length && isCycle === '0' && taken[at]?.imgUrl) || '',
        text: description,
      }))
      const flag = list.some(({ imgUrl }) => !imgUrl)
      // What is complete stands behind the first ten that are not.
      return { name, list, flag, sort: index + (flag ? 1 : 11) }
    })
    .sort((one, other) => one.sort - other.sort)
