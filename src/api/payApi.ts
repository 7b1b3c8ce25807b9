import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

/** What one company is paid of a project payment. */
export interface Pay {
  paymentId?: Id
  name?: string
  bank?: string
  account?: string
  payPrice?: number
  payRemark?: string
}

export const { listPay, getPay, addPay, updatePay, delPay } = recordSet<Pay>()('/business/pay', 'Pay')
