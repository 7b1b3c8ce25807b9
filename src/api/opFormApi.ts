import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { User } from './authApi'
import type { OpOrderSubDetail } from './opOrderApi'
import { recordSet } from './recordSet'

/** The product and service confirmation sheet of an order. */
export interface OpForm {
  id: Id
  orderId?: Id
  code?: string
  productNames?: string
  customerName?: string
  customerAddress?: string
  customerContactsName?: string
  customerContactsPhone?: string
  orderPrice?: number
  payDeadline?: string
  payWay?: string
  duration?: string
  serviceTime?: string
  remark?: string
  opOrderSubDetailList?: OpOrderSubDetail[]
  regionUsers?: User[]
  user?: User
}

export const { listOpform, getOpform, addOpform, updateOpform, delOpform } = recordSet<OpForm>()(
  '/opproduct/opform',
  'Opform',
)
export const getOpformByorderid = (orderId: Id) =>
  request<Reply<OpForm>>({ url: path`/opproduct/opform/byorderid/${orderId}` })
export const updateOpformApproval = (decision: object) =>
  request({ url: '/opproduct/opform/approval', method: 'put', data: decision })
