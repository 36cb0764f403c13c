/*
 * Turns a group and a seat in it into the plain records that the pages read, without changing
 * either. One function builds the full page of a group for a visitor, who may have no seat; the
 * other builds a row for a seat that has an order. The pages expect numbers for states, and the
 * numbers differ between lucky and other groups and again between page and row, so each has its
 * own translation. Both use the group as they find it, so callers renew it beforehand.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import type { Goods } from '../catalogue'
import { money, type Order } from '../orderBook'
import type { Member, Shop } from '../shop'
import { priceOf } from './activities'
import {
  freePlaces,
  hasWinner,
  isPaid,
  prizeOf,
  seatOf,
  secondsToChange,
  secondsToPay,
  secondsUntil,
  winnerOf,
  type Group,
  type Seat,
} from './book'

const goodsOf = (shop: Shop, { activity }: Group): Goods => shop.goods.find(({ id }) => id === activity.goodsId)!

/** 0 open, 1 full, 2 expired, 3 activity over; of lucky groups 0 running, 1 won, 2 not won, 3 to be drawn, 4 over. */
function getState(group: Group, seat: Seat | undefined) {
  // For groups that aren't lucky, full and drawn look the same, and a failed one is split by its
  // clock: with time left on closesAt the activity ended first, giving 3, and with none left the
  // group ran out, giving 2.
  const { state, activity } = group
  if (activity.actType !== actTypes.lucky)
    return { open: 0, full: 1, drawn: 1, failed: secondsUntil(group.closesAt) ? 3 : 2 }[state]
  return { open: 0, full: 3, drawn: seat === winnerOf(group) ? 1 : 2, failed: 4 }[state]
}

/** Until an order must be paid; lucky ones are, and wait for what comes next. */
const getOrderSeconds = (group: Group, order: Order) =>
  group.activity.actType === actTypes.lucky ? secondsToChange(group) : secondsToPay(order)

/** A group as its own page reads it. */
export function toGroupRecord(shop: Shop, group: Group, visitor: Member | undefined) {
  const { activity, seats, cards, state } = group
  const goods = goodsOf(shop, group)
  // Undefined for a visitor outside the group; then orderInfo is left out, and isJoin and
  // reward_open are 0.
  const seat = seatOf(group, visitor)
  const isDrawn = state === 'drawn'
  // The first seat counts as the one who began the group, so the order of seats must be kept.
  // Rewards and luckyUser stay empty or 0 until the draw. notParticipate marks a single case: the
  // visitor sits in the last seat of a drawn group and didn't win.
  return {
    groupBuyId: group.id,
    groupBuyState: getState(group, seat),
    leftTime: secondsUntil(group.closesAt),
    actInfo: {
      id: activity.id,
      group_type: activity.group_type,
      reward_open: seat && cards.includes(seat.id) ? 1 : 0,
      group_lmt: activity.group_lmt,
      leftPeopleNum: freePlaces(group),
      joinedUsers: seats.map((one, index) => ({
        id: one.id,
        headimgurl: one.headimgurl,
        isOriginUser: index ? 0 : 1,
        payState: isPaid(one) ? 1 : 0,
      })),
    },
    goodsInfo: {
      goods_id: goods.id,
      goods_name: goods.name,
      image_url: goods.picture,
      sale_price: priceOf(goods, activity),
      market_price: goods.marketPrice,
    },
    orderInfo: seat?.order && { order_id: seat.order.order_id, left_time: getOrderSeconds(group, seat.order) },
    is_open: isDrawn ? 1 : 0,
    group_reward_list: isDrawn
      ? seats.map((one) => ({
          headimgurl: one.headimgurl,
          nickname: one.nickname,
          remark: prizeOf(group, one),
          stateMsg: one === winnerOf(group) ? '' : '冻结中',
        }))
      : [],
    luckyUser: isDrawn ? winnerOf(group)?.id : 0,
    isJoin: seat ? 1 : 0,
    notParticipate: isDrawn && seat && seat !== winnerOf(group) && seats.indexOf(seat) === seats.length - 1 ? 1 : 0,
  }
}

/** 0 to pay, 1 grouping, 2 done, 3 failed; of lucky groups 0 grouping, 1 won, 2 not won, 3 to be drawn. */
function getRowState(group: Group, seat: Seat): [type: number, title: string] {
  const { state, activity } = group
  const isWinner = seat === winnerOf(group)
  if (activity.actType === actTypes.lucky) {
    if (state === 'open') return [0, '拼团中']
    if (state === 'full') return [3, '开奖中']
    // A lucky group that failed also ends here, as not won.
    return state === 'drawn' && isWinner ? [1, '已中奖'] : [2, '未中奖']
  }
  // Payment is checked before the group's state, so an unpaid order reads as waiting for payment
  // even when its group has filled or failed.
  if (!isPaid(seat)) return [0, '待付款']
  if (state === 'open') return [1, '拼团中']
  if (state === 'failed') return [3, '拼团失败']
  // The type is 2 with or without a draw to come; only the title tells them apart.
  if (state === 'full') return [2, hasWinner(group) ? '拼团成功，待开奖' : '拼团成功']
  // Only drawn groups get this far.
  return [2, isWinner ? '拼团成功，你是幸运买家' : '拼团成功，未中奖']
}

/** A row of the member's own groups. */
export function toOwnRow(group: Group, seat: Seat) {
  const { activity } = group
  // The row shows just the first line of the order. The seat must have an order, which the list of
  // own groups ensures by filtering on the buyer.
  const [line] = seat.order!.lines
  const [type, title] = getRowState(group, seat)
  // Two clocks go out: the one in order_info is for the order, the outer one for the group.
  // joined_people_num counts seats, paid or not.
  return {
    type,
    title,
    group_buy_id: group.id,
    group_id: group.id,
    activity_id: activity.id,
    group_type: activity.group_type,
    goods: {
      image_url: line?.img,
      goods_name: line?.goods_name,
      sku_value: line?.sku,
      price: line?.price ?? money(0),
      amount: line?.amount,
    },
    order_info: {
      order_id: seat.order!.order_id,
      order_amount: seat.order!.order_amount,
      left_time: getOrderSeconds(group, seat.order!),
    },
    left_time: secondsUntil(group.closesAt),
    group_lmt: activity.group_lmt,
    joined_people_num: group.seats.length,
    fahuo_type: seat.order!.fahuoType ?? 1,
  }
}
