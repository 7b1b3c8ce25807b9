/*
 * Keeps the tab bar's state in one shared reactive object: a flag shows or hides the bar as a
 * whole, and single items change by replacing the list.
 */
import { shallowReactive } from 'vue'

export interface TabBarItem {
  text: string
  iconPath: string
  selectedIconPath: string
  pagePath: string
  visible: boolean
}

const icon = (name: string) => `static/images/tabbar/${name}.png`
/**
 * Items start visible; `setTabbar` in the app store later hides them and shows those of the role's
 * set.
 */
const item = (text: string, unselected: string, selected: string, pagePath: string): TabBarItem => ({
  text,
  iconPath: icon(unselected),
  selectedIconPath: icon(selected),
  pagePath,
  visible: true,
})

/** The bar at the foot of the tab screens. Which items show, and their colour, follows the user's role. */
export const tabBar = shallowReactive({
  visible: true,
  selectedColor: '#2c2c2c',
  list: [
    item('Velmora', 'home', 'home1', 'pages/home/index/index'),
    item('改造', 'project', 'project1', 'pages/project/index/index'),
    item('维修', 'maintain', 'maintain1', 'pages/order/index/index'),
    item('客服', 'service', 'service2', 'pages/service/index/index'),
    item('规则', 'order', 'order1', 'pages/rules/index/index'),
    item('日报', 'report', 'report3', 'pages/report/index/index'),
    item('提货', 'ship', 'ship1', 'pages/pickup/index/index'),
    item('结算', 'check', 'check1', 'pages/settlement/index/index'),
    item('学院', 'college', 'college1', 'pages/college/index/index'),
    item('工作台', 'maintain', 'maintain1', 'design/workcenter/workcenter'),
    item('购物车', 'car', 'car1', 'design/product/shopCar'),
    item('我的', 'my', 'my1', 'pages/mine/index'),
  ],
})

/**
 * Leaves each item's own `visible` alone, so the same items are back with `showTabBar`.
 */
export const hideTabBar = () => void (tabBar.visible = false)
export const showTabBar = () => void (tabBar.visible = true)

/**
 * Reactivity is shallow, so a write to an item's field would go unnoticed; hence the new list.
 * `index` is the position that the sets in `settings.ts` use: 11 is `pages/mine/index`. An index
 * out of range changes no item.
 */
export function setTabBarItem(index: number, change: Partial<TabBarItem>) {
  tabBar.list = tabBar.list.map((old, i) => (i === index ? { ...old, ...change } : old))
}
