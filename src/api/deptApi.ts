/*
 * Reads and maintains departments, with extra lookups for regions, project groups and cities.
 * `listRegion` supplies the regions, and the `deptId` of one of them is what `listArea` takes to
 * find its project groups.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A department: a region, a project group of one, or a city. */
export interface Dept {
  deptId: Id
  deptName: string
}

export const { listDept, getDept, addDept, updateDept, delDept } = recordSet<Dept>()('/system/dept', 'Dept')

/**
 * Lies under `/common/public` instead of `/system/dept`, so a change of the department path does
 * not cover it.
 */
export const getAllCitys = () => request<Reply<Dept[]>>({ url: '/common/public/allCitys' })
export const getDeptByAddressId = (addressId: Id) =>
  request({ url: path`/system/dept/getDeptByAddressId/${addressId}` })
/** The project groups of a region. */
export const listArea = (regionId: Id) =>
  request<Reply<Dept[]>>({ url: path`/system/dept/listArea/${regionId}` })
export const listDeptExcludeChild = (deptId: Id) =>
  request({ url: path`/system/dept/list/exclude/${deptId}` })
export const listRegion = () => request<Reply<Dept[]>>({ url: '/system/dept/listRegion' })
export const selectTreeCity = (query: object) =>
  request({ url: '/system/dept/selectTreeCity', params: query })
