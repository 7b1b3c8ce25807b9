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
  companyCode?: string
  /** The first level of the services offered, and the ids of the last one, joined with ",". */
  type1?: Id
  serviceCategory?: string
  /** The ids of the regions served, joined with ",", and their names. */
  serviceRegion?: string
  serviceRegionName?: string
  businessEntityCode?: string
  businessEntityCodeUrl?: string
  authBookUrl?: string
  baileeCode?: string
  baileeCodeUrl?: string
  baileePosition?: string
  licenceOpenUrl?: string
  /** The names of the services and of the regions. */
  categoryName?: string
  scnames?: string
  /** "2" where the audit also settles the terms of the work. */
  auditType?: string
}

export interface Provider extends PartnerCompany {
  serviceId: Id
  serviceAddress?: string
  businessLicenseUrl?: string
  /** The company's qualifications. */
  zizhiName?: string
  zizhiZhengshuUrl?: string
  fixedTelephone?: string
}

export const { listProvider, getProvider, addProvider, updateProvider, delProvider } = recordSet<Provider>()(
  '/business/provider',
  'Provider',
)

export const listAllProvider = (query: object) =>
  request({ url: '/business/provider/listAll', params: query })
export const provider_examine_list = (query: object) =>
  request({ url: '/business/provider/provider_examine_list', params: query })
