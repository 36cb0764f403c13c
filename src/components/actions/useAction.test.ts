/*
 * Checks that one wish leads to one request, although answers are slow or the session ends midway.
 * Each row names a start page, the path that orders and the steps that lead there; the test holds
 * the request, goes back, may run the steps again and then lets go. The last test holds an answer
 * instead, ends the session and sends once more from the popup that stayed open.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
async function press(app: App, place: string) {
  const button = () => app.top().querySelector<HTMLButtonElement>(`${place} button`)!
  // The button may not be there yet, or still be disabled; a click on a disabled one would do
  // nothing.
  await vi.waitFor(() => expect(button()?.disabled).toBe(false))
  button().click()
}
const ways: [string, string, string, (app: App) => unknown][] = [
  [
    'usage cards, from the balance',
    '/pages/QLViot/QLViot',
    '/openapi/device/cardOrder',
    async (app) => {
      await navigateTo('/pages/QLVcardBag/QLVcardBag')
      await app.tap('购买')
      await app.tap('余额支付')
      await app.tap('确认支付')
    },
  ],
  [
    'goods, from the balance',
    '/pages/goods/goods?goodsId=149',
    '/openapi/home/quickOrder',
    async (app) => {
      await navigateTo('/pages/confirmOrder/confirmOrder?goodsId=149&skuId=14900&amount=1')
      await app.tap('余额支付')
      await press(app, '.footer-bar')
    },
  ],
  [
    'time for a card, in WeChat',
    '/pages/heiKaInfo/heiKaInfo',
    '/openapi/blackCard/pay',
    async (app) => {
      await app.tap('续费')
      await press(app, '.sheet-foot')
    },
  ],
  [
    'money for a friend',
    '/pages/vojinIndex/vojinIndex',
    '/openapi/user1/transferGold',
    async (app) => {
      await navigateTo('/pages/vojinAccounts/vojinAccounts')
      await app.type('请输入转账接收方手机', '15988123047')
      await app.type('请输入金额', '2')
      await app.tap('确认转账')
      await app.see('不支持退回')
      await app.tap('确定')
    },
  ],
]

test.each(ways)('who goes back while an order is on its way, and orders again, orders once: %s', async (...way) => {
  const [, start, path, buy] = way
  vi.useFakeTimers({ shouldAdvanceTime: true })
  // Timers that are still pending run out on the fake clock before the real one returns, so that
  // none of them is left over for the next test.
  onTestFinished(async () => {
    await vi.advanceTimersByTimeAsync(20_000)
    vi.useRealTimers()
  })
  // This payment never settles, so an order that reaches WeChat stays under way until the test
  // ends.
  const payWx = vi.fn(() => new Promise(() => undefined))
  window.phoneShell = { payWx, isInstalled: () => Promise.resolve(true) }
  const app = await openApp(start, { as: '13805716620' })
  const goOn = app.hold(path)
  await buy(app)
  await vi.waitFor(() => expect(app.received(path)).toHaveLength(1))
  const home = start.split('?')[0]!.slice(1)
  // At most two steps back: one may only close a popup, the other leaves the page. It stops early
  // once the start page is on top without a popup.
  for (let step = 0; step < 2 && (app.top().dataset.route !== home || app.top().querySelector('.van-popup')); step++) {
    await app.back()
    await vi.advanceTimersByTimeAsync(500)
  }
  // A mask over the page keeps the member from ordering again, which also fulfils the rule;
  // without one the whole order is tried anew.
  if (!document.querySelector('.mask')) await buy(app)
  goOn()
  await vi.advanceTimersByTimeAsync(6000)
  expect(app.received(path)).toHaveLength(1)
})

test('badges whose conversion was heard while the session ended are converted once', async () => {
  const convert = '/openapi/luckyGroupBuy/badgeNumToCommiss'
  const app = await openApp('/pages/xingyunWeizhang/xingyunWeizhang', { as: '13805716620' })
  await app.tap('兑换佣金')
  await app.type('一枚徽章可兑换2佣金', '5')
  const arrive = app.holdAnswer(convert)
  const send = () => app.top().querySelector('form')?.dispatchEvent(new Event('submit'))
  send()
  // The badges are already converted here, while the app still waits for the answer.
  await vi.waitFor(() => expect(app.member!.balances.badge).toBe(7))
  app.operator.shop.sessions.clear() // the member has signed in on another phone
  await app.leave()
  await app.see('密码登录')
  arrive()
  await app.settle()
  await app.signIn()
  await app.see('徽章可以兑换')

  send() // the popup is open as before
  // A second conversion would need a moment to reach the shop, so the balance is read only after a
  // pause.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(app.member!.balances.badge).toBe(7)
})
