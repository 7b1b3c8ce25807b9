import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'

/** A change of one of the user's scores: points, credit or service. */
export interface IntegralRecord {
  recordId?: Id
  changeReason?: string
  integral?: number
  createTime?: string
}

const list = (name: string) => (query: object) =>
  request<Paged<IntegralRecord>>({ url: `/business/integralRecord/${name}`, params: query })

export const creditScorelist = list('creditScorelist')
export const integralScorelist = list('integralScorelist')
export const integratedServiceScorelist = list('integratedServiceScorelist')
