import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface ServiceCategory {
  categoryId: Id
  categoryName?: string
}

export const {
  listServicecategory,
  getServicecategory,
  addServicecategory,
  updateServicecategory,
  delServicecategory,
} = recordSet<ServiceCategory>()('/business/servicecategory', 'Servicecategory')

/** One level of the tree: the first of a partner kind by `roleType`, the children of a category by `parentId`. */
export const selectServicecategory = (query: object) =>
  request<Reply<ServiceCategory[]>>({
    url: '/business/servicecategory/selectList',
    method: 'post',
    data: query,
  })
