import { globalData, pay_order_types, type Code } from '@/App'
import { buildAddress } from '@/kit/address'
import { encodeFields } from '@/kit/request'
import type { Layer } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import type { Fields } from '../ajax'
import { same } from '../util'

/** What a tap pays for: an order or, as long as the screen knows none, what the request that creates it asks for. */
export interface Purchase {
  orderId?: Code
  /** One of `pay_order_types`; left out, an ordinary order. */
  orderType?: number
  path?: string
  fields?: Fields
}

export interface Destinations {
  /** Takes the place of the paying screen once the order is paid. */
  landing: string
  /** Where the unpaid order can be seen, should the paying screen be gone. A recharge has none. */
  orderPage?: string
  /** Of a recharge: the question whether its money has arrived. */
  creditPath?: string
  /** Said where the screen has gone and no other app was needed, which doesn't always mean that something was paid. */
  news?: string
}

/** Who buys, on which phone, and how it is paid: none of it makes another purchase. */
export const circumstances = ['userSid', 'sid', 'openId', 'orderEnv', 'pay_type', 'is_cash', 'information']

const describePurchase = ({ path, fields = {} }: Purchase): string | undefined =>
  path && `${path}?${encodeFields(fields, circumstances)}`

/** Whoever has signed in since is told nothing of it. */
export const isOwn = ({ member }: { member: Code }) => same(member, globalData.user_id)

export const describePayment = (
  purchase: Purchase & { member: Code },
  { landing, orderPage, creditPath }: Destinations,
  { route, query, place }: Layer,
): OpenPayment => ({
  orderId: String(purchase.orderId ?? ''),
  orderType: purchase.orderType ?? pay_order_types.putong,
  purchase: describePurchase(purchase),
  member: String(purchase.member),
  landing,
  orderPage: orderPage ?? buildAddress(route, query),
  place,
  since: Date.now(),
  creditPath,
})

const { putong, tuangou, haipintuan, xngyuntuan } = pay_order_types
/** Orders of goods are numbered in one row, whichever list they are paid from. */
const getRow = (orderType = putong) => ([tuangou, haipintuan, xngyuntuan].includes(orderType) ? putong : orderType)

export const isSameOrder = (open: OpenPayment, next: Purchase) =>
  open.orderId === String(next.orderId) && getRow(open.orderType) === getRow(next.orderType)

/** Whoever fills in a checkout anew wants another order: it names no path. */
export const isSamePurchase = (open: OpenPayment, next: Purchase) =>
  (open.orderId !== '' && isSameOrder(open, next)) ||
  (next.path !== undefined && open.purchase === describePurchase(next))
