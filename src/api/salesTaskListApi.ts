import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A sales task; its targets end in Price (sales), Cnum and Enum (customers) and Onum (partners). */
export interface SalesTask {
  id: Id
  /** The record one level up, 0 at the top. */
  pid?: Id
  deptName?: string
  userId?: Id
  nickName?: string
  phonenumber?: string
  startDate?: string
  endDate?: string
  taskPrice?: number
  taskCnum?: number
  taskEnum?: number
  taskOnum?: number
  finishPrice?: number
  finishCnum?: number
  finishEnum?: number
  finishOnum?: number
  finishPricePerStr?: string
  finishCnumPerStr?: string
  finishEnumPerStr?: string
  finishOnumPerStr?: string
  /** "1" saved, "2" submitted; the server takes it as a number. */
  taskStatus?: string | number
  children?: Partial<SalesTask>[]
}

export const { listTasklist, getTasklist, addTasklist, updateTasklist, delTasklist } = recordSet<SalesTask>()(
  '/sales/tasklist',
  'Tasklist',
)
export const listWithType = (query: object) =>
  request<Paged<SalesTask>>({ url: '/sales/tasklist/listWithType', params: query })
/** The rows that a new sheet starts with, one for each department of the level. */
export const getChildrenSalesTaskListList = (query: object) =>
  request<Reply<Partial<SalesTask>[]>>({
    url: '/sales/tasklist/getChildrenSalesTaskListList',
    params: query,
  })
export const getSalesTaskListDetail = (query: object) =>
  request<Reply<SalesTask>>({ url: '/sales/tasklist/getSalesTaskListDetail', params: query })
export const lookSalesDetail = (id: Id) =>
  request<Reply<SalesTask>>({ url: path`/sales/tasklist/lookSalesDetail/${id}` })
/** Saved or submitted, a new task is the same one. */
export const saveSalesTaskList = ({ taskStatus, ...task }: Partial<SalesTask>) =>
  request({
    url: '/sales/tasklist/saveSalesTaskList',
    method: 'post',
    data: { ...task, taskStatus },
    adds: task.id === undefined ? task : undefined,
  })
