/*
 * Takes the goods page from its footer through the purchase panel to the cart or the order.
 * Answers are held, lost or left unheard while the member taps on, goes back or signs in, and the
 * tests check that choices survive, that nothing is sent twice and that a page left behind stays
 * quiet. Some of them move the clock, to let sales begin or end. The small helpers read and press
 * the panel of the page on top of the stack.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Feature } from '@/common/utils/common'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

const member = '13805716620'
type App = Awaited<ReturnType<typeof openApp>>

const panel = (app: App) => app.top().querySelector<HTMLElement>('.purchase-panel')!
const confirmPanel = (app: App) => panel(app).querySelector<HTMLElement>('.button')!.click()
const chosen = (app: App) => [...panel(app).querySelectorAll('.chosen')].map((chip) => chip.textContent.trim())

// The fake clock is global and would otherwise reach into the tests that follow.
afterEach(() => vi.useRealTimers())

// Each footer is written as its buttons from left to right, joined by bars; the last column adds
// features to those that the shop has already.
test.each<[string, string, string, Feature[]?]>([
  ['plain goods', 'goodsId=101', '首页 | 购物车 | 加入购物车 | 立即购买'],
  ['cash and gold: no cart entry', 'goodsId=129', '首页 | 加入购物车 | 立即购买'],
  ['barter mode', 'goodsId=101', '首页 | 购物车 | 立即购买', ['barter']],
  ['an agency package', 'goodsId=130', '首页 | 购物车 | 申请区域代理'],
  ['a presale', 'goodsId=145', '首页 | 预售结束立即预订'],
  ['a flash sale under way', 'goodsId=101&actId=7001&actType=0', '首页 | 立即抢购'],
  ['sold out', 'actId=7002&actType=0', '首页 | 已抢光'],
  ['not begun', 'actId=7009&actType=0', '首页 | 开抢'],
  ['a group to start', 'actId=8001&actType=1', '首页 | ￥204.00单独购买 | 立即开团'],
  ['a group to join', 'actId=8001&actType=1&groupType=1', '首页 | ￥204.00单独购买 | 我要参团'],
  ['a set', 'goodsId=125&isAmountAct=1&spId=31', '首页 | 已选 | 加入已选 | 去支付'],
  ['from a device package', 'goodsId=101&isQingJiLiBao=1', '返回专场'],
])('the footer of %s', async (_, query, footer, modules = []) => {
  const app = await openApp(`/pages/goods/goods?${query}`, {
    prepare: ({ shop }) => shop.modules.push(...modules),
  })
  // The last button is the sign that the footer is there. For the presale that is 立即预订 alone,
  // without the words before it.
  await app.see(footer.split(' | ').at(-1)!.replace('预售结束', ''))
  const bar = app.top().querySelector('.footer-bar')!
  // Times change from run to run, so they are cut out along with all white space: "06-18 20:00 开抢"
  // becomes "开抢".
  const texts = [...bar.children].map(({ textContent }) => textContent.replace(/\d\d[.-]\d\d [\d:]+|\s/g, ''))
  expect(texts.join(' | ')).toBe(footer)
})

test('a guest buys with signing in on the way, though the record that tells who they are got lost', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=101')
  await app.tap('立即购买')
  await app.see('密码登录')
  // The login itself succeeds, but the record that the app reads afterwards is lost, and the
  // purchase has to work all the same.
  app.spoil('/openapi/home/appIndex', { broken: 'lost' })
  await app.signIn(member)
  await app.tap('确定')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/goods/goods'))
  await app.tap('立即购买')
  await app.tap('250克 × 1 罐')
  confirmPanel(app)
  confirmPanel(app)
  await vi.waitFor(() => expect(location.hash).toContain('confirmOrder'))
  expect(app.received('/openapi/home/showQuickBuy')[0]).toMatchObject({
    goodsId: '101',
    skuId: '10103',
    amount: '1',
    act_id: '0',
  })
  expect(location.hash).toMatch(/goodsId=101&skuId=10103&amount=1&/)
  // A value that the page hasn't got yet would end up in the address as this word.
  expect(location.hash).not.toContain('undefined')

  await app.back()
  await app.miss('数量')
  await app.tap('立即购买')
  // The panel was closed on the way back; opened again, it still has the choice that went into the
  // order.
  await vi.waitFor(() => expect(chosen(app)).toEqual(['250克 × 1 罐', '明前特级']))
})

test.each([
  ['phone', { userPhone: '' }, 'loginByNoPhone/loginByNoPhone'],
  ['referrer', { recommend_id: 0 }, 'inviteCodeCheck/inviteCodeCheck?isCanBack=1'],
])('a member without a %s is led there before buying', async (_, missing, route) => {
  const app = await openApp('/pages/goods/goods?goodsId=101', { as: member })
  await app.see('立即购买')
  // Changed once the page is in view, so the check has to happen at the tap.
  Object.assign(app.globalData, missing)
  await app.tap('立即购买')
  await vi.waitFor(() => expect(location.hash).toContain(route))
})

test('what the member has chosen stays chosen when the record comes anew', async () => {
  // Only `Date` is faked: the clock can jump while timers and waits run on as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  const app = await openApp('/pages/goods/goods?actId=7001&actType=0', { as: member })
  await app.tap('立即抢购')
  await app.tap('250克 × 1 罐')
  await app.tap('雨前一级')
  // Three hours on, the sale's time has run out, which makes the page ask for its record a second
  // time.
  vi.setSystemTime(Date.now() + 3 * 36e5)
  await vi.waitFor(() => expect(app.received('/openapi/activity/actInfo')).toHaveLength(2))
  await app.settle()
  // 雨前一级 was picked by hand; the new record must not put the panel back to its first choice.
  expect(chosen(app)).toEqual(['250克 × 1 罐', '雨前一级'])
})

test('a flash sale that begins late, and while the phone is offline, opens all the same and disturbs nobody', async () => {
  // Here the timers are faked too, but move on with real time, so that waiting for texts still
  // works.
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const app = await openApp('/pages/goods/goods?actId=7009&actType=0', {
    prepare: ({ shop }) => void (shop.flashSales.find(({ id }) => id === 7009)!.slot = 0), // no time left, and not begun
  })
  await app.see('开抢')
  await navigateTo('/pages/agreementForUser/agreementForUser')
  const path = '/openapi/activity/actInfo'
  // Emptied, so that the count below starts with the questions asked from here on.
  app.operator.received.length = 0
  // The first two questions fail as if the phone were offline, and the third gets the answer:
  // three in all.
  for (let question = 0; question < 2; question++) app.spoil(path, { broken: 'lost' })
  app.operator.shop.flashSales.find(({ id }) => id === 7009)!.slot = 1
  await vi.advanceTimersByTimeAsync(15_000)
  expect(app.received(path)).toHaveLength(3)
  // Another page is in view by now, and failures in the background must not disturb it.
  await app.miss('网络异常')
  await app.back()
  await app.see('立即抢购')
})

test('a page that was left before its goods came asks for nothing more', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  const app = await openApp('/pages/goods/goods?goodsId=101')
  await app.see('立即购买')
  const asked = () => app.received('/openapi/activity/actInfo').length
  // Held until the page is closed, so the record reaches a page that is gone.
  const goOn = app.hold('/openapi/activity/actInfo')
  await navigateTo('/pages/goods/goods?actId=7001&actType=0')
  await vi.waitFor(() => expect(asked()).toBe(1))
  await app.back()
  goOn()
  await app.settle()
  vi.setSystemTime(Date.now() + 3 * 36e5) // the sale is over
  // Longer than a second, so that a countdown left running would have noticed the end of the sale
  // and asked again.
  await new Promise((resolve) => setTimeout(resolve, 1100))
  expect(asked()).toBe(1)
})

test('goods that went into the cart, although the answer got lost, are counted there', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=149', { as: member })
  // Counts pieces and not rows, since one row of the cart may hold several.
  const countPieces = () => String(app.member!.cart.reduce((sum, { amount }) => sum + amount, 0))
  const expected = String(Number(countPieces()) + 1)
  const badge = () => app.top().querySelector('.footer-bar .badge')?.textContent
  await app.tap('加入购物车')
  await app.see('数量')
  // The goods do reach the cart and just the answer is missing, so the page has to ask the server
  // for the new count.
  app.spoil('/openapi/cart/add', { broken: 'unheard' })
  confirmPanel(app)
  await app.see('网络异常')
  await app.tap('确定')
  await vi.waitFor(() => expect(badge()).toBe(expected))
  // Vue puts a class with `-leave-` on an element while it is on its way out: the panel closes as
  // after a success.
  expect([countPieces(), panel(app).className]).toEqual([expected, expect.stringContaining('-leave-')])
})

test('second taps fill the cart once, and the cart tells how much is in it', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=101', { as: member })
  const before = app.member!.cart.length
  await app.tap('加入购物车')
  await app.see('数量')
  confirmPanel(app)
  confirmPanel(app)
  await app.see('加入购物车成功')
  expect(app.received('/openapi/cart/add')).toHaveLength(1)
  expect(app.member!.cart).toHaveLength(before + 1)
})

// The route tells whether the quote may still lead on. Going back once closes the panel and twice
// leaves the page, and in both cases, as with the closing button, the late quote must open
// nothing. A changed choice doesn't call the purchase off.
test.each<[string, (app: App) => unknown, string]>([
  ['goes back', (app) => app.back(), 'pages/goods/goods'],
  ['leaves', async (app) => (await app.back(), await app.back()), 'pages/mall/mall'],
  [
    'closes the panel',
    (app) => panel(app).querySelector<HTMLElement>('.van-popup__close-icon')!.click(),
    'pages/goods/goods',
  ],
  ['changes the choice', (app) => app.tap('250克 × 1 罐'), 'pages/confirmOrder/confirmOrder'],
])('while the quote is on its way the member %s', async (_, act, route) => {
  const app = await openApp('/pages/goods/goods?goodsId=101', { as: member })
  await app.tap('立即购买')
  await app.see('数量')
  // Remembered before the choice changes: the order is for what was chosen when the quote was
  // asked for.
  const asked = chosen(app)
  const goOn = app.hold('/openapi/home/showQuickBuy')
  confirmPanel(app)
  await vi.waitFor(() => expect(app.received('/openapi/home/showQuickBuy')).toHaveLength(1))
  await act(app)
  goOn()
  await app.settle()
  expect(app.top().dataset.route).toBe(route)
  await app.back()
  // Back from the order, the panel shows the choice that was ordered and not the later tap.
  if (route.includes('confirmOrder')) expect(chosen(app)).toEqual(asked)
})

test('more than there is can be typed, but not bought', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=101', { as: member })
  await app.tap('立即购买')
  await app.see('数量')
  const input = panel(app).querySelector<HTMLInputElement>('input')!
  input.value = '9999'
  input.dispatchEvent(new Event('input'))
  confirmPanel(app)
  await app.see('库存不足')
  // The stock is checked on the page, before any quote is asked for.
  expect(app.received('/openapi/home/showQuickBuy')).toHaveLength(0)
})

test('goods of another kind go into the cart, though nobody knows yet what became of the first ones', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=101', { as: member })
  await app.tap('加入购物车')
  await app.see('数量')
  await app.settle()
  app.spoil('/openapi/cart/add', { broken: 'lost' })
  // With the count lost as well, the page can't tell whether the first goods arrived. That doubt
  // must not block a different choice.
  app.spoil('/openapi/cart/getCartAmount', { broken: 'lost' })
  confirmPanel(app)
  await app.see('网络异常')
  await app.settle()
  await app.tap('确定')
  await app.tap('250克 × 1 罐')
  confirmPanel(app)
  await app.see('加入购物车成功')
})

test('opened by its activity alone, the page asks with the id that the record brings', async () => {
  const app = await openApp('/pages/goods/goods?actId=7001&actType=0')
  await app.see('商品评价（326）')
  // The address named the activity 7001 only; 101 can come from nowhere but its record.
  expect(app.received('/openapi/goods/moreComment')[0]!.goodsId).toBe('101')
  expect(app.received('/openapi/home/getPostageDetail')[0]!.goods_id).toBe('101')
})

test('goods without gifts tell how they are delivered all the same', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=129')
  await app.see('全国包邮')
})

test('the chat offers the goods in view, also after those above them are closed', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=101')
  await app.tap('秦岭土蜂蜜 500 克 农家自产')
  await app.see('秦岭南麓蜂农合作社')
  // Compared as a number, since `toBe` would refuse the text "149".
  expect(app.globalData._curGoodsData?.goodsId).toBe(149)
  await app.back()
  await app.see('云雾绿茶 明前特级')
  expect(app.globalData._curGoodsData?.goodsId).toBe(101)
  await app.back()
  // Once the last goods page is closed, the chat has nothing left to offer.
  await vi.waitFor(() => expect(app.globalData._curGoodsData).toBeUndefined())
})

test.each([
  'goods/goods?actId=8001&actType=1',
  'goodsForBaoDi/goodsForBaoDi?goodsId=149&isAmountAct=1&baodi=1&spId=41&id=41',
])('a text that the server refuses is empty: %s', async (address) => {
  const app = await openApp(`/pages/${address}`, {
    as: member,
    prepare: ({ next }) => {
      // One refusal answers one request, so several are lined up for the packs that get asked for.
      for (let pack = 0; pack < 9; pack++) next('/openapi/language/getLanguage', { code: 1 })
    },
  })
  // Without this wait the check below would pass on a page that is still empty.
  await vi.waitFor(() => expect(app.top().querySelector('.goods-info')).not.toBeNull())
  expect(app.top().textContent).not.toContain('undefined')
})
