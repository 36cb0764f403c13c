/*
 * Opens the member centre in the running app and follows it through visits by guests and members,
 * with answers that are lost, late or empty. A test first arranges the server's side, through
 * prepare, hold, retell or a change to app.member, and then taps and reads the top screen as a
 * user would. The balance 1268.50 serves in several tests as the sign that the member's own
 * figures are in view.
 */
import { expect, onTestFinished, test } from 'vitest'
import { jump } from '@/common/utils/common'
import type { Operator } from '../../../../operator/core'
import { openApp } from '../../../../operator/testing/stage'

const centre = '/pages/mine2/mine2'
const member = '13805716620'

// The zero balance is drawn without asking: no userHome request may have left by the end, not even
// after the tap that leads to the login.
test('a guest sees what awaits them, and every entry leads to the login', async () => {
  const app = await openApp(centre)
  await app.see('登录/注册')
  await app.see('0.00')
  await app.tap('签到')
  await app.see('密码登录')
  expect(app.received('/openapi/user/userHome')).toEqual([])
})

// The error event is sent by hand, since the test can't rely on a browser to raise it. Afterwards
// the src attribute must be absent, not merely empty.
test('a guest keeps the usual face, though iPhones call a picture without an address failed', async () => {
  const app = await openApp(centre)
  await app.see('登录/注册')
  const face = app.top().querySelector('.avatar')!
  face.dispatchEvent(new Event('error'))
  expect(face.hasAttribute('src')).toBe(false)
})

test('blocks stand when the requests of others fail', async () => {
  const app = await openApp(centre, {
    as: member,
    // One request is refused and the other gets no answer at all, so both kinds of failure are
    // covered. Level, orders and suggestions come from other requests and must still appear.
    prepare: (operator) => {
      operator.next('/openapi/coupon/getCouponAmount', { code: 1, msg: '优惠券暂不可用' })
      operator.next('/openapi/user/userHome', { broken: 'lost' })
    },
  })
  await app.see('我的订单')
  await app.see('黄金会员')
  await app.see('猜你喜欢')
  // The cell types go out as one text joined by commas.
  expect(app.received('/openapi/user/userHome')[0]).toMatchObject({ balance_types: '13,1,4,7' })
})

test('an iPhone that gets no answer about its version shows all but the money', async () => {
  const { globalData } = await import('@/App')
  globalData.platform = 'ios'
  // globalData outlives a single test, so the platform is put back even when an expectation fails.
  onTestFinished(() => void (globalData.platform = 'android'))
  const lose = (operator: Operator) => {
    // Three lost answers are queued, so that asking for the version again, up to three times in
    // all, doesn't bring one after all.
    for (let call = 0; call < 3; call++) operator.next('/openapi/home/getAppVer', { broken: 'lost' })
  }
  const app = await openApp(centre, { as: member, prepare: lose })
  await app.see('我的订单')
  await app.see('黄金会员')
  expect(app.top().textContent).not.toContain('1268.50')
})

// The new balance is held back while the member returns. The old 1268.50 must stay in view until
// goOn() lets the answer through, and then give way to 900.00.
test('coming back keeps the figures in view until the new ones are there', async () => {
  const app = await openApp(centre, { as: member })
  await app.see('1268.50')
  await app.tap('设置')
  await app.see('关于平台')
  app.member!.balances.cash = 900
  const goOn = app.hold('/openapi/user/userHome')
  await app.back()
  await app.see('1268.50')
  goOn()
  await app.see('900.00')
})

test('over a slow connection, the balances are there from the first view on, not 0', async () => {
  const prepare = (operator: Operator) => operator.next('/openapi/user/userHome', { delay: 600 })
  const app = await openApp(centre, { as: member, prepare })
  await app.see('我的订单')
  // Read at once, with no further waiting: as soon as the orders block is in view, the balance
  // must be there too, although its answer took 600 ms.
  expect(app.top().textContent).toContain('1268.50')
})

// Two requests overlap. The first visit's answer is held, the return from the settings asks again
// and shows 900.00, and only then does the first answer arrive, telling 100.
test('an answer to an earlier visit does not replace a newer one', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: member })
  // Placed before the jump, because the request to be held is the one that the first visit sends.
  const goOn = app.hold('/openapi/user/userHome')
  await jump(centre)
  await app.tap('设置')
  await app.see('关于平台')
  app.member!.balances.cash = 900
  await app.back()
  await app.see('900.00')
  app.member!.balances.cash = 100 // what the late answer tells
  goOn()
  // Waits until the late answer has been dealt with; checked any earlier, 900.00 would prove
  // nothing.
  await app.settle()
  expect(app.top().textContent).toContain('900.00')
})

test('after signing out nothing of the member is left', async () => {
  const app = await openApp(centre, { as: member })
  await app.see('1268.50')
  await app.tap('设置')
  await app.tap('退出登录')
  await app.see('确认退出当前账号吗')
  await app.tap('退出')
  await app.see('密码登录')
  await app.back()
  await app.see('登录/注册')
  // Covers the name, balance, referral code, phone, level and suggestions, which reach the page by
  // different requests and so have to be cleared separately.
  for (const trace of ['林晓梅', '1268.50', 'HC8620', member, '黄金会员', '猜你喜欢']) {
    expect(app.top().textContent).not.toContain(trace)
  }
})

test('nothing of a member stays when their session has run out, and nobody is led to the login for it', async () => {
  const app = await openApp(centre, { as: member })
  await app.see('1268.50')
  await jump('/pages/mall/mall')
  await app.settle()
  // Only the server forgets the session. The app still holds its own record of it and finds out
  // with the next requests, which the jump back sets off.
  app.operator.shop.sessions.clear()
  await jump(centre)
  await app.see('登录/注册')
  await app.miss('1268.50')
})

test('a null in the layout reads as absent', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: member })
  // The layout is a JSON text within the answer, so nulls can turn up at two depths: as a whole
  // block, and as the style or data of one. The order block must still be drawn.
  const layout = JSON.stringify({ list: [null, { type: 'barItem', style: null, data: null }] })
  app.retell('/openapi/page/myPageData', () => layout)
  await jump(centre)
  await app.see('我的订单')
})

test('the agency programme asks for one thing after the other', async () => {
  const app = await openApp(centre, { as: '13900000002' })
  await app.see('去选择')
  await app.tap('关闭')
  await app.see('向你发起代理区域挑战邀请')
  await app.tap('同意挑战')
  await app.miss('向你发起代理区域挑战邀请')
  // The request may reach the server a little after the invitation has gone from view, hence the
  // polling. Exactly one agreement may be sent.
  await expect.poll(() => app.received('/openapi/regionPartner/doAgree')).toHaveLength(1)
  await app.see('待激活')
})

test('the poster for new members waits until the member comes back, and is shown once', async () => {
  const app = await openApp(centre, { as: member })
  // Set after the centre was opened, so this visit doesn't show it; the return from the settings
  // does. Closing it must leave the field empty, which keeps it from being shown again.
  app.globalData.regsucc_poster = '/shop/showcase-1.webp'
  await app.see('1268.50')
  const getPoster = () => app.top().querySelector('.poster-layer')
  expect(getPoster()).toBeNull()
  await app.tap('设置')
  await app.see('关于平台')
  await app.back()
  await app.tap('关闭')
  expect(getPoster()).toBeNull()
  expect(app.globalData.regsucc_poster).toBe('')
})
