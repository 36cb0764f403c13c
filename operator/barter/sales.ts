import { addAward, settleAward, type AwardList } from '../awards'
import type { Area } from '../core'
import { createOrder, findOrder, toLine, type Order } from '../orderBook'
import { perMember } from '../perMember'
import type { Member, Shop } from '../shop'
import { strangers } from '../strangers'

export const isPaid = ({ state }: Order) => state !== 'toPay' && state !== 'cancelled'

/** Who offered for barter what was ordered; nobody for the shop's own goods. */
export const getSeller = ({ barterGoods }: Shop, { lines }: Order) =>
  barterGoods.find(({ id }) => id === lines[0]?.goods_id)?.by

/** The service centre that a member is bound to. */
export const bindingOf = perMember((): { centre?: Member } => ({}))

/** Whose trade an order is, role by role: buyers 0, sellers 1, service centres 2. */
const takesPart: ((member: Member, buyer: Member, seller: Member) => boolean)[] = [
  (member, buyer) => buyer === member,
  (member, _, seller) => seller === member,
  (member, buyer, seller) => [buyer, seller].some((one) => bindingOf(one).centre === member),
]

/** What a member traded in a role; `month` is YYYYMM. All but service centres begin with some trade each month. */
export function getTrade(shop: Shop, member: Member, role: number, month = '') {
  const orders = shop.orders.filter((order) => {
    const seller = getSeller(shop, order)
    const isInMonth = order.create_time.replace('-', '').startsWith(month)
    return seller && isInMonth && isPaid(order) && takesPart[role]?.(member, order.buyer, seller)
  })
  return orders.reduce(
    (sum, { order_amount }) => sum + Number(order_amount),
    member.isServiceUser ? 0 : (member.id * 37) % 9000,
  )
}

/** Each seller has something to send, on its way and sold, to people who never sign in. */
export function addSampleSales(shop: Shop) {
  const states = ['toDeliver', 'toDeliver', 'toReceive', 'finished', 'toPay'] as const
  const [someone] = shop.members as [Member]
  for (const seller of new Set(shop.barterGoods.map(({ by }) => by)))
    for (const [index, state] of states.entries()) {
      const { id, fields } = shop.barterGoods.filter(({ by }) => by === seller)[index]!
      const { goods_name: name = '', image_urls: picture = '', sale_price: price = '' } = fields
      const buyer = { ...someone, ...strangers[index]!, recommend_id: 0 }
      const address = { ...someone.addresses[0]!, reName: buyer.nickname, rePhone: buyer.phone }
      const line = toLine({ ...shop.goods[0]!, id, name, picture, price, skus: [] })
      createOrder(shop, buyer, { lines: [line], address, state })
    }
}

/** Sales and service are earned once an order is paid, and settled once its buyer has received it. */
export const barterSales: Area = (_, shop) => {
  const samples = new Set(shop.orders)
  const earn = (member: Member, order: Order, list: AwardList, amount: number, remark: string) => {
    const { order_id, buyer } = order
    if (member.awards.some((award) => award.list === list && award.order_id === order_id)) return
    addAward(member, { list, amount, remark, order_id, buyer })
  }
  shop.arrivals.push((member) => {
    for (const order of shop.orders) {
      const seller = getSeller(shop, order)
      if (!seller || samples.has(order) || !isPaid(order)) continue
      const amount = Number(order.order_amount)
      if (seller === member) earn(member, order, 'seller', amount, '易物成交')
      if (takesPart[2]!(member, order.buyer, seller))
        earn(member, order, 'service', Math.round(amount / 10), '服务奖励')
    }
    for (const award of member.awards)
      if (['seller', 'service', 'supplier'].includes(award.list))
        if (findOrder(shop, award.order_id)?.state === 'finished') settleAward(member, award)
  })
}
