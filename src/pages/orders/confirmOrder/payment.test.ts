/*
 * Drives the checkout page through payments that leave the app and come back, and checks that one
 * purchase ends as one order with one landing. A run usually opens the checkout, picks a way to
 * pay, presses, waits until a mocked opener has been called, and then plays the return with leave,
 * which can take a callback for what happens meanwhile. WeChat's word comes through wx.answer,
 * while the server's comes through the pay state path, which tests can break, delay or hold.
 * Route, mask, order count and the log of received requests are the evidence, and a stored payment
 * record carries the open payment beyond the page.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo, redirectTo } from '@/kit/stack'
import { removeStored, setStored, type OpenPayment } from '@/kit/storage'
import { openOutside } from '@/kit/system'
import { create, honey, openCheckout, wx } from '../../../../operator/testing/checkout'

// The original module is spread first, so openOutside is replaced and its other exports stay real.
// The mock returns true, which tells the caller that something was opened although the test stays
// where it is.
vi.mock('@/kit/system', async (original) => ({ ...(await original<object>()), openOutside: vi.fn(() => true) }))

const payState = '/openapi/home/getOrderPayState'

/**
 * Each row holds the label to tap, the shop's platform_pay_type, the mock that must be called and
 * a pattern for its first argument. The same label leads to different openers, depending on
 * whether the setting is '1' or '2'.
 */
const ways = {
  'WeChat by itself': ['微信支付', '1', wx.payWx, /^{"appid":"wx0000hechuan","partnerid":"160000".*"prepayid":"\d+"/],
  'Alipay on the web': ['支付宝支付', '1', openOutside, /^http.*\/stand-in\/alipay\?payment=\d+$/],
  "the aggregator's WeChat program": [
    '微信支付',
    '2',
    wx.launchMiniProgram,
    /pages\/appWxPay\/appWxPay\?id=\d+&type=1"/,
  ],
  "the aggregator's Alipay": ['支付宝支付', '2', openOutside, /^alipays:\/\/platformapi\/startapp\?saId=&qrcode=http/],
} as const

test.each(Object.entries(ways))('%s: refused, then paid: one order, and one landing', async (_, way) => {
  const [name, platform_pay_type, opener, expected] = way
  const app = await openCheckout(honey, {
    prepare: ({ shop }) => void (shop.settings.platform_pay_type = platform_pay_type),
  })
  await app.tap(name)
  await app.press()
  await vi.waitFor(() => expect(opener).toHaveBeenCalledOnce())
  const [given] = vi.mocked(opener!).mock.calls[0]!
  // openOutside is given a string and the WeChat calls an object, so objects are turned into JSON
  // before matching. The pattern for payWx therefore depends on key order: appid first, partnerid
  // next, prepayid later.
  expect(typeof given === 'string' ? given : JSON.stringify(given)).toMatch(expected)
  expect(app.isMasked()).toBe(true)

  await app.leave()
  // The steps are shared by the four rows, so this refusal is also sent where Alipay was opened.
  wx.answer(false)
  await app.see('订单已生成，尚未支付')
  expect(app.isMasked()).toBe(false)

  await app.press()
  await vi.waitFor(() => expect(opener).toHaveBeenCalledTimes(2))
  // The payment is made while the app is away, so the return can already find it paid; the WeChat
  // answer on the next line then reports the same success again. One order and one payment must
  // remain.
  await app.leave(app.payThere)
  wx.answer(true)
  await app.see('查看订单')
  expect([app.route(), app.countOrders(), app.countPaid(), app.isMasked()]).toEqual(['paySuc', 1, 1, false])
  // Going back once must reach the mall. A second landing would have left another page in between.
  await app.back()
  expect(app.route()).toBe('mall')
})

test('a payment whose state check fails stays open: the next tap asks again and pays nothing twice', async () => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  // The state question of the coming return fails, so the page knows neither "paid" nor "unpaid".
  // It must lift the mask and stay on the checkout instead of guessing.
  app.spoil(payState, { broken: 'lost' })
  await app.leave(app.payThere)
  await app.see('网络异常')
  await app.tap('确定')
  expect([app.route(), app.isMasked()]).toEqual(['confirmOrder', false])

  // This press has to ask for the state before it pays. The answer is "paid", so openOutside keeps
  // its single call and doPayAgain receives nothing.
  await app.press()
  await app.see('查看订单')
  expect(openOutside).toHaveBeenCalledOnce()
  expect([app.countOrders(), app.countPaid()]).toEqual([1, 1])
  expect(app.received('/openapi/home/doPayAgain')).toEqual([])
})

/** What is left when the page has ended over an open payment: the book of them, and the order's page. */
async function startAnew(app: Awaited<ReturnType<typeof openCheckout>>, changes: Partial<OpenPayment> = {}) {
  await app.see('需付')
  const { orders } = app.operator.shop
  // The signed-in member must already have an order to pay in the test shop; without one, find
  // returns undefined and the destructuring throws. The buyer is compared by identity, not by id.
  const { order_id: orderId } = orders.find(({ buyer, state }) => buyer === app.member && state === 'toPay')!
  // The changes are spread last, so a test can replace a single field such as member or since.
  // Landing and order page differ, which lets the final route tell whether the payment was taken
  // as paid.
  const payment: OpenPayment = {
    orderId,
    orderType: 1,
    member: String(app.member!.id),
    landing: `/pages/paySuc/paySuc?orderId=${orderId}`,
    orderPage: `/pages/orderDetail/orderDetail?orderId=${orderId}`,
    place: 1,
    since: Date.now(),
    ...changes,
  }
  await redirectTo(payment.orderPage) // what a reload opens
  setStored('payment', [payment])
  return orderId
}

// The number is how many state questions two returns may cause. A paid order is asked about once,
// because the landing settles it; an unpaid one is asked about at both returns; a record of
// another member, or one 24 hours old, causes no question.
test.each<[string, Partial<OpenPayment>, string, number]>([
  ['paid', {}, 'paySuc', 1],
  ['unpaid', {}, 'orderDetail', 2],
  ['not known yet, then paid', {}, 'paySuc', 2],
  ['of another member', { member: '1' }, 'orderDetail', 0],
  ['of the day before', { since: Date.now() - 24 * 3600_000 }, 'orderDetail', 0],
])('a payment that ended the page is recognised: %s', async (name, changes, expected, questions) => {
  const app = await openCheckout()
  const orderId = await startAnew(app, changes)
  // The rows for another member and for the day before get a paid payment too. Their staying on
  // orderDetail thus comes from the record being passed over, not from an unpaid order.
  if (name !== 'unpaid') {
    const paid = { id: '1', orderId, orderType: 1, amount: '1', state: 'paid' as const, paid: () => undefined }
    app.operator.shop.payments.push(paid)
  }
  if (name.startsWith('not known')) app.spoil(payState, { broken: 'lost' })
  await app.leave()
  await app.leave()
  expect([app.route(), app.received(payState).length]).toEqual([expected, questions])
})

test('an unpaid order leads nobody back to it who has left it, nor to it in another window', async () => {
  const app = await openCheckout()
  await startAnew(app)
  const goOn = app.hold(payState)
  // The return is not awaited yet, because its state question is being held. The member goes back
  // in that gap, and the late "unpaid" must not pull the mall away; neither may the second return,
  // made from the mall.
  const isBack = app.leave()
  await vi.waitFor(() => expect(app.received(payState)).toHaveLength(1))
  await app.back()
  goOn()
  await isBack
  await app.leave()
  expect(app.route()).toBe('mall')
})

test('whoever knew an order as unpaid and has gone on hears in passing that it is paid', async () => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  await app.leave()
  await app.see('订单已生成，尚未支付')
  await app.back()
  // The order was already reported as unpaid and the member has moved on to the mall. The payment
  // arriving now may show a notice, but the route must not change to paySuc.
  await app.leave(app.payThere)
  await app.see('上一笔订单已支付成功')
  expect(app.route()).toBe('mall')
})

test('paid, and another window has heard of it first: the one that paid leads on, too', async () => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  // The stored record disappears before the app is back, so the page that started the payment
  // cannot depend on it to find its way to the landing.
  await app.leave(async () => {
    await app.payThere()
    removeStored('payment') // the mall, opened in the window of the payment page, has told of it
  })
  await app.see('查看订单')
  expect([app.route(), app.countOrders(), app.countPaid()]).toEqual(['paySuc', 1, 1])
})

test('nobody answers: WeChat closed from the list of apps, no Alipay on the phone', async () => {
  const app = await openCheckout()
  await app.see('需付')
  // Fake time starts after the page has loaded and keeps running along with real time, so the
  // polling helpers still work while the 5000 ms waits are skipped.
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await app.press()
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  await app.leave()
  await vi.advanceTimersByTimeAsync(5000)
  await app.see('订单已生成，尚未支付')
  expect(app.isMasked()).toBe(false)

  // Pay type 1 is Alipay, so the next press goes through openOutside for the same order. No return
  // follows this time: the mask has to go by the passing of time alone, and a payment made later
  // must still be recognised.
  app.operator.shop.orders[0]!.pay_type = 1
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  await vi.advanceTimersByTimeAsync(5000)
  expect([app.isMasked(), app.countOrders()]).toEqual([false, 1])
  await app.leave(app.payThere)
  await app.see('查看订单')
})

test('WeChat and the server both answer: one landing', async () => {
  const app = await openCheckout()
  await app.see('需付')
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await app.press()
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  // Emptying the log here makes the later count of one cover just the state questions asked from
  // the return on.
  app.operator.received.length = 0
  app.spoil(payState, { delay: 40 })
  await app.leave(app.payThere)
  await vi.advanceTimersByTimeAsync(5000)
  wx.answer(true)
  await app.see('查看订单')
  // Gives a second landing 100 ms to show itself before the count and the step back are checked.
  await vi.advanceTimersByTimeAsync(100)
  expect(app.received(payState)).toHaveLength(1)
  await app.back()
  expect(app.route()).toBe('mall')
})

test.each([
  ['WeChat says so', '微信支付', wx.payWx, () => wx.answer(true)],
  ['the member taps again', '支付宝支付', openOutside, undefined],
])('unpaid at the return, paid a moment later: %s', async (_, way, opener, answer) => {
  const app = await openCheckout()
  await app.tap(way)
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await app.press()
  await vi.waitFor(() => expect(opener).toHaveBeenCalledOnce())
  await app.leave()
  await vi.advanceTimersByTimeAsync(5000)
  await app.see('订单已生成，尚未支付')
  await app.payThere()
  // The payment was made without another return, so something else has to bring the news: WeChat's
  // answer in the first row, a new press in the second, where answer is undefined.
  await (answer ?? app.press)()
  await app.see('查看订单')
  expect([app.route(), app.countOrders()]).toEqual(['paySuc', 1])
  expect(app.received('/openapi/home/doPayAgain')).toEqual([])
})

test('signed out in another tab while paying: the checkout is free again, and the payment is not forgotten', async () => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  const key = `sid${app.globalData.alias}`
  const sid = localStorage.getItem(key)!
  // Changing the stored session directly imitates the other tab. The old text is put back before
  // the next return, so that the same member's payment can be asked about again.
  await app.leave(() => localStorage.setItem(key, '""'))
  await vi.waitFor(() => expect(app.isMasked()).toBe(false))
  localStorage.setItem(key, sid)
  await app.leave(app.payThere)
  await app.see('查看订单')
})

test('the balance pays at once, and two taps order once', async () => {
  const app = await openCheckout()
  await app.tap('余额支付')
  // The balance drops after the way to pay was chosen. The refusal must leave no order behind and
  // free the page for another try.
  app.member!.balances.cash = 10
  await app.press()
  await app.see('余额不足，请充值')
  await app.tap('确定')
  expect([app.countOrders(), app.isMasked()]).toEqual([0, false])

  app.member!.balances.cash = 1000
  await Promise.all([app.press(), app.press()])
  await app.see('查看订单')
  // Three presses, one with too little money and two at the same moment, may add up to two create
  // requests.
  expect(app.received(create)).toHaveLength(2)
  expect([app.countOrders(), app.member!.balances.cash < 1000]).toEqual([1, true])
  expect(app.received(create)[1]).toMatchObject({ pay_type: '0', is_cash: '1', goods_id: '149', order_type: '3' })
})

test('an order whose answer got lost is looked up, not ordered again', async () => {
  const app = await openCheckout()
  await app.tap('余额支付')
  // Offline at the tap means that the order cannot have been sent, so the checkout stays open for
  // another press. The later failure happens online, where the order may exist, and so leads to
  // the order list.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
  app.spoil(create, { broken: 'lost' })
  await app.press()
  await app.see('网络异常')
  await app.tap('确定')
  expect(app.route()).toBe('confirmOrder') // offline at the tap: nothing was sent

  app.spoil(create, { broken: 'unheard' })
  await app.press()
  await vi.waitFor(() => expect(app.route()).toBe('orderList'))
  expect(location.hash).toContain('ty=4')
  expect(app.countOrders()).toBe(1)
})

test('an order that is left on its way and placed again is one, though the first has used up the coupon', async () => {
  const app = await openCheckout()
  // The order is booked while its answer is held back, as the count of one before arrive() shows.
  // The second quote is dearer because the coupon is gone, yet the second press must wait for the
  // first answer rather than order again.
  const arrive = app.holdAnswer(create)
  await app.tap('余额支付')
  const price = await app.press()
  await vi.waitFor(() => expect(app.countOrders()).toBe(1))
  await app.back()
  await navigateTo(honey)
  await app.tap('余额支付')
  expect(await app.press()).toBeGreaterThan(price)
  await vi.waitFor(() => expect(app.isMasked()).toBe(true))
  arrive()
  await app.see('查看订单')
  expect(app.countOrders()).toBe(1)
})

test('a pick-up from the cloud stock is looked up among the pick-ups', async () => {
  const app = await openCheckout('/pages/confirmOrder/confirmOrder?goodsId=101&skuId=10100&amount=1&isTihuo=1', {
    as: '13900000002',
  })
  // The shop books the pick-up but its answer is lost, so the page must look it up in the list
  // that belongs to this kind of purchase, not in the general one.
  app.spoil('/openapi/cloudWarehouse/quickOrder', { broken: 'unheard' })
  await app.press()
  await vi.waitFor(() => expect(app.route()).toBe('cloudTiHuoList'))
  expect(app.countOrders()).toBe(1)
})

test.each([
  ['paid already', '余额支付', 'paySuc'],
  ['still to pay', '微信支付', 'orderDetail'],
])('whoever leaves while the order is on its way is told of it, and sent nowhere: %s', async (_, way, expected) => {
  const app = await openCheckout('/pages/goods/goods?goodsId=149')
  await app.see('立即购买')
  await navigateTo(honey)
  await app.tap(way)
  // Holding the request lets the member go back to the goods page before the order exists. When it
  // is released, the result page opens on top of the goods, but WeChat must not be started for
  // someone who has left.
  const goOn = app.hold(create)
  await app.press()
  await vi.waitFor(() => expect(app.received(create)).toHaveLength(1))
  await app.back()
  goOn()
  await vi.waitFor(() => expect(app.route()).toBe(expected))
  expect([wx.payWx.mock.calls.length, app.countOrders(), app.isMasked()]).toEqual([0, 1, false])
  await app.back()
  expect(app.route()).toBe('goods')
})

test('neither a reload nor "forward" offers to order again what may be ordered', async () => {
  const app = await openCheckout()
  // Takes the page and its query out of the address: '#/pages/orderList/orderList?ty=4' splits at
  // the slashes into '#', 'pages', 'orderList' and 'orderList?ty=4', and index 3 is the last of
  // these.
  const reopened = () => location.hash.split('/')[3]
  const refuse = app.hold(create, { code: 1, msg: '系统繁忙' })
  await app.press()
  // While the order is on its way, the address already names the order list, so a reload could not
  // order twice. A definite refusal brings the checkout's address back, because nothing was
  // ordered.
  await vi.waitFor(() => expect(reopened()).toBe('orderList?ty=4'))
  refuse()
  await app.tap('确定')
  expect(reopened()).toContain('confirmOrder?goodsId=149')

  await app.press()
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  wx.answer(false)
  await app.see('订单已生成，尚未支付')
  expect(reopened()).toBe(`orderDetail?orderId=${app.operator.shop.orders[0]!.order_id}`)
  await app.back()
  history.forward()
  await vi.waitFor(() => expect(app.route()).toBe('orderDetail'))
})

test.each([
  ['known to be unpaid till then', 0],
  ['of which nobody knew, nor hears before the next one is paid', 300],
])('a payment that turns out paid at the next purchase is told of in passing: one %s', async (_, delay) => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  // With a delay of 300 the first return learns nothing, and the next question is answered late,
  // so the new order can be paid before the old one is known to be. With 0 the first return hears
  // "unpaid".
  if (delay) app.spoil(payState, { broken: 'lost' })
  await app.leave()
  if (delay) await app.tap('确定')
  await vi.waitFor(() => expect(app.isMasked()).toBe(false))
  await app.back()

  await navigateTo(honey)
  await app.tap('余额支付')
  await app.payThere()
  app.spoil(payState, { delay })
  await app.press()
  await app.see('查看订单')
  await app.see('上一笔订单已支付成功')
  await app.miss('上一笔订单已支付成功')
  // Two orders but one payment are counted, as the second order was paid from the balance.
  expect([app.route(), app.countOrders(), app.countPaid()]).toEqual(['paySuc', 2, 1])
  await app.back()
  expect(app.route()).toBe('mall')
})

test('an order paid from the balance after an open payment leads on once', async () => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  await app.leave()
  await app.see('订单已生成，尚未支付')
  const { orders, payments } = app.operator.shop
  // The object is built before it is assigned, so acPayAmount receives the old payAmount and
  // nothing is left to pay outside.
  Object.assign(orders[0]!, { acPayAmount: orders[0]!.payAmount, payAmount: '0' }) // the balance has been filled up
  await app.press()
  await app.see('查看订单')
  // From here on a state question would be answered with "paid". The order has already landed, so
  // the return from the mall must not lead to it again.
  payments[0]!.state = 'paid' // the order's pay state
  await app.back()
  await app.leave()
  expect(app.route()).toBe('mall')
})

test('whoever has left the checkout is told of the order when the payment is cancelled in WeChat', async () => {
  const app = await openCheckout()
  await app.press()
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  await app.back()
  await vi.waitFor(() => expect(app.route()).toBe('mall'))
  wx.answer(false)
  await vi.waitFor(() => expect(app.route()).toBe('orderDetail'))
  await app.back()
  // The order's page was shown once after the cancellation; another return must not open it again.
  await app.leave()
  expect(app.route()).toBe('mall')
})

test('a payment is asked about after the login that interrupted it', async () => {
  const app = await openCheckout()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  await app.leave(async () => {
    await app.payThere()
    // Without sessions, the return is met by a login instead of an answer. The landing must follow
    // from signing in, with no further return.
    app.operator.shop.sessions.clear()
  })
  await app.signIn()
  await app.see('查看订单')
})
