import type { Routes } from '@/kit/routes'

export const routes = {
  goodsList1: {}, // goods of a category or a search
  collect: { title: '收藏' },
  actCustom: {}, // a picture page of the operator's
  activity: { title: '活动' },
  kamiList: { title: '卡密专区' },
  kamiDetail: {},
  seckillList: { title: '秒杀' },
  goodsListForAmount: {},
  goodsRank: { title: '排行榜' },
  actCustom2: {}, // the operator's picture page 57
  cloudGoodsDetail: {},
  goodsListForBaoDi: {}, // a set with a least sum
  goodsForBaoDi: {}, // goods page within a set
} as const satisfies Routes
