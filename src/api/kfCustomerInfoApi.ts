import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

/** A customer as customer service keeps it. */
export interface KfCustomerInfo {
  recordId: Id
  /** Who in customer service keeps it. */
  serviceId?: Id
  companyName?: string
  cityId?: Id
  cityName?: string
  contactsName?: string
  contactsPhone?: string
  contactsEmail?: string
  contactsDepartment?: string
  contactsPosition?: string
  createTime?: string
}

export const { listKf, getKf, addKf, updateKf, delKf } = recordSet<KfCustomerInfo>()(
  '/business/kf/customerInfo',
  'Kf',
)
