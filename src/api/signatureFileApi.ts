import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface SignatureFile {
  /** "3" is the declaration that a worker reads before binding to an order. */
  type?: string
  fileUrl?: string
}

export const {
  listBussignaturefile,
  getBussignaturefile,
  addBussignaturefile,
  updateBussignaturefile,
  delBussignaturefile,
} = recordSet<SignatureFile>()('/business/bussignaturefile', 'Bussignaturefile')

export const getBussignaturefileByType = (query: object) =>
  request<Reply<SignatureFile>>({ url: '/business/bussignaturefile/byType', params: query })
