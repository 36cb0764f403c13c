/*
 * Fills the shop with groups for two sample members, so that lists and pages have something to
 * show in each state. Each sample opens a group, creates a matching order and seats the buyer
 * last; some are then drawn with a result fixed beforehand. The orders are sorted once at the end.
 */
import { timeText } from '../book'
import { createOrder, toLine, type Order } from '../orderBook'
import type { Member, Shop } from '../shop'
import { activities, payOrderTypes, priceOf } from './activities'
import { openGroup, renewGroup, takeSeat, type Group } from './book'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** Groups in every state: 林晓梅's, and some lucky ones of the member with every feature. */
export function addSampleGroups(shop: Shop) {
  const [lin, bator] = ['13805716620', '13900000002'].map((phone) => shop.members.find((one) => one.phone === phone)!)

  // The age is in milliseconds, while timeText takes minutes: five hours become -300. Fields in
  // more come last and override the defaults.
  const add = (buyer: Member, id: number, age: number, others: number, more: Partial<Order> = {}): Group => {
    const activity = activities.find((activity) => activity.id === id)!
    const goods = shop.goods.find(({ id }) => id === activity.goodsId)!
    const group = openGroup(shop, activity, others)
    const order = createOrder(shop, buyer, {
      lines: [{ ...toLine(goods), price: priceOf(goods, activity) }],
      create_time: timeText(-age / 60_000),
      address: buyer.addresses[0],
      state: 'toDeliver',
      actType: activity.actType,
      pay_order_type: payOrderTypes[activity.actType],
      ...more,
    })
    takeSeat(group, order)
    // No clock reaches Infinity, so whatever waits for nextAt stays away and the sample keeps its
    // shape.
    group.nextAt = Infinity
    for (const seat of group.seats) seat.at = Date.now() - age
    return group
  }
  /** The member is the last one in the group; whether they win is known. */
  const end = (group: Group, isWinner: boolean) => {
    // Must be set before the renewal that draws. With three seats, index 2 is the member and index
    // 1 a stranger.
    group.luckySeat = group.seats.length - (isWinner ? 1 : 2)
    renewGroup(group)
  }

  add(lin!, 8001, 2 * minute, 1, { state: 'toPay' })
  add(lin!, 8004, 5 * hour, 2)
  add(lin!, 8003, 23 * hour, 0).closesAt = Date.now() + 2 * minute // nobody else comes
  add(lin!, 8003, 17 * day, 1)
  add(lin!, 8005, minute / 2, 2)
  end(add(lin!, 8101, 19 * day, 2), true)
  end(add(lin!, 8103, 24 * day, 4), false)
  add(lin!, 8102, 4 * minute, 1)

  add(lin!, 9001, 3 * hour, 1)
  end(add(lin!, 9005, 11 * day, 3, { fahuoType: 1 }), true)
  end(add(lin!, 9003, 13 * day, 2, { fahuoType: 3 }), false)
  end(add(bator!, 9001, 10 * minute, 2), true)
  shop.orders.sort((a, b) => b.create_time.localeCompare(a.create_time))
}
