/*
 * Plays the ways into and through the login: failed starts, wrong passwords, expired sessions,
 * lost or late answers, and leaving halfway. The tests bend single requests beforehand or while
 * the app runs, and end sessions by clearing them on the operator's side, which the app learns of
 * with its next request. They then check where the member stands, what was asked of the server,
 * and whether rows and typed text were kept or dropped.
 */
import { expect, test, vi } from 'vitest'
import { jump } from '@/common/utils/common'
import type { Operator } from '../../../../operator/core'
import { openApp } from '../../../../operator/testing/stage'

const record = '/openapi/home/appIndex'

// First of all: later tests have a start-up record at hand.
test('a start that failed recovers with its words, though they get lost after the retry', async () => {
  const app = await openApp('/pages/login/login', {
    prepare: ({ next }) => {
      // The words fail 200 ms later than the record, so they can still be on their way when the
      // retry is tapped.
      next('/openapi/language/getLanguage', { broken: 'lost', delay: 200 })
      next('/openapi/home/appIndex', { broken: 'lost' })
    },
  })
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('密码登录')
})

test('a guest signs in once and stands where they were', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录')
  await app.signIn()
  await app.see('端午假期发货安排')
  expect(app.top().dataset.route).toBe('pages/notice/notice')
  // One sign-in must be enough; a second request would mean that the login was gone through twice.
  expect(app.received('/common/login/entry')).toHaveLength(1)
  expect(app.received('/common/login/entry')[0]).toMatchObject({ username: '13805716620', country_code: '+86' })
})

test('without a list of countries one signs in as well', async () => {
  const app = await openApp('/pages/notice/notice', {
    prepare: ({ next }) => next('/openapi/address/internationalMobilePrefix', { broken: 'empty' }),
  })
  await app.signIn()
  await app.see('端午假期发货安排')
})

test('a wrong password keeps the form, and nobody is signed in', async () => {
  const app = await openApp('/pages/login/login')
  await app.see('密码登录')
  await app.signIn(undefined, 'wrong')
  await app.see('账号或密码不正确')
  await app.tap('确定')
  // The number stays in the form, so only the password has to be typed again.
  expect(app.top().querySelector<HTMLInputElement>('input[autocomplete=username]')!.value).toBe('13805716620')
  expect(app.globalData.userSid).toBe('')
})

test('words that were on their way when the login ended come all the same', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: '13805716620' })
  // The app still holds its userSid and takes the member for signed in until a request is refused.
  app.operator.shop.sessions.clear()
  const goOn = app.hold('/openapi/language/getLanguage')
  await jump('/pages/login/login')
  // The words are let go only after the app has dropped the session; sooner, they would not arrive
  // across that change.
  await vi.waitFor(() => expect(app.globalData.userSid).toBe(''))
  goOn()
  await app.see('密码登录')
})

test.each([
  ['asks for its rows', '/openapi/address/internationalMobilePrefix', true],
  ['asks who is there', record, false],
])('a session turns out to have ended while the login %s: it opens all the same', async (_, path, isKnown) => {
  // In the second case the record takes 60 ms, which leaves time to end the session while it is
  // still under way.
  const prepare = ({ next }: Operator) => next(record, { delay: isKnown ? 0 : 60 })
  const app = await openApp('/pages/mall/mall', { as: '13805716620', prepare })
  // Either the start has wholly come to rest, or the record has been asked for but not answered
  // yet.
  if (isKnown) await app.settle()
  else await expect.poll(() => app.received(record)).toHaveLength(1)
  app.operator.shop.sessions.clear()
  // The request named by the row is answered 200 ms late, so it is still open while the login
  // builds up.
  app.spoil(path, { delay: 200 })
  await jump('/pages/login/login')
  await app.see('密码登录')
})

test('signed in, a member goes on even if the record after it never comes', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录')
  // Set after the start, so the loss hits the record asked for after signing in and not the first
  // one.
  app.spoil('/openapi/home/appIndex', { broken: 'lost' })
  await app.signIn()
  await app.tap('确定')
  await app.see('端午假期发货安排')
})

test('leaving the login leaves nobody stuck: the page says why, and its button leads there again', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录')
  await app.back()
  await app.see('请先登录')
  expect(app.received('/openapi/home/appIndex').at(-1)!.is_check_login).toBe('0')
  // The same button that repeats a failed start leads a guest back to the login.
  await app.tap('重新连接')
  await app.see('密码登录')
})

test('a sign-in whose answer comes after the member has left the login counts', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录')
  // The sign-in is sent but stays unanswered until the member is back on the page that asked for
  // it.
  const goOn = app.hold('/common/login/entry')
  await app.signIn()
  await app.back()
  await app.see('请先登录')
  goOn()
  await app.see('端午假期发货安排')
})

/** A member's list whose next page is refused; the login covers it. */
async function openExpired() {
  const app = await openApp('/pages/notice/notice', { as: '13805716620' })
  await app.see('端午假期发货安排')
  // The element itself is handed out: finding the same one later proves that the list was kept and
  // not drawn anew.
  const row = app.top().querySelector('article')
  app.operator.shop.sessions.clear()
  // Scrolling asks for the next page, and that request is the one that meets the ended session.
  app.scrollDown()
  await app.see('密码登录')
  return { app, row }
}

test('an expired session leads through one login, however many requests are refused', async () => {
  const { app } = await openExpired()
  // Counts login screens in the whole document, covered ones included, so a second one underneath
  // would be noticed.
  expect(document.querySelectorAll('[data-route="pages/login/login"]')).toHaveLength(1)
  await app.signIn()
  await app.miss('密码登录')
  await app.see('到底了')
  const pages = app.received('/openapi/systemMsg/getMsgList').map(({ page }) => page)
  expect(pages).toEqual(['1', '2', '2', '3', '4']) // the refused page once more, nothing twice
})

test.each([
  ['the same member finds the rows as they were', '13805716620', true],
  ['for another member the living screens start afresh', '15988123047', false],
])('after an expired session %s', async (_, phone, isKept) => {
  const { app, row } = await openExpired()
  await app.signIn(phone)
  await app.see('端午假期发货安排')
  // Compares elements, not words: both members see the same notice, so its text could not tell a
  // kept list from a new one.
  await expect.poll(() => app.top().querySelector('article') === row).toBe(isKept)
})

test('an agreement read on the way to a new login ends nothing: typed text and rows stay', async () => {
  const { app, row } = await openExpired()
  // An unfinished number, typed to see whether the form outlives the trip to the agreement.
  await app.type('账号', '138')
  await app.tap('《用户协议》')
  await app.see('注册成为会员')
  expect(app.received('/openapi/home/appIndex').at(-1)!.is_check_login).toBe('0') // guests read it too
  await app.back()
  await app.see('密码登录')
  expect(app.top().querySelector<HTMLInputElement>('[autocomplete=username]')!.value).toBe('138')
  await app.signIn()
  await app.see('端午假期发货安排')
  expect(app.top().querySelector('article')).toBe(row)
})

test('a phone that refuses to store the session still signs in', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录')
  // Every attempt to store something throws. If the app let that error through, the sign-in would
  // break off before the notices appear.
  const refusal = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => expect.fail('no room'))
  await app.signIn()
  await app.see('端午假期发货安排')
  // The prototype is shared, so later tests could store nothing if this stayed in place.
  refusal.mockRestore()
})

test('a session that the phone has forgotten meanwhile goes on in the open app', async () => {
  const app = await openApp('/pages/notice/notice', { as: '13805716620' })
  await app.see('端午假期发货安排')
  // Empties the phone's storage while the running app still has the session in memory.
  localStorage.clear()
  await jump('/pages/importantNotice/importantNotice')
  await app.see('新版会员等级上线')
  expect(app.received('/openapi/home/appIndex')).toHaveLength(2)
})

test('the language switch changes the words at once and asks in the language being left', async () => {
  const app = await openApp('/pages/login/login')
  await app.tap('한국어')
  await app.see('确认切换为韩文？')
  await app.tap('确认')
  // The heading is Korean right after confirming, whereas the question before it was still in
  // Chinese.
  await app.see('비밀번호 로그인')
  expect(localStorage.getItem('sys_lang')).toBe('2')
})

test.each(['loginByForget', 'loginByPhone', 'loginByRegister', 'loginByNoPhone'])(
  '%s comes back whole from a failed start',
  async (name) => {
    // Every request fails, not just the next one, until the mocks are restored.
    const prepare = ({ app }: Operator) => void vi.spyOn(app, 'request').mockRejectedValue(new TypeError('no network'))
    const app = await openApp(`/pages/${name}/${name}`, { prepare })
    await app.tap('确定')
    await app.see('重新连接')
    // Has to come before the retry, which would fail like the start otherwise.
    vi.restoreAllMocks()
    await app.tap('重新连接')
    await app.see('国家/地区')
  },
)

// The last column is what the field holds at the end: the typed name for its owner, nothing for
// anybody else.
test.each([
  ['the same member', '13900000002', '巷口小店'],
  ['another one', '13805716620', ''],
])('a form outlasts a guest in between: %s finds "%s" typed "%s"', async (_, phone, name) => {
  const app = await openApp('/pages/heiKaApply/heiKaApply?create=1', { as: '13900000002' })
  await app.type('请输入商家名称', '巷口小店')
  app.operator.shop.sessions.clear() // run out
  await app.tap('《开店协议》')
  await app.see('商家保证活动真实有效') // guests may read it
  // Going back too early would find the old session still in the app, and no guest would have been
  // in between.
  await vi.waitFor(() => expect(app.globalData.userSid).toBe(''))
  await app.back()
  await app.signIn(phone)
  await app.see('详细地址')
  expect(app.top().querySelector<HTMLInputElement>('[placeholder="请输入商家名称"]')!.value).toBe(name)
})
