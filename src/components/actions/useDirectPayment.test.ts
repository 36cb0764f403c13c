/*
 * Pays without a checkout and checks that no payment is begun twice while the fate of an earlier
 * one is open. The tests replace the phone's shell, spoil or hold the shop's answers, and count
 * the requests that arrive. Several of them start from payLate, which leaves a payment that is
 * made but not yet known to the shop, and then decide when the news arrives.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import type { Operator } from '../../../operator/core'
import { openApp } from '../../../operator/testing/stage'

test.each([
  ['its own page', '13805716620', 'orderDetail', '立即支付', '/openapi/home/doPayAgain'],
  ['a friend', '15988123047', 'repay', '慷慨付款', '/openapi/order/daifuPay'],
])('while nobody knows what became of a payment, no other one is begun: from %s', async (_, as, page, button, path) => {
  const launchMiniProgram = vi.fn(() => Promise.resolve())
  window.phoneShell = { launchMiniProgram }
  const prepare = ({ shop }: Operator) => void (shop.settings.platform_pay_type = '2')
  const app = await openApp('/pages/aboutus/aboutus', { as, prepare })
  const { orders, members } = app.operator.shop
  // Both rows use an unpaid order of the first member, although they sign in with different
  // numbers: the second row pays for somebody else.
  const order = orders.find(
    ({ buyer, state, pay_type }) => buyer === members[0] && state === 'toPay' && pay_type === 2,
  )!
  await navigateTo(`/pages/${page}/${page}?orderId=${order.order_id}`)
  await app.tap(button)
  await vi.waitFor(() => expect(launchMiniProgram).toHaveBeenCalledOnce())
  // Three lost answers keep the state of the payment unknown from the return to the app until
  // after the second tap.
  for (let question = 0; question < 3; question++) app.spoil('/openapi/home/getOrderPayState', { broken: 'lost' })
  await app.leave()
  await app.tap('确定')
  await app.miss('网络异常')
  await app.tap(button)
  await app.see('网络异常')
  await vi.waitFor(() => expect(document.querySelector('.mask')).toBeNull())
  // The second tap ended in the network message, so the one request is that of the first tap.
  expect(app.received(path)).toHaveLength(1)
})

test('the news of a payment is there to be read', async () => {
  window.phoneShell = { payWx: () => Promise.resolve() }
  const app = await openApp('/pages/heiKaRecharge/heiKaRecharge', { as: '13900000002' })
  await app.type('请输入想要充值的金额，100起充', '100')
  await app.tap('确认充值')
  await app.see('充值成功')
  // A mask that stayed would cover the message, which is why success hides it before anything is
  // shown.
  expect(document.querySelector('.mask')).toBeNull()
})

/** The member pays in the other app; the shop hears of the money once `arrive` is called. */
async function payLate(page: string, pay: (app: Awaited<ReturnType<typeof openApp>>) => unknown) {
  const launchMiniProgram = vi.fn(() => Promise.resolve())
  window.phoneShell = { launchMiniProgram }
  const prepare = ({ shop }: Operator) => void (shop.settings.platform_pay_type = '2')
  const app = await openApp(page, { as: '13900000002', prepare })
  await pay(app)
  await vi.waitFor(() => expect(launchMiniProgram).toHaveBeenCalledOnce())
  const payment = app.operator.shop.payments.at(-1)!
  // The payment reads this variable anew at each question, so arrive can change the answer later
  // without touching the payment itself.
  let isKnown = false
  payment.isKnown = () => isKnown
  // The money is paid while the app is away. On return the shop still says that it knows nothing,
  // and the mask has to go before a test continues.
  await app.leave(() => app.operator.app.request(`/stand-in/pay?payment=${payment.id}`, { method: 'POST' }))
  await vi.waitFor(() => expect(document.querySelector('.mask')).toBeNull())
  return { app, arrive: () => void (isKnown = true) }
}

const recharge = '/pages/heiKaRecharge/heiKaRecharge'
/**
 * The sums in the order of their requests, so that a test sees both how many recharges were
 * ordered and which ones.
 */
const getRecharges = (app: Awaited<ReturnType<typeof openApp>>) =>
  app.received('/openapi/blackCard/rechargeStore').map(({ money }) => money)
async function pay(app: Awaited<ReturnType<typeof openApp>>, money: string) {
  await app.type('请输入想要充值的金额，100起充', money)
  await app.tap('确认充值')
}

// An open payment is compared by path and fields. With 100 again it is the same one, and its
// success is shown without a new order; with 500 the fields differ, so the member hears that the
// earlier one is paid and the new order follows.
test.each([
  ['the same sum is the one that was paid', '100', '充值成功', ['100']],
  ['another sum is another recharge', '500', '上一笔订单已支付成功', ['100', '500']],
])('late news of a payment, on a new screen: %s', async (_, sum, news, ordered) => {
  const { app, arrive } = await payLate(recharge, (opened) => pay(opened, '100'))
  // The first screen is left for good, so what is known of the open payment has to outlast the
  // screen that began it.
  await app.back()
  await app.leave() // for a look at the bank's app
  await navigateTo(recharge)
  arrive()
  await pay(app, sum)
  await app.see(news)
  await vi.waitFor(() => expect(getRecharges(app)).toEqual(ordered))
})

test('what the shop refuses to tell of holds up another sum never, and the same one once', async () => {
  const { app } = await payLate(recharge, (opened) => pay(opened, '100'))
  const refuse = () => app.spoil('/openapi/home/getOrderPayState', { code: 1, msg: '订单不存在' })
  refuse()
  await pay(app, '100')
  await app.see('订单不存在')
  await app.tap('确定')
  await vi.waitFor(() => expect(document.querySelector('.mask')).toBeNull())
  // The refused question stopped this tap: the list still holds just the recharge that payLate
  // made.
  expect(getRecharges(app)).toEqual(['100'])

  refuse()
  await pay(app, '100')
  // The same refusal a second time no longer holds the member up, and a second recharge of 100
  // goes out.
  await vi.waitFor(() => expect(getRecharges(app)).toEqual(['100', '100']))
})

// The fee was paid through the first button. The free trial is another way to the same
// application, and it must not send a second one either.
test.each(['365元开通', '免费试用7天'])('a shop whose fee is paid is not applied for again: %s', async (button) => {
  const { app, arrive } = await payLate('/pages/heiKaApply/heiKaApply', (opened) => opened.tap('365元开通'))
  arrive()
  await app.tap(button)
  await app.see('请等待平台审核')
  expect(app.received('/openapi/blackCard/storeInfoSubmit')).toHaveLength(1)
})

test('late news close what is paid for, also beneath another screen', async () => {
  const { app, arrive } = await payLate('/pages/heiKaApply/heiKaApply', (opened) => opened.tap('365元开通'))
  await navigateTo('/pages/aboutus/aboutus')
  arrive()
  await app.leave()
  await app.see('请等待平台审核')
  await app.back()
  // One step back from the upper screen reaches the mall, so the application form was taken out of
  // the stack while it was covered.
  expect(app.top().dataset.route).toBe('pages/mall/mall')
})

test('a card whose answer got lost, its list too, is not bought once more by another way to pay', async () => {
  const prepare = ({ shop }: Operator) => void shop.modules.push('balancePay')
  const app = await openApp('/pages/device/device', { as: '13805716620', prepare })
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  const order = async (way: string) => {
    await navigateTo('/pages/QLVcardBag/QLVcardBag')
    for (const text of ['月卡', '购买', way, '确认支付']) await app.tap(text)
    await app.see('网络异常')
    await app.tap('确定')
  }
  // The order is made but its answer is lost, and the list of cards that could have told of it
  // fails as well. The app cannot know whether the card was bought.
  app.spoil('/openapi/device/cardOrder', { broken: 'unheard' })
  app.spoil('/openapi/device/mycard', { broken: 'lost' })
  await order('余额支付')
  await app.see('重新连接')
  await app.back()
  await order('微信支付')
  // The second try meets the same network message, yet sends no order: a change in the way to pay
  // doesn't make it another purchase.
  expect(app.received('/openapi/device/cardOrder')).toHaveLength(1)
})

test.each([
  ['微信支付', '余额支付'],
  ['余额支付', '微信支付'],
])('a card ordered by %s, slowly, is not ordered by %s meanwhile', async (first, second) => {
  const path = '/openapi/device/cardOrder'
  const prepare = ({ shop }: Operator) => void shop.modules.push('balancePay')
  const app = await openApp('/pages/device/device', { as: '13805716620', prepare })
  window.phoneShell = { payWx: () => Promise.resolve() }
  const order = async (way: string) => {
    await navigateTo('/pages/QLVcardBag/QLVcardBag')
    for (const text of ['月卡', '购买', way, '确认支付']) await app.tap(text)
  }
  const arrive = app.holdAnswer(path)
  await order(first)
  await vi.waitFor(() => expect(app.received(path)).toHaveLength(1))
  // A popup may take a step back of its own, so this goes on until the page itself is left.
  while (app.top().dataset.route === 'pages/QLVcardBag/QLVcardBag') await app.back()
  await order(second)
  // The first order has no answer yet, so the second is turned away with a message and not sent.
  await app.see('刚才的提交还没有结果，请稍后再试')
  arrive()
  // The held answer is now worked off, and neither a second order nor a message about wrong WeChat
  // parameters may come of it.
  await app.settle()
  expect(app.received(path)).toHaveLength(1)
  expect(document.body.textContent).not.toContain('微信支付参数错误')
})
