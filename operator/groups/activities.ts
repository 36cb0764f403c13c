/*
 * Lists the group activities and prices goods for them. Requests find an activity by id and kind;
 * toGroupGoods then works out the group price from its share and passes it to discounted together
 * with the rules and countdowns. The groups themselves keep a reference to their activity and read
 * its size, end and kind from it.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import type { GroupKind } from '../../src/components/shop/groupKinds'
import type { Goods } from '../catalogue'
import { discounted, until } from '../goods/details'
import { money } from '../orderBook'

/** Goods that are bought in groups, at a lower price. */
export interface Activity {
  /**
   * Unique over all kinds in the list below, although findActivity asks for the kind too.
   */
  id: number
  actType: GroupKind['actType']
  goodsId: number
  /** 1: one of the group wins the goods, the others get their money back. */
  group_type: 0 | 1
  /**
   * Seats in a group; it is full when this many are taken.
   */
  group_lmt: number
  limit_num: number
  /** What is left of the usual price. */
  share: number
  /** Hours after the shop has opened. */
  begins?: number
  /**
   * Also in hours after opening, like begins. A group closes then, or a day after it was begun if
   * that comes sooner.
   */
  ends: number
  /** Places in its groups are reserved ahead. */
  isReserved?: boolean
}

/**
 * What an activity has unless its row says otherwise. The rows spread this first, so their own
 * values win: 8003 needs 2 people instead of 3 and keeps the share of 0.8.
 */
const groups = { group_type: 0, group_lmt: 3, limit_num: 5, share: 0.8, ends: 31 } as const
const ordinary = { ...groups, actType: actTypes.groupBuy } as const
const haipin = { ...groups, actType: actTypes.haipin } as const
const lucky = { ...groups, actType: actTypes.lucky } as const
/**
 * As a part of an hour, the unit of begins: 4 * minute starts 9002 four minutes after opening.
 */
const minute = 1 / 60

export const activities: Activity[] = [
  { ...ordinary, id: 8001, goodsId: 104 },
  { ...ordinary, id: 8002, goodsId: 118, group_type: 1, group_lmt: 4, limit_num: 1 },
  { ...ordinary, id: 8003, goodsId: 149, group_lmt: 2 },
  { ...ordinary, id: 8004, goodsId: 113, group_lmt: 5 },
  { ...ordinary, id: 8005, goodsId: 150, group_type: 1, group_lmt: 3, limit_num: 1 },

  { ...haipin, id: 8101, goodsId: 101, share: 0.6 },
  { ...haipin, id: 8102, goodsId: 166, share: 0.7, group_type: 1, group_lmt: 4 },
  { ...haipin, id: 8103, goodsId: 103, share: 0.7, group_lmt: 5, ends: 78 },

  { ...lucky, id: 9001, goodsId: 106, share: 0.5 },
  { ...lucky, id: 9002, goodsId: 134, share: 0.5, begins: 4 * minute },
  { ...lucky, id: 9003, goodsId: 163, share: 0.4, isReserved: true },
  { ...lucky, id: 9004, goodsId: 158, share: 0.5, begins: 2 * minute, isReserved: true },
  { ...lucky, id: 9005, goodsId: 126, share: 0.5, group_type: 1, group_lmt: 4 },
  { ...lucky, id: 9006, goodsId: 170, share: 0.3, group_lmt: 12, begins: 2 },
]

/** At which counter such orders are paid. */
export const payOrderTypes: Record<number, number | undefined> = {
  [actTypes.groupBuy]: 2,
  [actTypes.haipin]: 8,
  [actTypes.lucky]: 11,
}

/**
 * Both are compared as text, since they may come from a request. Id 8001 with the kind of haipin
 * finds nothing.
 */
export const findActivity = (id: unknown, actType: unknown) =>
  activities.find((activity) => String(activity.id) === String(id) && String(activity.actType) === String(actType))

/**
 * Without begins this is hour 0, which has passed from the start. until rounds to whole seconds,
 * so it can turn true up to half a second early.
 */
export const hasBegun = ({ begins = 0 }: Activity) => until(begins) === 0
/**
 * The share is what remains to be paid: goods at 50 with a share of 0.6 cost 30.
 */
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
  lianPinMax: activity.actType === actTypes.lucky ? 10 : undefined,
})
