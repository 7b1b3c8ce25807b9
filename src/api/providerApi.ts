import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import { recordSet } from './recordSet'

/** What service providers and suppliers have in common. */
export interface PartnerCompany {
  companyName?: string
  /** The legal person. */
  businessEntity?: string
  businessPhone?: string
  /** The person who acts for the company. */
  baileeName?: string
  baileePhone?: string
  baileeMailbox?: string
  /** Days of credit. */
  zhangqi?: number | string
}

export interface Provider extends PartnerCompany {
  serviceId: Id
  serviceAddress?: string
}

export const { listProvider, getProvider, addProvider, updateProvider, delProvider } = recordSet<Provider>()(
  '/business/provider',
  'Provider',
)

export const listAllProvider = (query: object) =>
  request({ url: '/business/provider/listAll', params: query })
export const provider_examine_list = (query: object) =>
  request({ url: '/business/provider/provider_examine_list', params: query })
