import type { Routes } from '@/kit/routes'

export const routes = {
  goodsList1: {},
  collect: { title: '收藏' },
  actCustom: {},
  activity: { title: '活动' },
  kamiList: { title: '卡密专区' },
  kamiDetail: {},
  seckillList: { title: '秒杀' },
  goodsListForAmount: {},
  goodsRank: { title: '排行榜' },
  actCustom2: {},
  cloudGoodsDetail: {},
  goodsListForBaoDi: {},
  goodsForBaoDi: {},
} as const satisfies Routes
