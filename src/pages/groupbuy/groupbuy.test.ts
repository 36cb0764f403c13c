/*
 * Drives the group pages in a running app against a simulated shop: goods, groups, order lists,
 * lucky packets and the card draw. A test opens a route, taps and reads like a member, and checks
 * the requests received or the balances booked. Many of them bring about bad timing on purpose:
 * answers are held, delayed or broken through `app`, and the clock is moved to make activities
 * begin or orders run out.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { navigateTo } from '@/kit/stack'
import { activities } from '../../../operator/groups/activities'
import { openGroup, takeSeat } from '../../../operator/groups/book'
import { createOrder, toLine } from '../../../operator/orderBook'
import { openApp } from '../../../operator/testing/stage'

/**
 * The phones by which the tests sign members in.
 */
const [lin, bator] = ['13805716620', '13900000002']
type App = Awaited<ReturnType<typeof openApp>>

const panel = (app: App) => app.top().querySelector<HTMLElement>('.purchase-panel')!
/**
 * `:scope >` takes just a direct child of the panel, so a button nested deeper in it isn't pressed
 * by mistake.
 */
const confirmPanel = (app: App) => panel(app).querySelector<HTMLElement>(':scope > .button')!.click()

// Otherwise a clock moved by one test would carry over into the next.
afterEach(() => vi.useRealTimers())

test('an activity begins under the open panel: what the button said, and the groups asked for, are bought', async () => {
  // Only `Date` is faked. Real timers go on running, so `waitFor`, delays and countdown ticks
  // still work while the test moves the time.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  const app = await openApp('/pages/xingyunGoods/xingyunGoods?actId=9006&actType=9', { as: bator })
  await app.tap('预约连拼')
  await app.see('连拼次数')
  // The second stepper of the panel sets how many groups in a row are wanted; the first is left
  // alone.
  panel(app).querySelectorAll<HTMLElement>('.van-stepper__plus')[1]!.click()
  await nextTick()
  // The agreement comes 80 ms late, so the activity can begin while the purchase is under way.
  app.spoil('/openapi/LuckyGroupBuy/warehousePact', { delay: 80 })
  confirmPanel(app)
  await app.see('幸运云仓协议')
  // Three hours on: 3 × 3,600,000 ms.
  vi.setSystemTime(Date.now() + 3 * 36e5)
  // The second request shows that the goods were loaded anew under the open panel. What was chosen
  // before must outlast it: the switch stays on, and the address carries three groups and the
  // appointment.
  await vi.waitFor(() => expect(app.received('/openapi/luckyGroupBuy/actInfo')).toHaveLength(2))
  await app.settle()
  expect(panel(app).querySelector('.van-switch--on')).not.toBeNull()
  await app.tap('同意')
  await vi.waitFor(() => expect(location.hash).toContain('confirmOrder'))
  expect(location.hash).toMatch(/lianpinTime=3&.*isLpAppoint=true/)
  expect(app.received('/openapi/luckyGroupBuy/showQuickBuyForLianpin')[0]).toMatchObject({ act_id: '9006' })
})

test('nobody agrees to an agreement that has not come', async () => {
  const app = await openApp('/pages/xingyunGoods/xingyunGoods?actId=9001&actType=9', {
    as: bator,
    // The next answer for the agreement is a refusal, so there is no text at hand when the panel
    // is confirmed. The request after it is held until `goOn()`.
    prepare: ({ next }) => next('/openapi/LuckyGroupBuy/warehousePact', { code: 1 }),
  })
  await app.tap('立即参团')
  await app.see('数量')
  const goOn = app.hold('/openapi/LuckyGroupBuy/warehousePact')
  confirmPanel(app)
  const agree = await app.see('同意')
  agree.click()
  // Tapping "同意" while the text is held must not start the purchase; the same tap goes through
  // after the text is on the screen.
  expect(app.received('/openapi/home/showQuickBuy')).toHaveLength(0)
  goOn()
  await app.see('幸运云仓协议')
  await app.tap('同意')
  await vi.waitFor(() => expect(location.hash).toContain('confirmOrder'))
})

test.each([
  ['8101', '8', 'haipinGoods'],
  ['9001', '9', 'xingyunGoods'],
])('a shared card of activity %s opens the page of its own kind', async (actId, actType, screen) => {
  // The link names the general goods page; `actType` decides the page that opens in its place, and
  // the query has to arrive there whole, with the recommending member.
  const app = await openApp(`/pages/goods/goods?recommend=8621&goodsId=101&actId=${actId}&actType=${actType}`)
  await vi.waitFor(() => expect(app.top().dataset.route).toBe(`pages/${screen}/${screen}`))
  expect(location.hash).toContain(`recommend=8621&goodsId=101&actId=${actId}&actType=${actType}`)
})

test('a guest reads a group, signs in on the way, and the page says what they can do now', async () => {
  const app = await openApp('/pages/groupBuyInfo/groupBuyInfo?groupBuyId=702&recommend=8620')
  await app.see('仅剩2人')
  await app.see('我要参团')
  await navigateTo('/pages/login/login')
  await app.signIn(lin)
  // The group is asked for again when its page shows after signing in. The member is now found
  // among those who joined and paid, so the button turns from joining to sharing.
  await app.see('分享给微信好友')
})

test('when the time of one order runs out, its tab is asked again once, at the same state', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  const app = await openApp('/pages/groupOrderList/groupOrderList?ty=1', { as: lin })
  await app.see('立即支付')
  const asked = () => app.received('/openapi/activity/getMyGroupBuyList')
  const before = asked().length
  // Fifteen minutes on, past the time left for paying.
  vi.setSystemTime(Date.now() + 15 * 60_000)
  await app.see('您还没有相关拼团订单哦！')
  // An array in `toMatchObject` must match in length too, so a second request would fail the test.
  // `slice(before)` leaves out what was asked before the time ran out.
  expect(asked().slice(before)).toMatchObject([{ type: '0', page: '1' }])
})

test('back from a group, a long list holds the rows that were loaded', async () => {
  const app = await openApp('/pages/groupOrderList/groupOrderList?ty=2', {
    as: lin,
    prepare({ shop }) {
      const activity = activities.find(({ id }) => id === 8004)!
      const lines = [toLine(shop.goods.find(({ id }) => id === activity.goodsId)!)]
      // Twelve more groups with a seat of the first member make the list longer than its first
      // load.
      for (let count = 0; count < 12; count++) {
        const group = openGroup(shop, activity, 1)
        takeSeat(group, createOrder(shop, shop.members[0]!, { lines, state: 'toDeliver', actType: 1 }))
      }
    },
  })
  const count = () => app.top().querySelectorAll('article').length
  const asked = () => app.received('/openapi/activity/getMyGroupBuyList').length
  // Scrolls again on each try, since further rows are loaded only as the end of the list comes
  // near.
  await vi.waitFor(() => {
    app.scrollDown()
    expect(count()).toBeGreaterThan(11)
  })
  const [rows, before] = [count(), asked()]
  await app.tap('拼团详情')
  await app.see('后结束')
  await app.back()
  // Collects every number of rows seen while the list is asked for again. One value at the end
  // means that no look found the list shortened, not even between two answers.
  const counts = new Set<number>()
  await vi.waitFor(() => {
    counts.add(count())
    expect(asked()).toBeGreaterThan(before + 1)
  })
  await app.settle()
  expect([...counts.add(count())]).toEqual([rows])
})

test('the list of lucky groups tells by itself how one was drawn', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  const app = await openApp('/pages/xingyunOrderList/xingyunOrderList?ty=0', { as: lin })
  await app.see('邀请参团')
  // 25 hours on. Nothing is tapped: the row has to give up its invitation by itself.
  vi.setSystemTime(Date.now() + 25 * 36e5)
  await app.miss('邀请参团')
})

test('a late answer of another category moves neither rows nor marks', async () => {
  const app = await openApp('/pages/xingyunList/xingyunList?cateId=903')
  await app.see('未开始')
  const path = '/openapi/luckyGroupBuy/actList'
  const goOn = app.hold(path)
  await app.tap('吃的喝的')
  await app.tap('家里用的')
  // The first load and one request for each tap. The answers to both taps are then let go
  // together, and the category tapped last must keep its rows and its mark.
  await vi.waitFor(() => expect(app.received(path)).toHaveLength(3))
  goOn()
  await app.settle()
  const marks = [...app.top().querySelectorAll('.chosen')].map(({ textContent }) => textContent.trim())
  expect(marks[0]).toBe('家里用的')
  expect(marks).toHaveLength(2)
})

test('the packet is claimed whether or not the share goes out, and no longer offered', async () => {
  const app = await openApp('/pages/xingyunMain/xingyunMain', { as: bator })
  const { cash } = app.member!.balances
  await app.tap('领取')
  await app.tap('分享并领取')
  await app.see('去拼团')
  await app.miss('分享并领取')
  // `toBeCloseTo`, because sums such as cash + 0.88 aren't exact in floating point.
  expect(app.member!.balances.cash).toBeCloseTo(cash + 0.88)
})

test('WeChat never answers the share, and the claim got lost: the return ends the wait, the next packet stays shut', async () => {
  // The promise of `shareWx` never settles, so code that merely awaited the share would wait
  // forever.
  window.phoneShell = { isInstalled: async () => true, shareWx: () => new Promise(() => {}) }
  const app = await openApp('/pages/xingyunMain/xingyunMain', {
    as: bator,
    prepare({ shop }) {
      const member = shop.members.find(({ phone }) => phone === bator)!
      // Three orders of lucky groups, set up beforehand so that a second packet, of 1.88, is there
      // to claim.
      for (let count = 0; count < 3; count++)
        createOrder(shop, member, { lines: [toLine(shop.goods[0]!)], state: 'toDeliver', actType: 9 })
    },
  })
  const { cash } = app.member!.balances
  await app.tap('领取')
  // The claim is booked but its answer doesn't arrive: the balance at the end holds the 0.88 as
  // well.
  app.spoil('/openapi/luckyGroupBuy/getLuckyPerdayRed', { broken: 'unheard' })
  await app.tap('分享并领取')
  await app.tap('确定')
  await app.leave()
  await app.miss('分享并领取')
  await app.tap('领取')
  await app.see('1.88')
  await app.tap('分享并领取')
  await app.miss('分享并领取')
  // Both packets are booked exactly once: 0.88 + 1.88 = 2.76 more than before.
  expect(app.member!.balances.cash).toBeCloseTo(cash + 0.88 + 1.88)
})

test('lucky goods can be joined before anybody has begun a group', async () => {
  const app = await openApp('/pages/xingyunRule/xingyunRule', { as: bator })
  // The answer about running groups comes empty, and joining must work without it.
  app.spoil('/openapi/luckyGroupBuy/groupIng', { broken: 'empty' })
  await navigateTo('/pages/xingyunGoods/xingyunGoods?actId=9001&actType=9')
  await vi.waitFor(() => expect(app.received('/openapi/luckyGroupBuy/actInfo')).toHaveLength(1))
  await app.settle() // the group is asked for after the goods
  await app.tap('立即参团')
  await app.see('数量')
})

test('each card of the board is turned once, and back from it the group no longer offers the draw', async () => {
  const app = await openApp('/pages/groupBuyInfo/groupBuyInfo?groupBuyId=705', { as: lin })
  await app.tap('立即抽奖')
  const card = await app.see('第 3 张牌')
  card.click()
  // The second click comes before the first draw is answered; one request in all may go out.
  card.click()
  await app.tap('确定')
  await app.see('第 2 张牌')
  expect(app.received('/openapi/activity/doGroupBuyLuckydraw')).toHaveLength(1)
  await app.back()
  // The page behind asks for its group again on return, and the draw is offered only while
  // `reward_open` is 0.
  await app.miss('立即抽奖')
})

test('a board that did not come is asked for again', async () => {
  const app = await openApp('/pages/choujiangtuan/choujiangtuan?groupBuyId=705', {
    as: lin,
    // The first request for the board gets no answer. After the message is closed, the page must
    // offer to connect again instead of staying without cards.
    prepare: ({ next }) => next('/openapi/activity/groupBuyLuckydraw', { broken: 'lost' }),
  })
  await app.tap('确定')
  await app.see('选择任意一张翻牌开启奖品')
  await app.tap('重新连接')
  await app.see('第 1 张牌')
})

test('who has to sign in again for a card finds the board as it is by then', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  const app = await openApp('/pages/choujiangtuan/choujiangtuan?groupBuyId=705', { as: lin })
  // Code 107 leads to the login page in the middle of the draw. Afterwards the third card is gone
  // while the first can still be turned, so the board shown is a fresh one, not the one that was
  // tapped.
  app.spoil('/openapi/activity/doGroupBuyLuckydraw', { code: 107 })
  await app.tap('第 3 张牌')
  await app.see('密码登录')
  vi.setSystemTime(Date.now() + 25_000) // one of the others has been there
  await app.signIn(lin)
  await app.see('第 1 张牌')
  await app.miss('第 3 张牌')
})
