import type { Id } from '@/utils/path'
import type { Bookkeeping } from './bookkeeping'

/** What all reports and controls have in common that a party files for an order on site. */
export interface SiteRecord extends Bookkeeping {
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

/** A report on the control items of an order; its photos are two texts, see `splitPhotoPair`. */
export interface ControlRecord extends SiteRecord {
  abarbeitungImg?: string
  abarbeitungText?: string
  /** The report itself, as HTML. */
  content?: string
}
