import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { recordSet } from './recordSet'

/** A trade of the workers. */
export interface WorkType {
  id: Id
  name: string
  /** "1" where the trade asks for a certificate. */
  type?: string
}

export const {
  listBusworkmanage,
  getBusworkmanage,
  addBusworkmanage,
  updateBusworkmanage,
  delBusworkmanage,
} = recordSet<WorkType>()('/business/busworkmanage', 'Busworkmanage')

export const listAllBusworkmanage = (query: object = {}) =>
  request<Paged<WorkType>>({ url: '/business/busworkmanage/listAll', params: query })
