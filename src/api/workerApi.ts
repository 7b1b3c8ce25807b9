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
  workTypeUrl?: string
  certificateStart?: string
  certificateEnd?: string
  serviceCategory?: Id
  /** Set once the worker has been admitted and is to complete the profile. */
  registermark?: string
  isRegister?: string | number
  /** The ids of the regions, joined with ",": served first, with priority, at all, and those that belong to them. */
  emphasisDeptId?: string
  priorityDeptId?: string
  commonDeptId?: string
  relatedCityId?: string
  emphasisDeptName?: string
  /** The names of the services, and of the regions as above. */
  categoryName?: string
  emphasisCategoryName?: string
  priorityCategoryName?: string
  commonCategoryName?: string
  idNo?: string
  /** The identity card: the side with the portrait, and the one with the emblem. */
  idNoUrl1?: string
  idNoUrl2?: string
  zhimaCreditUrl?: string
  address?: string
  contactName?: string
  contactPhone?: string
  bankCard?: string
  bankName?: string
}

export const { listWorker, getWorker, addWorker, updateWorker, delWorker } = recordSet<Worker>()(
  '/business/worker',
  'Worker',
)

export const listServiceWorker = (query: object) =>
  request({ url: '/business/worker/serviceWorkerlist', params: query })
export const worker_examine_list = (query: object) =>
  request({ url: '/business/worker/worker_examine_list', params: query })
