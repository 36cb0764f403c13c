import { watch } from 'vue'
import { globalData, pay_order_types, type Code } from '@/App'
import { parseAddress } from '@/kit/address'
import { appShown, onAppShow } from '@/kit/life'
import { layers, navigateTo, redirectTo, reopenAs, type Layer } from '@/kit/stack'
import { getStored, removeStored, setStored, type OpenPayment } from '@/kit/storage'
import { G } from './ajax'
import { address } from './common/address'
import { getSessionSid } from './common/session'
import { initApp } from './common/startUp'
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

interface PayOptions extends OrderPayResult {
  /** The paying screen: the member may have left it while the server was thinking. */
  screen: Layer
  /** One of `pay_order_types`; left out, an ordinary order. */
  orderType?: number
  /** Takes the place of the paying screen once the order is paid. */
  landing: string
  /** Where the unpaid order can be seen, should the paying screen be gone. */
  orderPage: string
  /** In place of the landing, as long as the paying screen is there. */
  success?: () => unknown
}

/** "unknown": not known yet. The payment stays open and is asked about before anything more is paid. */
export type PayOutcome = 'success' | 'fail' | 'unknown'

interface Payment extends OpenPayment {
  // These end with the page; what is stored is all that a new start of the app knows.
  screen?: Layer
  success?: () => unknown
  settle?: (outcome: PayOutcome) => void
  /** The member has seen on the paying screen that the order isn't paid yet. */
  isTold?: boolean
  /** WeChat says by itself how it ended. */
  isAnswered?: boolean
}

const lifetime = 2 * 3600_000 // the payment apps close an unpaid one by then

let running: Payment | undefined
function getOpenPayment(): Payment | undefined {
  const open = running ?? getStored('payment')
  if (!open || Date.now() - open.since < lifetime) return open
  forget(open)
  return undefined
}

const isSameOrder = (a: OpenPayment | undefined, b: Pick<OpenPayment, 'orderId' | 'orderType'>) =>
  a?.orderId === b.orderId && a.orderType === b.orderType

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
 * Paying an order again begins with `await checkFormer(order)`: it may be paid already.
 */
export async function dopay(options: PayOptions): Promise<PayOutcome> {
  const { screen, payType, orderId = '', orderType = pay_order_types.putong, landing, orderPage, success } = options
  const record: OpenPayment = {
    orderId: String(orderId),
    orderType,
    member: String(globalData.user_id),
    landing,
    orderPage,
    place: screen.place,
    since: Date.now(),
  }
  const payment: Payment = { ...record, screen, success, isAnswered: isAnsweredByWx(payType) }
  const former = getOpenPayment()
  const isPaidAgain = isSameOrder(former, record)

  if (same(payType, 0)) {
    if (former && isPaidAgain) {
      forget(former)
      settle(former, 'success')
    }
    if (!success || !layers.includes(screen)) void showOk('支付成功')
    await leadOn(payment)
    return 'success'
  }
  if (same(payType, 8)) {
    await openInPlace(address('pages/repayList/repayList', { orderId }), orderId, screen)
    return 'unknown'
  }

  const outcome = await checkFormer(record)
  if (isPaidAgain && (outcome === 'success' || outcome === 'unknown')) return outcome
  settle(running, 'unknown')

  if (!layers.includes(screen)) {
    await navigateTo(orderPage) // whoever has left isn't sent to another app, but told of the order
    return 'fail'
  }
  reopenAs(screen, orderPage) // opened anew, it would know nothing of the order and create another one
  setStored('payment', record) // first of all: leaving the app may end the page
  running = payment
  return new Promise((resolve) => {
    payment.settle = resolve
    void launch(options, payment)
  })
}

async function launch(options: PayOptions, payment: Payment) {
  const isPaid = await startPayment(options, payment)
  if (isPaid !== undefined) return finish(payment, isPaid ? 'success' : 'fail')
  // Whoever has left comes back to an answer; without the other app nobody leaves.
  await wait(patience)
  if (appShown.value) settle(payment, 'unknown')
}

let asking: Promise<PayOutcome | undefined> | undefined

/**
 * Asks what became of an open payment, and leads on, unless the member is about to do something else. Nothing where none
 * is open.
 */
export const checkPayResult = (isInPassing = false): Promise<PayOutcome | undefined> =>
  (asking ??= ask(isInPassing).finally(() => (asking = undefined)))

/**
 * Before a tap pays for an order, or creates one that leads to `landing`. An open payment for the same leads on if it is
 * paid. One for something else is told of in passing: only "unknown" comes back of it.
 */
export async function checkFormer(
  next: { orderId?: Code; orderType?: number; landing?: string } = {},
): Promise<PayOutcome | undefined> {
  const { orderId = '', orderType = pay_order_types.putong, landing } = next
  const open = getOpenPayment()
  const isSame = orderId
    ? isSameOrder(open, { orderId: String(orderId), orderType })
    : landing !== undefined && landing === open?.landing
  const outcome = await checkPayResult(!isSame)
  return isSame || outcome === 'unknown' ? outcome : undefined
}

async function ask(isInPassing: boolean): Promise<PayOutcome | undefined> {
  const payment = getOpenPayment()
  if (!payment) return undefined
  if (!getSessionSid()) {
    settle(payment, 'unknown') // asked again once the member has signed in
    return undefined
  }
  // After a new start the order's own page is there: whoever leaves it before the answer isn't led back to it.
  payment.isTold ||= !payment.screen && findPayingScreen(payment) !== undefined
  const isKnown = () => !same(globalData.user_id, 0)
  if (!isKnown()) await new Promise<void>((done) => initApp({ loginSuc: done, loginErr: () => done() }))
  if (isKnown() && !same(globalData.user_id, payment.member)) {
    forget(payment)
    settle(payment, 'unknown')
    return undefined
  }
  const outcome = isKnown() ? await getPayState(payment) : 'unknown'
  await finish(payment, outcome, isInPassing)
  // The member may still pay in the other app, and its news may be slow: the next return or tap asks once more.
  if (outcome === 'fail' && payment.screen && layers.includes(payment.screen)) running ??= payment
  return outcome
}

async function getPayState({ orderId, orderType }: Payment): Promise<PayOutcome> {
  let outcome: PayOutcome = 'unknown'
  const fields = { order_id: orderId, order_type: orderType }
  await G<{ payState: Code }>('/openapi/home/getOrderPayState', fields, ({ result }) => {
    outcome = same(result.payState, 1) ? 'success' : 'fail'
  })
  return outcome
}

function forget(payment: Payment) {
  if (isSameOrder(getStored('payment'), payment)) removeStored('payment') // not that of another tab
  running = undefined
}

/** A screen has learnt in another way that an order is paid. */
export function forgetPayment(orderId: Code, orderType: number) {
  const open = getOpenPayment()
  if (open && isSameOrder(open, { orderId: String(orderId), orderType })) forget(open)
}

async function finish(payment: Payment, outcome: PayOutcome, isInPassing = false) {
  if (payment.settle && payment !== running) return // WeChat and the server may both answer
  if (outcome !== 'unknown') forget(payment)
  if (outcome === 'success') await (isInPassing ? showOk('上一笔订单已支付成功') : leadOn(payment))
  if (outcome === 'fail' && !isInPassing && !payment.isTold && !findPayingScreen(payment))
    await navigateTo(payment.orderPage)
  settle(payment, outcome)
}

async function leadOn(payment: Payment) {
  const { screen, success, landing, orderId } = payment
  if (success && screen && layers.includes(screen)) return success()
  await openInPlace(landing, orderId, findPayingScreen(payment))
}

/** After a new start of the app the order's page stands where the paying screen was. */
function findPayingScreen({ screen, orderPage, place }: Payment) {
  if (screen) return layers.find((layer) => layer === screen)
  const { route, query } = parseAddress(orderPage)
  return layers.find((layer) => layer.place === place && layer.route === route && hasSameContent(layer.query, query))
}

/**
 * Leads on after a purchase: closes the screen and all above it, unless the member has left it already.
 * Where the next screen isn't built yet, the plain page after a payment opens.
 */
export async function openInPlace(url: string, orderId: Code, screen: Layer | undefined): Promise<void> {
  const isThere = screen && layers.includes(screen)
  const outcome = await (isThere ? redirectTo(url, screen) : navigateTo(url))
  const plain = address('pages/paySuc/paySuc', { orderId })
  if (outcome === 'unknown' && url !== plain) await openInPlace(plain, orderId, screen)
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
