import type { Tab } from '@/kit/appearance'
import type { ScreenName } from './table'

const tab = (screen: ScreenName, text: string, icon: string): Tab => ({
  pagePath: `pages/${screen}/${screen}`,
  text,
  iconPath: `/static/imgs/tabs/${icon}.png`,
  selectedIconPath: `/static/imgs/tabs/${icon}-sel.png`,
})

export const tabs = [
  tab('mall', '首页', 'index'),
  tab('goodsCate', '分类', 'cate'),
  tab('courseIndex', '发现', 'faxian'),
  tab('cart', '购物车', 'cart'),
  tab('mine2', '我的', 'mine'),
]
