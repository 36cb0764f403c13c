/*
 * Walks through the flows that need a code sent by SMS: registering, binding a phone, setting a
 * pay password and resetting the login password. The helpers fill in phone and codes, the tests
 * tap through the rest, and the request log then shows how often the server was really asked. Two
 * tests lose an answer on purpose, to see whether a code that may be used up is dropped.
 */
import { expect, test, vi } from 'vitest'
import { enterCodes, enterPhone } from '../../../operator/testing/codes'
import { openApp } from '../../../operator/testing/stage'

test('registering ends signed in where the guest was, with one SMS and one request, and stores no password', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.tap('立即注册')
  await app.see('手机号注册')
  await app.tap('下一步')
  await app.tap('知道了') // the agreement comes first
  await enterPhone(app, '13900001111')
  await app.tap('获取验证码')
  expect(app.received('/common/brand/sendMsg')).toEqual([]) // no code without the picture's
  await enterCodes(app)
  await app.type('登录密码', 'secret-99')
  const form = app.top().querySelector('form')!
  // Both submits come in the same instant, before any answer can arrive, yet only one registration
  // may be sent.
  for (let tap = 0; tap < 2; tap++) form.dispatchEvent(new Event('submit'))
  await app.see('端午假期发货安排')
  expect(app.received('/common/brand/sendMsg')).toHaveLength(1)
  expect(app.received('/common/login/register')).toHaveLength(1)
  expect(app.globalData).toMatchObject({ userPhone: '13900001111', regsucc_poster: '/shop/showcase-1.webp' })
  // Spreading localStorage copies its stored entries, so the password is looked for in all of them
  // as well as in the address.
  expect(JSON.stringify({ ...localStorage }) + location.href).not.toContain('secret-99')
})

// The question comes when 86 leads the number, bare or after + or 00. Three zeros in front don't
// count as a calling code, and a plain number of 11 digits raises no question.
test.each([
  ['8613900001111', true],
  ['+8613900001111', true],
  ['008613900001111', true],
  ['0008613900001111', false],
  ['13900001111', false],
])('the question about a calling code in front of %s: %s', async (phone, isAsked) => {
  const app = await openApp('/pages/loginByNoPhone/loginByNoPhone')
  await app.see('国家/地区')
  await enterPhone(app, phone)
  if (isAsked) {
    await app.tap('去修改')
    await app.miss('温馨提示')
    await app.miss('图形码')
    await app.tap('下一步')
    // The first answer goes back to the phone field and must not open the codes; the second keeps
    // the number as typed and goes on.
    await app.tap('就要这样')
  }
  await app.see('图形码')
  await app.type('手机号', '139')
  await app.miss('图形码') // another phone needs other codes
})

test('a new WeChat user binds a phone; their record is in no address and serves once', async () => {
  // Plays the part of the phone app around the page. It sits on window, which later tests share,
  // and is therefore removed at the end.
  window.phoneShell = { isInstalled: async () => true, signInWx: async () => 'wx-new' }
  const app = await openApp('/pages/login/login')
  await app.tap('微信登录')
  await app.see('绑定手机号')
  // The address tells only the kind of sign-in. The WeChat record travels in globalData.wxUser,
  // which must be undefined once the phone is bound.
  expect(location.hash).toBe('#/pages/loginByPhone/loginByPhone?type=wx')
  await enterPhone(app, '13511112222')
  await enterCodes(app)
  await app.tap('立即登录')
  await app.miss('绑定手机号')
  expect(app.received('/common/brand/bandPhone')[0]).toMatchObject({ openId: 'wx-0001', country_code: '+86' })
  expect(app.globalData).toMatchObject({ wxUser: undefined, userInfo: { nickName: '晚风里的阿宁' } })
  delete window.phoneShell
})

test('a member without a phone binds one on the way to a pay password', async () => {
  const app = await openApp('/pages/install/install', { as: '13600000001' })
  // The phone is taken away on the server's side, so the way to the pay password has to lead
  // through binding one first.
  app.member!.phone = ''
  await app.tap('支付密码')
  await app.tap('请先绑定手机号')
  await enterPhone(app, '13511113333')
  await enterCodes(app)
  await app.tap('立即登录')
  await app.see('支付密码')
  await enterCodes(app)
  await app.type('支付密码', '246810')
  // One digit differs. The mismatch must be caught before sending, which is why a single
  // paymentPasswd request is expected at the end.
  await app.type('确认密码', '246811')
  await app.tap('确认')
  await app.see('两次输入的支付密码不一致')
  await app.type('确认密码', '246810')
  await app.tap('确认')
  await app.see('支付密码设置成功')
  await app.tap('确定')
  await app.see('退出登录')
  expect(app.received('/common/user/paymentPasswd')).toHaveLength(1)
  expect(app.member!.payPassword).toBe('246810')
})

test('a code whose answer got lost may have served: the next pay password takes another one', async () => {
  const app = await openApp('/pages/setPayPwd/setPayPwd', { as: '13805716620' })
  await enterCodes(app)
  await app.type('支付密码', '246810')
  await app.type('确认密码', '246810')
  app.spoil('/common/user/paymentPasswd', { broken: 'unheard' })
  await app.tap('确认')
  await app.see('网络异常')
  await app.tap('确定')
  // The second tap sends nothing: the code was dropped with the lost answer, so the screen asks
  // for a new one and the count of requests stays at one.
  await app.tap('确认')
  await app.see('请输入手机验证码')
  expect(app.received('/common/user/paymentPasswd')).toHaveLength(1)
})

// Without an answer, being online decides. Online, the code may have been used and its field is
// emptied; offline, nothing was sent and the six digits stay for another try.
test.each([
  ['may have served', 'unheard', true],
  ['never left the phone', 'lost', false],
] as const)('a registration got no answer, and its code %s', async (_, broken, isOnline) => {
  const app = await openApp('/pages/loginByRegister/loginByRegister')
  await enterPhone(app, '13511114444')
  await enterCodes(app)
  await app.type('登录密码', 'hechuan88')
  app.spoil('/common/login/register', { broken })
  // Set before the tap, because signIn notes the connection as it begins, not when the request
  // fails.
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
  await app.tap('立即注册')
  await app.see('网络异常')
  onLine.mockRestore()
  const code = () => app.top().querySelector<HTMLInputElement>('[autocomplete=one-time-code]')!.value
  await expect.poll(code).toMatch(isOnline ? /^$/ : /^\d{6}$/)
})

test('after a reset the login stands over the screen that asked, and the member is signed in', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.tap('重置密码')
  await enterPhone(app, '13805716620')
  await enterCodes(app)
  await app.type('新密码', 'better-77')
  await app.tap('确认修改')
  await app.see('立即注册')
  expect(app.top().dataset.route).toBe('pages/login/login')
  // Looks up the session that the app now holds and reads its member's password, which proves both
  // the sign-in and the change.
  expect(app.operator.shop.sessions.get(app.globalData.userSid)?.password).toBe('better-77')
  // Going back from the login leads to the notices, so the reset screen is no longer in between.
  await app.back()
  await app.see('端午假期发货安排')
})
