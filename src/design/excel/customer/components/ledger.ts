import type { Figures } from '@/api/partnerExcelApi'
import type { Paged } from '@/utils/request'

/**
 * A line of a ledger's cards: its label and its field in the customer's own view, and in the team's view where that
 * differs; '' where a view doesn't have the line.
 */
export type LedgerLine = [label: string, own: string, team?: string]

export interface Ledger {
  lines: LedgerLine[]
  own: (query: object) => Promise<Paged<Figures>>
  team: (query: object) => Promise<Paged<Figures>>
  /** The kind of list, where a ledger has several. */
  kind?: string
}

export const projectFilters = {
  ...{ projectName: '', address: '', projectStatus: '', projectDirectorName: '', projectLeaderName: '' },
  completed: [] as string[],
}

/** A range of days as two filters; without both days there is none. */
export const daysAs = (name: string, [first = '', last = '']: string[]) => ({
  [`start${name}`]: last && first,
  [`end${name}`]: last,
})
