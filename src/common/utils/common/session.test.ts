/*
 * Plays through what happens to a member's session when it runs out, is replaced or ended in
 * another window, or is given up halfway through a sign-in. Each test opens the whole app against
 * a simulated operator, whose shop holds members and sessions, and reads the screen to see what
 * the user gets. Sessions are ended by clearing the shop's map, answers are delayed or broken with
 * `spoil`, and `speaker` tells which member the app's current session belongs to.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { signIn } from '../../../../operator/shop'
import { openApp } from '../../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
/**
 * The request whose answer the tests hold back, lose or refuse to catch the app between two
 * sessions.
 */
const record = '/openapi/home/appIndex'

/** Somebody else signs in in another window of the same browser. */
function signInElsewhere({ operator: { shop } }: App, phone: string) {
  // The phone must belong to a member of the shop; an unknown one would fail in signIn.
  const member = shop.members.find((one) => one.phone === phone)!
  // Windows of one origin share localStorage, so this is all that the other window leaves behind.
  // Browsers send no storage event to the window that writes, so the app has to notice the change
  // by itself, for instance when it navigates.
  localStorage.setItem('sid1', JSON.stringify(signIn(shop, member)))
}
/** In whose name the next request goes out. */
const speaker = ({ operator, globalData }: App) => operator.shop.sessions.get(globalData.userSid)?.phone

test('another member, whose first record gets lost, saves nothing that the former one typed', async () => {
  const app = await openApp('/pages/modifyNick/modifyNick', { as: '13805716620' })
  // Looks the form up anew at each call: the second save submits whatever form is on top after the
  // sign-in, not the one that was typed into.
  const save = () => app.top().querySelector('form')?.dispatchEvent(new Event('submit'))
  await app.type('请输入昵称', '小梅')
  app.operator.shop.sessions.clear() // run out
  save()
  await app.see('密码登录')
  app.spoil(record, { broken: 'lost' })
  await app.signIn('15988123047')
  await app.tap('确定')
  await app.settle()
  save()
  await app.settle()
  // The nickname is still in the shop, so 小梅 has not been written over it by the second save.
  expect(app.operator.shop.members.map(({ nickname }) => nickname)).toContain('山里的阿禾')
})

test('whoever signs in in another window finds nothing that the former member typed', async () => {
  const app = await openApp('/pages/vobeiTixian/vobeiTixian', { as: '13900000002' })
  await app.type('请输入提现支付宝账号', 'former@example.com')
  signInElsewhere(app, '13805716620')
  await app.leave()
  // The new member must have taken over first: before that, the typed account may rightly still be
  // there.
  await vi.waitFor(() => expect(speaker(app)).toBe('13805716620'))
  await app.settle()
  const typed = [...app.top().querySelectorAll('input')].map(({ value }) => value)
  expect(typed).not.toContain('former@example.com')
})

test('until the record of a new session has come, the app speaks for the former member', async () => {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  signInElsewhere(app, '13900000002')
  app.spoil(record, { broken: 'lost' })
  await navigateTo('/pages/addressList/addressList')
  await app.see('文三路')
  // The new session is already in storage, but its record was lost, so the former member's address
  // is shown and requests still go out in that name. The next navigation gets a record, and only
  // then does the speaker change.
  expect(speaker(app)).toBe('13805716620')
  await app.tap('确定')
  await app.back()
  await navigateTo('/pages/addressList/addressList')
  await vi.waitFor(() => expect(speaker(app)).toBe('13900000002'))
  await app.miss('文三路')
})

test.each([
  ['goes on with it', false, 'addressList'],
  ['signs in, where that one has run out, too', true, 'login'],
])('whose session another window has replaced %s', async (_, isOver, route) => {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  // The order matters: clearing first ends the app's own session and leaves the one from the other
  // window valid. The second clear, for isOver, ends that one too, so nothing is left but to sign
  // in.
  app.operator.shop.sessions.clear()
  signInElsewhere(app, '13805716620')
  if (isOver) app.operator.shop.sessions.clear()
  for (let turn = 0; turn < 2; turn++) app.spoil(record, { delay: 50, ...(isOver && { code: 107 }) })
  await navigateTo('/pages/addressList/addressList')
  await expect.poll(() => app.top().dataset.route).toContain(route)
  await app.see(isOver ? '密码登录' : '文三路')
})

test.each(['/common/login/entry', record])(
  'a sign-in that was given up for another one does not take its place: %s is slow',
  async (path) => {
    const app = await openApp('/pages/notice/notice')
    await app.see('密码登录')
    // The first sign-in is still waiting for a slow answer when the user goes back and signs in as
    // somebody else.
    for (let turn = 0; turn < (path === record ? 6 : 1); turn++) app.spoil(path, { delay: 1000 })
    await app.signIn('13805716620')
    // For the slow record the login itself has to be through, so that the sign-in is left at its
    // second stage.
    if (path === record) await app.see('登录成功')
    await app.back()
    await navigateTo('/pages/login/login')
    await app.signIn('15988123047')
    await vi.waitFor(() => expect(speaker(app)).toBe('15988123047'))
    await app.settle()
    // Checked again after everything has settled, because the late answer of the first sign-in
    // could still replace the second member.
    expect(speaker(app)).toBe('15988123047')
  },
)

test('whose session has run out, and who turns back from the login, goes on as a guest', async () => {
  const app = await openApp('/pages/mine/mine', { as: '13805716620' })
  await app.see('退出')
  app.operator.shop.sessions.clear()
  await navigateTo('/pages/addressList/addressList')
  await app.see('密码登录')
  await app.back()
  await app.see('重新连接')
  await app.back()
  // Two steps back lead from the login over the list that could not load to the member's own
  // screen, which must no longer offer to sign out.
  await app.see('我的订单')
  await app.miss('退出')
})

test('whoever opens a link in place of signing in, and signs in there, stays with that', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录')
  await navigateTo('/pages/addressList/addressList')
  await app.see('密码登录')
  await app.signIn()
  await app.see('文三路')
  // The notice had opened a login of its own. Going back from the addresses must not bring it up,
  // since the member has signed in meanwhile.
  await app.back()
  await app.miss('密码登录')
})

test('signed in elsewhere in place of here, a member is asked again once that session has run out', async () => {
  const app = await openApp('/pages/vobeiTixian/vobeiTixian')
  await app.see('密码登录')
  signInElsewhere(app, '13900000002')
  await app.back()
  await app.see('支付宝账号')
  // Only now does the session from the other window end. The login turned down earlier must not
  // keep the app from asking again.
  app.operator.shop.sessions.clear()
  await app.leave()
  await app.see('密码登录')
})

test('whoever signs in where another window has left a session that has run out is signed in', async () => {
  const app = await openApp('/pages/login/login')
  await app.see('密码登录')
  await new Promise((resolve) => setTimeout(resolve, 4000)) // the app counts the cart from now on
  signInElsewhere(app, '13805716620')
  // The stored session is already dead when the sign-in begins, so the app must neither adopt it
  // nor let its refusal undo the new one.
  app.operator.shop.sessions.clear()
  app.spoil(record, { delay: 100 })
  await app.signIn()
  await app.see('登录成功')
  await vi.waitFor(() => expect(speaker(app)).toBe('13805716620'), 3000)
})

test.each([
  ['a machine that was scanned', 'QLViotDetails', '?deviceId=QJ2406180027', '立即使用'],
  ['the pay password', 'setPayPwd', '', '确认密码'],
])('a guest is led to the login, and from there to %s', async (_, screen, query, sign) => {
  const app = await openApp(`/pages/${screen}/${screen}${query}`)
  await app.signIn()
  await app.see(sign)
  // The text alone could stand on another screen, so the route is checked too.
  expect(app.top().dataset.route).toBe(`pages/${screen}/${screen}`)
})

test('signed out in another window: the login opens, and the server is not asked without end', async () => {
  const app = await openApp('/pages/addressList/addressList', { as: '13805716620' })
  await app.see('文三路')
  localStorage.setItem('sid1', '""')
  app.operator.shop.sessions.clear()
  // Counted beforehand, so that the limit below covers only requests made after the sign-out.
  const former = app.received(record).length
  // Far more refusals than the limit of fewer than 9 allows, so that an endless loop could not end
  // early by running into a good answer.
  for (let turn = 0; turn < 50; turn++) app.spoil(record, { code: 107 })
  await navigateTo('/pages/notice/notice')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/login/login'))
  await app.settle()
  expect(app.received(record).length - former).toBeLessThan(9)
})

test('a question goes with the member who was asked: nobody else answers it', async () => {
  const question = '你确定退出当前登录账号吗'
  const app = await openApp('/pages/mine/mine', { as: '13805716620' })
  await app.tap('退出')
  await app.see(question)
  signInElsewhere(app, '13900000002')
  await app.leave()
  await app.miss(question)
  await app.tap('退出')
  // The question was closed for the former member only: the new one can still raise it.
  await app.see(question)
})
