import { expect, onTestFinished, test, vi } from 'vitest'
import { navigateBack, top } from '@/kit/stack'
import { getStored, setStored } from '@/kit/storage'
import { openOutside } from '@/kit/system'
import type { Payment } from '../../../operator/payments'
import { openApp } from '../../../operator/testing/stage'
import { checkFormer, checkPayResult, dopay } from './multiPay'

vi.mock('@/kit/system', async (original) => ({ ...(await original<object>()), openOutside: vi.fn(() => true) }))

const landing = '/pages/agreementForUser/agreementForUser'
const orderPage = '/pages/aboutus/aboutus'
const pay = (orderId: string, success?: () => void) =>
  dopay({
    screen: top.value!,
    orderId,
    orderType: 5,
    payType: 1,
    wapAlipay: 'https://pay.example',
    landing,
    orderPage,
    success,
  })

async function open() {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  vi.mocked(openOutside).mockClear()
  const settle = (orderId: string, state: Payment['state']) =>
    app.operator.shop.payments.push({ id: orderId, orderId, orderType: 5, amount: '1', state, paid: () => undefined })
  return { ...app, settle, route: () => app.top().dataset.route!.split('/')[1] }
}

test.each([
  ['there', 1, 'pingtai'],
  ['gone', 0, 'agreementForUser'],
])('the paying screen is %s: it goes on by itself, or the landing opens', async (where, calls, route) => {
  const app = await open()
  const success = vi.fn()
  const outcome = pay('B1', success)
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  if (where === 'gone') await navigateBack()
  app.settle('B1', 'paid')
  await Promise.all([checkPayResult(), checkPayResult()])
  expect(await outcome).toBe('success')
  expect([success.mock.calls.length, app.route()]).toEqual([calls, route])
  expect(await checkPayResult()).toBeUndefined()
})

test('the end of a payment leaves that of another tab open', async () => {
  const app = await open()
  const outcome = pay('A1')
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  const other = { ...getStored('payment')!, orderId: 'A2' }
  setStored('payment', other)
  app.settle('A1', 'paid')
  await checkPayResult()
  expect([await outcome, getStored('payment')]).toEqual(['success', other])
})

test.each([
  ['paid', 'success', 'success'],
  ['refused', 'fail', 'success'],
  ['open', 'unknown', 'success'],
] as const)('an older payment is asked about once more: %s', async (state, olderOutcome, newerOutcome) => {
  const app = await open()
  const older = pay('C1')
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  if (state === 'open') app.spoil('/openapi/home/getOrderPayState', { code: 1, msg: '系统繁忙' })
  else app.settle('C1', state)

  const newer = pay('C2')
  expect(await older).toBe(olderOutcome)
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledTimes(2))
  app.settle('C2', 'paid')
  await checkPayResult()
  expect([await newer, app.route()]).toEqual([newerOutcome, 'agreementForUser'])
  const asked = app.received('/openapi/home/getOrderPayState').map(({ order_id }) => order_id)
  expect(asked).toEqual(['C1', 'C2'])
})

test('whoever comes back hours after paying is led on, not left behind a mask', async () => {
  const app = await open()
  vi.useFakeTimers({ shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const outcome = pay('D1')
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  await app.leave(async () => {
    await vi.advanceTimersByTimeAsync(3 * 3600_000)
    app.settle('D1', 'paid')
  })
  expect([await outcome, app.route()]).toEqual(['success', 'agreementForUser'])
})

test('a payment that WeChat has told of is over, whatever an older question still says', async () => {
  let answer = () => {}
  window.phoneShell = { payWx: () => new Promise<void>((resolve) => (answer = resolve)) }
  const app = await open()
  const success = vi.fn()
  const params = JSON.stringify({ package: 'prepay_id=1' })
  const outcome = dopay({
    screen: top.value!,
    orderId: 'E1',
    orderType: 5,
    payType: 2,
    wxPayParams: params,
    landing,
    orderPage,
    success,
  })
  await vi.waitFor(() => expect(getStored('payment')).toBeDefined())
  app.settle('E1', 'open')
  app.spoil('/openapi/home/getOrderPayState', { delay: 50 })
  const older = checkPayResult()
  answer()
  expect(await outcome).toBe('success')
  await older
  app.settle('E1', 'paid')
  await checkPayResult()
  expect(success).toHaveBeenCalledOnce()
})

test('news of a payment that come during a tap for something else lead nobody away from it', async () => {
  const app = await open()
  void pay('F1')
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  app.settle('F1', 'paid')
  app.spoil('/openapi/home/getOrderPayState', { delay: 100 })
  void checkPayResult()
  const former = await checkFormer({ screen: top.value!, path: '/openapi/other' })
  expect([former, app.route()]).toEqual([undefined, 'pingtai'])
})
