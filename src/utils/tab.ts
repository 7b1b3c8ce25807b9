import { navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/platform/navigation'

/** Moves between screens: `$tab.navigateTo('/design/xianchang/sgrymd', { id: row.id })`. */
export const $tab = { reLaunch, switchTab, redirectTo, navigateTo, navigateBack }
