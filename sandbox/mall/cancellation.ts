import { withdraw } from '../approvals'
import type { StandIn } from '../standIn'
import { typeOf } from './ordering'
import { moveOrder, orderNamed, partsOf, type SubOrder } from './orders'

/**
 * Takes a part out of an order that has not been paid. What was laid before the approvers named its goods too: the
 * customer confirms the rest anew.
 */
export function cancelPart(standIn: StandIn, subOrder: SubOrder) {
  subOrder.status = '8'
  const order = orderNamed(standIn, subOrder.orderId)!
  withdraw(standIn, order)
  const [rest] = partsOf(standIn, order.id)
  if (rest!.status === '3') moveOrder(standIn, order.id, '1')
  if (rest!.status === '1') order.type = typeOf(standIn, order)
  Object.assign(order, { integral: 0, signType: '', gsUploadSignUrl: undefined, gsSignTime: undefined })
}
