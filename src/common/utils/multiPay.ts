import { watch } from 'vue'
import { globalData, type Code } from '@/App'
import { getErrand, runAs } from '@/kit/errand'
import { appShown, onAppShow } from '@/kit/life'
import { navigateTo, redirectTo, setReload, top } from '@/kit/stack'
import { rest } from '@/kit/steps'
import type { OpenPayment } from '@/kit/storage'
import { address } from './common/address'
import { getSessionSid } from './common/session'
import { knowMember } from './common/startUp'
import { describePayment, isOwn, isSameOrder, isSamePurchase, type Destinations } from './payment/purchase'
import { enter, getOpenPayments, note, takeOff } from './payment/book'
import { isAnsweredByWx, needsAlipayApp, startPayment } from './payment/launch'
import { hear, inquire, noteReturn, notify, whenLoginCloses, type PayOutcome } from './payment/news'
import { beginTap, findPayer, getCurrentTap, isThere, type Payer, type Tap } from './payment/taps'
import { payWays } from './payment/ways'
import { same, showWarn, wait } from './util'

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

/** How long the app waits for WeChat's own answer, for another app to open, or for the server before a screen starts. */
const patience = 5000
/** Nobody waits longer for the server, which may answer later. */
const notForLong = (outcome: Promise<PayOutcome>): Promise<PayOutcome> =>
  Promise.race([outcome, wait(8000).then(() => 'unknown' as const)])

/**
 * A tap that pays. `order` creates the order, or asks to pay it, and hands the answer on. It is left out where the same
 * has been paid already, and as long as nobody knows.
 *
 *   const { layer: screen } = useScreen()
 *   const landing = address('pages/paySuc/paySuc')
 *   const pay = useSafeAction(
 *     (safe) =>
 *       payFor({ screen }, (dopay) =>
 *         safe.P('/openapi/…', payFields(), ({ result }) => dopay({ ...result, landing })),
 *       ),
 *     { place: address('pages/orderList/orderList') },
 *   )
 */
export async function payFor(payer: Payer, order: (dopay: Dopay) => unknown) {
  const errand = getErrand()
  const tap = beginTap(payer)
  const others = getOwn().filter((payment) => !isSamePurchase(payment, tap))
  const isAllTold = Promise.all(others.map(mayPayAgain))
  try {
    await rest() // a payment that was just confirmed may be leading on
    if (!(await isFree(tap)) || top.value !== tap.screen) return
    await runAs(errand, () => order((result) => dopay(tap, result)))
  } finally {
    void isAllTold.then(() => (tap.isOver = true)) // until then, news of the others are told in passing
  }
}

const getOwn = () => getOpenPayments().filter(isOwn)

/** Nothing is open any more that may have paid for the same. */
async function isFree(tap: Tap): Promise<boolean> {
  const former = getOwn().filter((payment) => isSamePurchase(payment, tap))
  return (await Promise.all(former.map(mayPayAgain))).every(Boolean)
}

async function mayPayAgain(payment: OpenPayment): Promise<boolean> {
  const outcome = await notForLong(inquire(payment))
  const isUnheardOf = outcome === 'refused' && payment.isRefused // refused at two taps in a row
  if (isUnheardOf) takeOff(payment)
  else note(payment, { isRefused: outcome === 'refused' || undefined })
  return isUnheardOf || outcome === 'fail'
}

async function dopay(tap: Tap, order: OrderPayResult & Destinations): Promise<PayOutcome> {
  const { payType, orderId = tap.orderId ?? '', orderPage, news = '支付成功' } = order
  tap.orderId = orderId
  const payment = describePayment(tap, order, tap.screen)
  if (same(payType, payWays.balance)) {
    enter(payment)
    if (!tap.success || !isThere(tap)) notify(news)
    return hear(payment, true)
  }

  await whenLoginCloses()
  if (!isOwn(tap) || getCurrentTap() !== tap) return 'unknown'
  if (same(payType, payWays.friend)) {
    await redirectTo(address('pages/repayList/repayList', { orderId }), tap.screen)
    return 'unknown'
  }
  if (!(await isFree(tap))) return 'unknown'
  const outcome = isThere(tap) ? await launch(tap, order, payment) : 'fail'
  if (outcome !== 'fail' || isThere(tap)) return outcome
  // Whoever has left isn't sent to another app, but told of the order, unless they are at the same purchase again.
  if (orderPage && getCurrentTap() === tap && !findPayer(payment)) await navigateTo(orderPage)
  return 'unknown'
}

/** Payments that somebody waits for, each with the question that a return to the app sets going. */
const awaited = new Map<OpenPayment, () => unknown>()
let returns = 0

function launch(tap: Tap, order: OrderPayResult, payment: OpenPayment): Promise<PayOutcome> {
  setReload(tap.screen, payment.orderPage) // opened anew, it would know nothing of the order and create another one
  enter(payment)
  const former = returns
  return new Promise<PayOutcome>((resolve) => {
    const lookUp = async () => {
      const turn = returns
      const outcome = await notForLong(inquire(payment))
      const isAskedAnew = payment.creditPath && turn !== returns // they are back once more
      if (outcome !== 'unknown' || !isAskedAnew) resolve(outcome)
    }
    const lookUpLater = () => void setTimeout(() => awaited.has(payment) && void lookUp(), patience)
    awaited.set(payment, isAnsweredByWx(order.payType) ? lookUpLater : lookUp)
    void startPayment(order, payment).then(async (isPaid) => {
      if (isPaid !== undefined) return resolve(await hear(payment, isPaid))
      await wait(patience)
      if (!appShown.value || returns !== former) return
      resolve('unknown') // the other app didn't open
      if (needsAlipayApp(order.payType)) runAs({ screen: tap.screen }, () => showWarn('请检查是否安装支付宝应用'))
    })
  }).finally(() => awaited.delete(payment))
}

async function lookUpAll() {
  if (getOpenPayments().length && getSessionSid()) await knowMember()
  const others = getOwn().filter((payment) => ![...awaited.keys()].some((known) => isSameOrder(known, payment)))
  const lookUps = [...awaited, ...others.map((payment) => [payment, () => inquire(payment)] as const)]
  await Promise.all(lookUps.map(([{ creditPath }, lookUp]) => (creditPath ? void lookUp() : lookUp())))
}

// At the start, and at each return from the other app; screens wait for the answer, but not for long, nor for a recharge.
onAppShow(() => {
  returns++
  noteReturn()
  return Promise.race([lookUpAll(), wait(patience)])
})

// The login may have ended while the member was paying.
watch(
  () => globalData.userSid,
  (sid) => sid && void lookUpAll(),
)
