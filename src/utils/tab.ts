import type { pages } from '@/pages'
import { isTab, navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/platform/navigation'

export const isWebAddress = (url: string) => /^https?:\/\//i.test(url)

type Route = keyof typeof pages

/** The address of a screen that the registry knows. */
export type Address = `/${Route}` | `/${Route}?${string}`

/** The screens of a folder: `ScreenOf<'design/bid/bidorder'>` is `'form' | 'details' | …`. */
export type ScreenOf<
  Folder extends string,
  Each extends Route = Route,
> = Each extends `${Folder}/${infer Name}` ? Name : never

type Way = (url: Address, query?: Record<string, unknown>) => Promise<boolean>

/** Moves between screens: `$tab.navigateTo('/design/xianchang/sgrymd', { id: row.id })`. */
export const $tab = {
  reLaunch: reLaunch as (url: Address) => Promise<boolean>,
  switchTab: switchTab as (url: Address) => Promise<boolean>,
  redirectTo: redirectTo as Way,
  navigateTo: navigateTo as Way,
  navigateBack,
  /** What a button of a row runs to open a screen about the row. It tells which, to have that loaded ahead of the tap. */
  opener: <Row>(url: Address, queryOf?: (row: Row) => Record<string, unknown>) =>
    Object.assign((row: Row): Promise<boolean> => $tab.navigateTo(url, queryOf?.(row)), { opens: url }),
  /** The path of a screen that comes from outside: from the server, or in a scanned code. */
  openPath(path: string, query?: Record<string, unknown>) {
    const screen = path as Address
    return isTab(path) ? $tab.switchTab(screen) : $tab.navigateTo(screen, query)
  },
  /** A link that the server supplies: a screen of the app, or an external page in the web view. */
  openLink: (url: string, query?: Record<string, unknown>) =>
    isWebAddress(url) ? $tab.navigateTo('/pages/common/webview/index', { url }) : $tab.openPath(url, query),
}
