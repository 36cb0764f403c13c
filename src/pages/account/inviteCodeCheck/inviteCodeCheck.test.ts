/*
 * Submits a referral code on two pages, with requests that go through or are spoiled, and checks
 * what the member then sees. The binding test also counts the requests and reads the app's global
 * data.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

test.each(['heard', 'unheard'] as const)(
  'a member binds a referrer once and is back where they were: %s',
  async (answer) => {
    const app = await openApp('/pages/pingtai/pingtai', { as: '13600000001' })
    // This page lies below the form; seeing its words again at the end shows that the form has
    // closed.
    await app.see('用户协议')
    await navigateTo('/pages/inviteCodeCheck/inviteCodeCheck?isCanBack=1')
    await app.tap('确认绑定')
    await app.see('请填写介绍人的推荐码')
    await app.tap('确定')
    expect(app.received('/openapi/home/setRecommendUser')).toEqual([])

    await app.type('请填写介绍人的推荐码', 'HC8620')
    if (answer === 'unheard') app.spoil('/openapi/home/setRecommendUser', { broken: answer })
    const form = app.top().querySelector('form')!
    // Both submits come in the same turn, before an answer can be in, yet only one request may
    // result.
    for (let tap = 0; tap < 2; tap++) form.dispatchEvent(new Event('submit'))
    if (answer === 'unheard') {
      await app.see('网络异常')
      await app.tap('确定')
    }
    await app.see('用户协议')
    expect(app.received('/openapi/home/setRecommendUser')).toHaveLength(1)
    expect(app.globalData.recommend_id).toBe(8620)
  },
)

test('a member who has a referrer already is told of no new one that never arrived', async () => {
  const app = await openApp('/pages/yiwuFuwuCodeCheck/yiwuFuwuCodeCheck', { as: '13900000068' })
  await app.type('请填写推荐码', 'HC8620')
  app.spoil('/openapi/yiwu/setServiceUser', { broken: 'lost' })
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  await app.see('网络异常')
  await app.tap('确定')
  await app.settle()
  // Looks through the whole document, since a message may lie outside the top screen.
  expect(document.body.textContent).not.toContain('验证成功')
})
