import type { Figures } from '@/api/partnerExcelApi'
import type { Paged } from '@/utils/request'
import type { CardLines } from '../../components/FigureCard.vue'

export interface Ledger {
  /** The cards of the customer's own view, or of the team's. */
  card(isTeam: boolean): CardLines
  own: (query: object) => Promise<Paged<Figures>>
  team: (query: object) => Promise<Paged<Figures>>
  /** The kind of list, where a ledger has several. */
  kind?: string
}

/** Whose project it is: the team's view tells it apart by that. */
export const leader = { '项目负责人：': 'projectLeaderName', '联系方式：': 'projectLeaderPhone' }
