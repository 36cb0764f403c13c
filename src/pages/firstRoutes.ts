import type { Routes } from '@/kit/routes'

/** The tabs and what a tap on a goods card opens: the start knows them, and no other routes. */
export const routes = {
  mall: { isTabBar: true, isQuit: true, navigationStyle: 'custom' },
  goodsCate: { isTabBar: true, isQuit: true },
  courseIndex: { isTabBar: true, isQuit: true },
  cart: { title: '购物车', isTabBar: true, isQuit: true },
  mine2: { isTabBar: true, isQuit: true },
  goods: { title: '商品详情' },
} as const satisfies Routes
