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
