import * as actTypes from '../../src/common/utils/actTypes'
import { book } from '../book'
import { money, type Order } from '../orderBook'
import { newId, type Member, type Shop } from '../shop'
import { until } from '../goods/details'
import type { Activity } from './activities'

const second = 1000
const dayLong = 24 * 60 * 60 * second
/** So long an unpaid order keeps its place. */
const timeToPay = 15 * 60 * second
/** So long the others leave members to themselves, and then come one after the other. */
const patience = 40 * second
const pace = 10 * second
/** So long a full group without cards waits for its draw. */
const timeToDraw = 2 * pace

/** Someone in a group: a member with an order, or one of the others, who come by themselves. */
export interface Seat {
  id: number
  nickname: string
  headimgurl: string
  at: number
  order?: Order
}

export interface Group {
  id: number
  activity: Activity
  closesAt: number
  seats: Seat[]
  /** When the next of the others comes; never, where a group is to run out. */
  nextAt: number
  fullAt?: number
  /** Number of the seat that wins the goods. */
  luckySeat: number
  /** Whose card was turned, by the place on the board; 0 for none. */
  cards: number[]
  state: 'open' | 'full' | 'drawn' | 'failed'
}

const names = ['西湖边的周周', '林间一叶', '小满', '老陈', '阿楠', '糯米团子', '海盐柠檬', '慢慢走的蜗牛', '一碗热汤面']

const invent = (at: number): Seat => {
  const id = newId()
  return { id, nickname: names[id % names.length]!, headimgurl: `/shop/member-${3 + (id % 6)}.webp`, at }
}

export const isPaid = ({ order }: Seat) => !order || order.state !== 'toPay'
export const freePlaces = ({ activity, seats }: Group) => Math.max(0, activity.group_lmt - seats.length)
export const seatOf = ({ seats }: Group, member: Member | undefined) =>
  seats.find(({ order }) => member && order?.buyer === member)
export const winnerOf = ({ seats, luckySeat }: Group) => seats[luckySeat % seats.length]
/** Whether one of the group gets the goods, and the others their money back. */
export const hasWinner = ({ activity }: Group) => activity.actType !== actTypes.groupBuy || activity.group_type === 1

export const secondsUntil = (time: number) => Math.max(0, Math.round((time - Date.now()) / second))
const timeOf = ({ create_time }: Order) => Date.parse(create_time.replace(' ', 'T'))
export const secondsToPay = (order: Order) => secondsUntil(timeOf(order) + timeToPay)

/** Until a group fills, closes or is drawn, and a second more, so that it has happened by then. */
export function secondsToChange({ state, nextAt, closesAt, fullAt = 0 }: Group): number {
  if (state === 'open') return secondsUntil(Math.min(nextAt, closesAt)) + 1
  return state === 'full' ? secondsUntil(fullAt + timeToDraw) + 1 : 0
}

/** A new group, begun by so many of the others. */
export function openGroup(shop: Shop, activity: Activity, others = 0): Group {
  const now = Date.now()
  const id = 701 + shop.groups.length
  const group: Group = {
    id,
    activity,
    closesAt: Math.min(now + dayLong, now + until(activity.ends) * second),
    seats: Array.from({ length: others }, () => invent(now)),
    nextAt: Infinity,
    luckySeat: id,
    cards: Array.from({ length: activity.group_lmt }, () => 0),
    state: 'open',
  }
  shop.groups.unshift(group)
  return group
}

export function takeSeat(group: Group, order: Order) {
  const { id, nickname, headimgurl } = order.buyer
  order.groupId = group.id
  group.seats.push({ id, nickname, headimgurl, at: Date.now(), order })
  group.nextAt = Date.now() + patience
}

/** Whoever doesn't get the goods gets back what they paid. */
export function refund(order: Order, reason: string) {
  for (const line of order.lines) line.state = 5
  order.refundNotes = [`${reason}，货款已原路退回`]
  order.state = 'cancelled'
  book(order.buyer, 'cash', Number(order.acPayAmount), reason)
}

/** What a group has come to meanwhile. */
export function renewGroup(group: Group) {
  const now = Date.now()
  if (group.state === 'open') {
    for (const { order } of group.seats) {
      if (order?.state === 'toPay' && !secondsToPay(order)) order.state = 'cancelled'
    }
    group.seats = group.seats.filter(({ order }) => order?.state !== 'cancelled')
    while (freePlaces(group) && group.nextAt <= now) {
      group.seats.push(invent(group.nextAt))
      group.nextAt += pace
    }
    if (!freePlaces(group) && group.seats.every(isPaid)) {
      group.state = 'full'
      group.fullAt = Math.max(...group.seats.map(({ at }) => at))
    } else if (now >= group.closesAt) {
      group.state = 'failed'
      for (const { order } of group.seats) if (order) refund(order, '拼团未成功')
    }
  }
  if (group.state === 'full' && hasWinner(group)) draw(group, now)
}

/** Haipin groups with a winner know at once; the others wait, or turn cards first. */
function draw(group: Group, now: number) {
  const { actType, group_type } = group.activity
  if (actType === actTypes.groupBuy) {
    const others = group.seats.filter(({ order }) => !order)
    const passed = Math.floor((now - group.fullAt! - patience) / pace)
    for (const { id } of others.slice(0, Math.max(0, passed))) turnCard(group, id)
    if (now > group.fullAt! + dayLong) for (const { id } of group.seats) turnCard(group, id)
    if (group.cards.includes(0)) return
  } else if (actType === actTypes.lucky || group_type === 1) {
    if (now < group.fullAt! + timeToDraw) return
  }
  group.state = 'drawn'
  for (const seat of group.seats) if (seat.order && seat !== winnerOf(group)) refund(seat.order, '拼团未中奖')
}

/** Everyone turns one card of the board. The others begin at its end: who tries the app out taps the first one. */
export function turnCard({ cards }: Group, userId: number, place = cards.lastIndexOf(0)) {
  if (!cards.includes(userId) && cards[place] === 0) cards[place] = userId
}

export const prizeOf = (group: Group, seat: Seat) =>
  seat === winnerOf(group) ? '幸运买家，商品已安排发货' : `奖励 ${money(2 + (seat.id % 4))} 元`
