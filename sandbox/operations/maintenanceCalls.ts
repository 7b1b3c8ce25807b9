/*
 * Takes requests for maintenance of ordered goods or of a project, and lets them be withdrawn
 * before dispatch. Both ways of asking end in `add`, which builds the record, checks it and puts
 * it first in `maintenances`. The same `owns` rule is applied when adding and handed to
 * `readCalls` for reading.
 */
import type { OpOrder } from '@/api/opOrderApi'
import type { OrderMaintenance } from '@/api/orderMaintenanceApi'
import type { Account } from '../accounts'
import { orderNamed, orderRecord, seesOrder } from '../mall/orders'
import { readCalls } from '../records'
import { body, nextId, now, ok, refuse, same, type Call, type StandIn } from '../standIn'
import { maintenanceRecord, seesMaintenance, type Maintenance } from './maintenance'

/** Customers and staff ask for maintenance, and take back what nobody has been sent for. */
export function maintenanceCalls(standIn: StandIn) {
  const { app, maintenances, projects } = standIn
  const resource = '/opproduct/ordermaintenance'
  const join = (maintenance: Maintenance) => maintenanceRecord(standIn, maintenance)
  const owns = (maintenance: Maintenance, account: Account) => seesMaintenance(standIn, maintenance, account)
  const { visible, find } = readCalls(standIn, resource, maintenances, { owns, join })

  // What has been dispatched is not offered again.
  app.get(`${resource}/listAll`, (c) => {
    const rows = visible(c).filter(({ status }) => status === '1')
    return ok(c, { rows: rows.map(join), total: rows.length })
  })

  function add(c: Call, sent: Partial<OrderMaintenance>, subject: Partial<Maintenance>) {
    const project = projects.find(({ projectId }) => projectId === subject.projectId)
    const id = nextId(maintenances)
    // `subject` is spread last, so its fields win over the defaults. In December 2026, id 470
    // gives the code WB202612470.
    const maintenance = {
      id,
      code: `WB${now().slice(0, 7).replace('-', '')}${id}`,
      status: '1',
      doorTime: sent.doorTime ?? '',
      bxReason: sent.bxReason ?? '',
      files: sent.files ?? '',
      ...subject,
    } as Maintenance
    // The project is tested first because `owns` relies on it being there. An undefined or NaN
    // project id matches nothing and ends here too.
    if (project?.status !== '2' || !owns(maintenance, c.get('account')))
      return refuse(c, '项目不存在或尚未完工')
    maintenances.unshift(maintenance)
    return ok(c)
  }

  app.post(resource, async (c) => {
    const sent = await body<OrderMaintenance>(c)
    const order = orderNamed(standIn, sent.orderId)
    if (!order || !seesOrder(standIn, order, c.get('account'))) return refuse(c, '订单不存在')
    const { maintenance, orderSubList } = orderRecord(standIn, order)
    if (!maintenance) return refuse(c, '已过维保期')
    // `zbData2` is JSON text holding the chosen lines; when empty it yields none, which leads to
    // the refusal below.
    const chosen = ((JSON.parse(sent.zbData2 || '{}') as Partial<OpOrder>).orderSubList ?? []).flatMap(
      ({ orderSubDetailList }) => orderSubDetailList ?? [],
    )
    const isChosen = ({ id }: { id: number }) => chosen.some((line) => same(line.id, id))
    const first = orderSubList.find(({ orderSubDetailList }) => orderSubDetailList.some(isChosen))
    if (!first) return refuse(c, '请选择产品信息')
    // Taken from the order's own lines, so a sent id that the order lacks drops out.
    const lineIds = orderSubList
      .flatMap(({ orderSubDetailList }) => orderSubDetailList)
      .filter(isChosen)
      .map(({ id }) => id)
    // The project belongs to the first sub-order with a chosen line; where there is none, `add`
    // refuses.
    const project = projects.find(({ opOrderSubId }) => opOrderSubId === first.id)
    return add(c, sent, {
      projectType: '1',
      orderId: order.id,
      lineIds,
      projectId: project?.projectId,
    })
  })

  app.post(`${resource}/add2`, async (c) => {
    const sent = await body<OrderMaintenance>(c)
    return add(c, sent, { projectType: '2', projectId: Number(sent.projectId) })
  })

  app.delete(`${resource}/:id{[0-9]+}`, (c) => {
    const maintenance = find(c, c.req.param('id'))
    if (!maintenance) return refuse(c, '记录不存在')
    if (maintenance.status !== '1') return refuse(c, '该维保已派单，不能删除')
    // The record stays in the array, but with an empty status `seesMaintenance` is false for
    // everyone and `listAll` passes over it.
    maintenance.status = ''
    return ok(c)
  })
}
