/*
 * Hands a dispatch order to useAddOnce, which compares a sending whose end is unknown with the
 * listed orders of typeDispatch 2 before another goes out.
 */
import { addBidorderDispatch, listBidorder, type BidOrder } from '@/api/bidOrderApi'
import { useAddOnce } from '@/composables/useSendOnce'

type Dispatch = Partial<BidOrder>

/** Sends work straight to the parties that were chosen for it. */
export function useDispatch() {
  const addOnce = useAddOnce(
    'dispatch',
    'id',
    async () => (await listBidorder({ typeDispatch: '2' })).rows,
    ({ projectName }) => `${projectName ?? ''}的派单`,
  )
  return (order: Dispatch) => {
    const { projectId, orderMaintenanceId, zbdxData } = order
    // An order with a maintenance request is matched by that request, not by its project.
    const subject = orderMaintenanceId ? { orderMaintenanceId } : { projectId }
    return addOnce({ ...subject, zbdxData }, () => addBidorderDispatch(order))
  }
}
