/*
 * Finds out how an open payment ended and acts on it. inquire puts the question to the server, has
 * decide turn the answer into a step and take carry it out, and repeats as long as the step is
 * askAgain; hear enters at decide when the result is already known. Notices share one promise
 * chain, which leadOn also awaits before a screen's own success handler.
 */
import { until } from '@vueuse/core'
import { runAs } from '@/kit/errand'
import { layers, navigateTo, redirectTo } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import { G, P, type Failure } from './ajax'
import { isLoginRoute } from './common/navigation'
import { getSessionSid } from './common/session'
import { isOwn } from './openPayment'
import { note, takeOff } from './paymentBook'
import { getNextStep, type Answer, type Step } from './paymentStep'
import { findPayer, findPlace, getStanding } from './payTaps'
import { same, showOk } from './util'

/** "unknown" and "refused": the order may still turn out paid. */
export type PayOutcome = 'success' | 'fail' | 'unknown' | 'refused'

/** An open login isn't disturbed. */
export const whenLoginCloses = () => until(() => layers.some(({ route }) => isLoginRoute(route))).toBe(false)

export const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time))

/** Asks what became of a payment, and does what follows from the answer. */
export async function inquire(payment: OpenPayment): Promise<PayOutcome> {
  // Round 0 asks for the pay state, later rounds for the credit. Round 1 follows at once, round 2
  // and the rest 2 seconds after the previous answer.
  for (let asked = 0; ; asked++) {
    const answer = await ask(payment, asked)
    if (answer === 'refused') return answer
    const step = await decide(payment, answer, asked)
    if (step !== 'askAgain') return take(payment, step)
    if (asked) await wait(2000)
  }
}

/** It is known without a question. */
export const hear = async (payment: OpenPayment, isPaid: boolean) =>
  take(payment, await decide(payment, isPaid ? 'paid' : 'failed'))

/**
 * The answer stays 'lost' without a session, or on a failure with no code or code 107. Any other
 * code means 'refused' in round 0 and 'failed' later. The inner take merely records the answer and
 * hides the outer one here.
 */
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

/**
 * Owner and standing are read after the login has closed, since a login can change both.
 */
async function decide(payment: OpenPayment, answer: Answer, asked = 0): Promise<Step> {
  if (answer !== 'lost') await whenLoginCloses()
  return isOwn(payment) ? getNextStep(payment, answer, getStanding(payment), asked) : 'nothing'
}

async function take(payment: OpenPayment, step: Step): Promise<PayOutcome> {
  // Leads on only if takeOff returns true; 'success' is returned either way.
  if (step === 'leadOn' && takeOff(payment)) await leadOn(payment)
  if (step === 'tellInPassing') notify('上一笔订单已支付成功', () => takeOff(payment))
  if (step === 'leadOn' || step === 'tellInPassing') return 'success'
  if (step !== 'tellUnpaid') return 'unknown'
  note(payment, { isTold: true })
  return 'fail'
}

let isRead = Promise.resolve()
/** Each notice stands until it can have been read; nothing else waits for it. */
export function notify(text: string, isNews = () => true) {
  // isNews is asked when the notice's turn comes, not when it is queued; a stale one takes no
  // time.
  isRead = isRead.then(() => {
    if (!isNews()) return undefined
    void runAs({}, () => showOk(text))
    return wait(1500)
  })
}

async function leadOn(payment: OpenPayment) {
  const success = findPayer(payment)?.success
  if (success) {
    await isRead // it has a notice of its own
    return runAs({}, success)
  }
  const screen = findPlace(payment)
  return screen ? redirectTo(payment.landing, screen) : navigateTo(payment.landing)
}
