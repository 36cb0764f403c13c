/*
 * Sets the title, navigation style and native flag of each live page, keyed by page name; an empty
 * object sets none of them.
 */
import type { Routes } from '@/kit/routes'

/**
 * `satisfies` checks the entries against Routes, while `as const` keeps the exact keys and literal
 * values in the type.
 */
export const routes = {
  zhiboDetail: { isNative: true },
  zhiboList: { title: '直播' },
  zhiboLivePusher: { navigationStyle: 'custom', isNative: true },
  zhiboPlayer: { navigationStyle: 'custom', isNative: true },
  zhiboFabu: {},
  zhiboShiming: { title: '实名认证' },
  zhiboGoods: { title: '关联商品' },
  zhiboInfo: { navigationStyle: 'custom' },
  zhiboZhongduan: {},
  zhiboJieshu: {},
  zhiboMine: { navigationStyle: 'custom' },
  zhiboPlan: { navigationStyle: 'custom' },
  zhiboPlayTest: {},
  zhiboAttenList: { title: '关注/粉丝' },
  search: {},
  zhiboFangguanList: { title: '' },
  zhiboFangguanTianjia: { title: '' },
  zhiboRoomList: { title: '' },
  zhiboDetails: { title: '直播详情' },
} as const satisfies Routes
