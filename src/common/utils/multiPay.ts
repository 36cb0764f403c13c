import { watch } from 'vue'
import { globalData, type Code } from '@/App'
import { getErrand, runAs } from '@/kit/errand'
import { appShown, onAppShow } from '@/kit/life'
import { navigateTo, redirectTo, reopenAs, top } from '@/kit/stack'
import { rest } from '@/kit/steps'
import type { OpenPayment } from '@/kit/storage'
import { address } from './common/address'
import { getSessionSid } from './common/session'
import { knowMember } from './common/startUp'
import { describePayment, isOwn, isSameOrder, isSamePurchase, type Destinations } from './openPayment'
import { enter, getOpenPayments, note, takeOff } from './paymentBook'
import { isAnsweredByWx, startPayment } from './payLaunch'
import { hear, inquire, notify, wait, whenLoginCloses, type PayOutcome } from './payNews'
import { beginTap, getCurrentTap, isThere, type Payer, type Tap } from './payTaps'
import { same } from './util'

/** 0 balance, 1 Alipay, 2 WeChat, 8 a friend pays. */
export type PayType = 0 | 1 | 2 | 8

/** The platform, as orders name it. */
export const getOrderEnv = () => (globalData.platform === 'ios' ? 1 : 2)
/** What requests that create an order say of the phone. The open id is known on WeChat's own pages alone. */
export const payFields = () => ({ openId: '', orderEnv: getOrderEnv() })

/** What every endpoint answers that creates an order or pays one. */
export interface OrderPayResult {
  orderId?: Code
  /** A `PayType`. */
  payType: Code
  payment?: { expend?: { pay_info?: string } }
  wxPayParams?: string
  wapAlipay?: string
}

/** Pays an order in the way that the server's answer names. Ends when it has settled and a paid one has led on. */
export type Dopay = (order: OrderPayResult & Destinations) => Promise<PayOutcome>

/** WeChat's own answer, a screen's start, the other app: nothing is waited for longer. */
const patience = 5000
const notForLong = (outcome: Promise<PayOutcome>): Promise<PayOutcome> =>
  Promise.race([outcome, wait(8000).then(() => 'unknown' as const)])

/**
 * A tap that pays. `order` creates the order, or asks for it to be paid, and hands the answer on:
 *
 *   payFor({ screen, path, fields }, (dopay) => P(path, fields, ({ result }) => dopay({ ...result, landing })))
 *
 * It doesn't run where the same has been paid already, nor as long as nobody knows.
 */
export async function payFor(payer: Payer, order: (dopay: Dopay) => unknown) {
  const errand = getErrand()
  const tap = beginTap(payer)
  const others = getOwn().filter((payment) => !isSamePurchase(payment, tap))
  const isOver = Promise.all(others.map(mayPayAgain)) // their news lead nobody away from here
  try {
    await rest() // news of the same may just lead on
    if ((await isFree(tap)) && top.value === tap.screen)
      await runAs(errand, () => order((result) => dopay(tap, result)))
  } finally {
    void isOver.then(() => (tap.isOver = true))
  }
}

const getOwn = () => getOpenPayments().filter(isOwn)

async function isFree(tap: Tap): Promise<boolean> {
  const former = getOwn().filter((payment) => isSamePurchase(payment, tap))
  return (await Promise.all(former.map(mayPayAgain))).every(Boolean)
}

async function mayPayAgain(payment: OpenPayment): Promise<boolean> {
  const outcome = await notForLong(inquire(payment))
  const isUnheardOf = outcome === 'refused' && payment.isRefused // at two taps in a row
  if (isUnheardOf) takeOff(payment)
  else note(payment, { isRefused: outcome === 'refused' || undefined })
  return isUnheardOf || outcome === 'fail'
}

async function dopay(tap: Tap, order: OrderPayResult & Destinations): Promise<PayOutcome> {
  const { payType, orderId = tap.orderId ?? '', orderPage } = order
  tap.orderId = orderId
  const payment = describePayment(tap, order, tap.screen)
  const isPaid = same(payType, 0)
  if (isPaid) enter(payment)
  await whenLoginCloses()
  if (!isOwn(tap)) return 'unknown'
  const isBusyElsewhere = getCurrentTap() !== tap
  if (isPaid) {
    if (!isBusyElsewhere && !(tap.success && isThere(tap))) notify('支付成功')
    return hear(payment, true)
  }
  if (isBusyElsewhere) return 'unknown'
  if (same(payType, 8)) {
    await redirectTo(address('pages/repayList/repayList', { orderId }), tap.screen)
    return 'unknown'
  }
  if (!(await isFree(tap))) return 'unknown'

  const outcome = isThere(tap) ? await launch(tap, order, payment) : 'fail'
  if (outcome !== 'fail' || isThere(tap)) return outcome
  // Whoever has left isn't sent to another app, but told of the order.
  if (orderPage && getCurrentTap() === tap) await navigateTo(orderPage)
  return 'unknown'
}

/** What a return from the other app sets going, for those who wait. */
const awaited = new Map<OpenPayment, () => unknown>()
let returns = 0

async function launch(tap: Tap, order: OrderPayResult, payment: OpenPayment): Promise<PayOutcome> {
  reopenAs(tap.screen, payment.orderPage) // opened anew, it would know nothing of the order and create another one
  enter(payment)
  const former = returns
  const outcome = await new Promise<PayOutcome>((resolve) => {
    const lookUp = async () => resolve(await notForLong(inquire(payment)))
    const lookUpLater = () => void wait(patience).then(() => void (awaited.has(payment) && lookUp()))
    awaited.set(payment, isAnsweredByWx(order.payType) ? lookUpLater : lookUp)
    void startPayment(order, payment).then(async (isPaid) => {
      if (isPaid !== undefined) resolve(await hear(payment, isPaid))
    })
    // Without the other app nobody leaves.
    void wait(patience).then(() => appShown.value && returns === former && resolve('unknown'))
  })
  awaited.delete(payment)
  return outcome
}

async function lookUpAll() {
  if (getOpenPayments().length && getSessionSid()) await knowMember()
  const others = getOwn().filter((payment) => ![...awaited.keys()].some((known) => isSameOrder(known, payment)))
  await Promise.all([...[...awaited.values()].map((lookUp) => lookUp()), ...others.map(inquire)])
}

// At the start, and at each return from the other app; screens wait for the answer, but not for long.
onAppShow(() => {
  returns++
  return Promise.race([lookUpAll(), wait(patience)])
})

// The login may have ended while the member was paying.
watch(
  () => globalData.userSid,
  (sid) => sid && void lookUpAll(),
)
