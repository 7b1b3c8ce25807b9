import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface AfterSalesPlan {
  id: Id
  spotOrderId?: Id
  plan?: string
  planTime?: string
  startTime?: string
  endTime?: string
  file?: string
}

export const {
  listAftersalesplan,
  getAftersalesplan,
  addAftersalesplan,
  updateAftersalesplan,
  delAftersalesplan,
} = recordSet<AfterSalesPlan>()('/spot/aftersalesplan', 'Aftersalesplan')

/** Every plan of the order at once. */
export const getAftersalesplanSpotOrder = (spotOrderId: Id) =>
  request<Reply<{ spotOrderAfterSalesPlans: AfterSalesPlan[] }>>({
    url: path`/spot/aftersalesplan/spotorder/${spotOrderId}`,
  })
