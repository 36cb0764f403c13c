/*
 * Checks the rules for identity numbers directly, then takes a member through signing with each of
 * the two providers. The signing tests lose answers on purpose and count the requests, because a
 * repeated contract would be a second signing.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'
import { findMistake, toIdCard } from './identity'

// The first unbroken run of digits or x counts, up to 18 characters: the second case has 19 and
// loses its last, the third ends at the dash.
test.each([
  ['33010619900101123X', '33010619900101123X'],
  ['3301061990010112345', '330106199001011234'],
  ['33-0106', '33'],
  ['abc330106', '330106'],
  ['abc', ''],
])('of "%s" the number field keeps "%s"', (typed, kept) => expect(toIdCard(typed)).toBe(kept))

test.each([
  ['3'.repeat(15), undefined],
  ['3'.repeat(16), 'wrongIdCard'],
  ['3'.repeat(18), undefined],
  ['', 'noIdCard'],
])('an identity number "%s" has the mistake %s', (id_card, mistake) =>
  expect(findMistake({ real_name: '林晓梅', id_card, cellphone: '13805716620' }, true)).toBe(mistake),
)

test('a signing that fails can be repeated; its end leads back to the form, also for whoever left meanwhile', async () => {
  // Time can be moved ahead by hand for the polling, yet also runs on by itself, so that ordinary
  // waits still come to an end.
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 20 })
  onTestFinished(() => void vi.useRealTimers())
  const app = await openApp('/pages/vobeiTixian/vobeiTixian', { as: '13805716620' })
  await app.see('确认提现')
  const { navigateTo, layers } = await import('@/kit/stack')
  await navigateTo('/pages/vobeiTixianAgreement/vobeiTixianAgreement')
  await app.type('姓名', '林晓梅')
  await app.type('身份证号', '330106199001011234')
  await app.type('手机号', '13900000009')
  await app.tap('同意并签署')
  await vi.waitFor(() => expect(app.received('/openapi/user/zhicunSignUp')).toHaveLength(1))
  app.spoil('/openapi/user/zhicunSignUpStatus', { broken: 'lost' })
  // Over four times the polling pace of 3000 ms, so that a lost status answer leaves room for
  // later ones.
  await vi.advanceTimersByTimeAsync(12_500)
  await app.see('手机号与实名信息不一致')
  expect(document.querySelector('.van-dialog')).toBeNull() // nothing was said of the lost answer

  await app.type('手机号', '13805716620')
  await app.tap('同意并重新签署')
  await vi.waitFor(() => expect(app.received('/openapi/user/zhicunSignUp')).toHaveLength(2))
  await app.back()
  // The screen opened anew never sent the request itself; it learns from the status that a signing
  // is under way and polls on.
  await navigateTo('/pages/vobeiTixianAgreement/vobeiTixianAgreement')
  await app.see('协议签署中，请稍候')
  await vi.advanceTimersByTimeAsync(9500)
  await app.see('协议签署')
  // The end closes the agreement and uncovers the form already below it, instead of opening a
  // second one.
  expect(layers.filter(({ route }) => route === 'pages/vobeiTixian/vobeiTixian')).toHaveLength(1)
})

test('the other provider gets both photos once, also when its answer gets lost, and a code by SMS', async () => {
  const app = await openApp('/pages/vobeiHuiyonggongSign/vobeiHuiyonggongSign', { as: '13900000002' })
  await app.type('姓名', '巴特尔')
  await app.type('身份证号', '15010219900101123X')
  await app.type('手机号', '13900000002')
  app.top().querySelector<HTMLElement>('.van-checkbox')!.click()
  app.pickPictures(1)
  await app.tap('正面')
  await app.tap('反面')
  // Both photos have to be read in before the form is sent.
  await expect.poll(() => app.top().querySelectorAll('img[src^="data:"]').length).toBe(2)
  app.spoil('/openapi/user/huiYongGongSign', { broken: 'unheard' })
  await app.tap('同意并签署')
  await app.tap('确定') // that the answer got lost: the next step shows what became of it
  await app.type('请输入右侧图形码', '1234')
  await app.tap('获取验证码')
  await expect.poll(() => app.said.length).toBe(1)
  // The code is the six digits before the full-width comma in the message.
  await app.type('请输入验证码', /\d{6}(?=，)/.exec(app.said[0]!)![0])
  await app.tap('签约')
  await app.see('确认提现')
  const [contract, ...others] = app.received('/openapi/user/huiYongGongSign')
  expect(others).toEqual([])
  // `atob` throws on a `data:` prefix, so the photo must have been sent as bare base64.
  expect(atob(contract!.idcard_front!)).toMatch(/^picture/)
})
