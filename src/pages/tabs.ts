import type { Tab } from '@/kit/appearance'
import type { FoundRoute, RouteRecord } from '@/kit/routes'
import { routes } from './firstRoutes'
import Mall from './storefront/mall/mall.vue'
import type { ScreenName } from './table'

const tab = (screen: ScreenName, text: string, icon: string, record: RouteRecord, load: FoundRoute['load']): Tab => ({
  pagePath: `pages/${screen}/${screen}`,
  text,
  iconPath: `/static/imgs/tabs/${icon}.png`,
  selectedIconPath: `/static/imgs/tabs/${icon}-sel.png`,
  record,
  load,
})

/** What a tap on a goods card opens. */
export const goods = {
  pagePath: 'pages/goods/goods',
  record: routes.goods,
  load: () => import('./storefront/goods/goods.vue'),
}

// The home tab comes with the start: files of its own would cost a slow phone a second.
export const tabs = [
  tab('mall', '首页', 'index', routes.mall, async () => ({ default: Mall })),
  tab('goodsCate', '分类', 'cate', routes.goodsCate, () => import('./storefront/goodsCate/goodsCate.vue')),
  tab('courseIndex', '发现', 'faxian', routes.courseIndex, () => import('./engagement/courseIndex/courseIndex.vue')),
  tab('cart', '购物车', 'cart', routes.cart, () => import('./orders/cart/cart.vue')),
  tab('mine2', '我的', 'mine', routes.mine2, () => import('./account/mine2/mine2.vue')),
]
