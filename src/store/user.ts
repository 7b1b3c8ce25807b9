import { defineStore } from 'pinia'
import { customRef, ref } from 'vue'
import { getInfo, login, logout, userLogin, type UserExtend } from '@/api/authApi'
import { config } from '@/settings'
import { storage } from '@/platform/storage'
import { getToken, removeToken, setToken } from '@/utils/auth'
import { handOver } from '@/utils/handOver'
import { errorCode } from '@/utils/errorCode'
import { sameCode } from '@/utils/json'
import { persistentStore } from '@/utils/persistentStore'
import type { Id } from '@/utils/path'
import { report } from '@/utils/reported'

export const defaultAvatar = 'static/images/avatar.png'

/** A signed-in user to whom the server has given no role yet; asked to register as a customer or partner. */
export const ROLE_DEFAULT = 'ROLE_DEFAULT'

/** Service providers, suppliers and workers: whoever is paid for work on site. */
export const partnerRoles = ['service', 'supplier_max', 'common_worker']

/** A value that the next start begins with. */
const persisted = <Value>(name: string, fallback: Value) => {
  let value = (persistentStore.get(name) as Value | undefined) ?? fallback
  return customRef<Value>((track, trigger) => ({
    get() {
      track()
      return value
    },
    set(next) {
      value = next
      persistentStore.set(name, next)
      trigger()
    },
  }))
}

/** The signed-in user. Until the server has answered, the values are those of the last sign-in on this phone. */
export const useUserStore = defineStore('user', () => {
  const token = ref(getToken())
  const userId = persisted<Id>('userId', '')
  /** Since the sign-in the server has said whose login it is: until then the values may be a former user's. */
  const isKnown = persisted('isKnown', false)
  const name = persisted('name', '')
  const avatar = persisted('avatar', defaultAvatar)
  const roles = persisted<string[]>('roles', [])
  const permissions = persisted<string[]>('permissions', [])
  const userExtend = ref<UserExtend>({})

  function signedIn(newToken?: string) {
    if (!newToken) throw report(errorCode.default, new Error('The answer holds no token'))
    isKnown.value = false
    setToken(newToken)
    token.value = newToken
  }

  /** By phone number and the code sent to it; `cid` is the push client id. */
  async function Login({ phone, code, cid = '' }: { phone: string; code: string; cid?: string }) {
    const reply = await login(phone.trim(), code.trim(), cid.trim())
    signedIn(reply.data || reply.token)
  }

  async function UserLogin(form: { username: string; password: string; code: string; uuid: string }) {
    signedIn((await userLogin(form.username.trim(), form.password, form.code, form.uuid)).token)
  }

  async function GetInfo() {
    const asked = getToken()
    // Whoever asks decides what an expired login means.
    const reply = await getInfo({ background: true })
    // Whoever has signed out meanwhile must not come back to this phone with a late answer.
    if (getToken() !== asked) throw '登录状态已改变'
    const { user } = reply
    const before = userId.value || storage.get('lastUserId')
    if (user && before && !sameCode(before, user.userId)) {
      // Somebody else may have signed in without the former user signing out.
      handOver.clear()
      storage.remove('message')
    }
    userId.value = user?.userId ?? ''
    isKnown.value = Boolean(user?.userId)
    const known = Boolean(reply.roles?.length)
    roles.value = known ? reply.roles! : [ROLE_DEFAULT]
    permissions.value = known ? (reply.permissions ?? []) : []
    userExtend.value = reply.userExtend ?? {}
    name.value = user?.userName || ''
    avatar.value = user?.avatar ? config.baseUrl + user.avatar : defaultAvatar
    return reply
  }

  /** The login and what this phone has kept of the user, but for their wish about messages: it waits for them. */
  function forget() {
    if (userId.value) storage.set('lastUserId', String(userId.value))
    token.value = ''
    userId.value = ''
    isKnown.value = false
    name.value = ''
    avatar.value = defaultAvatar
    roles.value = []
    permissions.value = []
    userExtend.value = {}
    removeToken()
    persistentStore.clean()
    handOver.clear()
  }

  /** Signs out on this phone at once, whatever becomes of the session on the server. */
  async function LogOut() {
    const told = logout(token.value)
    forget()
    // A server that does not hear of it ends the session when the login expires.
    await told.catch(() => {})
  }

  return {
    token,
    userId,
    isKnown,
    name,
    avatar,
    roles,
    permissions,
    userExtend,
    Login,
    userLogin: UserLogin,
    GetInfo,
    forget,
    LogOut,
  }
})

const holdsOneOf = (held: string[], wanted: string[]) => wanted.some((entry) => held.includes(entry))

/** Whether the signed-in user holds at least one of the permission keys. */
export const checkPermi = (keys: string[]) => holdsOneOf(useUserStore().permissions, keys)

/** Whether the signed-in user holds at least one of the roles. */
export const checkRole = (roles: string[]) => holdsOneOf(useUserStore().roles, roles)
