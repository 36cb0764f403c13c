import { until } from '@vueuse/core'
import { runAs } from '@/kit/errand'
import { layers, navigateTo, redirectTo } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import { G, P, type Failure } from '../ajax'
import { isLoginRoute } from '../common/navigation'
import { getSessionSid } from '../common/session'
import { same, showOk, wait } from '../util'
import { note, takeOff } from './book'
import { getNextStep, type Answer, type Step } from './nextStep'
import { isOwn, isSameOrder } from './purchase'
import { findPayer, findPlace, getStanding } from './taps'

/** "unknown" and "refused" leave open whether it is paid. */
export type PayOutcome = 'success' | 'fail' | 'unknown' | 'refused'

export const whenLoginCloses = () => until(() => layers.some(({ route }) => isLoginRoute(route))).toBe(false)

/** Asks the server what became of a payment, and does what follows from the answer. */
export async function inquire(payment: OpenPayment): Promise<PayOutcome> {
  for (let asked = 0; ; asked++) {
    const answer = await ask(payment, asked)
    if (answer === 'refused') return answer
    const step = await decide(payment, answer, asked)
    if (step !== 'askAgain') return take(payment, step)
    if (asked) await until(() => getStanding(payment)).not.toBe('waiting', { timeout: 2000 })
  }
}

/** Does the same where the server needn't be asked. */
export const hear = async (payment: OpenPayment, isPaid: boolean) =>
  take(payment, await decide(payment, isPaid ? 'paid' : 'failed'))

/** First for the payment, then for the money of a recharge. Failures show only where somebody waits. */
async function ask(payment: OpenPayment, asked: number): Promise<Answer> {
  const { orderId, orderType, creditPath = '' } = payment
  if (!getSessionSid()) return 'lost'
  let answer: Answer = 'lost'
  const hearIf = (isPaid: boolean) => (answer = isPaid ? 'paid' : 'unpaid')
  const fail = ({ code }: Failure) => {
    if (code !== undefined && !same(code, 107)) answer = asked ? 'failed' : 'refused'
  }
  const askForCredit = () =>
    P(creditPath, { orderId }, ({ result }) => hearIf(same(result.status, 'success')), fail, 'quiet')
  const askForState = () =>
    G(
      '/openapi/home/getOrderPayState',
      { order_id: orderId, order_type: orderType },
      ({ result }) => hearIf(same(result.payState, 1)),
      fail,
      getStanding(payment) !== 'waiting' && 'quiet',
    )
  await runAs({}, asked ? askForCredit : askForState)
  return answer
}

async function decide(payment: OpenPayment, answer: Answer, asked = 0): Promise<Step> {
  if (answer !== 'lost') await whenLoginCloses()
  return isOwn(payment) ? getNextStep(payment, answer, getStanding(payment), asked) : 'nothing'
}

async function take(payment: OpenPayment, step: Step): Promise<PayOutcome> {
  switch (step) {
    case 'leadOn':
      if (isNews(payment)) await leadOn(payment)
      return 'success'
    case 'tellInPassing':
      notify('上一笔订单已支付成功', () => isNews(payment))
      return 'success'
    case 'tellUnpaid':
      note(payment, { isTold: true })
      return 'fail'
    default:
      return 'unknown'
  }
}

const told: OpenPayment[] = []
/** In the window that takes it off the book, and once in another one where somebody still waits for it. */
function isNews(payment: OpenPayment): boolean {
  const isAwaited = getStanding(payment) === 'waiting' && !told.some((known) => isSameOrder(known, payment))
  told.push(payment)
  return takeOff(payment) || isAwaited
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
