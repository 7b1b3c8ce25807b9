import { addBidorderDispatch, listBidorder, type BidOrder } from '@/api/bidOrderApi'
import { useSendOnce } from '@/composables/useSendOnce'
import { findAlike } from '@/utils/findAlike'

type Dispatch = Partial<BidOrder>

/** Sends work straight to the parties that were chosen for it. */
export function useDispatch() {
  const sendOnce = useSendOnce('dispatch', async (mark: Dispatch) => {
    const { rows } = await listBidorder({ typeDispatch: '2' })
    const subject = mark.orderMaintenanceId ? 'orderMaintenanceId' : 'projectId'
    const found = findAlike(rows, mark, subject, 'zbdxData')
    return found && `${found.projectName ?? ''}的派单`
  })
  return (order: Dispatch) => {
    const { projectId, orderMaintenanceId, zbdxData } = order
    return sendOnce({ projectId, orderMaintenanceId, zbdxData }, () => addBidorderDispatch(order))
  }
}
