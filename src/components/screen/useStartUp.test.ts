/*
 * Drives whole screens of the app against a simulated shop to check when a start loads again and
 * when it must leave the member's input alone. Holding back the start-up record opens the gap in
 * which a screen already shows its own data while the session is still being confirmed. Each test
 * changes something in that gap or lets the session end, then looks at the requests sent or at
 * what is left on the screen.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { jump } from '@/common/utils/common'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

const record = '/openapi/home/appIndex'

test('a further screen asks for its own at once, and again if the shop has changed meanwhile', async () => {
  const app = await openApp('/pages/mine/mine', { as: '13805716620' })
  await app.see('我的订单')
  const notices = () => app.received('/openapi/systemMsg/getMsgList').length

  const goOn = app.hold(record)
  await jump('/pages/notice/notice')
  await app.see('端午假期发货安排')
  expect(notices()).toBe(1)
  // The record that arrives has the same content as the known one, so the notices are not asked
  // for again.
  goOn()
  await app.settle()
  expect(notices()).toBe(1)

  await app.back()
  app.operator.shop.modules.push('squads')
  await jump('/pages/notice/notice')
  // One request goes out at once with the known record, and another when the new record turns out
  // to differ: 1 + 2 = 3.
  await vi.waitFor(() => expect(notices()).toBe(3))
  await app.see('端午假期发货安排')
})

test('a name typed before the start-up record is refused is there after the login', async () => {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  const refuse = app.hold(record, { code: 107 })
  await navigateTo('/pages/modifyNick/modifyNick')
  await app.type('请输入昵称', '小梅')
  refuse()
  await app.signIn()
  await app.see('更换头像')
  await app.settle()
  expect(app.top().querySelector('input')!.value).toBe('小梅')
})

test('an address changed before the start-up record tells of a new feature stays changed', async () => {
  const app = await openApp('/pages/addressList/addressList', { as: '13805716620' })
  const edit = await app.see('编辑')
  // Changed after the first start, so that the held record differs from the known one and would
  // cause a second load.
  app.operator.shop.modules.push('squads')
  const goOn = app.hold(record)
  edit.click()
  const street = () => [...app.top().querySelectorAll('textarea')].at(-1)
  await vi.waitFor(() => expect(street()?.value).toContain('文三路'))
  street()!.value = '江南大道 8 号'
  // Setting a value by script fires no event, so the form hears of the new street through this
  // one.
  street()!.dispatchEvent(new Event('input'))
  goOn()
  await app.settle()
  expect(street()!.value).toBe('江南大道 8 号')
})

test('a chosen picture outlasts a session that ran out, as typed words do', async () => {
  const app = await openApp('/pages/heiKaApply/heiKaApply?create=1', { as: '13900000002' })
  onTestFinished(() => void vi.restoreAllMocks())
  app.pickPictures(1)
  await app.see('店铺LOGO')
  const pictures = () => app.top().querySelectorAll('.picture-slot img[src*=uploads]').length
  app.top().querySelector<HTMLElement>('.picture-slot button')!.click()
  await vi.waitFor(() => expect(pictures()).toBe(1))
  app.operator.shop.sessions.clear() // run out
  await app.tap('《开店协议》')
  await app.see('商家保证活动真实有效') // guests may read it
  // Going back has to wait until the session is really dropped; otherwise the form would return
  // with the old one still in place.
  await vi.waitFor(() => expect(app.globalData.userSid).toBe(''))
  await app.back()
  await app.signIn('13900000002')
  await app.see('详细地址')
  expect(pictures()).toBe(1)
})
