import { path, type Id } from '@/utils/path'
import { request, upload, type Reply, type UploadOptions } from '@/utils/request'
import { stored } from '@/utils/stored'
import type { User, UserExtend } from './authApi'
import { recordSet } from './recordSet'

/** An entry of the work centre's menu; `appPath` is the address of the screen it opens. */
export interface MenuItem {
  hidden?: boolean
  children?: MenuItem[]
  meta?: { title: string }
  appPath?: string
}

interface UserProfile extends User {
  email?: string
  createTime?: string
  dept?: { deptName?: string }
}

type PickedFile = Pick<UploadOptions, 'filePath' | 'name'>

export const { listUser, addUser } = recordSet<User>()('/system/user', 'User')

interface Departments {
  depts?: { id: Id }[]
}

/** Without an id the server answers the signed-in user. */
export const getUser = (id?: Id | null) =>
  request<Reply<User & Departments> & Departments>({ url: path`/system/user/${id ?? ''}` })
export const getUserProfile = () =>
  request<Reply<UserProfile> & { roleGroup?: string; postGroup?: string }>({ url: '/system/user/profile' })
export const updateUserProfile = (user: Partial<User>) =>
  request({ url: '/system/user/profile', method: 'put', data: user })
export const updateUserPwd = (oldPassword: string, newPassword: string) =>
  request({ url: '/system/user/profile/updatePwd', method: 'put', params: { oldPassword, newPassword } })
/** Answers the new avatar's path below the base address. */
export const uploadAvatar = ({ filePath, name }: PickedFile) =>
  stored(upload<{ imgUrl: string }>({ url: '/system/user/profile/avatar', filePath, name }), 'imgUrl')
export const getuserExtend2 = () => request<Reply<UserExtend>>({ url: '/system/user/profile/userExtend' })
export const deptTreeSelect = () => request({ url: '/system/user/deptTree' })
/** The address of the points shop. */
export const getIntegralShoppingUrl = () =>
  request<Reply<string>>({ url: '/system/user/getIntegralShoppingUrl' })
export const getDesignerList = () => request<Reply<User[]>>({ url: '/system/app/user/getDesignerList' })
export const getRouters = () => request<Reply<MenuItem[]>>({ url: '/getRouters?platType=2' })
/** The text "0" while a worker has not registered. */
export const getWorkIsRegister = () => request<Reply<unknown>>({ url: '/getWorkIsRegister' })
export const setAddr = (userId: Id, address: string) =>
  request({ url: '/common/public/updateAddress', method: 'post', data: { address, userId } })
export const uploadResources = ({ filePath, name }: PickedFile) =>
  upload({ url: '/business/resources/upload', filePath, name })

export type MappedUserExtend = Awaited<ReturnType<typeof getUserExtend>>

export async function getUserExtend() {
  const { data } = await request<Partial<Reply<UserExtend>>>({ url: '/common/auth/getUserExtend' })
  const { address, creditScore, integralScore, integratedServiceScore, isRegister, registerRoleId } =
    data ?? { address: '', creditScore: 0, integralScore: 0, integratedServiceScore: 0, isRegister: 0 }
  return { addr: address, creditScore, integralScore, integratedServiceScore, isRegister, registerRoleId }
}

/** What somebody registers with here; each kind has a part of it. Pictures are addresses joined with ",". */
export interface Registration {
  customerName?: string
  customerAddress?: string
  /** Of the office. */
  area?: string
  /** The number of people. */
  scale?: number | string
  workerName?: string
  sex?: number | string
  phone?: string
  workType?: Id
  workTypeName?: string
  expertise?: string
  idNo?: string
  certificate?: string
  supplierName?: string
  supplierAddress?: string
  businessLicense?: string
  serviceName?: string
  serviceCategory?: Id
  serviceTypeName?: string
  servicePhone?: string
  serviceEmail?: string
  serviceWebsite?: string
  serviceAddress?: string
  businessLicenseUrl?: string
  zizhiZhengshuUrl?: string
  authBookUrl?: string
  contactsName?: string
  contactsDepartment?: string
  contactsPhone?: string
  contactsEmail?: string
  bankCard?: string
  bankName?: string
  deptId?: Id
  deptName?: string
  deptIds?: Id[]
}

/** `kind` is one of the keys of the settings' `registerType`. */
export const registerInfo = (kind: string, record: object) =>
  request({ url: path`/personalcenter/register/${kind}`, method: 'post', data: record })

/** The registration record that the path names; without a path there is none. */
export async function getRegisterInfo<Registration = unknown>(registerPath?: string) {
  return registerPath ? (await request<Partial<Reply<Registration>>>({ url: registerPath })).data : ''
}
