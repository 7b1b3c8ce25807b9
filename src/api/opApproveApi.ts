import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

/** A product or a promotion that waits for approval; `id` is the one's or the other's. */
export interface OpApprove {
  id: Id
  saleType?: '日常' | '促销'
  productClassifyId?: Id
  name?: string
  num?: number
  deptName?: string
  status?: string
  submitTime?: string
}

export const { listOpapprove } = recordSet<OpApprove>()('/opproduct/opapprove', 'Opapprove')
