/*
 * Lists the orders that a barter seller or a supplier has to deal with, and records that one was
 * sent. Both kinds of sender share the same handlers, registered once for each; `senders` decides
 * whose order it is and `lists` which tab it stands in. The home pages count their orders through
 * the same toSend, so a number there agrees with the list behind it.
 */
import { addAward } from '../awards'
import { pageOf, Refusal, type Area } from '../core'
import { findOrder, type Order } from '../orderBook'
import { toRow } from '../orders/records'
import type { Member, Shop } from '../shop'
import { getSeller } from './sales'

const companies = ['顺丰速运', '中通快递', '京东物流'].map((logistics_name, index) => ({
  id: index + 1,
  logistics_name,
}))

/**
 * The keys serve twice, as the end of an address and as the name that callers give to toSend, so
 * both change with them.
 */
const lists: Record<string, (order: Order) => boolean> = {
  toDeliveryOrderList: ({ state }) => state === 'toDeliver',
  // Looks at the lines and not at the order's state, so an order can stand here and in another
  // list at once.
  applyRefundOrderList: ({ lines }) => lines.some(({ state }) => state === 4),
  toTakeDeliveryOrderList: ({ state }) => state === 'toReceive',
  finishedOrderList: ({ state }) => state === 'finished',
  toPayOrderList: ({ state }) => state === 'toPay',
}

/** Members who barter send what they offered, suppliers what others ordered from the shop itself. */
const senders = {
  yiwu: (shop: Shop, member: Member, order: Order) => getSeller(shop, order) === member,
  // An order for the shop's own goods shows up for every member but its buyer.
  supplier: (shop: Shop, member: Member, order: Order) => !getSeller(shop, order) && order.buyer !== member,
}
export const toSend = (shop: Shop, member: Member, sender: keyof typeof senders, list: string) =>
  shop.orders.filter((order) => senders[sender](shop, member, order) && lists[list]!(order))

export const sentOrders: Area = ({ get, post }, shop) => {
  for (const sender of ['yiwu', 'supplier'] as const) {
    for (const list of Object.keys(lists))
      get(`/openapi/${sender}/${list}`, ({ member, page }) => ({
        orderList: pageOf(toSend(shop, member, sender, list), page).map(toRow),
      }))
    get(`/openapi/${sender}/logisticsList`, () => ({ logistics: companies }))
    post(`/openapi/${sender}/confirmDelivery`, ({ member, fields }) => {
      const order = findOrder(shop, fields.order_id)
      if (!order || !senders[sender](shop, member, order)) throw new Refusal('订单不存在')
      // This also keeps a supplier from earning twice: a repeated request stops here, before
      // another award is added.
      if (order.state !== 'toDeliver') throw new Refusal('该订单已经发货了')
      order.state = 'toReceive'
      // An unknown company id leaves the carrier undefined, and the order counts as sent all the
      // same.
      order.carrier = companies.find(({ id }) => String(id) === fields.logistics_id)?.logistics_name
      if (fields.express_num) for (const line of order.lines) line.express = fields.express_num
      const { order_id, buyer, order_amount } = order
      // The award starts out pending and is settled by barterSales once the order is finished.
      // Barter sellers get none here, since barterSales gives them theirs after payment.
      if (sender === 'supplier')
        addAward(member, { list: 'supplier', amount: Number(order_amount), remark: '商品货款', order_id, buyer })
    })
  }
}
