import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import { recordSet } from './recordSet'

export interface Worker {
  workerId: Id
  workerName?: string
  phone?: string
  email?: string
  /** The id of a work type. */
  workType?: Id
}

export const { listWorker, getWorker, addWorker, updateWorker, delWorker } = recordSet<Worker>()(
  '/business/worker',
  'Worker',
)

export const listServiceWorker = (query: object) =>
  request({ url: '/business/worker/serviceWorkerlist', params: query })
export const worker_examine_list = (query: object) =>
  request({ url: '/business/worker/worker_examine_list', params: query })
