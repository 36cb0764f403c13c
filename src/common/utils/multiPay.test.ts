/*
 * Checks what a member finds on returning from a payment made in another app. The helper starts
 * payFor on the top screen and keeps the promise of its outcome. Each test may then leave that
 * screen, has the operator record the payment while the app is away, and compares outcome and
 * route. Nothing tells the app of the payment: coming back makes it ask.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { navigateBack, top } from '@/kit/stack'
import { openOutside } from '@/kit/system'
import { openApp } from '../../../operator/testing/stage'
import { payFor } from './multiPay'
import type { PayOutcome } from './payment/news'

// Only openOutside is replaced; its true makes the launch count as begun, so the outcome waits for
// the server.
vi.mock('@/kit/system', async (original) => ({ ...(await original<object>()), openOutside: vi.fn(() => true) }))

const landing = '/pages/agreementForUser/agreementForUser'
const orderPage = '/pages/aboutus/aboutus'

async function open() {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  vi.mocked(openOutside).mockClear()
  const order = { orderId: 'A1', payType: 1, wapAlipay: 'https://pay.example', landing, orderPage }
  const success = vi.fn()
  const outcome = new Promise<PayOutcome>((resolve) => {
    void payFor({ screen: top.value!, orderType: 5, success }, async (dopay) => resolve(await dopay(order)))
  })
  // payFor isn't awaited, so this marks the launch; a screen left earlier would get none.
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  const bePaid = () =>
    app.operator.shop.payments.push({
      id: 'A1',
      orderId: 'A1',
      orderType: 5,
      amount: '1',
      state: 'paid',
      paid: () => undefined,
    })
  return { ...app, outcome, success, bePaid, route: () => app.top().dataset.route!.split('/')[1] }
}

test.each([
  ['there', 1, 'pingtai'],
  ['gone', 0, 'agreementForUser'],
])('the paying screen is %s: it goes on by itself, or the landing opens', async (where, calls, route) => {
  const app = await open()
  if (where === 'gone') await navigateBack()
  await app.leave(app.bePaid)
  expect(await app.outcome).toBe('success')
  expect([app.success.mock.calls.length, app.route()]).toEqual([calls, route])
})

test('whoever comes back hours after paying is led on, not left behind a mask', async () => {
  const app = await open()
  vi.useFakeTimers({ shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  await navigateBack()
  await app.leave(async () => {
    // Three hours outlast the two for which the book lists a payment, so the question must come
    // from the promise still waiting.
    await vi.advanceTimersByTimeAsync(3 * 3600_000)
    app.bePaid()
  })
  expect([await app.outcome, app.route()]).toEqual(['success', 'agreementForUser'])
})
