/*
 * Builds an order's tracking history from fixed steps, newest first, spread over the time since
 * the order was created. A finished order gets the signed step on top, and a city courier's order
 * also carries the courier's data.
 */
import * as orderTypes from '../../src/common/utils/orderTypes'
import { timeText } from '../book'
import type { Order } from '../orderBook'

export const usualCarrier = '顺丰速运'
const steps = [
  '【杭州市】您的快件正在派送途中，派件员：陈师傅，电话 13666600018，请保持电话畅通',
  '【杭州市】快件到达 西湖文三营业点',
  '【嘉兴市】快件离开 嘉兴中转场，发往 杭州转运中心',
  '【绍兴市】禾川良选仓已揽收',
  '商家已打包，等待揽收',
]
const signed = '快件已签收，签收人：本人。感谢使用，期待再次为您服务'

/** How an order travels: with a carrier, or with a courier of the same city. */
export function expressOf({ state, order_type, create_time, carrier = usualCarrier }: Order, express = '') {
  const start = new Date(create_time.replace(' ', 'T')).getTime()
  const passed = state === 'finished' ? [signed, ...steps] : steps
  // Ten hours after ordering, five steps lie two hours apart and the newest falls on now; from 25
  // hours on the gap stays at five.
  const stage = Math.min(5 * 36e5, (Date.now() - start) / passed.length) // nothing has happened yet that is to come
  const courier = {
    order_state: state === 'finished' ? 4 : 3,
    modify_time: timeText(stage / 60_000, start),
    dm_name: '周师傅',
    dm_mobile: '13777700026',
  }
  return {
    logisticsName: carrier,
    logisticsNumber: express,
    logisticsDetails: passed.map((context, index) => ({
      context,
      time: timeText(((passed.length - index) * stage) / 60_000, start),
    })),
    ...(order_type === orderTypes.byCourier && { dada: courier }),
  }
}
