/*
 * Reads and writes the after-sales plans of projects. The five record calls go by the plan's own
 * id, while `getAftersalesplanProject` starts from a project and brings its plans along.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { Bookkeeping } from './bookkeeping'
import type { Project } from './projectGzApi'
import { recordSet } from './recordSet'

export interface AfterSalesPlan extends Bookkeeping {
  id: Id
  projectId?: Id
  plan?: string
  planTime?: string
  startTime?: string
  endTime?: string
  file?: string
  feedback?: string
  /** Which time the server records: "1" the start, "2" the end. */
  typeTime?: string
}

export const {
  listBusprojectaftersalesplan,
  getBusprojectaftersalesplan,
  addBusprojectaftersalesplan,
  updateBusprojectaftersalesplan,
  delBusprojectaftersalesplan,
} = recordSet<AfterSalesPlan>()('/business/busprojectaftersalesplan', 'Busprojectaftersalesplan')

/**
 * Takes the project's id, not a plan's: 7 gives `/projectId/7`, where
 * `getBusprojectaftersalesplan` with 7 asks for plan 7. The plan list is optional in the type, so
 * a caller needs a fallback before looping over it.
 */
export const getAftersalesplanProject = (projectId: Id) =>
  request<Reply<Project & { busProjectAfterSalesPlans?: AfterSalesPlan[] }>>({
    url: path`/business/busprojectaftersalesplan/projectId/${projectId}`,
  })
/** Saves the customer's feedback. */
export const updateBusprojectaftersalesplan2 = (plan: Partial<AfterSalesPlan>) =>
  request({ url: '/business/busprojectaftersalesplan/edit2', method: 'put', data: plan })
