/*
 * Plays a merchant's application for a shop, from the choice of a region to the review notice. The
 * faults are a region without districts and lost answers; the last test follows the page stack
 * after a payment.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

test('a shop can be in a city without districts', async () => {
  const app = await openApp('/pages/heiKaApply/heiKaApply?create=1', { as: '13805716620' })
  app.retell('/openapi/address/getAllDistrict', () => ({}))
  await app.tap('所在地区')
  const field = app.top().querySelector<HTMLInputElement>('[placeholder=请选择所在地区]')!
  field.click()
  await app.tap('确定')
  // Two parts joined by one hyphen: the missing district leaves no empty third part behind.
  await vi.waitFor(() => expect(field.value).toBe('北京市-北京市'))
})

test('an application whose answer got lost is in review, not handed in twice', async () => {
  const app = await openApp('/pages/heiKaApply/heiKaApply', { as: '13900000002' })
  app.spoil('/openapi/blackCard/storeInfoSubmit', { broken: 'unheard' })
  // The question about the member's state fails as well, so the page can't learn at once that the
  // application arrived. The second tap has to find that out instead of submitting again.
  app.spoil('/openapi/user/userHome', { broken: 'lost' })
  await app.tap('免费试用7天')
  await app.tap('确定')
  await app.tap('免费试用7天')
  await app.see('请等待平台审核')
  expect(app.received('/openapi/blackCard/storeInfoSubmit')).toHaveLength(1)
})

test('whoever goes back from the notice is past the form and its introduction', async () => {
  // Stands in for the phone's payment and succeeds at once.
  window.phoneShell = { payWx: () => Promise.resolve() }
  const app = await openApp('/pages/notice/notice', { as: '13900000002' })
  await app.see('端午')
  await navigateTo('/pages/heiKaApplyIntro/heiKaApplyIntro?rejected=0')
  await app.tap('确认开通')
  await app.tap('365元开通')
  await app.see('请等待平台审核')
  await app.back()
  expect(app.top().dataset.route).toBe('pages/notice/notice')
})
