import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { OfferedProject } from './bidOrderApi'
import { recordSet } from './recordSet'

export interface BuyOrder {
  id: Id
  status?: string
  code?: string
  source?: string
  bidId?: Id
  projectId?: Id
  projectCode?: string
  projectName?: string
}

/** The recommended suppliers' prices and all of them. */
type Offers = Reply<{ list: unknown[]; listAll: unknown[] }>

export const { listBuyorder, getBuyorder, addBuyorder, updateBuyorder, delBuyorder } = recordSet<BuyOrder>()(
  '/bid/buyorder',
  'Buyorder',
)
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/bid/buyorder')

/** `zbData` is the JSON text of the selected items and cost lines. */
export const getBuyOrderSupplier = (selection: { zbData: string }) =>
  request<Offers>({ url: '/bid/buyorder/buyOrderSupplier', method: 'post', data: selection })
/** The same for lines of the won bid order that `id` names. */
export const getBuyOrderSupplier2 = (selection: { id: Id; zbData: string }) =>
  request<Offers>({ url: '/bid/buyorder/buyOrderSupplier2', method: 'post', data: selection })
export const getProject = () => request<Reply<OfferedProject[]>>({ url: '/bid/buyorder/project' })
