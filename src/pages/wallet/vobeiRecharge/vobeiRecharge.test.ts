/*
 * Plays the recharge form against a test shop and pins down what a member sees when the money, or
 * the answer about it, comes late, gets lost or never comes. openRecharge opens the balance screen
 * and replaces the phone's shell, so a tap on 充值 runs the whole trip to the payment app inside the
 * test. The tests then count requests: those to the check path show how long the app goes on
 * asking, those to the recharge path that nobody pays twice. Tests built on openRecharge run on a
 * fake clock, the others in real time.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { pay_order_types } from '@/App'
import { describePayment } from '@/common/utils/payment/purchase'
import { navigateTo, top } from '@/kit/stack'
import { setStored } from '@/kit/storage'
import { openApp } from '../../../../operator/testing/stage'

// Vitest hoists this above the imports, so the app loads the changed module from the start. The
// real exports stay, except that openOutside reports success without opening anything.
vi.mock('@/kit/system', async (original) => ({ ...(await original<object>()), openOutside: () => true }))

async function openRecharge(isPaid = true) {
  // The fake clock also follows real time in steps of 20 ms, so loading and polling go on by
  // themselves while a test can still jump over seconds.
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 20 })
  // Runs after a failed test too. Otherwise the fake clock would stay on for later tests, whose
  // setTimeout waits count on real time.
  onTestFinished(() => void vi.useRealTimers())
  const app = await openApp('/pages/vobeiMine/vobeiMine', {
    as: '13805716620',
    prepare: ({ shop }) => void (shop.settings.platform_pay_type = '2'),
  })
  await app.see('1268.50')
  const { appShown } = await import('@/kit/life')
  // The payment is looked up during the trip, because the shop has none before the tap on 充值. It
  // is paid while the app counts as hidden, before visibilitychange is sent.
  const leave = async () => {
    appShown.value = false
    if (isPaid) app.operator.shop.payments.at(-1)!.paid()
    document.dispatchEvent(new Event('visibilitychange'))
  }
  window.phoneShell = { launchMiniProgram: async () => void leave() }
  await navigateTo('/pages/vobeiRecharge/vobeiRecharge')
  await app.type('1元起充', '50')
  return app
}
const check = '/openapi/user1/rechargeSucCheck'

test('money that arrives late is waited for', async () => {
  const app = await openRecharge()
  await app.tap('充值')
  await vi.waitFor(() => expect(app.received(check)).toHaveLength(1))
  // The first question finds no money yet. Two more fit into these 4.5 seconds, and with the third
  // comes the success: 1268.50 plus 50 makes 1318.50.
  await vi.advanceTimersByTimeAsync(4500)
  await app.see('充值成功')
  expect(app.received(check)).toHaveLength(3)
  await app.see('1318.50')
  await app.miss('充值成功')
})

test('without an answer nobody is told of a failure, and the next tap asks before it pays again', async () => {
  const app = await openRecharge()
  // One call spoils one answer, so four of them cover a whole round of questions. The fifth
  // question, set off by the next tap, gets a real answer and makes a second order needless.
  for (let turn = 0; turn < 4; turn++) app.spoil(check, { broken: 'lost' })
  await app.tap('充值')
  await vi.waitFor(() => expect(app.received(check)).toHaveLength(1))
  await vi.advanceTimersByTimeAsync(8000)
  await vi.waitFor(() => expect(app.received(check)).toHaveLength(4))
  expect(document.body.textContent).not.toContain('充值失败')
  await app.tap('充值')
  await app.see('充值成功')
  expect(app.received('/openapi/user1/recharge')).toHaveLength(1)
  await app.miss('充值成功')
})

test('a session that ends while the money is on its way is no failure', async () => {
  const app = await openRecharge()
  await app.tap('充值')
  await vi.waitFor(() => expect(app.received(check)).toHaveLength(1))
  // Cleared after the first question, so it is the later ones that meet an ended session.
  app.operator.shop.sessions.clear()
  await vi.advanceTimersByTimeAsync(8000)
  expect(document.body.textContent).not.toContain('充值失败')
})

test('a recharge that the server refuses to credit has failed at once', async () => {
  const app = await openRecharge()
  app.spoil(check, { code: 1, msg: '订单已关闭' })
  await app.tap('充值')
  await app.see('充值失败')
  // A refusal is final, so one question is enough; money that is merely missing is asked after
  // four times.
  expect(app.received(check)).toHaveLength(1)
  await app.miss('订单已关闭')
  await app.miss('充值失败')
})

test('where leaving to pay ended the app, its new start leads on to the cash', async () => {
  const app = await openApp('/pages/vobeiRecharge/vobeiRecharge', { as: '13805716620' })
  await app.see('充值')
  // Ordered straight from the shop, past the form, so the running app has no payment of its own
  // under way. The stored record below is what ties the order to the app, and it must be there
  // before leave runs.
  const body = new URLSearchParams({ userSid: app.globalData.userSid, money: '50', pay_type: '2' })
  await app.operator.app.request('http://shop/openapi/user1/recharge', { method: 'POST', body })
  const { orderId, paid } = app.operator.shop.payments.at(-1)!
  const purchase = { orderId, orderType: pay_order_types.recharge, member: app.member!.id }
  const destinations = { landing: '/pages/vobeiMine/vobeiMine', creditPath: check }
  setStored('payment', [describePayment(purchase, destinations, top.value!)])
  await app.leave(paid)
  await app.see('1318.50')
})

test('money that arrives after the last question is told of at the next recharge, which goes on', async () => {
  const app = await openRecharge(false)
  await app.tap('充值')
  await app.see('充值失败')
  expect(app.received(check)).toHaveLength(4)
  app.operator.shop.payments.at(-1)!.paid()
  await vi.advanceTimersByTimeAsync(4000)
  await app.type('1元起充', '300')
  await app.tap('充值')
  await app.see('上一笔订单已支付成功')
  // Nobody pays the 300 either, so this second failure shows that the new order went its own way
  // after the news about the old one.
  await app.see('充值失败')
  expect(app.received('/openapi/user1/recharge').map(({ money }) => money)).toEqual(['50', '300'])
})

test('whoever gives up a recharge in the payment app finds the next screen without a wait, and stays there if it is paid after all', async () => {
  const app = await openApp('/pages/vobeiMine/vobeiMine', {
    as: '13805716620',
    prepare: ({ shop }) => void (shop.settings.platform_pay_type = '2'),
  })
  await app.see('1268.50')
  // Called without a payment, leave brings the member back with the order still open.
  const launchMiniProgram = vi.fn(async () => void app.leave())
  window.phoneShell = { launchMiniProgram }
  await navigateTo('/pages/vobeiRecharge/vobeiRecharge')
  await app.type('1元起充', '50')
  await app.tap('充值')
  await vi.waitFor(() => expect(launchMiniProgram).toHaveBeenCalledOnce())
  await app.back()

  // Measured from after the step back: the open order must not hold up the next screen.
  const start = Date.now()
  await navigateTo('/pages/pingtai/pingtai')
  await app.see('用户协议')
  expect(Date.now() - start).toBeLessThan(2000)

  app.operator.shop.payments.at(-1)!.paid()
  await new Promise((resolve) => setTimeout(resolve, 3600)) // the money takes its time
  // Coming back once more brings the news of the old order. The route is compared afterwards
  // because the news must not carry the member off to another screen.
  await app.leave()
  await app.see('上一笔订单已支付成功')
  expect(app.top().dataset.route).toBe('pages/pingtai/pingtai')
})

test("without Alipay's app on the phone a member hears why nothing opens", async () => {
  const app = await openApp('/pages/vobeiRecharge/vobeiRecharge', {
    as: '13805716620',
    prepare: ({ shop }) => void (shop.settings.platform_pay_type = '2'),
  })
  await app.type('1元起充', '50')
  await app.tap('支付宝')
  await app.tap('充值')
  await app.see('请检查是否安装支付宝应用')
})

/** Paid in the other app; the member closes the form before the money has come. */
async function leaveEarly() {
  const app = await openApp('/pages/vobeiMine/vobeiMine', {
    as: '13805716620',
    prepare: ({ shop }) => void (shop.settings.platform_pay_type = '2'),
  })
  await app.see('1268.50')
  // The function paid is handed to leave, not called here, and it is looked up at launch because
  // the order exists only after the tap.
  const launchMiniProgram = vi.fn(async () => void app.leave(app.operator.shop.payments.at(-1)!.paid))
  window.phoneShell = { launchMiniProgram }
  await navigateTo('/pages/vobeiRecharge/vobeiRecharge')
  await app.type('1元起充', '50')
  await app.tap('充值')
  await vi.waitFor(() => expect(launchMiniProgram).toHaveBeenCalledOnce())
  // Half a second of real time lets the trip end but is too short for the money to arrive.
  await new Promise((resolve) => setTimeout(resolve, 500))
  await app.back()
  return app
}

test('money that comes after the form has closed is heard of, without leaving the app', async () => {
  await leaveEarly()
  // Either the message or the new balance will do, as the message may already be gone when the
  // text is read.
  await vi.waitFor(() => expect(document.body.textContent).toMatch(/支付成功|1318\.50/), 12_000)
}, 30_000)

test('who fills in the same once more while the money is on its way pays once', async () => {
  const app = await leaveEarly()
  await navigateTo('/pages/vobeiRecharge/vobeiRecharge')
  await vi.waitFor(() => expect(app.top().querySelector('input')).toBeTruthy(), 9000)
  await app.type('1元起充', '50')
  await app.tap('充值')
  // That no second order is sent can't be polled for, so the test waits long enough for one to
  // show before it counts.
  await new Promise((resolve) => setTimeout(resolve, 9000))
  expect(app.received('/openapi/user1/recharge')).toHaveLength(1)
}, 40_000)
