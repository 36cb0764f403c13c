import { until } from '@vueuse/core'
import { runAs } from '@/kit/errand'
import { emitEvent } from '@/kit/events'
import { layers, navigateTo, redirectTo } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import { G, P, type Failure } from '../ajax'
import { isLoginRoute } from '../common/navigation'
import { getSessionSid } from '../common/session'
import { same, showOk, wait } from '../util'
import { note, takeOff } from './book'
import { isOwn, isSameOrder } from './purchase'
import { findPayer, findPlace, isAwaited, mayLeadOn } from './taps'

/** "unknown" and "refused" leave open whether it is paid. */
export type PayOutcome = 'success' | 'fail' | 'unknown' | 'refused'

export const whenLoginCloses = () => until(() => layers.some(({ route }) => isLoginRoute(route))).toBe(false)

/** So long the money of a recharge may take. */
const arrivalTime = 6000
/** Since when the member is back from wherever they may have paid. */
let backSince = 0
export const noteReturn = () => void (backSince = Date.now())

/**
 * Asks the server what became of a payment, and does what follows from the answer. That the money of a recharge hasn't come
 * counts only once it had time to.
 */
export async function inquire(payment: OpenPayment): Promise<PayOutcome> {
  if (payment.since > backSince) noteReturn() // the other app lay over this one
  for (let asked = 0; ; asked++) {
    const hadTime = asked > 0 && Date.now() - backSince >= arrivalTime
    const answer = await ask(payment, asked)
    const mayArrive = payment.creditPath && (answer === 'fail' || answer === 'unknown')
    if (!mayArrive || hadTime) return take(payment, asked && answer === 'refused' ? 'fail' : answer)
    if (asked) await wait(Math.min(2000, backSince + arrivalTime - Date.now()))
  }
}

/** Does the same where the server needn't be asked. */
export function hear(payment: OpenPayment, isPaid: boolean) {
  if (!isPaid) note(payment, { isTold: true, creditPath: undefined }) // no money is on its way
  return take(payment, isPaid ? 'success' : 'fail')
}

/** First for the payment, then for the money of a recharge. Failures show only where somebody waits. */
async function ask(payment: OpenPayment, asked: number): Promise<PayOutcome> {
  const { orderId, orderType, creditPath = '' } = payment
  if (!getSessionSid()) return 'unknown'
  let answer: PayOutcome = 'unknown'
  const hearIf = (isPaid: boolean) => (answer = isPaid ? 'success' : 'fail')
  const fail = ({ code }: Failure) => {
    if (code !== undefined && !same(code, 107)) answer = 'refused'
  }
  const askForCredit = () =>
    P(creditPath, { orderId }, ({ result }) => hearIf(same(result.status, 'success')), fail, 'quiet')
  const askForState = () =>
    G(
      '/openapi/home/getOrderPayState',
      { order_id: orderId, order_type: orderType },
      ({ result }) => hearIf(same(result.payState, 1)),
      fail,
      !isAwaited(payment) && 'quiet',
    )
  await runAs({}, asked && creditPath ? askForCredit : askForState)
  return answer
}

async function take(payment: OpenPayment, answer: PayOutcome): Promise<PayOutcome> {
  if (answer === 'refused' || answer === 'unknown') return answer
  await whenLoginCloses()
  if (!isOwn(payment) || (answer === 'fail' && !isAwaited(payment))) return 'unknown'
  if (answer === 'fail') note(payment, { isTold: true })
  else if (!mayLeadOn(payment)) {
    if (payment.creditPath) emitEvent('sentElsewhere') // a balance in view is old
    notify('上一笔订单已支付成功', () => isNews(payment))
  } else if (isNews(payment)) await leadOn(payment)
  return answer
}

const told: OpenPayment[] = []
/** In the window that takes it off the book, and once in another one where somebody still waits for it. */
function isNews(payment: OpenPayment): boolean {
  const isUntold = isAwaited(payment) && !told.some((known) => isSameOrder(known, payment))
  told.push(payment)
  return takeOff(payment) || isUntold
}

async function leadOn(payment: OpenPayment) {
  const success = findPayer(payment)?.success
  if (success) {
    await isRead // the screen shows a notice, too
    return runAs({}, success)
  }
  const screen = findPlace(payment)
  return screen ? redirectTo(payment.landing, screen) : navigateTo(payment.landing)
}

let isRead = Promise.resolve()
/** Each notice stands until it can have been read. Nothing waits for it but the next one. */
export function notify(text: string, isNews = () => true) {
  isRead = isRead.then(() => {
    if (!isNews()) return undefined
    void runAs({}, () => showOk(text))
    return wait(1500)
  })
}
