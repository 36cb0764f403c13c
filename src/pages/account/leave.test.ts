/*
 * Takes members out of their account by signing out, by cancelling it and by signing in over it,
 * and checks what remains in globalData, in localStorage and on screens still open underneath. The
 * failing ways are played as well: a refusal, a declined question and an answer that gets lost.
 * Each test opens the app with a signed-in member and works through visible words, forms and the
 * back button.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import type { Operator } from '../../../operator/core'
import { openApp } from '../../../operator/testing/stage'

const statement = '本人已阅读注销协议中的风险提示，愿意承担相关责任'
/**
 * What globalData holds once nobody is signed in. It is matched as a part, so further fields of
 * globalData don't matter.
 */
const nobody = { userSid: '', user_id: 0, userInfo: undefined, userPhone: '', userCode: '', recommend_id: 0 }

test('signing out leaves nothing of the former member, on the phone or on a screen', async () => {
  const app = await openApp('/pages/modifyNick/modifyNick', { as: '13805716620' })
  await app.see('更换头像')
  await navigateTo('/pages/install/install')
  const askToLeave = async () => {
    await app.tap('退出登录')
    await app.see('确认退出当前账号吗？')
  }
  await askToLeave()
  await app.tap('取消')
  await app.miss('取消')
  expect(app.globalData.userSid).not.toBe('')
  // Planted as a trace: it must outlast the refused logout and be gone after the one that
  // succeeds.
  localStorage.setItem('sys_lang', '0')

  app.spoil('/common/brand/logout', { code: 1, msg: '请稍后再试' })
  await askToLeave()
  await app.tap('退出')
  await app.tap('确定')
  // The logout was refused, so neither the session nor the stored values may have been touched.
  expect(app.globalData.userSid).not.toBe('')
  expect(localStorage.getItem('sys_lang')).toBe('0')

  await askToLeave()
  await app.tap('退出')
  await app.see('密码登录')
  expect(app.globalData).toMatchObject(nobody)
  expect(localStorage.getItem('sys_lang')).toBeNull()
  // The spread copies every stored entry, so the former member's name is looked for under all keys
  // at once.
  expect(JSON.stringify({ ...localStorage })).not.toContain('林晓梅')
  await app.back()
  await app.see('更换头像')
  // This screen was opened before signing out and stayed underneath, so its input had held the
  // former nickname.
  expect(app.top().querySelector('input')!.value).toBe('')
})

test('signing out can be declined, whatever words the texts lack; going back is no yes', async () => {
  const refuseWords = ({ next }: Operator) => {
    // Three refusals are lined up, so that three requests for words in a row fail.
    for (let pack = 0; pack < 3; pack++) next('/openapi/language/getLanguage', { code: 1 })
  }
  const app = await openApp('/pages/install/install', { as: '13805716620', prepare: refuseWords })
  await app.see('注销账户')
  const askToLeave = async () => {
    // Found by its class, because the words on it can't be relied on here.
    app.top().querySelector<HTMLElement>('.button')!.click()
    await app.see('取消')
  }
  await askToLeave()
  await app.tap('取消')
  await app.miss('取消')
  await askToLeave()
  await app.back()
  await app.miss('取消')
  expect([app.globalData.userSid !== '', app.top().dataset.route]).toEqual([true, 'pages/install/install'])
})

test.each(['heard', 'unheard'] as const)('cancelling an account takes the exact statement: %s', async (answer) => {
  const app = await openApp('/pages/logoff/logoff', { as: '13805716620' })
  await app.see('注销须知')
  // Agreeing is locked until the rules have been ticked.
  expect((await app.see('同意注销')).closest('button')!.disabled).toBe(true)
  await app.tap('已阅读并同意以上注销规则')
  await app.tap('同意注销')
  await app.see('确认注销')
  const send = () => app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  // Nothing copied has a notice of its own; one space too many or one comma too few already counts
  // as copied wrongly.
  for (const [copied, answer] of [
    ['', '请先抄写确认注销的相关信息'],
    [`${statement} `, '请正确抄写确认注销的相关信息'],
    [statement.replace('，', ''), '请正确抄写确认注销的相关信息'],
  ] as const) {
    await app.type(statement, copied)
    send()
    await app.see(answer)
  }
  // None of the three wrong attempts may have reached the server.
  expect(app.received('/openapi/user/cancelUser')).toEqual([])
  await app.type(statement, statement)
  // The answer gets lost here, yet the outcome below is the same: the member is signed out and the
  // server holds no session.
  if (answer === 'unheard') app.spoil('/openapi/user/cancelUser', { broken: answer })
  send()
  await app.see('注销成功')
  if (answer === 'unheard') await app.tap('确定')
  await app.see('密码登录')
  expect(app.globalData).toMatchObject(nobody)
  expect(app.operator.shop.sessions.size).toBe(0)
})

test('whoever signs in over another member finds their own name, not the former one', async () => {
  const app = await openApp('/pages/modifyNick/modifyNick', { as: '13805716620' })
  await app.see('更换头像')
  await navigateTo('/pages/loginByAccount/loginByAccount')
  await app.type('账号', '15988123047')
  await app.type('密码', 'hechuan88')
  await app.tap('立即登录')
  await app.see('更换头像')
  // Polled, since the fixed words of the screen may be there before the name is filled in.
  await vi.waitFor(() => expect(app.top().querySelector('input')!.value).toBe('山里的阿禾'))
})
