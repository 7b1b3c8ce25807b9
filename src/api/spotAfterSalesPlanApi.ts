import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { Bookkeeping } from './bookkeeping'
import type { BusProject } from './busProjectApi'
import { recordSet } from './recordSet'

export interface AfterSalesPlan extends Bookkeeping {
  id: Id
  spotOrderId?: Id
  plan?: string
  planTime?: string
  startTime?: string
  endTime?: string
  file?: string
  /** Sent alone: "1" starts the plan, "2" ends it. */
  typeTime?: string
}

interface PlansOfOrder {
  spotOrderAfterSalesPlans?: AfterSalesPlan[]
  busProject?: BusProject
}

export const {
  listAftersalesplan,
  getAftersalesplan,
  addAftersalesplan,
  updateAftersalesplan,
  delAftersalesplan,
} = recordSet<AfterSalesPlan>()('/spot/aftersalesplan', 'Aftersalesplan')

/** Every plan of the order at once; nothing may come for one without any. */
export const getAftersalesplanSpotOrder = (spotOrderId: Id) =>
  request<Reply<PlansOfOrder | null>>({
    url: path`/spot/aftersalesplan/spotorder/${spotOrderId}`,
  })
