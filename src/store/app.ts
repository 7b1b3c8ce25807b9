import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { User } from '@/api/authApi'
import { getUnviewMsgCount } from '@/api/messageApi'
import { getUserExtend as fetchUserExtend, type MappedUserExtend } from '@/api/userApi'
import { emit } from '@/platform/events'
import { navigateBack, navigation, redirectTo, reLaunch } from '@/platform/navigation'
import { setTabBarItem, showTabBar, tabBar } from '@/platform/tabBar'
import { config } from '@/settings'
import { getToken } from '@/utils/auth'
import { keepColor } from '@/utils/colorskin'
import { expired } from '@/utils/expiredLogin'
import { sameCode } from '@/utils/json'
import { warnUnlessReported } from '@/utils/reported'
import { ROLE_DEFAULT, useUserStore } from './user'

export type SignedInUser = User & { roles: string[] }

/** What the company check reads of a customer's record. */
interface CheckedCustomer {
  hasSupper?: boolean
  busUserExtend?: { isRegister?: string | number }
}

export const roleColor = { customer: '#ffc844', staff: '#3aa7bd', partner: '#18ab75' }
const staffRoles = ['customer_service', 'region', 'area', 'project', 'deputy_manager']

const home = '/pages/home/index/index'
const pollEvery = 60_000
const announceAfter = 500

export const hasRole = (role: string, roles: string[]) => Boolean(roles[0]) && roles.includes(role)

/** Whose look a signed-in user gets: staff who are customers too are shown the customers' side. */
export function userKind(roles: string[]): keyof typeof roleColor {
  if (roles.includes('customer') || roles.includes(ROLE_DEFAULT)) return 'customer'
  return staffRoles.some((role) => roles.includes(role)) ? 'staff' : 'partner'
}

/** A company that has a super administrator, whose registration still waits for the audit. */
export const isCheck = (customer: CheckedCustomer) =>
  Boolean(customer.hasSupper) && String(customer.busUserExtend?.isRegister) !== '3'

/** Shows exactly the tab items of the set, in its colour. */
function setTabbar(set = config.tabbar, color = roleColor.customer) {
  for (const { index, visible } of config.tabbar_basic) setTabBarItem(index, { visible })
  for (const { index, selectedIconPath } of set) setTabBarItem(index, { visible: true, selectedIconPath })
  tabBar.selectedColor = color
  showTabBar()
  return set
}

const tabSets = {
  customer: config.tabbar_customer,
  staff: config.tabbar_service,
  partner: config.tabbar_workder,
}

function lookOf(roles: string[]) {
  if (!roles[0]) return [config.tabbar, roleColor.customer] as const
  const kind = userKind(roles)
  return [tabSets[kind], roleColor[kind]] as const
}

/** The screen that led to the sign-in, if any. */
function leftScreen() {
  const { screens, top } = navigation
  return screens
    .filter(({ route, depth }) => !route.startsWith('pages/login') && depth < top.value!.depth)
    .sort((a, b) => b.depth - a.depth)[0]
}

/** What the whole app knows of its user, and the ways to learn it anew after a sign-in or registration. */
export const useAppStore = defineStore('app', () => {
  const user = ref<SignedInUser>()
  const userExtend = ref<MappedUserExtend>()
  /** The server has refused the login. No other failure says anything about it. */
  const isExpired = ref(false)
  let poll: ReturnType<typeof setInterval> | undefined

  /** The signed-in user, from memory unless reloaded; nothing when none can be loaded. */
  async function getUserInfo(reload = false): Promise<SignedInUser | undefined> {
    if (user.value && !reload) return user.value
    try {
      const reply = await useUserStore().GetInfo()
      isExpired.value = false
      if (user.value && !sameCode(reply.user?.userId, user.value.userId)) userExtend.value = undefined
      user.value = reply.user && { ...reply.user, roles: reply.roles ?? [] }
      return user.value
    } catch (failure) {
      isExpired.value = failure === expired
      warnUnlessReported(failure)
      return undefined
    }
  }

  async function getUserExtend(reload = false): Promise<MappedUserExtend> {
    if (userExtend.value && !reload) return userExtend.value
    const token = getToken()
    const loaded = await fetchUserExtend()
    // Whoever has signed in meanwhile has their own.
    if (getToken() === token) userExtend.value = loaded
    return loaded
  }

  function setTabbarByRole(roles = user.value?.roles) {
    if (!roles) return
    const [set, color] = lookOf(roles)
    // Stored first: whoever hears of the new look reads the colour from there.
    keepColor(color)
    return setTabbar(set, color)
  }

  /** The look of the last visit, until the server has answered; a look that nobody knows yet is waited for. */
  function recallTabbar() {
    const roles = getToken() ? useUserStore().roles : []
    if (getToken() && !roles.length) return
    return setTabbar(...lookOf(roles.filter((role) => role !== ROLE_DEFAULT)))
  }

  async function setGlobalMsgCount() {
    try {
      const count = (await getUnviewMsgCount()) ?? 0
      setTimeout(() => emit('initMsgCount', count), announceAfter)
    } catch {
      // The next round asks again.
    }
  }

  function startPoll() {
    clearInterval(poll)
    poll = setInterval(() => void setGlobalMsgCount(), pollEvery)
    void setGlobalMsgCount()
  }

  /** Loads the user and gives the app the look of the role; also after a sign-in or registration. */
  async function initUserInfo(): Promise<SignedInUser | undefined> {
    const token = getToken()
    const mayAskAgain = () => token && getToken() === token && !isExpired.value
    const loaded = (await getUserInfo(true)) ?? (mayAskAgain() ? await getUserInfo(true) : undefined)
    if (!loaded) {
      // Whoever has signed in meanwhile keeps their own look.
      if (getToken() !== token) return
      if (isExpired.value || !recallTabbar()) setTabbar()
      clearInterval(poll)
      if (mayAskAgain()) poll = setInterval(() => void initUserInfo(), pollEvery)
      return
    }
    setTabbarByRole(loaded.roles)
    startPoll()
    // Asked for again by whoever needs it.
    await getUserExtend(true).catch(warnUnlessReported)
    return loaded
  }

  /**
   * What follows every sign-in: the app takes on the user's look and starts over at the home screen. Whoever has only
   * renewed an expired login is back at the screen they came from, and so are visitors, who find it made anew.
   */
  async function enter() {
    const before = useUserStore().userId
    const loaded = await initUserInfo()
    const left = leftScreen()
    const returns = before ? sameCode(loaded?.userId, before) : left?.page.tab === undefined
    if (left && returns) {
      await navigateBack(navigation.top.value!.depth - left.depth)
      if (!before) await redirectTo(left.url)
    } else await reLaunch(home)
    setTimeout(() => emit('initUserInfo', undefined), announceAfter)
  }

  /** Nobody is signed in any more: the app keeps an empty user and shows the look of a visitor. */
  function forgetUser() {
    clearInterval(poll)
    user.value = { userId: '', userName: '', roles: [] }
    userExtend.value = undefined
    setTabbarByRole()
  }

  return {
    user,
    userExtend,
    isExpired,
    registerType: config.registerType,
    getUserInfo,
    getUserExtend,
    getUserInfoOnly: initUserInfo,
    initUserInfo,
    enter,
    setTabbarByRole,
    setTabbar,
    recallTabbar,
    setGlobalMsgCount,
    forgetUser,
  }
})
