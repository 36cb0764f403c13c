import { globalData, pay_order_types, type Code } from '@/App'
import { encodeFields } from '@/kit/request'
import type { Layer } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import type { Fields } from './ajax'
import { same } from './util'

/** "unknown": not known yet. The payment stays open and is asked about before anything more is paid. */
export type PayOutcome = 'success' | 'fail' | 'unknown'

/** What a tap pays for: an order or, as long as the screen knows none, what the request that creates it asks for. */
export interface Purchase {
  orderId?: Code
  /** One of `pay_order_types`; left out, an ordinary order. */
  orderType?: number
  path?: string
  fields?: Fields
}

/** Where a tap pays, and what that screen makes of the outcome. */
export interface Payer {
  /** The member may have left it while the server was thinking. */
  screen: Layer
  /** In place of the landing, as long as the screen is there. */
  success?: () => unknown
  /** Asked where the pay state says "unpaid", and patiently as long as the member waits: the money may be on its way. */
  recheck?: (orderId: Code, isPatient: boolean) => Promise<PayOutcome>
}

export interface PaidPurchase extends Purchase, Payer {
  /** Takes the place of the paying screen once the order is paid. */
  landing: string
  /** Where the unpaid order can be seen, should the paying screen be gone. */
  orderPage: string
}

/** What isn't stored ends with the page. */
export interface Payment extends OpenPayment {
  payer?: Payer
  settle?: (outcome: PayOutcome) => void
  /** The member has seen on the paying screen that the order isn't paid yet. */
  isTold?: boolean
  /** WeChat says by itself how it ended. */
  isAnswered?: boolean
}

/** Who buys, on which phone, and how it is paid: none of it makes another purchase. */
const circumstances = ['userSid', 'sid', 'openId', 'orderEnv', 'pay_type', 'is_cash', 'information']

function describePurchase({ path, fields = {} }: Purchase): string | undefined {
  const bought = Object.entries(fields).filter(([name]) => !circumstances.includes(name))
  return path && `${path}?${encodeFields(Object.fromEntries(bought))}`
}

export const describePayment = (purchase: PaidPurchase): OpenPayment => ({
  orderId: String(purchase.orderId ?? ''),
  orderType: purchase.orderType ?? pay_order_types.putong,
  purchase: describePurchase(purchase),
  member: String(globalData.user_id),
  landing: purchase.landing,
  orderPage: purchase.orderPage,
  place: purchase.screen.place,
  since: Date.now(),
})

const { putong, tuangou, haipintuan, xngyuntuan } = pay_order_types
/** Orders of goods are numbered in one row, whichever list they are paid from. */
const getRow = (orderType = putong) => ([tuangou, haipintuan, xngyuntuan].includes(orderType) ? putong : orderType)

export const isSamePurchase = (open: OpenPayment, next: Purchase) =>
  next.orderId
    ? same(open.orderId, next.orderId) && getRow(open.orderType) === getRow(next.orderType)
    : next.path !== undefined && open.purchase === describePurchase(next)
