import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A node of a cost tree. */
export interface Fee {
  feeId: Id
  parentId?: Id
  itemName?: string
  price?: number
  priceChange?: number
  remark?: string
  /** The kind of the node's lines, 1 to 7. */
  subtable?: number | string
  children?: Fee[]
}

export const { getFee, addFee, updateFee, delFee } = recordSet<Fee>()('/business/fee', 'Fee')

/** Unlike other lists, all nodes at once in `data`. */
export const listFee = (query: object = {}) =>
  request<Reply<Fee[]>>({ url: '/business/fee/list', params: query })
