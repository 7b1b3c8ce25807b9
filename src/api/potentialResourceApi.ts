import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { recordSet } from './recordSet'

/** What is known of a company that may become a customer, and whom to speak to there. */
export interface Lead {
  resourceId: Id
  userId?: Id
  region?: string
  city?: string
  cityId?: Id
  companyName?: string
  contactsName?: string
  contactsPhone?: string
  contactsEmail?: string
  contactsDepartment?: string
  contactsPost?: string
}

/** An entry of the pool that customer service picks its leads from. */
export interface PotentialResource extends Lead {
  category?: string
  loginPhone?: string
  registerTime?: string
}

export const { listPotentialResource, getPotentialResource } = recordSet<PotentialResource>()(
  '/business/potentialResource',
  'PotentialResource',
)

export const listPotentialResourceSelect = (query: Partial<PotentialResource> & { available?: boolean }) =>
  request<Paged<PotentialResource>>({ url: '/business/potentialResource/list_select', params: query })
