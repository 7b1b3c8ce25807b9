import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface OpTypeUpdateRecord {
  id: Id
  orderId?: Id
  orderCode?: string
  beforeOrderType?: string
  afterOrderType?: string
  remark?: string
}

export const {
  listOptypeupdaterecord,
  getOptypeupdaterecord,
  addOptypeupdaterecord,
  updateOptypeupdaterecord,
  delOptypeupdaterecord,
} = recordSet<OpTypeUpdateRecord>()('/opproduct/optypeupdaterecord', 'Optypeupdaterecord')
