/*
 * Plays through the auction screen with a server whose contest runs at a pace set before the page
 * opens. The first three tests cover stakes that fail on their way: 'unheard' is a request that
 * counted though its answer never came, 'lost' one that didn't count. The others cover switching
 * between periods and what happens when the countdown reaches zero. The expected amounts and pages
 * are strings, as the server receives them.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

const member = '13805716620'
const rank = '/openapi/activity/jingpaiUserRank'
const page = '/openapi/activity/jingpaiPage'
const atPace = (contest: string) => ({
  as: member,
  prepare: ({ shop }: { shop: { settings: Record<string, string> } }) => (shop.settings.contest = contest),
})

test('a stake whose answer got lost counts once, and the figures tell of it', async () => {
  const app = await openApp('/pages/auction/auction', atPace('0,600,60'))
  await app.tap('我要出价')
  await app.see('已出价：0(金豆)')
  const input = app.top().querySelector<HTMLInputElement>('.amount-field input')!
  // Typed step by step, by way of an empty field; the stake must be the last value, 25, not one on
  // the way.
  for (const text of ['', '2', '25']) {
    input.value = text
    input.dispatchEvent(new Event('input'))
  }
  app.spoil('/openapi/activity/joinJingpai', { broken: 'unheard' })
  await app.tap('确认出价')
  await app.see('网络异常')
  await app.tap('确定')
  await app.miss('确认出价')
  await app.tap('我要出价')
  await app.see('已出价：25(金豆)')
  expect(app.received('/openapi/activity/joinJingpai').map(({ amount }) => amount)).toEqual(['25'])
})

test('a stake that got lost is not taken for one that counted, whichever period is in view', async () => {
  const app = await openApp('/pages/auction/auction', atPace('0,600,60'))
  await app.tap('第 11 期')
  await app.see('已有 46 人参与活动')
  await app.tap('我要出价')
  await app.tap('确认出价')
  await app.see('出价成功')
  // The notice has to be gone before the dialog is opened anew.
  await app.miss('出价成功')
  await app.tap('我要出价')
  app.spoil('/openapi/activity/joinJingpai', { broken: 'lost' })
  await app.tap('确认出价')
  await app.tap('确定')
  // Still the 1 from the stake that counted, and the dialog stays open so that the second can be
  // tried again.
  await app.see('已出价：1(金豆)')
  await app.see('确认出价')
})

test('a stake typed while another one was in doubt is still to be made', async () => {
  const app = await openApp('/pages/auction/auction', atPace('0,600,60'))
  await app.tap('我要出价')
  app.spoil('/openapi/activity/joinJingpai', { broken: 'unheard' })
  // With the figures lost as well, the app can't tell yet whether the first stake counted.
  app.spoil(page, { broken: 'lost' })
  await app.tap('确认出价')
  await app.see('网络异常')
  await app.settle()
  await app.tap('确定')
  // Raises the amount from 1 to 2 while the stake of 1 is in doubt.
  app.top().querySelector<HTMLElement>('.van-stepper__plus')!.click()
  await app.tap('确认出价') // asks what became of the first one
  await app.see('已出价：1(金豆)')
  await app.tap('确认出价')
  await app.see('出价成功')
  // Two requests for three taps on the button: the tap in between was spent on the question.
  expect(app.received('/openapi/activity/joinJingpai').map(({ amount }) => amount)).toEqual(['1', '2'])
})

test('period, figures and rows change together, with the answer', async () => {
  const app = await openApp('/pages/auction/auction', atPace('0,600,60'))
  await app.see('已有 52 人参与活动')
  app.spoil(page, { broken: 'lost' })
  await app.tap('第 11 期')
  await app.see('网络异常')
  await app.tap('确定')
  // The text runs title and state together, hence '第 12 期当前'.
  const chosen = () => app.top().querySelector('.tab-strip .chosen')!.textContent
  expect(chosen()).toBe('第 12 期当前')
  await app.see('已有 52 人参与活动')

  await app.tap('第 11 期')
  await app.see('已有 46 人参与活动')
  expect(chosen()).toBe('第 11 期已结束')
  await app.tap('查看更多')
  // Page 1 came with the period's own answer, so the ranking path is first asked for page 2, under
  // the period in view.
  await expect.poll(() => app.received(rank)).toEqual([expect.objectContaining({ jingpai_id: '11', page: '2' })])
  await app.tap('查看更多')
  await app.see('到底了')
})

test('at zero the contest moves on by itself; once it has ended nothing more is asked', async () => {
  // Just the date is faked; real timers keep ticking and notice each jump of the clock.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() })
  onTestFinished(() => void vi.useRealTimers())
  const app = await openApp('/pages/auction/auction', atPace('600,600,6000'))
  await app.see('活动未开始')
  // 600 seconds bring the start, another 600 the end.
  vi.setSystemTime(Date.now() + 600_000)
  await app.see('我要出价')
  vi.setSystemTime(Date.now() + 600_000)
  await app.see('活动已结束')
  const asked = app.received(page).length
  // Longer than the poll's pace of one second, so a poll still running would show up as another
  // request.
  await new Promise((resolve) => setTimeout(resolve, 1500))
  expect(app.received(page)).toHaveLength(asked)
})
