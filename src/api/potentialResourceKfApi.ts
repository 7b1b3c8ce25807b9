import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { Lead } from './potentialResourceApi'
import { recordSet } from './recordSet'

/** A lead of customer service. */
export interface PotentialResourceKf extends Lead {
  /** "0" picked from the resource pool, "1" typed in. */
  source?: string
  /** The pool entry that it was picked from. */
  rid?: Id
  visits?: { visitTime?: string; remark?: string }[]
}

export interface LeadVisit {
  resourceId: Id
  cityId?: Id
  visitTime?: string
  remark?: string
  /** The project group that takes the lead over, where `xmzShow` says so. */
  xmzUserId?: Id
  xmzShow?: boolean
}

export const {
  listPotentialResourceKf,
  getPotentialResourceKf,
  addPotentialResourceKf,
  updatePotentialResourceKf,
  delPotentialResourceKf,
} = recordSet<PotentialResourceKf>()('/business/potentialResourceKf', 'PotentialResourceKf')

export const addPotentialResourceKfVisit = (visit: LeadVisit) =>
  request({ url: '/business/potentialResourceKf/addVisit', method: 'post', data: visit, adds: visit })
/** The project groups of a city; without a city all of them. */
export const getAllXmzUserList = (city?: string | null) =>
  request<Reply<{ userId: Id; deptName: string }[]>>({
    url: path`/business/potentialResourceKf/getAllXmzUserList/${city ?? ''}`,
  })
