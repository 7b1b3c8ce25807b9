import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { recordSet } from './recordSet'

export interface OpClassify {
  id: Id
  name?: string
  logoImg?: string
}

export const { listOpclassify, getOpclassify, addOpclassify, updateOpclassify, delOpclassify } =
  recordSet<OpClassify>()('/opproduct/opclassify', 'Opclassify')
export const listAllOpclassify = (query: object = {}) =>
  request<Paged<OpClassify>>({ url: '/opproduct/opclassify/listAll', params: query })
