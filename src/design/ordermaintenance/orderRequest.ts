import { getOporder, listOporder, type OpOrder } from '@/api/opOrderApi'
import {
  addOrdermaintenance,
  addOrdermaintenance2,
  listOrdermaintenance,
  type OrderMaintenance,
} from '@/api/orderMaintenanceApi'
import type { Project } from '@/api/projectGzApi'
import { useAddOnce } from '@/composables/useSendOnce'
import { toast } from '@/platform/feedback'
import { placeOf } from '@/utils/addressName'
import { blank } from '@/utils/blank'
import { needed } from '@/utils/needed'
import type { Id } from '@/utils/path'

/** What the customer tells of the fault. */
export interface Repair {
  doorTime?: string
  bxReason?: string
  files?: string
}

/** A request for a project, before anything is said of the fault. */
export function projectRequest(project: Project): Partial<OrderMaintenance> {
  const { projectId, projectCode, projectName, orderCode, address, directorId } = project
  return {
    ...blank<OrderMaintenance>()(
      `id code orderId orderCode orderName orderAddress authUserId directorId directorName
      version delFlag createBy createTime updateBy updateTime`,
    ),
    status: '0',
    projectId,
    projectCode,
    projectName,
    orderCode,
    orderAddress: address,
    directorId,
  }
}

/** Sends a request for maintenance of an order's goods, or of a project without an order. */
export function useMaintenanceRequest() {
  const addOnce = useAddOnce(
    'maintenance request',
    'id',
    async () => (await listOrdermaintenance()).rows,
    // The next request may be for another project.
    ({ projectName, code }) => `${projectName ?? ''}维保单${code}`,
  )
  return (request: Partial<OrderMaintenance>) => {
    const { bxReason, orderCode } = request
    return addOnce({ bxReason, orderCode }, () =>
      request.zbData2 ? addOrdermaintenance(request) : addOrdermaintenance2(request),
    )
  }
}

/** The operations order behind a project; a project without one is maintained as a whole. */
export async function findOrder(code?: string): Promise<OpOrder | undefined> {
  if (!code) return
  const [found] = needed((await listOporder({ code })).rows)
  return found?.orderId ? needed((await getOporder(found.orderId)).data) : undefined
}

/**
 * What a request for maintenance says of its order, of which it holds the chosen goods at their addresses; whoever is
 * sent begins at the first of them. Where the order or the choice allows no request, the user is told and nothing comes.
 */
export function orderRequest(
  order: OpOrder | undefined,
  chosen: Id[],
): Partial<OrderMaintenance> | undefined {
  if (!order?.maintenance) return void toast('已过维保期')
  const orderSubList = (order.orderSubList ?? [])
    .map((address) => ({
      ...address,
      orderSubDetailList: address.orderSubDetailList?.filter((line) =>
        chosen.some((id) => sameCode(line.id, id)),
      ),
    }))
    .filter(({ orderSubDetailList }) => orderSubDetailList?.length)
  const [first] = orderSubList
  if (!first) return void toast('请选择产品信息')
  return {
    orderId: order.id,
    orderCode: order.code,
    orderName: order.serviceForm?.productNames,
    orderAddress: placeOf(first),
    authUserId: order.authUserId,
    directorId: first.directorId,
    directorName: first.directorName,
    zbData2: JSON.stringify({ ...order, orderSubList }),
  }
}
