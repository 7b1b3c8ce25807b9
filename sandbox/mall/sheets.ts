/*
 * Shows an order's confirmation sheet, lets staff change its pay way and remark, and lists changes
 * of order type. The three routes look their order up through one helper, so an order that the
 * account may not see is treated like one that does not exist.
 */
import { permissionsOf } from '../accounts'
import { isOfGroup, staffOf } from '../departments'
import { body, data, ok, paged, refuse, type Call, type StandIn } from '../standIn'
import { orderNamed, orderRecord, partsOf, seesOrder } from './orders'

const typeChanges = [
  {
    id: 1,
    orderId: 2005,
    orderCode: 'DD2026120015',
    beforeOrderType: '1',
    afterOrderType: '4',
    remark: '客户已签年度框架协议',
  },
]

/** The confirmation sheet of an order, whose terms staff may change until the work is planned. */
export function sheetCalls(standIn: StandIn) {
  const { app, accounts, mall } = standIn

  const visible = (c: Call, orderId: unknown) => {
    const order = orderNamed(standIn, orderId)
    return order && seesOrder(standIn, order, c.get('account')) ? order : undefined
  }

  app.get('/opproduct/opform/byorderid/:orderId', (c) => {
    const order = visible(c, c.req.param('orderId'))
    const sheet = order && orderRecord(standIn, order).serviceForm
    if (!sheet) return refuse(c, '确认单不存在')
    // The staff offered with the sheet are those of the region of the order's first part, so an
    // order needs at least one part here.
    const { regionDeptId } = partsOf(standIn, order.id)[0]!
    return data(c, { ...sheet, regionUsers: staffOf(accounts, regionDeptId) })
  })

  app.put('/opproduct/opform', async (c) => {
    const { orderId, payWay, remark } = await body<{ orderId: number; payWay: string; remark: string }>(c)
    const order = visible(c, orderId)
    const account = c.get('account')
    // One part is enough: it must stand at status 2, 3 or 4 and belong to the account's group,
    // whatever the other parts are at.
    const isChangeable =
      permissionsOf(account).includes('opproduct:oporder:edit') &&
      mall.subOrders.some(
        (one) => one.orderId === order?.id && ['2', '3', '4'].includes(one.status) && isOfGroup(one, account),
      )
    if (!order || !isChangeable) return refuse(c, '当前状态不能修改确认单')
    // An empty or absent field keeps the old value, so sending only a remark leaves the pay way as
    // it was.
    Object.assign(order, { payWay: payWay || order.payWay, remark: remark || order.remark })
    return ok(c)
  })

  app.get('/opproduct/optypeupdaterecord/list', (c) => {
    const order = visible(c, c.req.query('orderId'))
    return paged(
      c,
      typeChanges.filter(({ orderId }) => orderId === order?.id),
    )
  })
}
