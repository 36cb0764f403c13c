/*
 * Fills the shop with sample orders in many states and hands out package numbers. One small
 * builder turns a goods id into an order line, another turns lines into an order, and in both the
 * caller's details win over the defaults. Each buyer's orders go in from oldest to newest, and
 * packages are sent at the end, once the orders exist. The package counter belongs to the module,
 * so later sends from the shopkeeper's page go on from the same number.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import * as orderTypes from '../../src/common/utils/orderTypes'
import { payWays } from '../../src/common/utils/payment/ways'
import { timeText } from '../book'
import { createOrder, toLine, type Order, type OrderLine } from '../orderBook'
import type { Member, Shop } from '../shop'

const hour = 36e5
const day = 24 * hour
/**
 * Takes milliseconds and hands on negative minutes: two days become -2880.
 */
const ago = (time: number) => timeText(-time / 60_000)

/** Orders in every state and of every kind: most are 林晓梅's, the large ones belong to the member with every feature. */
export function addSampleOrders(shop: Shop) {
  const memberOf = (phone: string) => shop.members.find((member) => member.phone === phone)!
  // The cast hides a phone number that isn't found: these three members must be in the shop before
  // this runs.
  const [lin, he, bator] = ['13805716620', '15988123047', '13900000002'].map(memberOf) as [Member, Member, Member]
  const line = (id: number, amount = 1, details: Partial<OrderLine> = {}): OrderLine => ({
    ...toLine(
      shop.goods.find((goods) => goods.id === id)!,
      amount,
    ),
    ...details,
  })
  // Must come before the orders below, which read the buyer's first address at the moment they are
  // added. The region stays that of the copied address.
  bator.addresses.push({
    ...lin.addresses[0]!,
    reName: '巴特尔·额尔德木图·孟和巴雅尔',
    rePhone: '+976 13900000002',
    detailAddr: '白音锡勒牧场三分场五队东边第二个蒙古包，门口有两棵榆树和一口老井，找不到请打电话',
  })
  const add = (buyer: Member, time: number, lines: OrderLine[], details: Partial<Order> = {}) =>
    createOrder(shop, buyer, {
      lines,
      create_time: ago(time),
      address: buyer.addresses[0],
      state: 'finished',
      ...details,
    })

  // Twelve finished orders, 14 months back down to 3. The goods step through the catalogue by four
  // ids: month 14 gives goods 109, three pieces; month 12 wraps round to 101, one piece.
  for (let months = 14; months > 2; months--) {
    add(lin, months * 30 * day, [line(101 + ((months * 4) % 48), 1 + (months % 3))], { isReviewed: true })
  }
  add(lin, 40 * day, [line(117)], { state: 'cancelled' })
  add(lin, 32 * day, [line(149, 2), line(145, 1, { state: 5 })], {
    refundNotes: ['若羌灰枣：包装袋漏气', '商家同意退款，货款已原路退回'],
  })
  add(lin, 21 * day, [line(141, 1, { gold: 12 }), line(121)], { postage: '8.00' })
  add(lin, 18 * day, [line(109), line(105, 2)], { daike: he })
  add(lin, 16 * day, [line(137, 2)], { daike: he, presetCode: 'AZ240602' })
  add(lin, 15 * day, [line(129)], { presetCode: 'AZ240618' })
  add(he, 12 * day, [line(113, 2)], { pay_type: payWays.friend, payer: lin })
  add(lin, 10 * day, [line(129), line(133, 1, { price: '0.00', is_gift: 1 })], {
    order_type: orderTypes.intoCloudStock,
  })
  add(lin, 9 * day, [line(101, 2)], { pay_order_type: 6, state: 'toReceive', postage: '10.00' })
  add(lin, 8 * day, [line(105, 2), line(109)], { actType: actTypes.miniSet, state: 'toDeliver' })
  add(lin, 7.5 * day, [line(125, 2), line(145)], {
    actType: actTypes.pickSet,
    order_amount: '99.00',
    state: 'toDeliver',
  })
  add(lin, 7 * day, [line(113, 2)], { order_type: orderTypes.byCourier, state: 'toReceive' })
  add(lin, 6 * day, [line(105)], { delivery_id: 80, state: 'toReceive' })
  add(lin, 5 * day, [line(117)], { actType: actTypes.lucky, pay_order_type: 11, groupId: 905, state: 'toDeliver' })
  add(lin, 4 * day, [line(101), line(125)], { state: 'toDeliver', acPayAmount: '60.00' })
  add(lin, 3 * day, [line(121, 2), line(129)], { state: 'toReceive', remark: '放在菜鸟驿站就好，谢谢' })
  add(lin, 2 * day, [line(113)], { order_type: orderTypes.presale, pre_sale_pay: 20, state: 'toPay' })
  // One line still waits for a refund while the order waits for delivery, so all three of the
  // shopkeeper's steps are due here.
  add(lin, 1.5 * day, [line(117, 1, { state: 4 }), line(141, 2), line(149)], {
    state: 'toDeliver',
    refundNotes: ['316 不锈钢保温杯：颜色选错了'],
  })
  add(lin, hour, [line(101), line(105)], { jifen: 90, couponPayment: '20.00', state: 'toPay' })

  add(
    bator,
    2 * day,
    shop.goods.slice(60, 84).map(({ id }, index) => line(id, 1 + (index % 4), { state: index % 9 === 4 ? 5 : 0 })),
    {
      state: 'toReceive',
      remark: '苏木不通快递，请务必送到旗里的邮政所，到了先打电话，我骑马过去取，大约要两个钟头，麻烦师傅多等一会儿。',
      refundNotes: ['物流太慢，先退一件', '已退款'],
    },
  )
  add(bator, hour, [line(217, 36, { price: '128400.00' })], {
    mili: 96000,
    gold: 1860000,
    voxin: 5200,
    fuquan: 400,
    state: 'toPay',
  })

  // At most eight lines of an order get a number, so a longer order shows sent and unsent lines
  // side by side.
  const sent = shop.orders.filter(({ state }) => state === 'toReceive' || state === 'finished')
  for (const order of sent) send(order, order.lines.slice(0, 8))
}

/** The packages' numbers: the sender's letters say who carries them. */
let lastExpress = 7810046230
/**
 * One call is one package: its lines share a new number. A line that already has a number keeps
 * it, and gifts get none.
 */
export function send(order: Order, lines = order.lines) {
  const express = `SF${++lastExpress}`
  for (const line of lines) if (!line.is_gift) line.express ??= express
}
