import { pageOf, Refusal, type Area, type Call } from '../core'
import type { Order } from '../orderBook'
import { toRow } from '../orders/records'

const companies = ['顺丰速运', '中通快递', '京东物流'].map((logistics_name, index) => ({
  id: index + 1,
  logistics_name,
}))

/** Barter sellers and suppliers send what others have ordered from the shop. */
export const sentOrders: Area = ({ get, post }, shop) => {
  const isReturned = ({ lines }: Order) => lines.some(({ state }) => state === 4)
  const lists: Record<string, (order: Order) => boolean> = {
    toDeliveryOrderList: ({ state }) => state === 'toDeliver',
    applyRefundOrderList: isReturned,
    toTakeDeliveryOrderList: ({ state }) => state === 'toReceive',
    finishedOrderList: ({ state }) => state === 'finished',
    toPayOrderList: ({ state }) => state === 'toPay',
  }
  for (const base of ['/openapi/yiwu', '/openapi/supplier']) {
    for (const [path, isIn] of Object.entries(lists))
      get(`${base}/${path}`, ({ member, page }: Call) => ({
        orderList: pageOf(
          shop.orders.filter((order) => order.buyer !== member && isIn(order)),
          page,
        ).map(toRow),
      }))
    get(`${base}/logisticsList`, () => ({ logistics: companies }))
    post(`${base}/confirmDelivery`, ({ member, fields }) => {
      const order = shop.orders.find(({ order_id }) => order_id === fields.order_id)
      if (!order || order.buyer === member) throw new Refusal('订单不存在')
      if (order.state !== 'toDeliver') throw new Refusal('该订单已经发货了')
      order.state = 'toReceive'
      if (fields.express_num) for (const line of order.lines) line.express = fields.express_num
    })
  }
}
