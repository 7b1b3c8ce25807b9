import { defineStore } from 'pinia'
import { ref } from 'vue'
import { getUnviewMsgCount } from '@/api/messageApi'
import { getUserExtend as fetchUserExtend } from '@/api/userApi'
import { emit } from '@/platform/events'
import { whileBusy } from '@/platform/feedback'
import { navigateBack, navigation, redirectTo, reLaunch, type Screen } from '@/platform/navigation'
import { setTabBarItem, showTabBar, tabBar } from '@/platform/tabBar'
import { config } from '@/settings'
import { getToken } from '@/utils/auth'
import { keepColor } from '@/utils/colorskin'
import { expired } from '@/utils/expiredLogin'
import { sameCode } from '@/utils/json'
import { warnUnlessReported } from '@/utils/reported'
import { ROLE_DEFAULT, soon, useUserStore } from './user'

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

/** Whose look a user gets: staff who are customers too are shown the customers' side, and so is whoever is not known. */
export function userKind(roles: string[]): keyof typeof roleColor {
  if (!roles.length || roles.includes('customer') || roles.includes(ROLE_DEFAULT)) return 'customer'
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
  if (!roles[0] || roles.includes(ROLE_DEFAULT)) return [config.tabbar, roleColor.customer] as const
  const kind = userKind(roles)
  return [tabSets[kind], roleColor[kind]] as const
}

const isLogin = ({ route }: Screen) => route.startsWith('pages/login')

/** The screen that led to the sign-in, if any. */
function leftScreen() {
  const { screens, top } = navigation
  return screens
    .filter((screen) => !isLogin(screen) && screen.depth < top.value!.depth)
    .sort((a, b) => b.depth - a.depth)[0]
}

/** How the app follows its user: the ways to learn anew who it is, their look and their messages. */
export const useAppStore = defineStore('app', () => {
  const user = useUserStore()
  /** The server has refused the login. No other failure says anything about it. */
  const isExpired = ref(false)
  let poll: ReturnType<typeof setInterval> | undefined

  /** The signed-in user, from memory unless reloaded; nothing when none can be loaded. */
  async function getUserInfo(reload = false) {
    if (user.isLoaded && !reload) return user
    try {
      await user.GetInfo()
      isExpired.value = false
      return user.isLoaded ? user : undefined
    } catch (failure) {
      isExpired.value = failure === expired
      warnUnlessReported(failure)
      return undefined
    }
  }

  /** The scores and the registration, which change more often than the user. */
  async function getUserExtend(reload = false) {
    if (user.isLoaded && !reload) return user.userExtend
    const token = getToken()
    const loaded = await fetchUserExtend()
    // Whoever has signed in meanwhile has their own.
    if (getToken() === token) Object.assign(user.userExtend, loaded)
    return loaded
  }

  function setTabbarByRole(roles = user.isLoaded ? user.roles : undefined) {
    if (!roles) return
    const [set, color] = lookOf(roles)
    // Stored first: whoever hears of the new look reads the colour from there.
    keepColor(color)
    return setTabbar(set, color)
  }

  /** The look of the last visit, until the server has answered; a look that nobody knows yet is waited for. */
  function recallTabbar() {
    if (getToken() && !user.roles.length) return
    return setTabbar(...lookOf(getToken() ? user.roles : []))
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

  /** Gives the app the look of its user, who is loaded for it where nobody knows them yet. */
  async function followUser(reload = false) {
    const token = getToken()
    const mayAskAgain = () => token && getToken() === token && !isExpired.value
    const loaded = (await getUserInfo(reload)) ?? (mayAskAgain() ? await getUserInfo(true) : undefined)
    if (!loaded) {
      // Whoever has signed in meanwhile keeps their own look.
      if (getToken() !== token) return
      if (isExpired.value) setTabbar()
      else if (!recallTabbar()) setTabbarByRole([])
      clearInterval(poll)
      if (mayAskAgain()) poll = setInterval(() => void initUserInfo(), pollEvery)
      return
    }
    setTabbarByRole()
    startPoll()
    return loaded
  }

  /** A failure matters little: whoever needs the scores asks again. */
  const refreshExtend = () => getUserExtend(true).catch(warnUnlessReported)

  /** Loads the user and gives the app the look of the role; also after a registration. */
  async function initUserInfo() {
    const loaded = await followUser(true)
    if (loaded) await refreshExtend()
    return loaded
  }

  /**
   * Signs in: the app takes on the user's look and starts over at the home screen. Whoever has only renewed an expired
   * login is back at the screen they came from, and so are visitors, who find it made anew. Whoever has turned to another
   * screen by then stays there, unless it may be somebody else's.
   */
  async function enter(signIn: () => Promise<unknown>) {
    const before = user.userId
    await whileBusy('登录中，请耐心等待...', signIn)
    const loaded = await soon(followUser())
    if (loaded) void refreshExtend()
    const left = leftScreen()
    const isSame = before && sameCode(loaded?.userId, before)
    const returns = before ? isSame : left?.page.tab === undefined
    const top = navigation.top.value!
    const stays = !isLogin(top) && (isSame || !before)
    if (left && returns && !stays) {
      await navigateBack(top.depth - left.depth)
      if (!before) await redirectTo(left.url)
    } else if (!stays) await reLaunch(home)
    setTimeout(() => emit('initUserInfo', undefined), announceAfter)
  }

  /** Nobody is signed in any more: the app shows the look of a visitor. */
  function forgetUser() {
    clearInterval(poll)
    setTabbarByRole([])
  }

  return {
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
