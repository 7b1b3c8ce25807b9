import type { Id } from '@/utils/path'
import type { ControlItem } from './selections'

/** A risk, quality or safety rule as it holds for one order on site. */
export interface SiteControlItem extends ControlItem {
  id: Id
  spotOrderId?: Id
  typeName?: string
  /** The photos that a report on it needs, as a JSON text; none where it is empty. */
  picNumListJson?: string
}
