import type { Id } from '@/utils/path'

/** What all reports and controls have in common that a party files for an order on site. */
export interface SiteRecord {
  id: Id
  spotOrderId?: Id
  /** Who has filed it, and when: filled by the server. */
  type?: string
  name?: string
  date?: string
  /** The latest evaluation. */
  evaluateType?: string
  feedback?: string
}
