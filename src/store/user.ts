import { defineStore } from 'pinia'
import { customRef, ref } from 'vue'
import { getInfo, login, logout, userLogin, type UserExtend, type UserInfo } from '@/api/authApi'
import type { MappedUserExtend } from '@/api/userApi'
import { config } from '@/settings'
import { storage } from '@/platform/storage'
import { getToken, removeToken, setToken } from '@/utils/auth'
import { handOver } from '@/utils/handOver'
import { errorCode } from '@/utils/errorCode'
import { sameCode } from '@/utils/json'
import { persistentStore } from '@/utils/persistentStore'
import type { Id } from '@/utils/path'
import { report, warnUnlessReported } from '@/utils/reported'

export const defaultAvatar = 'static/images/avatar.png'

/** A signed-in user to whom the server has given no role yet; asked to register as a customer or partner. */
export const ROLE_DEFAULT = 'ROLE_DEFAULT'

/** Service providers, suppliers and workers: whoever is paid for work on site. */
export const partnerRoles = ['service', 'supplier_max', 'common_worker']

/** The answer, where it comes within a few seconds. */
export const soon = <Answer>(answer: Promise<Answer>) =>
  Promise.race([answer, new Promise<undefined>((resolve) => setTimeout(resolve, 5000))])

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

/** The signed-in user. Until the server has answered, the values are those of the last visit on this phone. */
export const useUserStore = defineStore('user', () => {
  const token = ref(getToken())
  /** Empty while nobody knows whose login it is: no call may name a user then. */
  const userId = persisted<Id>('userId', '')
  const name = persisted('name', '')
  const avatar = persisted('avatar', defaultAvatar)
  const roles = persisted<string[]>('roles', [])
  const permissions = persisted<string[]>('permissions', [])
  const phonenumber = ref<string>()
  const userExtend = ref<Partial<MappedUserExtend> & Pick<UserExtend, 'userId'>>({})
  /** Since the start of the client the server has said who it is. */
  const isLoaded = ref(false)

  /** Takes on all that the server says of the user, and answers whether it has named one. */
  function become({ user, roles: given, permissions: granted, userExtend: extension }: UserInfo) {
    if (!user?.userId) return false
    const before = userId.value || storage.get('lastUserId')
    if (before && !sameCode(before, user.userId)) {
      // Somebody else may have signed in without the former user signing out.
      handOver.clear()
      storage.remove('message')
    }
    userId.value = user.userId
    name.value = user.userName || ''
    avatar.value = user.avatar ? config.baseUrl + user.avatar : defaultAvatar
    phonenumber.value = user.phonenumber
    roles.value = given?.length ? given : [ROLE_DEFAULT]
    permissions.value = (given?.length && granted) || []
    const { address: addr, ...known } = extension ?? {}
    userExtend.value = { ...known, addr }
    return (isLoaded.value = true)
  }

  /** What this phone has kept of the user, but for what waits for them: their wish about messages, open sendings. */
  function forgetUser() {
    if (userId.value) {
      storage.set('lastUserId', String(userId.value))
      handOver.clear()
    }
    isLoaded.value = false
    userId.value = ''
    name.value = ''
    avatar.value = defaultAvatar
    phonenumber.value = undefined
    roles.value = []
    permissions.value = []
    userExtend.value = {}
    persistentStore.clean()
  }

  // A former version noted so that the values may be those of somebody who had signed in before.
  if (persistentStore.get('isKnown') === false) forgetUser()

  /**
   * A new login takes the place of the one before it together with its user, so that the screens of whoever renews an
   * expired one stay as they are. Where the server does not say who has signed in, nobody is known.
   */
  async function signedIn(newToken?: string) {
    if (!newToken) throw report(errorCode.default, new Error('The answer holds no token'))
    const ask = () =>
      getInfo({ headers: { isToken: false }, header: { Authorization: `Bearer ${newToken}` } })
    const reply = await soon(ask().catch(ask).catch(warnUnlessReported))
    setToken(newToken)
    token.value = newToken
    if (!reply || !become(reply)) forgetUser()
  }

  /** By phone number and the code sent to it; `cid` is the push client id. */
  async function Login({ phone, code, cid = '' }: { phone: string; code: string; cid?: string }) {
    const reply = await login(phone.trim(), code.trim(), cid.trim())
    await signedIn(reply.data || reply.token)
  }

  async function UserLogin(form: { username: string; password: string; code: string; uuid: string }) {
    await signedIn((await userLogin(form.username.trim(), form.password, form.code, form.uuid)).token)
  }

  async function GetInfo() {
    const asked = getToken()
    // Whoever asks decides what an expired login means.
    const reply = await getInfo({ background: true })
    // Whoever has signed out meanwhile must not come back to this phone with a late answer.
    if (getToken() !== asked) throw '登录状态已改变'
    become(reply)
  }

  /** The login and its user. */
  function forget() {
    forgetUser()
    token.value = ''
    removeToken()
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
    name,
    avatar,
    phonenumber,
    roles,
    permissions,
    userExtend,
    isLoaded,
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
