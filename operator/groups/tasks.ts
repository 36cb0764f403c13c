import * as actTypes from '../../src/common/utils/actTypes'
import { payWays } from '../../src/common/utils/payment/ways'
import { book } from '../book'
import { Refusal, type Call } from '../core'
import { createOrder, markPaid, money, toLine, type Order, type OrderLine } from '../orderBook'
import { newId, type Member, type Shop } from '../shop'
import { findActivity, hasBegun, priceOf, type Activity } from './activities'
import { freePlaces, openGroup, renewGroup, seatOf, takeSeat, winnerOf, type Group } from './book'

/** Lucky groups that a member joins one after the other, without being asked again. */
export interface Task {
  id: number
  member: Member
  activity: Activity
  line: OrderLine
  planned: number
  stopsAtWin: boolean
  /** Made ahead as a reservation: it isn't listed among the tasks. */
  isReservation: boolean
  /** 0 running, 1 won, 2 not won or stopped. */
  state: 0 | 1 | 2
  remark: string
  orders: Order[]
}

const groupOf = (shop: Shop, order: Order) => shop.groups.find(({ id }) => id === order.groupId)
const isWon = (group: Group | undefined, member: Member) =>
  group?.state === 'drawn' && winnerOf(group) === seatOf(group, member)

/** The group that the next purchase joins: the member's own, as long as it is open, or one with a free place. */
export function currentGroup(shop: Shop, activity: Activity, member?: Member): Group {
  const open = shop.groups.filter((group) => group.activity === activity && group.state === 'open')
  open.forEach(renewGroup)
  return (
    open.find((group) => group.state === 'open' && seatOf(group, member)) ??
    open.find((group) => group.state === 'open' && freePlaces(group)) ??
    openGroup(shop, activity, 1)
  )
}

/** Gives an order its place: in the group that it asked for, if that still takes members. */
export function enterGroup(shop: Shop, order: Order, activity: Activity, wanted: string | undefined) {
  const asked = shop.groups.find((group) => String(group.id) === wanted && group.activity === activity)
  const isFree = asked?.state === 'open' && freePlaces(asked) > 0 && !seatOf(asked, order.buyer)
  const group = isFree
    ? asked
    : activity.actType === actTypes.groupBuy
      ? openGroup(shop, activity)
      : currentGroup(shop, activity)
  takeSeat(group, order)
}

/** Begins a task; its first order may have been placed at the checkout already. */
export function addTask(shop: Shop, { member, fields }: Call, planned: number, first?: Order) {
  const activity = findActivity(fields.act_id, actTypes.lucky)
  const goods = shop.goods.find(({ id }) => id === activity?.goodsId)
  if (!activity || !goods) throw new Refusal('活动已结束')
  const sku = goods.skus.find(({ skuId }) => String(skuId) === fields.sku_id) ?? goods.skus[0]!
  const task: Task = {
    id: newId(),
    member,
    activity,
    line: { ...toLine(goods, Number(fields.amount) || 1, sku), price: priceOf(sku, activity) },
    planned,
    stopsAtWin: fields.isLianpinZjStop === '1',
    isReservation: fields.yuyueCount !== undefined,
    state: 0,
    remark: '',
    orders: first ? [first] : [],
  }
  if (!first && costOf(task) > member.balances.cash) throw new Refusal('余额不足，请充值')
  shop.groupTasks.unshift(task)
}

const costOf = ({ line }: Task) => Number(line.price) * line.amount

/** What has happened meanwhile: groups fill, run out and are drawn, and then a task places its next order. */
export function renewGroups(shop: Shop) {
  shop.groups.forEach(renewGroup)
  for (const task of shop.groupTasks) {
    const { member, activity, planned, orders } = task
    if (task.state !== 0 || !hasBegun(activity)) continue
    const groups = orders.map((order) => groupOf(shop, order))
    const wins = groups.filter((group) => isWon(group, member)).length
    const end = (state: 1 | 2, remark: string) => Object.assign(task, { state, remark })
    const last = groups.at(-1)
    if (wins && task.stopsAtWin) end(1, '恭喜中奖，连拼已停止')
    else if (last?.state === 'open' || last?.state === 'full') continue
    else if (orders.length >= planned) end(wins ? 1 : 2, wins ? `连拼已完成，中奖 ${wins} 次` : '连拼已完成，未中奖')
    else if (costOf(task) > member.balances.cash) end(2, '余额不足，连拼已停止')
    else placeOrder(shop, task)
  }
}

function placeOrder(shop: Shop, task: Task) {
  const { member, activity, orders, line } = task
  const acPayAmount = money(costOf(task))
  const address = member.addresses.find(({ isDefault }) => isDefault) ?? member.addresses[0]
  const order = createOrder(shop, member, {
    lines: [{ ...line }],
    actType: actTypes.lucky,
    pay_order_type: 11,
    pay_type: payWays.balance,
    acPayAmount,
    address,
  })
  book(member, 'cash', -Number(acPayAmount), '幸运拼团')
  markPaid(order)
  orders.push(order)
  enterGroup(shop, order, activity, undefined)
}
