import { until } from '@vueuse/core'
import { globalData } from '@/App'
import { runAs } from '@/kit/errand'
import { layers, navigateTo, redirectTo } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import { G, P, type Failure } from './ajax'
import { isLoginRoute } from './common/navigation'
import { getSessionSid } from './common/session'
import { note, takeOff } from './paymentBook'
import { getNextStep, type Answer } from './paymentStep'
import { findPayer, findPlace, getStanding } from './payTaps'
import { same, showOk } from './util'

/** "unknown" and "refused": the order may still turn out paid. */
export type PayOutcome = 'success' | 'fail' | 'unknown' | 'refused'

export const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time))

/** Asks what became of a payment, and does what follows from the answer. */
export async function inquire(payment: OpenPayment): Promise<PayOutcome> {
  for (let asked = 0; ; asked++) {
    const answer = await ask(payment, asked)
    const outcome = await hear(payment, answer, asked)
    if (outcome) return outcome
    if (asked) await wait(2000)
  }
}

async function ask(payment: OpenPayment, asked: number): Promise<Answer> {
  const { orderId, orderType, creditPath = '' } = payment
  if (!getSessionSid()) return 'lost'
  let answer: Answer = 'lost'
  const take = (isPaid: boolean) => (answer = isPaid ? 'paid' : 'unpaid')
  const fail = ({ code }: Failure) => {
    if (code !== undefined && !same(code, 107)) answer = asked ? 'failed' : 'refused'
  }
  await runAs({}, () =>
    asked
      ? P(creditPath, { orderId }, ({ result }) => take(same(result.status, 'success')), fail, 'quiet')
      : G(
          '/openapi/home/getOrderPayState',
          { order_id: orderId, order_type: orderType },
          ({ result }) => take(same(result.payState, 1)),
          fail,
          getStanding(payment) !== 'waiting' && 'quiet',
        ),
  )
  return answer
}

/** Nothing comes back where there is more to ask. */
export async function hear(payment: OpenPayment, answer: Answer, asked = 0): Promise<PayOutcome | undefined> {
  if (answer === 'refused') return answer
  if (answer !== 'lost') await until(() => layers.some(({ route }) => isLoginRoute(route))).toBe(false)
  if (!same(globalData.user_id, payment.member)) return 'unknown'
  const step = getNextStep(payment, answer, getStanding(payment), asked)
  if (step === 'askAgain') return undefined
  if (step === 'tellUnpaid') {
    note(payment, { isTold: true })
    return 'fail'
  }
  if (step === 'nothing') return 'unknown'
  if (takeOff(payment)) await (step === 'leadOn' ? leadOn(payment) : void notify('上一笔订单已支付成功'))
  return 'success'
}

let isRead = Promise.resolve()
/** Each notice stands until it can have been read; nothing else waits for it. */
export function notify(text: string) {
  isRead = isRead.then(() => {
    void runAs({}, () => showOk(text))
    return wait(1500)
  })
}

export async function leadOn(payment: OpenPayment) {
  const success = findPayer(payment)?.success
  if (success) {
    await isRead // it has a notice of its own
    return runAs({}, success)
  }
  const screen = findPlace(payment)
  return screen ? redirectTo(payment.landing, screen) : navigateTo(payment.landing)
}
