import type { Goods } from '../catalogue'
import { discounted, until } from '../goods/details'
import { money } from '../orderBook'

/** Goods that are bought in groups, at a lower price. */
export interface Activity {
  id: number
  /** 1 ordinary groups, 8 haipin groups, 9 lucky groups. */
  actType: 1 | 8 | 9
  goodsId: number
  /** 1: one of the group wins the goods, the others get their money back. */
  group_type: 0 | 1
  group_lmt: number
  limit_num: number
  /** What is left of the usual price. */
  share: number
  /** Hours after the shop has opened. */
  begins?: number
  ends: number
  /** Places in its groups are reserved ahead. */
  isReserved?: boolean
}

const groups = { group_type: 0, group_lmt: 3, limit_num: 5, share: 0.8, ends: 31 } as const
const minute = 1 / 60

export const activities: Activity[] = [
  { ...groups, id: 8001, actType: 1, goodsId: 104 },
  { ...groups, id: 8002, actType: 1, goodsId: 118, group_type: 1, group_lmt: 4, limit_num: 1 },
  { ...groups, id: 8003, actType: 1, goodsId: 149, group_lmt: 2 },
  { ...groups, id: 8004, actType: 1, goodsId: 113, group_lmt: 5 },
  { ...groups, id: 8005, actType: 1, goodsId: 150, group_type: 1, group_lmt: 3, limit_num: 1 },

  { ...groups, id: 8101, actType: 8, goodsId: 101, share: 0.6 },
  { ...groups, id: 8102, actType: 8, goodsId: 166, share: 0.7, group_type: 1, group_lmt: 4 },
  { ...groups, id: 8103, actType: 8, goodsId: 103, share: 0.7, group_lmt: 5, ends: 78 },

  { ...groups, id: 9001, actType: 9, goodsId: 106, share: 0.5 },
  { ...groups, id: 9002, actType: 9, goodsId: 134, share: 0.5, begins: 4 * minute },
  { ...groups, id: 9003, actType: 9, goodsId: 163, share: 0.4, isReserved: true },
  { ...groups, id: 9004, actType: 9, goodsId: 158, share: 0.5, begins: 2 * minute, isReserved: true },
  { ...groups, id: 9005, actType: 9, goodsId: 126, share: 0.5, group_type: 1, group_lmt: 4 },
  { ...groups, id: 9006, actType: 9, goodsId: 170, share: 0.3, group_lmt: 12, begins: 2 },
]

export const findActivity = (id: unknown, actType: unknown) =>
  activities.find((activity) => String(activity.id) === String(id) && String(activity.actType) === String(actType))

export const hasBegun = ({ begins = 0 }: Activity) => until(begins) === 0
export const priceOf = ({ price }: Pick<Goods, 'price'>, { share }: Activity) => money(Number(price) * share)

/** The goods at the price of their groups. */
export const toGroupGoods = (goods: Goods, activity: Activity) => ({
  ...discounted(goods, priceOf(goods, activity), {
    type: activity.actType,
    state: 1,
    group_type: activity.group_type,
    group_lmt: activity.group_lmt,
    limit_num: activity.limit_num,
    begin_left_time: until(activity.begins ?? 0),
    left_time: until(activity.ends),
    is_yuyue: activity.isReserved ? 1 : 0,
    yuyue_begin: '今天 09:00',
    yuyue_end: '周日 21:00',
  }),
  lianPinMax: activity.actType === 9 ? 10 : undefined,
})
