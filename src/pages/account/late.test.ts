/*
 * Holds back an answer until the member has gone back, lets it through, then checks that the top
 * screen is still the one they returned to. The order carries the tests: send, leave, and only
 * then answer.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

/**
 * In milliseconds. The invite code row waits this long plus 100, so that a move made after a delay
 * would show as well.
 */
const noticeTime = 1500

test.each([
  ['/pages/loginByAccount/loginByAccount', '立即登录', '/common/login/entry', 0],
  ['/pages/modifyNick/modifyNick', '保存', '/openapi/home/updateUser', 0],
  ['/pages/inviteCodeCheck/inviteCodeCheck?isCanBack=1', '确认绑定', '/openapi/home/setRecommendUser', noticeTime],
])('%s: an answer that comes after the member has left takes them nowhere', async (address, button, path, wait) => {
  const isLogin = path.includes('login')
  const app = await openApp('/pages/pingtai/pingtai', isLogin ? {} : { as: '13600000001' })
  await app.see('用户协议')
  await navigateTo('/pages/agreementForUser/agreementForUser')
  await navigateTo(address)
  await app.see(button)
  // Values go to the inputs by position, so a form here must not have more inputs than its list
  // has values.
  const values = isLogin ? ['13805716620', 'hechuan88'] : ['HC8620']
  app
    .top()
    .querySelectorAll('input')
    .forEach((field, index) => {
      field.value = values[index]!
      field.dispatchEvent(new Event('input'))
    })
  const goOn = app.hold(path)
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  await app.back()
  goOn()
  await app.see('成功')
  await new Promise((resolve) => setTimeout(resolve, wait + 100))
  expect(app.top().dataset.route).toBe('pages/agreementForUser/agreementForUser')
})

test('WeChat agreed to after the member has left takes them nowhere', async () => {
  let agree: (code: string) => void = () => undefined
  // The promise stays open until the test calls agree, which the tap on the button has to set
  // first.
  const signInWx = () => new Promise<string>((resolve) => (agree = resolve))
  window.phoneShell = { isInstalled: async () => true, signInWx }
  const app = await openApp('/pages/login/login')
  await app.tap('微信登录')
  await app.back()
  agree('wx-new')
  await expect.poll(() => app.received('/common/login/appWxLogin')).toHaveLength(1)
  await app.settle()
  expect(app.top().dataset.route).toBe('pages/mall/mall')
  delete window.phoneShell
})
