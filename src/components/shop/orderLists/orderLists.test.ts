/*
 * Runs the order list screens inside the whole app, opened by `openApp` beside an operator whose
 * answers a test can hold back, spoil or change through its data. A test taps and scrolls as a
 * member would, then checks the drawn cards or the requests that the operator received. The cases
 * go from opening a tab, through late and failed answers, to paging while orders change, and end
 * with lists that get nothing from the server.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const lin = '13805716620'

test.each([
  ['orderList/orderList', '/openapi/home/toPayOrderList', '待付款', '预售'],
  ['orderList/orderList?ty=4', '/openapi/home/allOrderList', '全部', '￥216.00+90积分'],
  [
    'servicePresetOrderList/servicePresetOrderList?ty=1',
    '/openapi/order/presetCodeOrderList',
    '代客安置',
    '山里的阿禾（',
  ],
  ['servicePresetOrderList/servicePresetOrderList', '/openapi/order/presetCodeOrderList', '自己安置', '青瓷茶具'],
  ['serviceDaikeOrderList/serviceDaikeOrderList', '/openapi/order/daikeList', undefined, '山里的阿禾（15988123047）'],
  ['daifuList/daifuList', '/openapi/order/daifuList', undefined, '已帮付'],
  ['cloudTiHuoList/cloudTiHuoList', '/openapi/cloudWarehouse/toDeliveryOrderList', undefined, '运费：￥10.00'],
])('%s opens its own list', async (screen, path, tab, text) => {
  const app = await openApp(`/pages/${screen}`, { as: lin })
  await app.see(text)
  expect(app.received(path)[0]!.page).toBe('1')
  // A screen without tabs has no selected element, so the optional chain gives undefined, which is
  // what its row expects.
  expect(app.top().querySelector('[aria-selected=true]')?.textContent.trim()).toBe(tab)
})

test('only the newest tab fills the list, and a failed one can be asked again', async () => {
  const app = await openApp('/pages/orderList/orderList?ty=4', { as: lin })
  await app.see('待收货')
  // Held back so that this answer lands after the next tab has been chosen and has failed.
  const goOn = app.hold('/openapi/home/toDeliveryOrderList')
  await app.tap('待发货')
  app.spoil('/openapi/home/finishedOrderList', { broken: 'lost' })
  await app.tap('已完成')
  await app.tap('确定')
  await app.see('加载失败')
  goOn()
  await app.settle()
  // The late answer has arrived by now; a card here would belong to a tab that was already left.
  expect(app.top().querySelector('.order-card')).toBeNull()
  await app.tap('重新连接')
  await app.see('商品数量')
  const states = [...app.top().querySelectorAll('.order-state')].map(({ textContent }) => textContent)
  expect(new Set(states)).toEqual(new Set(['已完成']))
})

test('back from an order that was cancelled, its card says so', async () => {
  const app = await openApp('/pages/orderList/orderList?ty=0', { as: lin })
  await app.see('商品数量')
  // Looked up anew at each call, because the top screen changes between the uses.
  const card = () => app.top().querySelector<HTMLElement>('.order-card')!
  card().click()
  await app.tap('取消订单')
  await app.tap('确定')
  await expect.poll(() => app.top().querySelector('.order-state')?.textContent).toBe('已取消')
  await app.back()
  expect(card().querySelector('.order-state')!.textContent).toBe('已取消')
  // Still one request: the card got its new state without the list being asked for again.
  expect(app.received('/openapi/home/toPayOrderList')).toHaveLength(1)
})

function waitMinute() {
  // Taken before the spy is set; calling `Date.now` inside the mock would call the mock itself
  // without end.
  const { now } = Date
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() + 60_000)
  onTestFinished(() => void clock.mockRestore())
}

test.each([
  ['the member is elsewhere', (app: App) => app.leave()],
  ['they read the first page', waitMinute],
])('orders that leave the tab while %s take no other one with them', async (_, wait) => {
  const app = await openApp('/pages/orderList/orderList', {
    as: lin,
    prepare: ({ shop: { orders, members } }) =>
      orders
        .filter(({ buyer }) => buyer === members[0])
        .forEach((order, index) => (order.state = index < 12 ? 'toPay' : 'finished')),
  })
  await app.see('商品数量')
  const cards = () => [...app.top().querySelectorAll<HTMLElement>('.order-card')]
  const shown = cards().length
  // `filter` has finished before the first state changes, so the indexes hold: 12 wait for
  // payment, three are cancelled, 9 remain. A second page counted from the tenth order would then
  // be empty, although two orders were not shown yet.
  app.operator.shop.orders
    .filter(({ buyer, state }) => buyer === app.member && state === 'toPay')
    .forEach((order, index) => index < 3 && (order.state = 'cancelled'))
  await wait(app)
  app.scrollDown()
  await vi.waitFor(() => expect(cards()).toHaveLength(12))
  // Ten cards at first, twelve at the end; an order drawn twice would make the set of order
  // numbers smaller than 12.
  expect([shown, new Set(cards().map(({ textContent }) => /\d{16}/.exec(textContent)![0])).size]).toEqual([10, 12])
})

test.each([
  ['/openapi/coupon/getCouponList', 'receiveCoupons', '暂无可领取优惠券'],
  ['/openapi/cart/cart', 'cart', '购物车还是空的'],
  ['/openapi/category/getTopCategory', 'goodsCate', '暂无数据'],
  ['/openapi/kefu/msgList', 'kefu', '发送'],
  ['/openapi/address/internationalMobilePrefix', 'setPayPwd', '确认密码'],
])('a list of which the server has nothing to tell is empty: %s', async (path, screen, sight) => {
  // Starts on another screen, so that the fault is in place before the list asks.
  const app = await openApp('/pages/aboutus/aboutus', { as: lin })
  app.spoil(path, { broken: 'empty' })
  await navigateTo(`/pages/${screen}/${screen}`)
  await app.see(sight)
})
