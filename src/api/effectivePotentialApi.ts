import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { PotentialResourceKf } from './potentialResourceKfApi'
import { recordSet } from './recordSet'

/** A lead that customer service has passed on to a project group. */
export interface EffectivePotential {
  effectiveId: Id
  resourceId?: Id
  xmzUserId?: Id
  potentialRecord?: string
  orderRecord?: string
  /** "1" effective, "0" not; empty until the project group has said. */
  isEffective?: number | string
  xmzFeedback?: string
  xmzFeedbackTime?: string
  createTime?: string
  potentialResourceKf?: PotentialResourceKf
}

export const { getEffective, addEffective, updateEffective, delEffective } = recordSet<EffectivePotential>()(
  '/business/effectivePotential',
  'Effective',
)

export const feedback = (lead: EffectivePotential) =>
  request({ url: '/business/effectivePotential/feedback', method: 'put', data: lead })
/** What customer service has passed on. */
export const list_kf = (query: object) =>
  request<Paged<EffectivePotential>>({ url: '/business/effectivePotential/list_kf', params: query })
/** What the project group has been given. */
export const list_xmz = (query: object) =>
  request<Paged<EffectivePotential>>({ url: '/business/effectivePotential/list_xmz', params: query })
