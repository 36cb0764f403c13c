/*
 * Plays a member's cart against the operator, whose member starts with three lines of 1, 1 and 2
 * pieces, worth 640.00 together. Amounts change on screen before the server has agreed, so most
 * tests hold back or refuse an answer and act in the meantime. They then compare three views of
 * the same cart: the total, the badge on the tab and the operator's own amounts. Settling shows as
 * a `showQuickBuy` request, and its absence proves that nothing was bought.
 */
import { expect, test, vi } from 'vitest'
import { setSessionSid } from '@/common/utils/common/session'
import { emitEvent } from '@/kit/events'
import { navigateTo } from '@/kit/stack'
import { signIn } from '../../../../operator/shop'
import { openApp } from '../../../../operator/testing/stage'

const open = async (prepare?: Parameters<typeof openApp>[1]) => {
  const app = await openApp('/pages/cart/cart', { as: '13805716620', ...prepare })
  await app.see('结算')
  const press = (sign: 'plus' | 'minus', line = 0) =>
    app.top().querySelectorAll<HTMLElement>(`.van-stepper__${sign}`)[line]!.click()
  const settled = () => app.received('/openapi/home/showQuickBuy')
  // Everything but digits and the point is dropped, so totals compare as plain text like `640.00`.
  const total = () =>
    app
      .top()
      .querySelector('.total')!
      .textContent.replace(/[^\d.]/g, '')
  const badge = () => app.top().querySelector('.tab-bar .badge')?.textContent.trim()
  return { ...app, press, settled, total, badge, cart: () => app.member!.cart.map(({ amount }) => amount) }
}

test('quick taps add up, and what is settled at once is what they came to', async () => {
  const app = await open()
  expect(app.total()).toBe('640.00')
  // No change is answered until `goOn`, so all five taps and the settling fall into the same wait.
  const goOn = app.hold('/openapi/cart/modifyAmount')
  for (let taps = 0; taps < 4; taps++) app.press('plus')
  app.press('minus')
  await app.tap('结算')
  goOn()
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/confirmOrder/confirmOrder'))
  // The first line began with 1; four taps up and one down make 4.
  expect(app.cart()).toEqual([4, 1, 2])
  expect(app.settled()[0]!.amount).toBe('4,1,2')
})

test('a refused amount goes back to what the server has, and nothing is settled', async () => {
  const app = await open()
  app.spoil('/openapi/cart/modifyAmount', { code: 1, msg: '库存不足' })
  app.press('plus')
  await app.tap('结算')
  await app.see('库存不足')
  // The badge counts pieces, not lines: 1 + 1 + 2 = 4.
  expect([app.total(), app.badge()]).toEqual(['640.00', '4'])
  expect(app.settled()).toEqual([])
  await app.tap('确定')
})

test('the least amount holds, a deselected line isn’t bought, and the next visit selects all again', async () => {
  const app = await open()
  // This line holds 2, which is its least amount, so the tap must send no request.
  app.press('minus', 2)
  const boxes = () => [...app.top().querySelectorAll<HTMLElement>('[role=checkbox]')]
  boxes()[0]!.click()
  // Without the first line, worth 192.00, 640.00 becomes 448.00.
  await vi.waitFor(() => expect(app.total()).toBe('448.00'))
  const goOn = app.hold('/openapi/cart/cart')
  for (const [name, route] of [
    ['首页', 'pages/mall/mall'],
    ['购物车', 'pages/cart/cart'],
  ]) {
    await app.tap(name!)
    await vi.waitFor(() => expect(app.top().dataset.route).toBe(route))
    // A timer lets the page's pending promises run before the next tab is tapped.
    await new Promise((resolve) => setTimeout(resolve))
  }
  // All lines are selected again even before the held answer arrives.
  expect(app.total()).toBe('640.00')
  for (const box of boxes().slice(0, 3)) box.click() // while the lines are on their way anew
  goOn()
  await app.settle()
  emitEvent('sentElsewhere') // the money of a recharge has come
  await app.settle()
  await app.tap('结算')
  // The three lines were deselected during the load, and neither its answer nor the event may
  // select them again.
  await app.see('请选择要结算的商品')
  await app.tap('确定')
  expect(app.received('/openapi/cart/modifyAmount')).toEqual([])
  expect(app.settled()).toEqual([])
})

test('a glance at another app leaves the marks as they are', async () => {
  const app = await open()
  const marks = () => [...app.top().querySelectorAll('[role=checkbox]')].map((box) => box.getAttribute('aria-checked'))
  app.top().querySelectorAll<HTMLElement>('[role=checkbox]')[1]!.click()
  // The fourth box stands for the whole cart, so it goes off with the second line.
  const marked = ['true', 'false', 'true', 'false']
  await vi.waitFor(() => expect(marks()).toEqual(marked))
  // Emptied so that the wait below can only be met by a request made after the return.
  app.operator.received.length = 0
  await app.leave()
  await vi.waitFor(() => expect(app.received('/openapi/cart/cart')).not.toEqual([]))
  expect(marks()).toEqual(marked)
})

test('a deleted line is gone from the total and from the tab', async () => {
  const app = await open()
  await app.tap('删除')
  await app.see('确定从购物车中删除这件商品吗？')
  await app.tap('确定')
  await vi.waitFor(() => expect([app.total(), app.badge()]).toEqual(['448.00', '3']))
  expect(app.cart()).toEqual([1, 2])
})

test('what is changed while the cart is on its way anew stays changed', async () => {
  const app = await open()
  const arrive = app.holdAnswer('/openapi/cart/cart')
  await app.leave()
  await vi.waitFor(() => expect(app.received('/openapi/cart/cart')).toHaveLength(2))
  app.press('plus', 1)
  await app.tap('删除')
  await app.tap('确定')
  // The second line went from 1 to 2 and the first was deleted, which leaves 2 and 2, hence the
  // badge of 4.
  await vi.waitFor(() => expect(app.cart()).toEqual([2, 2]))
  await vi.waitFor(() => expect(app.badge()).toBe('4'))
  const total = app.total()
  // This answer was asked for before the two changes; taking it over would bring back the deleted
  // line and the old amount.
  arrive()
  await app.settle()
  expect([app.total(), app.badge()]).toEqual([total, '4'])
})

test('a member without a referrer is led to bind one', async () => {
  // A `recommend_id` of 0 stands for no referrer.
  const app = await open({ prepare: ({ shop }) => (shop.members[0]!.recommend_id = 0) })
  await app.tap('结算')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/inviteCodeCheck/inviteCodeCheck'))
  expect(app.settled()).toEqual([])
})

test('whoever turns to another tab while the cart is being settled stays there', async () => {
  const app = await open()
  const goOn = app.hold('/openapi/home/showQuickBuy')
  await app.tap('结算')
  await vi.waitFor(() => expect(app.settled()).toHaveLength(1))
  await app.tap('首页')
  // The answer comes after the member has left, and it must not open the checkout over the other
  // tab.
  goOn()
  await app.settle()
  expect(app.top().dataset.route).toBe('pages/mall/mall')
})

test('a cart that can’t be read isn’t called empty', async () => {
  const app = await openApp('/pages/cart/cart')
  await app.see('去登录')
  await navigateTo('/pages/mall/mall')
  // Signs in without the login screens, so that the next visit to the cart is the first one that
  // loads it.
  setSessionSid(signIn(app.operator.shop, app.operator.shop.members[0]!))
  app.spoil('/openapi/cart/cart', { code: 1, msg: '系统繁忙' })
  await navigateTo('/pages/cart/cart')
  await app.see('系统繁忙')
  await app.tap('确定')
  // A failed load says nothing about the contents, so the page offers to reconnect instead.
  await app.miss('购物车还是空的')
  await app.tap('重新连接')
  await app.see('结算')
})
