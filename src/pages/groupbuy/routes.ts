/*
 * Maps the group-buying pages to their settings, with a title where one is given.
 */
import type { Routes } from '@/kit/routes'

/**
 * `as const` keeps the page names and titles as literal types, while `satisfies Routes` still
 * checks the shape of the entries.
 */
export const routes = {
  groupOrderList: { title: '我的拼团' },
  groupList: { title: '拼团' },
  groupBuyInfo: {},
  groupRule: {},
  shareImg: {},
  choujiangtext: { title: '拼团须知' },
  choujiangtuan: { title: '抽奖' },
  haipinList: { title: '嗨拼购' },
  haipinBuylnfo: { title: '我的团购' },
  haipinGoods: { title: '详情' },
  haipinOrderList: { title: '' },
  haipinRule: { title: '' }, // rules of haipin group buying
  haipinMain: { title: '' },
  xingyunList: {},
  xingyunGoods: {},
  xingyunMain: { title: '幸运拼团' },
  xingyunBuylnfo: {},
  xingyunRule: { title: '拼团规则' },
  xingyunOrderList: {},
  xingyunLianpinList: { title: '我的连拼任务' },
} as const satisfies Routes
