import { globalData, pay_order_types, type Code } from '@/App'
import { parseAddress } from '@/kit/address'
import { getShell, type ShellFailure } from '@/kit/host'
import { appShown, onAppShow } from '@/kit/life'
import { layers, navigateTo, redirectTo, reopenAs, type Layer } from '@/kit/stack'
import { getStored, removeStored, setStored, type OpenPayment } from '@/kit/storage'
import { openOutside } from '@/kit/system'
import { G, P } from './ajax'
import { address } from './common/address'
import { getSessionSid } from './common/session'
import { initApp } from './common/startUp'
import { alert, hasSameContent, same, showOk } from './util'
import { explainWxFailure, wxPay, type WxPayParams } from './wxUtil'

/** 0 balance, 1 Alipay, 2 WeChat, 8 a friend pays. */
export type PayType = 0 | 1 | 2 | 8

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
  /** WeChat says by itself how it ended. */
  isAnswered?: boolean
}

let running: Payment | undefined
const getOpenPayment = (): Payment | undefined => running ?? getStored('payment')

const isSameOrder = (a: OpenPayment | undefined, b: OpenPayment) =>
  a?.orderId === b.orderId && a.orderType === b.orderType

const patience = 5000
const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/**
 * Pays an order in the way that the server's answer names. Ends when the payment has settled and a paid
 * one has led on; what is returned covers an action as long as that:
 *
 *   P('/openapi/…', fields, ({ result }) => dopay({ ...result, screen: layer, orderType, landing, orderPage }))
 *
 * Paying an order again begins with `await checkPayResult()`: it may be paid already.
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
  }
  const payment: Payment = { ...record, screen, success }

  if (same(payType, 0)) {
    void showOk('支付成功')
    await leadOn(payment)
    return 'success'
  }
  if (same(payType, 8)) {
    await openInPlace(address('pages/repayList/repayList', { orderId }), orderId, screen)
    return 'unknown'
  }

  const former = getOpenPayment()
  const outcome = await checkPayResult()
  const isPaidAgain = isSameOrder(former, record)
  if (outcome === 'success') return isPaidAgain ? 'success' : 'fail' // the member stands where that one landed
  if (outcome === 'unknown' && isPaidAgain) return 'unknown'
  running?.settle?.('unknown')

  if (!layers.includes(screen)) {
    await navigateTo(orderPage) // whoever has left isn't sent to another app, but told of the order
    return 'fail'
  }
  reopenAs(screen, orderPage) // opened anew, it would know nothing of the order and create another one
  setStored('payment', record) // first of all: leaving the app may end the page
  running = payment
  return new Promise((settle) => {
    payment.settle = settle
    void launch(options, payment)
  })
}

async function launch(options: PayOptions, payment: Payment) {
  const isPaid = await start(options, payment)
  if (isPaid !== undefined) return finish(payment, isPaid ? 'success' : 'fail')
  // Whoever has left comes back to an answer; without the other app nobody leaves.
  await wait(patience)
  if (appShown.value) payment.settle?.('unknown')
}

/** Whether it was paid, or nothing where the member has gone to pay and only the server will know. */
async function start(options: PayOptions, payment: Payment): Promise<boolean | undefined> {
  const { payType, wxPayParams = '', wapAlipay = '' } = options
  const isAggregated = same(globalData.platform_pay_type, 2)
  if (same(payType, 2)) return isAggregated ? openPayProgram(payment) : payByWx(wxPayParams, payment)
  if (!same(payType, 1)) return false

  const info = options.payment?.expend?.pay_info ?? ''
  const scheme = `alipays://platformapi/startapp?saId=${globalData.adapay_alipay_said}&qrcode=${info}`
  if (openOutside(isAggregated ? info && scheme : wapAlipay)) return undefined
  void alert('获取服务失败')
  return false
}

async function openPayProgram({ orderId, orderType }: Payment): Promise<false | undefined> {
  const path = `pages/appWxPay/appWxPay?id=${encodeURIComponent(orderId)}&type=${orderType}`
  const { adapay_xcx_id: id, adapay_xcx_type: type } = globalData
  try {
    await getShell().launchMiniProgram({ id, path, type: Number(type) })
    return undefined
  } catch (failure) {
    explainWxFailure(failure as ShellFailure)
    return false
  }
}

async function payByWx(text: string, payment: Payment): Promise<boolean> {
  let params: WxPayParams & { package: string }
  let prepayId: string
  try {
    params = JSON.parse(text)
    prepayId = params.package.slice(params.package.indexOf('=') + 1)
  } catch {
    void alert('微信支付参数错误')
    return false
  }
  payment.isAnswered = true
  const isPaid = wxPay(params)
  if (prepayId) void P('/openapi/user/addPrePayId', { openId: '', prepayId }, undefined, undefined, true)
  return isPaid
}

let asking: Promise<PayOutcome | undefined> | undefined

/** Asks what became of an open payment, and leads on. Nothing where none is open. */
export const checkPayResult = (): Promise<PayOutcome | undefined> =>
  (asking ??= ask().finally(() => (asking = undefined)))

async function ask(): Promise<PayOutcome | undefined> {
  const payment = getOpenPayment()
  if (!payment) return undefined
  if (!getSessionSid()) {
    payment.settle?.('unknown') // signed out in another tab: asked again once the member is back
    return undefined
  }
  const isKnown = () => !same(globalData.user_id, 0)
  if (!isKnown()) await new Promise<void>((done) => initApp({ loginSuc: done, loginErr: () => done() }))
  if (isKnown() && !same(globalData.user_id, payment.member)) {
    forget(payment)
    payment.settle?.('unknown')
    return undefined
  }
  const outcome = isKnown() ? await getPayState(payment) : 'unknown'
  await finish(payment, outcome)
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

async function finish(payment: Payment, outcome: PayOutcome) {
  if (payment.settle && payment !== running) return // WeChat and the server may both answer
  if (outcome !== 'unknown') forget(payment)
  if (outcome === 'success') await leadOn(payment)
  payment.settle?.(outcome)
}

async function leadOn({ screen, success, landing, orderId, orderPage, place }: Payment) {
  if (success && screen && layers.includes(screen)) return success()
  await openInPlace(landing, orderId, screen ?? findOrderPage(orderPage, place))
}

/** After a new start of the app the order's page stands where the paying screen was. */
function findOrderPage(orderPage: string, place: number) {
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
