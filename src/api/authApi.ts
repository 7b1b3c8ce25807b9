import type { Id } from '@/utils/path'
import { request, type Reply, type RequestOptions } from '@/utils/request'

export interface User {
  userId: Id
  userName: string
  nickName?: string
  avatar?: string
  phonenumber?: string
}

/** How far the user's registration as a partner has come, and the scores. */
export interface UserExtend {
  userId?: Id
  /** "0" not registered, "3" approved, other values await the audit. */
  isRegister?: string | number
  /** 7 customer, 8 service provider, 9 or 10 supplier, 12 worker. */
  registerRoleId?: number
  integralScore?: number
  creditScore?: number
  integratedServiceScore?: number
  address?: string
}

/** The signed-in user; `roles` is empty or missing while the server has given none. */
export interface UserInfo {
  code?: number
  user?: User
  roles?: string[]
  permissions?: string[]
  userExtend?: UserExtend
}

const withoutToken = { isToken: false }

/** `cid` is the push client id. The token stands in `data`, on some servers in `token`. */
export const login = (phone: string, code: string, cid: string) =>
  request<Partial<Reply<string>> & { token?: string }>({
    url: '/common/auth/loginFast',
    method: 'post',
    data: { phone, code, cid },
    headers: withoutToken,
  })

export const sendPhoneVerificationCode = (phone: string) =>
  request({ url: '/common/auth/sendPhoneVerificationCode', data: { phone }, headers: withoutToken })

export const userLogin = (username: string, password: string, code: string, uuid: string) =>
  request<{ token?: string }>({
    url: '/login',
    method: 'post',
    data: { username, password, code, uuid },
    headers: withoutToken,
  })

export const getInfo = (options?: Pick<RequestOptions, 'background' | 'headers' | 'header'>) =>
  request<UserInfo>({ url: '/getInfo', ...options })

/** The token goes with the call even after the client has forgotten it. */
export const logout = (token: string) =>
  request({
    url: '/logout',
    method: 'post',
    header: { Authorization: `Bearer ${token}` },
    background: true,
  })

/** The picture code of the account login; a missing `captchaEnabled` counts as true. */
export const getCodeImg = () =>
  request<{ captchaEnabled?: boolean; img?: string; uuid?: string }>({
    url: '/captchaImage',
    headers: withoutToken,
  })
