/*
 * Covers what earns and spends activity points: the daily check-in with its calendar, rewards for
 * sharing, and the exchange into another currency. Most tests lose or refuse an answer and then
 * compare the screen with what the server received. Some fake the date or a method, which is
 * undone after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { setStored } from '@/kit/storage'
import type { Operator } from '../../../operator/core'
import { openApp } from '../../../operator/testing/stage'

const member = '13805716620'
afterEach(() => vi.useRealTimers().restoreAllMocks())

// Columns count from 1 for Sunday. February 2028 begins on a Tuesday, hence 3, and has 29 days as
// a leap year.
test.each([
  ['2026-02-14', '1', 28], // begins on a Sunday
  ['2026-08-14', '7', 31], // begins on a Saturday
  ['2028-02-14', '3', 29],
])('the calendar of %s', async (day, firstColumn, length) => {
  // Noon keeps the date clear of midnight, and timers stay real so that the page can go on
  // working.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${day}T12:00:00`) })
  const app = await openApp('/pages/signin/signin', { as: member })
  await app.see('立即签到')
  const days = [...app.top().querySelectorAll<HTMLElement>('.day')]
  expect([days[0]!.style.gridColumnStart, days.length]).toEqual([firstColumn, length])
  // A day counts as marked when it holds an image.
  const marked = () => [...app.top().querySelectorAll('.day:has(img)')].map((one) => one.textContent.trim())
  expect(marked()).toEqual(['1', '2', '4', '5', '6', '9', '10', '11'])

  await app.tap('立即签到')
  await app.see('签到成功，获得 5 活跃度')
  await app.tap('确定')
  await app.see('今日已签到')
  await expect.poll(() => marked().at(-1)).toBe('14')
})

test('who has never checked in sees an unmarked month', async () => {
  // Set before the page opens, so that its very first question for the log is answered with
  // nothing.
  const prepare = ({ next }: Operator) => next('/openapi/user/qiandaoLog', { broken: 'empty' })
  const app = await openApp('/pages/signin/signin', { as: member, prepare })
  await app.see('立即签到')
  expect(app.top().querySelector('.day:has(img)')).toBeNull()
})

test('a check-in whose answer got lost stands in the calendar', async () => {
  const app = await openApp('/pages/signin/signin', { as: member })
  await app.see('立即签到')
  const countMarks = () => app.top().querySelectorAll('.day:has(img)').length
  const before = countMarks()
  app.spoil('/openapi/user/qiaodao', { broken: 'unheard' })
  await app.tap('立即签到')
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('今日已签到')
  // Exactly one more mark: the lost check-in was found, not repeated.
  expect(countMarks()).toBe(before + 1)
})

test('a share from this phone is rewarded once; refused points stay quiet, refused gold says why', async () => {
  const app = await openApp('/pages/signin/signin', { as: member })
  await app.see('立即签到')
  // The phone knows 86 as a share of its own, which the `shareid` in the address then matches.
  setStored('sharekeys', [86])
  app.spoil('/openapi/user/addActiveNum', { code: 1, msg: '今天的活跃度已经领完了' })
  app.spoil('/openapi/user/addGoldNum', { code: 1, msg: '今天的金豆已经领完了' })
  // The differing `visit` makes each address a new one, so the article is opened afresh.
  const visit = (time: string) => navigateTo(`/pages/article/article?artId=31&shareid=86&visit=${time}`)
  await visit('first')
  await app.tap('今天的金豆已经领完了')
  await app.tap('确定')
  await visit('second')
  await app.see('点击添加评论')
  await app.miss('领完了')
  // One request over two visits: a refusal uses up the share as well.
  expect(app.received('/openapi/user/addActiveNum')).toHaveLength(1)
})

test('what a shared goods page earns is called by its name', async () => {
  const app = await openApp('/pages/signin/signin', { as: member })
  await app.see('立即签到')
  setStored('sharekeys', [87])
  await navigateTo('/pages/goods/goods?goodsId=149&shareid=87')
  await app.see('恭喜你获得 5 活跃度')
})

test('points go into the first currency on offer, and a lost answer is looked up before anything more is sent', async () => {
  const path = '/openapi/user/activeNumExchange'
  const app = await openApp('/pages/activeExchange/activeExchange', { as: member })
  await app.see('您的活跃度：268')
  await app.type('请输入要兑换的积分或金豆数', '3')
  app.spoil(path, { broken: 'unheard' })
  // The lookup fails as well, so the exchange stays in doubt and the typed amount stays in its
  // field.
  app.spoil('/openapi/user/activeNumExchangeInfo', { broken: 'lost' })
  await app.tap('确认')
  await app.see('网络异常')
  await app.settle()
  await app.tap('确定')
  const typed = () => app.top().querySelector('input')!.value
  expect(typed()).toBe('3')
  const later = Date.now() + 11 * 60_000 // an open form doesn't forget
  vi.spyOn(Date, 'now').mockReturnValue(later)
  await app.tap('确认')
  // 268 less 30 for an amount of 3: the exchange took place once. The field is emptied now that
  // this is known.
  await app.see('您的活跃度：238')
  expect(typed()).toBe('')
  expect(app.received(path)).toEqual([expect.objectContaining({ amount: '3', type: '0' })])
})

test('a guest who shares an article is led to the login, for gold is to be had', async () => {
  window.phoneShell = { isInstalled: async () => true, shareWx: async () => undefined }
  const app = await openApp('/pages/article/article?artId=31')
  await app.see('点击添加评论')
  // The share button is found by its label, as it may show no text.
  app.top().querySelector<HTMLElement>('[aria-label=分享]')!.click()
  await app.see('免密登录')
  // The points are asked for even without a login; it is the gold that calls for one.
  expect(app.received('/openapi/user/addActiveNum')).toHaveLength(1)
})
