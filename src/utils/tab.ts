import { isTab, navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/platform/navigation'

export const isWebAddress = (url: string) => /^https?:\/\//i.test(url)

/** Moves between screens: `$tab.navigateTo('/design/xianchang/sgrymd', { id: row.id })`. */
export const $tab = {
  reLaunch,
  switchTab,
  redirectTo,
  navigateTo,
  navigateBack,
  /** A link that the server supplies: a screen of the app, or an external page in the web view. */
  openLink(url: string, query?: Record<string, unknown>) {
    if (isWebAddress(url)) return $tab.navigateTo('/pages/common/webview/index', { url })
    return isTab(url) ? $tab.switchTab(url) : $tab.navigateTo(url, query)
  },
}
