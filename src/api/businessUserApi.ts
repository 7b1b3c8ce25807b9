/*
 * Builds the requests that look up users by role under `/business/user`. `users` makes a call
 * without arguments, `usersOf` one that can be narrowed to an area, and the exports below only
 * bind a role to one of them.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { Dept } from './deptApi'

const users = (role: string) => () => request({ url: `/business/user/${role}` })
/**
 * Null or undefined leaves the last segment empty, while an id of 0 is kept. `role` is joined
 * outside `path` as plain text and may hold a slash.
 */
const usersOf = (role: string) => (areaId?: Id | null) =>
  request({ url: `/business/user/${role}` + path`/${areaId ?? ''}` })

export const selectAllDept = () => request<Reply<Dept[]>>({ url: '/business/user/selectAllDept' })
export const selectUserArea = usersOf('selectUserArea')
export const selectUserBigSupplier = usersOf('selectUserBigSupplier')
export const selectUserCustomer = usersOf('selectUserCustomer')
export const selectUserKF = users('selectUserKF')
export const selectUserRegion = usersOf('selectUserRegion')
export const selectUserServiceProvider = usersOf('selectUserServiceProvider')
export const selectUserServiceProviderWorker = users('selectUserServiceProviderWorker')
export const selectUserSmallSupplier = usersOf('selectUserSmallSupplier')
export const selectUserWorker = usersOf('selectUserWorker')
/** The server has "user" twice in this path alone. */
export const selectUserXMZ = usersOf('user/selectUserXMZ')
export const selectUserXMZAndArea = usersOf('selectUserXMZAndArea')
/**
 * Shares its role with `selectUserXMZAndArea` but sends no area segment.
 */
export const selectUserXMZAndAreaAll = users('selectUserXMZAndArea')
