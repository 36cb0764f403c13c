/*
 * Checks how a course page plays its chapters, what it locks, and how it changes after a purchase.
 * No film is really played: `play` is replaced, media events are dispatched by hand, and the `src`
 * of the video tells which chapter is chosen. The purchase is made directly in the staged shop,
 * behind the page's back.
 */
import { nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { createOrder, markPaid, toLine } from '../../../../operator/orderBook'
import { openApp } from '../../../../operator/testing/stage'
import { encodeFileName } from '../useCourse'

/**
 * Shared by all tests here and not reset between them, so a test that plays a film must not be put
 * before the one that expects a single call.
 */
const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
/**
 * Null as long as the video has no `src` attribute.
 */
const source = (app: Awaited<ReturnType<typeof openApp>>) => app.top().querySelector('video')!.getAttribute('src')

// Blanks and Chinese characters get encoded, what is encoded already isn't encoded twice, and the
// slash in a query stays as it is.
test.each([
  ['https://v.example/kc/第 1 课.mp4', 'https://v.example/kc/%E7%AC%AC%201%20%E8%AF%BE.mp4'],
  ['https://v.example/kc/a%20b.mp4', 'https://v.example/kc/a%20b.mp4'],
  ['https://v.example/kc/1.mp4?auth_key=17/0-ab', 'https://v.example/kc/1.mp4?auth_key=17/0-ab'],
])('a chapter can be played under %s', (url, playable) => expect(encodeFileName(url)).toBe(playable))

test('a guest watches what is free; the rest must be bought', async () => {
  const app = await openApp('/pages/courseDetail/courseDetail?video_id=698')
  await app.tap('播放')
  expect(source(app)).toContain('chapter=6980')
  await app.tap('目录')
  await app.tap('第 3 课')
  await app.see('请先购买商品')
  expect(play).toHaveBeenCalledOnce()
  // The locked chapter has neither replaced the free one nor started anything.
  expect(source(app)).toContain('chapter=6980')
  await app.tap('购买商品看课程')
  await app.see('密码登录')
})

test('the cover comes back over a paused film, not over one whose time line is moved', async () => {
  const app = await openApp('/pages/courseDetail/courseDetail?video_id=698')
  await app.tap('播放')
  const tell = (event: string) => app.top().querySelector('video')!.dispatchEvent(new Event(event))
  tell('play')
  await app.miss('播放')
  tell('pause')
  await app.see('播放')
  tell('seeking')
  await app.miss('播放')
  tell('play')
  // Lets the playing state be rendered before the pause follows.
  await nextTick()
  tell('pause')
  await app.see('播放')
})

test('back from a paid checkout the course is no longer sold, and its chapters open', async () => {
  const app = await openApp('/pages/courseDetail/courseDetail?video_id=693', { as: '15988123047' })
  await app.tap('目录')
  await app.tap('第 2 课')
  expect(source(app)).toBeNull() // nothing to be had for free here
  await app.tap('购买商品看课程')
  await app.see('库存量：')
  // Leaving and coming back is what makes the page learn of the order.
  await navigateTo('/pages/aboutus/aboutus')
  const { shop } = app.operator
  markPaid(createOrder(shop, app.member!, { lines: [toLine(shop.goods.find(({ id }) => id === 166)!)] }))
  await app.back()
  await app.see('已购买')
  await app.miss('库存量：')
  await app.tap('第 2 课')
  await expect.poll(() => source(app)).toContain('chapter=6931')
})
