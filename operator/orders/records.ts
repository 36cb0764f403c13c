/*
 * Turns stored orders into the records that the pages read. The `states` table translates an
 * order's single state into the separate fields sent out, and rows and detail both take their
 * wording from it. List rows describe an order by its first line, while the detail sorts all lines
 * into unsent goods and packages. Nothing here changes an order.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import * as orderTypes from '../../src/common/utils/orderTypes'
import type { Order, OrderLine, OrderState } from '../orderBook'
import { fullAddress, type Shop } from '../shop'
import { usualCarrier } from './express'

interface StateFields {
  currentState: string
  /**
   * '1' once paid. toDetail derives isPaid from it, so a new state needs the right value here for
   * zan_state to follow.
   */
  pay_state: string
  /** 0 open, 4 open for refunds of single lines. */
  order_state: number
  /**
   * '0' before sending, '1' on the way, '2' received.
   */
  delivery_state: string
}
const fields = (currentState: string, pay_state: string, order_state: number, delivery_state: string): StateFields => ({
  currentState,
  pay_state,
  order_state,
  delivery_state,
})
/**
 * Keyed by OrderState, so adding a state without a row here fails to compile.
 */
const states: Record<OrderState, StateFields> = {
  toPay: fields('待付款', '0', 0, '0'),
  toDeliver: fields('待发货', '1', 0, '0'),
  toReceive: fields('待收货', '1', 0, '1'),
  finished: fields('已完成', '1', 4, '2'),
  cancelled: fields('已取消', '0', 3, '0'),
}

/**
 * Counts pieces, not lines, and gifts are included: two of one article and one gift make 3.
 */
const countOf = (lines: OrderLine[]) => lines.reduce((sum, { amount }) => sum + amount, 0)

/** The shop's own lists. */
export const toRow = (order: Order) => ({
  orderId: order.order_id,
  create_time: order.create_time,
  orderType: order.order_type,
  currentState: states[order.state].currentState,
  showImageUrl: order.lines[0]?.img,
  showGoodsName: order.lines[0]?.goods_name,
  orderAmount: order.order_amount,
  goodsNumber: countOf(order.lines),
  postage: order.postage,
  jifen: order.jifen,
  mili: order.mili,
  gold: order.gold,
  fuquan: order.fuquan,
})

/**
 * The optional chaining lets an order without lines still give a row, with image and name
 * undefined.
 */
const toPaidRow = (order: Order) => ({
  create_time: order.create_time,
  goods_img: order.lines[0]?.img,
  goods_name: order.lines[0]?.goods_name,
  money: order.order_amount,
})

/** Orders for customers and placement orders. */
export const toCustomerRow = (order: Order) => ({
  ...toPaidRow(order),
  order_id: order.order_id,
  currentState: states[order.state].currentState,
  friend: { nickname: order.daike?.nickname ?? '', phone: order.daike?.phone ?? '' },
})

/** Orders that a friend paid, as that friend sees them. */
export const toFriendRow = (order: Order) => ({
  ...toPaidRow(order),
  orderId: order.order_id,
  friend: { nickname: order.buyer.nickname, phone: order.buyer.phone },
})

/**
 * Appreciation is offered on paid lines that are not gifts; `zan` tells whether it has been given.
 */
const toLineRecord = (line: OrderLine, isPaid: boolean) => ({
  ...line,
  zan_state: isPaid && !line.is_gift ? 1 : 0,
  zan: line.isAppreciated ? 1 : 0,
})

/** The order's own page. */
export function toDetail(shop: Shop, order: Order) {
  const { lines, address, daike, actType, couponPayment, commissionPayment } = order
  const isPaid = states[order.state].pay_state === '1'
  const toRecords = (packed: (line: OrderLine) => boolean) =>
    lines.filter(packed).map((line) => toLineRecord(line, isPaid))
  // Waybills without repeats, in the order of the lines. Unsent lines fall back to an empty array,
  // which flatMap drops. Lines with A, B, A and none give two packages, A holding two lines, and
  // leave one line in the order's own goodsList.
  const expresses = [...new Set(lines.flatMap(({ express = [] }) => express))]
  // The set is found through the first line's goods, so an order of a minimum-charge set needs one
  // of that set's goods in first place. The result is used for miniSet orders alone, and the title
  // is empty if no set matches.
  const minimum = shop.sets.find(({ mini_charge, goodsIds }) => mini_charge && goodsIds.includes(lines[0]!.goods_id))
  // Coupon and commission are sent as one sum: 5.00 and 2.50 arrive as 7.50. The state fields are
  // spread in as they stand in the table. spInfo and miniInfo are objects for their own kind of
  // set and empty arrays otherwise, so a reader must allow for both shapes.
  return {
    order: {
      order_id: order.order_id,
      create_time: order.create_time,
      order_queue_number: order.order_type === orderTypes.collected ? 'A027' : '',
      desk_num: '',
      ...(daike && { daike: { headimgurl: daike.headimgurl, nickname: daike.nickname, phone: daike.phone } }),
      activity_type: { [actTypes.miniSet]: '6', [actTypes.devicePackage]: '11' }[actType] ?? '0',
      actName: actType === actTypes.devicePackage ? '净饮机换芯节' : '',
      actType,
      groupBuyState: 1,
      order_type: order.order_type,
      ...(address && { re_name: address.reName, re_phone: address.rePhone, fullAddr: fullAddress(address) }),
      ...states[order.state],
      goodsList: toRecords(({ express }) => !express),
      shippedList: expresses.map((express_num, index) => ({
        id: index + 1,
        order_id: order.order_id,
        logistics_name: order.carrier ?? usualCarrier,
        express_num,
        goodsList: toRecords(({ express }) => express === express_num),
      })),
      expressNum: expresses[0] ?? '',
      delivery_id: order.delivery_id ?? 0,
      remark: order.remark,
      postage: order.postage,
      order_amount: order.order_amount,
      couponPayment: (Number(couponPayment) + Number(commissionPayment)).toFixed(2),
      acPayAmount: order.acPayAmount,
      payAmount: order.payAmount,
      jifen: order.jifen,
      gold: order.gold,
      mili: order.mili,
      voxin: order.voxin,
      fuquan: order.fuquan,
      pre_sale_pay: order.pre_sale_pay,
      lastPayTime: '本周日 24:00 ',
      comment: order.state === 'finished' && !order.isReviewed ? 1 : 0,
      apply_refund_remark: order.refundNotes?.join('#'),
      apply_refund_single_remark: '单件退款后，整单优惠按剩余商品重新计算，已使用的优惠券不退回。',
      apply_refund_image_url: '/shop/refund.webp',
    },
    spInfo: actType === actTypes.pickSet ? { price: order.order_amount, goods_count: countOf(lines) } : [],
    miniInfo: actType === actTypes.miniSet ? { title: minimum?.title ?? '' } : [],
  }
}
