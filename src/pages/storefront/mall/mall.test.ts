/*
 * Checks the home page's top tabs and what stands below them, for guests and members. Most cases
 * are about timing or refusal: answers are held, spoiled or prepared in advance, and the page must
 * keep the chosen tab and its content in step. `askedFor` tells which tabs were requested and
 * `getChosen` which one is marked.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

const path = '/openapi/home/index'
type App = Awaited<ReturnType<typeof openApp>>
const askedFor = (app: App) => app.received(path).map(({ index_id }) => index_id)
const getChosen = (app: App) => app.top().querySelector('.tab-strip .chosen')?.textContent?.trim()

test('a guest sees the shop window as the operator put it together', async () => {
  const app = await openApp('/pages/mall/mall', {
    prepare: ({ shop }) => shop.modules.push('agencies', 'challenges'),
  })
  for (const text of ['粮油米面', '公告', '新人尝鲜', '搜索商品', '扫一扫']) await app.see(text)
  expect(getChosen(app)).toBe('推荐')
  expect(askedFor(app)).toEqual([''])
  // What only members have is not asked for: the refusal would lead a guest to the login.
  const received = app.operator.received.map((call) => call.path)
  expect(received.filter((path) => /getUnRead|regionPartner|getAppVer/.test(path))).toEqual([])
})

test('only the newest tab fills the page, however late the others answer', async () => {
  const app = await openApp('/pages/mall/mall', { prepare: ({ shop }) => (shop.settings.bare = '1') })
  await app.see('新人尝鲜')
  // Both tabs are asked for before either answer arrives. After the release `settle` gives the
  // older answer its chance to overwrite the newer one, which is why the same text is looked for
  // twice.
  const goOn = app.hold(path)
  await app.tap('粮油生鲜')
  await app.tap('美妆个护')
  await app.see('换季护肤')
  goOn()
  await app.settle()
  await app.see('换季护肤')
  expect(getChosen(app)).toBe('美妆个护')
  await app.miss('公告') // stands below the first tab alone

  app.spoil(path, { code: 1, msg: '请稍后再试' })
  await app.tap('推荐')
  await app.see('请稍后再试')
  await app.tap('确定')
  // A refused change leaves the former tab marked, together with its content.
  expect(getChosen(app)).toBe('美妆个护')
  await app.see('换季护肤')

  await app.tap('居家生活') // where the operator has left out whatever can be left out
  await app.see('即将上新')
})

test('back on the home tab its content stays while the new record is on its way', async () => {
  const app = await openApp('/pages/mall/mall', { as: '13805716620' })
  await app.see('新人尝鲜')
  await app.tap('茶饮滋补')
  await app.see('春茶专场')
  await navigateTo('/pages/notice/notice')
  // Held before going back, so that the renewal can not finish while the old content is checked.
  const goOn = app.hold(path)
  await app.back()
  expect(app.top().textContent).toContain('春茶专场')
  // The empty id is the start, the first 3 the tap on the tab, and the second 3 the return to the
  // page. The check after it proves that the content stays even once the new request is out.
  await vi.waitFor(() => expect(askedFor(app)).toEqual(['', '3', '3']))
  expect(app.top().textContent).toContain('春茶专场')
  goOn()
  expect(getChosen(app)).toBe('茶饮滋补')
})

test('an invitation that can not be accepted any more closes and says why', async () => {
  const prepare = ({ shop, next }: App['operator']) => {
    shop.modules.push('challenges')
    next('/openapi/regionPartner/doAgree', { code: 1, msg: '挑战已结束' })
  }
  const app = await openApp('/pages/mall/mall', { as: '13805716620', prepare })
  await app.tap('同意挑战')
  await app.see('挑战已结束')
  await app.tap('确定')
  await app.miss('向你发起代理区域挑战邀请')
})

test('a failed start says so and recovers', async () => {
  // The refusal is set for the next answer to this path, so the start fails and the reconnection
  // gets the usual record.
  const app = await openApp('/pages/mall/mall', { prepare: ({ next }) => next(path, { code: 1, msg: '正在整理货架' }) })
  await app.see('正在整理货架')
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('新人尝鲜')
})

test('a link to a tab changes the home page, from wherever it is followed', async () => {
  const app = await openApp('/pages/mall/mall', { prepare: ({ shop }) => (shop.settings.areas = '1') })
  await app.tap('家族')
  await app.miss('新人尝鲜') // the family centre alone stands there
  await app.tap('居家生活')
  await app.see('富氢生活')
  app.top().querySelector<HTMLElement>('.layout-0 button')!.click()
  await app.see('春茶专场')
  expect(getChosen(app)).toBe('茶饮滋补')

  const { jumpByType } = await import('@/common/utils/common')
  await navigateTo('/pages/goodsCate/goodsCate')
  await jumpByType({ link_type: 25, link_value: 4 })
  // The link changes the tab of the home page but does not open it: the category page stays on
  // top, and the new tab shows when the home page is visited.
  expect(app.top().dataset.route).toBe('pages/goodsCate/goodsCate')
  await navigateTo('/pages/mall/mall')
  await app.see('换季护肤')

  app.spoil(path, { code: 1, msg: '请稍后再试' })
  await jumpByType({ link_type: 25, link_value: 2 })
  await app.tap('确定')
  expect(getChosen(app)).toBe('美妆个护')
  // After a refused link neither the mark nor a sign of renewal may be left behind on the page.
  expect(app.top().querySelector('.renewing')).toBeNull()
})
