import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { Bookkeeping } from './bookkeeping'
import type { OpOrderSub } from './opOrderApi'
import { recordSet } from './recordSet'

export interface OrderMaintenance extends Bookkeeping {
  id: Id
  code?: string
  /** "1" raised from an operations order, "2" from a finished project. */
  projectType?: string
  status?: string
  orderId?: Id
  orderCode?: string
  orderName?: string
  orderAddress?: string
  authUserId?: Id
  directorId?: Id
  directorName?: string
  directorPhone?: string
  projectId?: Id
  projectName?: string
  projectCode?: string
  projectDirectorName?: string
  /** JSON text of the order with the product lines chosen for maintenance. */
  zbData2?: string
  /** JSON text. */
  draftData?: string
  doorTime?: string
  bxReason?: string
  /** Addresses joined with ",". */
  files?: string
  opOrderSubList?: OpOrderSub[]
}

export const {
  listOrdermaintenance,
  getOrdermaintenance,
  addOrdermaintenance,
  updateOrdermaintenance,
  delOrdermaintenance,
} = recordSet<OrderMaintenance>()('/opproduct/ordermaintenance', 'Ordermaintenance')
/** For a finished project; `addOrdermaintenance` is for an operations order. */
export const addOrdermaintenance2 = (maintenance: Partial<OrderMaintenance>) =>
  request({ url: '/opproduct/ordermaintenance/add2', method: 'post', data: maintenance })
export const listAllOrdermaintenance = (query: object = {}) =>
  request<Paged<OrderMaintenance>>({ url: '/opproduct/ordermaintenance/listAll', params: query })
