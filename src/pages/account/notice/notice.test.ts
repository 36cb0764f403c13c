/*
 * Uses the notice lists to check what screens share: how a start fails and recovers, and how a
 * list loads page after page. Answers are spoiled, held or refused, and the log of received
 * requests shows what was asked again and what was not.
 */
import { expect, test, vi } from 'vitest'
import { jump } from '@/common/utils/common'
import { openApp } from '../../../../operator/testing/stage'

const list = '/openapi/systemMsg/getMsgList'
/**
 * Takes the whole options object of openApp, not just its prepare function; whatever it holds wins
 * over the member given here.
 */
const open = (prepare?: Parameters<typeof openApp>[1]) =>
  openApp('/pages/notice/notice', { as: '13805716620', ...prepare })

test('a failed start shows why, and recovers', async () => {
  const app = await open({ prepare: (operator) => operator.next(list, { code: 1, msg: '系统维护中' }) })
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('端午假期发货安排')
  // Two requests: the refused one, and the one that reconnecting sends.
  expect(app.received(list)).toHaveLength(2)
})

test('an error page counts as no answer', async () => {
  const app = await open({ prepare: (operator) => operator.next(list, { broken: 'page' }) })
  await app.see('网络异常，请检查网络连接是否正常')
  await app.tap('确定')
  await app.see('网络连接失败，请检查你的网络')
})

test('so does an answer that the screen cannot read', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: '13805716620' })
  app.spoil('/openapi/home/orderDetail', { broken: 'empty' })
  // Keeps the expected error out of the test output; restored once the screen offers to reconnect.
  const log = vi.spyOn(console, 'error').mockReturnValue()
  await jump('/pages/orderDetail/orderDetail?orderId=1')
  await app.see('重新连接')
  log.mockRestore()
})

test('a start-up record full of gaps is enough to begin with', async () => {
  const gaps = { module_list: null, lang: null, app_config: null, kf_list: null, user_id: null }
  const app = await openApp('/pages/agreementForUser/agreementForUser', {
    prepare: ({ shop }) => void Object.assign(shop.settings, gaps),
  })
  await app.see('注册成为会员')
  // Gaps become empty lists, 0 or an empty text, so code that reads these fields needs no check
  // for null.
  expect(app.globalData).toMatchObject({ module_list: [], kf_list: [], user_id: 0, userSid: '' })
})

test('rows that came while the list was covered are followed by the next ones', async () => {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  const goOn = app.hold(list)
  await jump('/pages/notice/notice')
  // The request has to be under way before another screen covers the list, or its rows would not
  // arrive behind that screen.
  await expect.poll(() => app.received(list)).toHaveLength(1)
  app.scrollDown()
  await jump('/pages/aboutus/aboutus')
  goOn()
  await app.settle()
  await app.back()
  // Nobody scrolls after the return, so the list must have asked for its next pages by itself.
  await app.see('到底了')
})

test('pages to the end, asks again for a page that failed, and keeps its rows meanwhile', async () => {
  const app = await open()
  await app.see('端午假期发货安排')
  const rows = () => app.top().querySelectorAll('article').length
  // Page 2 fails. The ten rows of page 1 stay, and the retry asks for page 2 again, not page 3,
  // which gives the order 1, 2, 2, 3, 4 and 23 rows in the end.
  app.spoil(list, { code: 1 })
  app.scrollDown()
  await app.see('加载失败，点击重试')
  expect(rows()).toBe(10)
  await app.tap('加载失败，点击重试')
  await app.see('到底了')
  expect(rows()).toBe(23)
  expect(app.received(list).map(({ page }) => page)).toEqual(['1', '2', '2', '3', '4'])
})

test("a short page doesn't end a list, an empty one does", async () => {
  const app = await openApp('/pages/importantNotice/importantNotice', { as: '13805716620' })
  await app.see('新版会员等级上线')
  app.scrollDown()
  await app.see('到底了')
  // Scrolling on at the end of the list must not send a third request.
  app.scrollDown()
  expect(app.received('/openapi/user/getNoticeList').map(({ page }) => page)).toEqual(['1', '2'])
})
