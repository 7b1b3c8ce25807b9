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
  /** What a request for payment asks of it. */
  priceApply?: number
  remark?: string
  /** The kind of the node's lines, 1 to 7. */
  subtable?: number | string
  children?: Fee[]
  /** The lines in force. */
  list?: FeeLine[]
  /** The lines as they stand now, after every choice and change. */
  listChange?: FeeLine[]
}

/** A priced row of a node. Which fields it has depends on the node's kind; what else it brings stays on it. */
export interface FeeLine {
  /** Its place among the lines that were chosen from. A line that a partner has added has none. */
  id?: number | null
  /** The line counts in its node's price. */
  isSelect?: boolean
  /** A partner has added or changed the line. */
  isRed?: boolean
  /** The most that may be chosen of it. */
  numMax?: number
  countMax?: number

  itemName?: string
  professionLabel?: string
  professionType?: string
  professionTypeLabel?: string
  part?: string
  subjectNo?: string
  subjectName?: string
  companyName?: string
  computeRule?: string
  computationRule?: string
  jobContent?: string
  materialTypeLabel?: string
  type?: string
  typeLabel?: string
  categoryName?: string
  materialCode?: string
  materialName?: string
  productName?: string
  protocol?: string
  software?: string
  manufacturer?: string
  brand?: string
  specification?: string
  model?: string
  unit?: string
  remark?: string
  sort?: number
  /** The row of the library that the line was taken from. */
  dataId?: Id

  count?: number
  num?: number
  price?: number
  unitPrice?: number
  mainMaterialPrice?: number
  assistMaterialPrice?: number
  laborUnitPrice?: number
  comprehensiveUnitPrice?: number
  totalPrice?: number
  taxRate?: number
  taxTotalPrice?: number
}

export const { getFee, addFee, updateFee, delFee } = recordSet<Fee>()('/business/fee', 'Fee')

/** Unlike other lists, all nodes at once in `data`. */
export const listFee = (query: object = {}) =>
  request<Reply<Fee[]>>({ url: '/business/fee/list', params: query })
