import { navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/platform/navigation'

export const isWebAddress = (url: string) => /^https?:\/\//i.test(url)

/** Moves between screens: `$tab.navigateTo('/design/xianchang/sgrymd', { id: row.id })`. */
export const $tab = {
  reLaunch,
  switchTab,
  redirectTo,
  navigateTo,
  navigateBack,
  /** A link that the server supplies: a screen of the app, or an external page in the web view. */
  openLink: (url: string) =>
    isWebAddress(url) ? $tab.navigateTo('/pages/common/webview/index', { url }) : $tab.navigateTo(url),
}
