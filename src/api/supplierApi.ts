import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import type { PartnerCompany } from './providerApi'
import { recordSet } from './recordSet'

export interface Supplier extends PartnerCompany {
  supplierId: Id
  supplierAddress?: string
  /** The second level of the goods offered. */
  type2?: Id
  /** "1" sells from its own factory, "2" is an authorised dealer. */
  marketType?: string
  businessLicense?: string
  authDealerUrl?: string
}

export const { listSupplier, getSupplier, addSupplier, updateSupplier, delSupplier } = recordSet<Supplier>()(
  '/business/supplier',
  'Supplier',
)

export const listAllSupplier = (query: object) =>
  request({ url: '/business/supplier/listAll', params: query })
export const supplier_examine_list = (query: object) =>
  request({ url: '/business/supplier/supplier_examine_list', params: query })
