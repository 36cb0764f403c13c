import * as orderTypes from '../src/common/utils/orderTypes'
import { payWays } from '../src/common/utils/payment/ways'
import { timeText } from './book'
import type { Goods, Sku } from './catalogue'
import { newId, type Address, type Member, type Shop } from './shop'

/** What an order asks for beside cash, in the in-app currencies. */
export interface Currencies {
  jifen: number
  gold: number
  mili: number
  voxin: number
  fuquan: number
}
const currencies = ['jifen', 'gold', 'mili', 'voxin', 'fuquan'] as const

/** One article of an order, as the order's own page reads it. */
export interface OrderLine extends Currencies {
  id: number
  goods_id: number
  sku_id: number
  img: string
  goods_name: string
  /** The chosen specifications, as a text. */
  sku: string
  /** Cash for one piece. */
  price: string
  amount: number
  is_gift: 0 | 1
  /** 0 as bought, 4 refund under way, 5 refunded. */
  state: 0 | 4 | 5
  /** Waybill of the package that carries it; none before it is sent. */
  express?: string
  isAppreciated?: boolean
}

export type OrderState = 'toPay' | 'toDeliver' | 'toReceive' | 'finished' | 'cancelled'

export interface Order extends Currencies {
  order_id: string
  /** The member who ordered. */
  buyer: Member
  /** The customer, where it was ordered for one. */
  daike?: Member
  create_time: string
  state: OrderState
  /** 2 collected in the shop, 3 delivered, 6 presale, 7 into the cloud stock. */
  order_type: number
  /** Which counter takes its payment: 1 plain, 2 group buy, 6 pick-up, 8 haipin group, 11 lucky group. */
  pay_order_type: number
  /** 0 plain or flash sale, 1 group buy, 4 and 5 sets, 8 haipin group, 9 lucky group, 10 device package. */
  actType: number
  /** The group that it belongs to; 0 for none. */
  groupId: number
  /** Goods won in a lucky group: 1 sent to the member, 3 kept in the lucky warehouse. */
  fahuoType?: number
  /** 0 balance, 1 Alipay, 2 WeChat, 8 a friend pays. */
  pay_type: number
  lines: OrderLine[]
  address?: Address
  remark: string
  postage: string
  /** Cash, postage included. */
  order_amount: string
  couponPayment: string
  commissionPayment: string
  /** Taken from the balance. */
  acPayAmount: string
  /** What is left to pay in cash, or was paid. */
  payAmount: string
  /** Deposit of a presale, in gold. */
  pre_sale_pay: number
  /** The placement that it was ordered with. */
  presetCode?: string
  /** The friend who paid it. */
  payer?: Member
  /** 80: the merchant brings it. */
  delivery_id?: number
  /** Who carries its packages. */
  carrier?: string
  isReviewed?: boolean
  /** What has been said about refunds, oldest first. */
  refundNotes?: string[]
}

export const money = (amount: number) => amount.toFixed(2)

/** An article as it is ordered: goods that come in one form need no choice. */
export const toLine = (goods: Goods, amount = 1, sku: Sku | undefined = goods.skus[0]): OrderLine => ({
  id: newId(),
  goods_id: goods.id,
  sku_id: sku?.skuId ?? 0,
  img: goods.picture,
  goods_name: goods.name,
  sku: Object.values(sku?.values ?? {}).join('；'),
  price: sku?.price ?? goods.price,
  jifen: 0, // points are a price of their own: whoever uses them takes the member price
  gold: goods.gold,
  mili: goods.mili,
  voxin: goods.voxin,
  fuquan: goods.fuquan,
  amount,
  is_gift: 0,
  state: 0,
})

type Details = Pick<Order, 'lines'> & Partial<Order>

/** Sums follow from the lines unless they are given. A new order is unpaid. */
export function createOrder(shop: Shop, buyer: Member, details: Details): Order {
  const { lines, postage = '0.00', couponPayment = '0.00', commissionPayment = '0.00', acPayAmount = '0.00' } = details
  const sum = (part: (line: OrderLine) => number) => lines.reduce((total, line) => total + part(line) * line.amount, 0)
  const order_amount = details.order_amount ?? money(sum(({ price }) => Number(price)) + Number(postage))
  const { pre_sale_pay = 0 } = details // a piece of gold counts as one yuan
  const rest = [couponPayment, commissionPayment, acPayAmount].reduce(
    (left, part) => left - Number(part),
    +order_amount - pre_sale_pay,
  )
  const create_time = details.create_time ?? timeText()
  const order: Order = {
    order_id: create_time.replace(/\D/g, '').slice(2) + String(newId()).slice(-4),
    buyer,
    create_time,
    state: 'toPay',
    order_type: orderTypes.delivered,
    pay_order_type: 1,
    actType: 0,
    groupId: 0,
    pay_type: payWays.wechat,
    remark: '',
    postage,
    order_amount,
    couponPayment,
    commissionPayment,
    acPayAmount,
    payAmount: money(Math.max(0, rest)),
    pre_sale_pay,
    ...(Object.fromEntries(currencies.map((name) => [name, sum((line) => line[name])])) as unknown as Currencies),
    ...details,
  }
  shop.orders.unshift(order)
  return order
}

export const findOrder = (shop: Shop, id: string | undefined) => shop.orders.find(({ order_id }) => order_id === id)

export function markPaid(order: Order) {
  if (order.state === 'toPay') order.state = order.order_type === orderTypes.intoCloudStock ? 'finished' : 'toDeliver'
}
