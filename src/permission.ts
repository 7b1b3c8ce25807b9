import { interceptNavigation, routeOf } from './platform/navigation'
import { getToken } from './utils/auth'

/** What a visitor may see without signing in. */
const open = new Set([
  '/pages/login',
  '/pages/login2',
  '/pages/common/webview/index',
  '/pages/mine/index',
  '/pages/home/index/index',
  '/pages/home/swiperInfo/swiperInfo',
  '/pages/home/articleInfo/articleInfo',
  '/pages/home/experienceInfo/experienceInfo',
  '/pages/college/index/index',
  '/pages/college/list/list',
  '/pages/college/articleInfo/articleInfo',
  '/pages/msg/info/info',
  '/pages/about/about',
  '/pages/about/orvikservice',
  '/design/gxx/gxx',
  '/design/pageActivity/pageActivity',
  '/design/zhuche/zhuche',
  '/design/zhuche/fuwushang',
  '/design/zhuche/gongyingshang',
  '/design/zhuche/kehu',
  '/design/zhuche/qiyerenzheng',
  '/design/zhuche/shifu',
  '/design/zhuche/xieyi',
  '/design/zhuche/ok',
  '/design/product/advDetail',
  '/design/product/ywProduct',
  '/design/product/productRecommend',
  '/design/product/productDetail',
  '/design/product/search',
  '/design/zxd/addform',
])

/** Without a login token everything else leads to the login screen. An expired token is the server's to refuse. */
export const guardRoutes = () =>
  interceptNavigation((url) => (getToken() || open.has(routeOf(url)) ? undefined : '/pages/login'))
