import { watch } from 'vue'
import { globalData, type Code } from '@/App'
import { parseAddress } from '@/kit/address'
import { appShown, onAppShow } from '@/kit/life'
import { layers, navigateTo, redirectTo, setReload } from '@/kit/stack'
import { getStored, removeStored, setStored, type OpenPayment } from '@/kit/storage'
import { G } from './ajax'
import { address } from './common/address'
import { getSessionSid } from './common/session'
import { initApp } from './common/startUp'
import {
  describePayment,
  isSamePurchase,
  type PaidPurchase,
  type Payer,
  type Payment,
  type PayOutcome,
  type Purchase,
} from './openPayment'
import { isAnsweredByWx, startPayment } from './payLaunch'
import { hasSameContent, same, showOk } from './util'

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

/** The payment apps close an unpaid one by then. */
const isOver = ({ since }: OpenPayment) => Date.now() - since > 2 * 3600_000

let running: Payment | undefined
function getOpenPayment(): Payment | undefined {
  const open = running ?? getStored('payment')
  if (running || !open || !isOver(open)) return open // whoever still waits gets an answer, however late
  forget(open)
  return undefined
}

function settle(payment: Payment | undefined, outcome: PayOutcome) {
  if (!payment) return
  payment.isTold ||= findPayingScreen(payment) !== undefined
  payment.settle?.(outcome)
}

const patience = 5000
const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/**
 * Pays an order in the way that the server's answer names. Ends when the payment has settled and a paid
 * one has led on; what is returned covers an action as long as that:
 *
 *   P('/openapi/…', fields, ({ result }) => dopay({ ...result, screen: layer, orderType, landing, orderPage }))
 *
 * The tap that leads here begins with `await checkFormer(purchase)`: it may be paid already.
 */
export async function dopay(purchase: PaidPurchase & OrderPayResult): Promise<PayOutcome> {
  const { screen, payType, orderId = '', orderPage, success } = purchase
  const record = describePayment(purchase)
  const payment: Payment = { ...record, payer: purchase, isAnswered: isAnsweredByWx(payType) }
  const former = getOpenPayment()
  const isPaidAgain = former && isSamePurchase(former, purchase)

  if (same(payType, 0)) {
    if (isPaidAgain) {
      forget(former)
      settle(former, 'success')
    }
    if (!success || !layers.includes(screen)) void showOk('支付成功')
    await leadOn(payment)
    return 'success'
  }
  if (same(payType, 8)) {
    await redirectTo(address('pages/repayList/repayList', { orderId }), screen)
    return 'unknown'
  }

  const outcome = await checkFormer(purchase)
  if (isPaidAgain && (outcome === 'success' || outcome === 'unknown')) return outcome
  settle(running, 'unknown')

  if (!layers.includes(screen)) {
    await navigateTo(orderPage) // whoever has left isn't sent to another app, but told of the order
    return 'fail'
  }
  setReload(screen, orderPage) // opened anew, it would know nothing of the order and create another one
  setStored('payment', record) // first of all: leaving the app may end the page
  running = payment
  return new Promise((resolve) => {
    payment.settle = resolve
    void launch(purchase, payment)
  })
}

/**
 * An order's own page asks as after any return, where the app was left to pay and began anew. Its payment is open again
 * until there is an answer.
 */
export async function resumePayment(purchase: PaidPurchase): Promise<PayOutcome | undefined> {
  const former = (await asking) === 'success' ? 'success' : await checkFormer(purchase)
  if (former) return former
  running = { ...describePayment(purchase), payer: purchase }
  return checkPayResult()
}

async function launch(options: OrderPayResult, payment: Payment) {
  const isPaid = await startPayment(options, payment)
  if (isPaid !== undefined) return finish(payment, isPaid ? 'success' : 'fail')
  // Whoever has left comes back to an answer; without the other app nobody leaves.
  await wait(patience)
  if (appShown.value && !asking) settle(payment, 'unknown')
}

let asking: Promise<PayOutcome | undefined> | undefined
/** The member is about to do something else: no answer leads them away from it, whoever asked first. */
let isInPassing = false

/** Asks what became of an open payment, and leads on. Nothing where none is open. */
export function checkPayResult(): Promise<PayOutcome | undefined> {
  return (asking ??= ask().finally(() => {
    asking = undefined
    isInPassing = false
  }))
}

/**
 * Before a tap creates an order, or pays one. An open payment for the same leads on if it is paid. One for something else
 * is told of in passing: only "unknown" comes back of it.
 */
export async function checkFormer(next?: Purchase & Payer): Promise<PayOutcome | undefined> {
  const open = getOpenPayment()
  const isSame = next !== undefined && open !== undefined && isSamePurchase(open, next)
  if (isSame && !isThere(open.payer)) running = Object.assign(open, { payer: next })
  isInPassing ||= !isSame
  const outcome = await checkPayResult()
  return isSame || outcome === 'unknown' ? outcome : undefined
}

async function ask(): Promise<PayOutcome | undefined> {
  const payment = getOpenPayment()
  if (!payment) return undefined
  if (!getSessionSid()) {
    settle(payment, 'unknown') // asked again once the member has signed in
    return undefined
  }
  // After a new start the order's own page is there: whoever leaves it before the answer isn't led back to it.
  payment.isTold ||= !payment.payer && findPayingScreen(payment) !== undefined
  const isKnown = () => !same(globalData.user_id, 0)
  if (!isKnown()) await new Promise<void>((done) => initApp({ loginSuc: done, loginErr: () => done() }))
  if (isKnown() && !same(globalData.user_id, payment.member)) {
    forget(payment)
    settle(payment, 'unknown')
    return undefined
  }
  const outcome = isKnown() ? await getPayState(payment) : 'unknown'
  if (hasEnded(payment)) return outcome
  await finish(payment, outcome)
  // The member may still pay in the other app, and its news may be slow: the next return or tap asks once more.
  if (outcome === 'fail' && payment.payer && !isOver(payment)) running ??= payment
  return outcome
}

async function getPayState(payment: Payment): Promise<PayOutcome> {
  const { orderId, orderType, payer, isTold } = payment
  let outcome: PayOutcome = 'unknown'
  const fields = { order_id: orderId, order_type: orderType }
  await G<{ payState: Code }>('/openapi/home/getOrderPayState', fields, async ({ result }) => {
    payment.isTold ||= findPayingScreen(payment) !== undefined
    outcome = same(result.payState, 1) ? 'success' : ((await payer?.recheck?.(orderId, !isTold)) ?? 'fail')
  })
  return outcome
}

function forget(payment: Payment) {
  if (getStored('payment')?.orderId === payment.orderId) removeStored('payment') // not that of another tab
  running = undefined
}

/** WeChat and the server may both answer: the first one counts. */
const hasEnded = (payment: Payment) => payment.settle !== undefined && payment !== running

async function finish(payment: Payment, outcome: PayOutcome) {
  if (hasEnded(payment)) return
  if (outcome !== 'unknown') forget(payment)
  const hasMovedOn = isInPassing || (payment.isTold && !findPayingScreen(payment))
  if (outcome === 'success') await (hasMovedOn ? showOk('上一笔订单已支付成功') : leadOn(payment))
  if (outcome === 'fail') {
    payment.isTold = true
    if (!hasMovedOn && !findPayingScreen(payment)) await navigateTo(payment.orderPage)
  }
  settle(payment, outcome)
}

async function leadOn(payment: Payment) {
  const { payer, landing } = payment
  if (payer?.success && isThere(payer)) return payer.success()
  const screen = findPayingScreen(payment)
  await (screen ? redirectTo(landing, screen) : navigateTo(landing))
}

const isThere = (payer: Payer | undefined) => payer !== undefined && layers.includes(payer.screen)

/** After a new start of the app the order's page stands where the paying screen was. */
function findPayingScreen({ payer, orderPage, place }: Payment) {
  if (payer) return layers.find((layer) => layer === payer.screen)
  const { route, query } = parseAddress(orderPage)
  return layers.find((layer) => layer.place === place && layer.route === route && hasSameContent(layer.query, query))
}

// At the start, and at each return from the other app; screens wait for the answer, but not for long.
onAppShow(async () => {
  const payment = running
  if (!payment?.isAnswered) return void (await Promise.race([checkPayResult(), wait(patience)]))
  // WeChat answers right after the return, unless it was closed from the phone's list of apps.
  setTimeout(() => running === payment && void checkPayResult(), patience)
})

// The login may have ended while the member was paying.
watch(
  () => globalData.userSid,
  (sid) => sid && getStored('payment') && void checkPayResult(),
)
