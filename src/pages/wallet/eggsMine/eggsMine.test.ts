/*
 * Checks the daily eggs for watched videos and what members see who can't get any. `show` puts a
 * video player into `window.phoneShell` for one test and removes it afterwards, since the other
 * test needs a phone without one.
 */
import { expect, onTestFinished, test } from 'vitest'
import { book } from '../../../../operator/book'
import { openApp } from '../../../../operator/testing/stage'

const address = '/pages/eggsMine/eggsMine'
const reward = '/openapi/user/lookAfterVideo'

function show(showRewardedVideo: () => Promise<boolean>) {
  window.phoneShell = { showRewardedVideo }
  onTestFinished(() => void delete window.phoneShell)
}

test('a video brings an egg once it was watched to its end, until none is left for today', async () => {
  let isEnded = false
  // Reads `isEnded` at each call, so the same player first reports a video broken off and later
  // one watched to its end.
  show(() => Promise.resolve(isEnded))
  const app = await openApp(address, {
    as: '15988123047',
    prepare: ({ shop }) => {
      // Four rewards booked beforehand leave one of the five for today.
      for (let seen = 0; seen < 4; seen++) book(shop.members[1]!, 'egg', 1, '观看视频奖励')
    },
  })
  await app.see('(4/5)')
  await app.tap('去领取')
  await app.see('视频观看完毕，才能拿到奖励哦~')
  expect(app.received(reward)).toEqual([])
  isEnded = true
  await app.tap('去领取')
  await app.tap('确定')
  await app.see('(5/5)')
  await app.tap('去领取')
  await app.see('今天领取次数已用完，明天再来哦~')
  // Of three taps one led to a request: the first video wasn't finished, and by the third tap the
  // day's five were used up.
  expect(app.received(reward)).toHaveLength(1)
})

test('a phone without videos says so; members without a referrer name one first', async () => {
  const app = await openApp(address, { as: '13805716620' })
  await app.tap('去领取')
  await app.see('视频加载失败，请稍后再试，失败编码：-3')
  const other = await openApp(address, { as: '13600000001' })
  await other.tap('填写推荐码')
  await expect.poll(() => other.top().dataset.route).toBe('pages/inviteCodeCheck/inviteCodeCheck')
})
