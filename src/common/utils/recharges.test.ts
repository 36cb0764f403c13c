import { expect, onTestFinished, test, vi } from 'vitest'
import './multiPay'
import { navigateTo } from '@/kit/stack'
import { getStored, setStored, type OpenPayment } from '@/kit/storage'
import { openApp } from '../../../operator/testing/stage'
import { wx } from '../../../operator/testing/checkout'

type App = Awaited<ReturnType<typeof openApp>>
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const route = (app: App) => app.top().dataset.route!.split('/')[1]
const press = (app: App) => app.top().querySelector<HTMLElement>('form button[type=submit]')!.click()
const pay = (app: App) => {
  const { id } = app.operator.shop.payments.at(-1)!
  return app.operator.app.request(`/stand-in/pay?payment=${id}`, { method: 'POST' })
}
const isMasked = () => document.querySelector('.mask') !== null

/** The form for a recharge above the wallet, 50 typed; through the aggregator or by WeChat's own payment. */
async function open(platform: '1' | '2') {
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 20 })
  onTestFinished(() => void vi.useRealTimers())
  const prepare = ({ shop }: App['operator']) => void (shop.settings.platform_pay_type = platform)
  const app = await openApp('/pages/vobeiMine/vobeiMine', { as: '13805716620', prepare })
  await app.see('1268.50')
  window.phoneShell = wx as never
  await navigateTo('/pages/vobeiRecharge/vobeiRecharge')
  await app.type('1元起充', '50')
  await app.settle()
  await pass(10_000)
  return app
}
/** What the payment left in the book, as after a new start of the app. */
const startAnew = (book: OpenPayment[]) =>
  setStored(
    'payment',
    book.map((payment) => ({ ...payment, since: Date.now() - 60_000 })),
  )

test('the phone ends the app while WeChat takes the money, the shop hears of it 4 s later: not asked to pay twice', async () => {
  const app = await open('1')
  press(app)
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  const book = [getStored('payment')!].flat()
  wx.answer(false) // only to be rid of this app's tap
  await pass(12_000)
  startAnew(book)
  await app.leave()
  setTimeout(() => void pay(app), 4000)
  await pass(1500)
  press(app)
  await pass(8000)
  expect(wx.payWx).toHaveBeenCalledOnce()
})

test('back from WeChat by the app switcher, the form is left: no page opens over the next one', async () => {
  const app = await open('1')
  press(app)
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  await app.leave(() => pay(app))
  await app.back()
  await navigateTo('/pages/addressDetail/addressDetail')
  await pass(9000)
  expect(route(app)).toBe('addressDetail')
})

test('WeChat lies over the app, which stays in view; paid, tapped again: not asked to pay twice', async () => {
  const app = await open('2')
  press(app)
  await vi.waitFor(() => expect(wx.launchMiniProgram).toHaveBeenCalledOnce())
  await pass(8000)
  await pay(app)
  press(app)
  await pass(8000)
  expect(wx.launchMiniProgram).toHaveBeenCalledOnce()
})

test('a new start after paying; the member has gone on to another form: no page opens over it', async () => {
  const app = await open('2')
  wx.launchMiniProgram.mockImplementationOnce(async () => void app.leave())
  press(app)
  await vi.waitFor(() => expect(wx.launchMiniProgram).toHaveBeenCalledOnce())
  const book = [getStored('payment')!].flat()
  await pass(12_000)
  startAnew(book)
  await app.leave(() => pay(app))
  await app.back()
  await navigateTo('/pages/addressDetail/addressDetail')
  await pass(9000)
  expect(route(app)).toBe('addressDetail')
})

test('cancelled, a glance at another app 3 s later: still hears that it failed', async () => {
  const app = await open('2')
  wx.launchMiniProgram.mockImplementationOnce(async () => void app.leave())
  press(app)
  await vi.waitFor(() => expect(wx.launchMiniProgram).toHaveBeenCalledOnce())
  await pass(3000)
  await app.leave()
  for (let turn = 0; turn < 60 && isMasked(); turn++) await pass(200)
  expect(document.body.textContent).toContain('充值失败')
})

test('told that it failed, they pay in WeChat after all: its answer leads on from the form', async () => {
  const app = await open('1')
  press(app)
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  await app.leave()
  for (let turn = 0; turn < 100 && isMasked(); turn++) await pass(200)
  await pass(5000)
  await app.leave(async () => {
    await pay(app)
    wx.answer(true)
  })
  await pass(8000)
  expect(route(app)).toBe('vobeiMine')
})

test('the session ends while they pay: after signing in the form leads on', async () => {
  const app = await open('2')
  wx.launchMiniProgram.mockImplementationOnce(async () => {
    void app.leave(async () => {
      await pay(app)
      app.operator.shop.sessions.clear()
    })
  })
  press(app)
  await app.see('密码登录')
  await pass(15_000)
  await app.signIn()
  await vi.waitFor(() => expect(route(app)).toBe('vobeiMine'))
})
