import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

/** What a downstream party has earned in a month on one order. */
export interface CtXyOrderYuejie {
  id: Id
  code?: string
  /** "1" service provider, "2" supplier, "3" worker. */
  type?: string
  /** "1" bidding, "2" purchase. */
  source?: string
  region?: string
  projectName?: string
  projectAddress?: string
  constructionEndTime?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  money?: number
  /** Only to find by: "1" not billed yet, "2" in a statement; and the items of that statement. */
  statusType?: string
  ctXyOrderYuejieIds?: Id
}

export const {
  listCtxyorderyuejie,
  getCtxyorderyuejie,
  addCtxyorderyuejie,
  updateCtxyorderyuejie,
  delCtxyorderyuejie,
} = recordSet<CtXyOrderYuejie>()('/contract/ctxyorderyuejie', 'Ctxyorderyuejie')
