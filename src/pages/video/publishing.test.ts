/*
 * Plays a member's way through the video screens and checks both what is shown and which requests
 * reached the operator. The tests open a page with `openApp`, act on visible texts, and then read
 * `received` or the shop's own records. Where timing matters, an answer is held back or lost on
 * purpose, so that a screen or panel can be left before it comes. The publishing tests also share
 * `globalData.film`, which has to be set before the form is used.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { globalData } from '@/App'
import { openApp } from '../../../operator/testing/stage'

const film = { url: 'blob:film', file: new File(['film'], 'film.mp4', { type: 'video/mp4' }) }
/**
 * The query decodes to `blob:film`, which has to equal `film.url` for the form to mean the same
 * film.
 */
const form = '/pages/dianboFabu/dianboFabu?videotempurl=blob%3Afilm'
// Without this the film of one test would still be there for the next, and the test without a
// recorded film relies on finding none.
afterEach(() => (globalData.film = undefined))

test('a film whose publishing lost its answer is shown among one’s own, and goes out under the same id', async () => {
  globalData.film = film
  const app = await openApp(form, { as: '13805716620' })
  await app.type('一次开心奇妙的旅行~', '窗台上的一天')
  await app.tap('居家')
  // The request gets through and only its answer is lost: below, two requests arrive but the shop
  // holds one case.
  app.operator.next('/openapi/dianbo/addVideo', { broken: 'unheard' })
  await app.tap('发布')
  await app.tap('确定')
  await app.see('审核中')
  await app.back()
  await app.tap('发布')
  await app.see('你的视频已提交')
  const ids = app.operator.received
    .filter(({ path }) => path.endsWith('addVideo'))
    .map((call) => call.fields.ali_video_id)
  expect(ids).toHaveLength(2)
  expect(ids[0]).toBe(ids[1])
  // The second try goes out with the film uploaded before: two requests to publish, one upload.
  expect(app.operator.received.filter(({ path }) => path === '/dianbo/dianbo/upload')).toHaveLength(1)
  expect(app.operator.shop.cases).toHaveLength(1)
})

test('a link can’t name a film that the recorder hasn’t handed over', async () => {
  const app = await openApp(form, { as: '13805716620' })
  await app.type('一次开心奇妙的旅行~', '窗台上的一天')
  await app.tap('居家')
  await app.tap('发布')
  await app.see('请先录制视频')
  // The notice alone wouldn't prove that nothing was sent.
  expect(app.operator.received.some(({ path }) => path === '/dianbo/dianbo/upload')).toBe(false)
})

test('who leaves the form while the film waits for its id has given it up', async () => {
  globalData.film = film
  const app = await openApp(form, { as: '13805716620' })
  await app.type('一次开心奇妙的旅行~', '窗台上的一天')
  await app.tap('居家')
  // The upload stays open until `goOn` is called, which leaves time to go back first.
  const goOn = app.hold('/dianbo/dianbo/upload')
  await app.tap('发布')
  await app.back()
  goOn()
  // The film has to reach the shop before the check for `addVideo`; otherwise that check could
  // pass merely because the upload hadn't ended.
  await vi.waitFor(() => expect(app.operator.shop.films.size).toBe(1))
  await app.settle()
  expect(app.received('/openapi/dianbo/addVideo')).toHaveLength(0)
})

test('once the page was refused a camera, each tap opens the phone’s own camera app, whatever became of the last', async () => {
  const getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  // `mediaDevices` is read-only in browsers, so it is defined anew instead of being assigned.
  Object.defineProperty(navigator, 'mediaDevices', { configurable: true, value: { getUserMedia } })
  // The camera app opens through a click on a file input. The mock counts these clicks and yields
  // no file, so the earlier attempts are still pending when the next tap comes.
  const openCamera = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(() => {})
  const app = await openApp('/pages/dianboRecord/dianboRecord', { as: '13805716620' })
  await app.tap('开始拍摄')
  await app.settle()
  // The first tap asked for the camera, was refused and then opened the app, which was call 1; the
  // two direct taps bring the count to 2 and 3.
  for (const times of [2, 3]) {
    app.top().querySelector<HTMLElement>('[aria-label=开始拍摄]')!.click()
    expect(openCamera).toHaveBeenCalledTimes(times) // within the tap: a moment later, an iPhone opens nothing
  }
})

test('likes can be taken back, and comments count at once', async () => {
  const app = await openApp('/pages/dianboPersonVideo/dianboPersonVideo?videoId=70999', { as: '13805716620' })
  // A missing button gives `Number(undefined)`, which is NaN and not above 0, so the first wait
  // goes on until the count is there.
  const count = (label: string) => Number(app.top().querySelector(`[aria-label="${label}"]`)?.textContent)
  await vi.waitFor(() => expect(count('点赞')).toBeGreaterThan(0))
  const [likes, comments] = [count('点赞'), count('评论')]
  await app.tap('点赞')
  // The raised count has to show before the second tap, so that this one takes back a like that
  // has been counted.
  await vi.waitFor(() => expect(count('点赞')).toBe(likes + 1))
  await app.tap('点赞')
  await vi.waitFor(() => expect(count('点赞')).toBe(likes))
  await app.tap('评论')
  await app.type('留下你的精彩评论吧', '学到了')
  await app.tap('发送')
  await app.see('学到了')
  await app.see(`${comments + 1}条评论`)
})

test('a comment whose answer got lost stands there to be seen', async () => {
  const app = await openApp('/pages/dianboPersonVideo/dianboPersonVideo?videoId=70999', { as: '13805716620' })
  await app.tap('评论')
  await app.type('留下你的精彩评论吧', '学到了')
  app.spoil('/openapi/dianbo/doComment', { broken: 'unheard' })
  await app.tap('发送')
  await app.see('网络异常')
  await app.see('学到了')
  expect(app.received('/openapi/dianbo/doComment')).toHaveLength(1)
  // An emptied field shows that the comment counts as sent; a text left there would invite sending
  // it twice.
  await vi.waitFor(() => expect(app.top().querySelector<HTMLInputElement>('.say-row input')!.value).toBe(''))
})

test('a comment whose answer gets lost after its panel has closed is looked up before it is sent again', async () => {
  const app = await openApp('/pages/dianboPersonVideo/dianboPersonVideo?videoId=70998', { as: '13805716620' })
  await app.tap('评论')
  await app.type('留下你的精彩评论吧', '学到了')
  const goOn = app.hold('/openapi/dianbo/doComment', { broken: 'unheard' })
  await app.tap('发送')
  app.top().querySelector<HTMLElement>('.van-popup__close-icon')!.click()
  // The answer is let go only once the panel is gone from the page, which is the case under test.
  await vi.waitFor(() => expect(app.top().querySelector('.say-row')).toBeNull())
  goOn()
  await app.see('网络异常')
  await app.tap('确定')
  await app.settle()
  await app.tap('评论')
  await app.see('学到了')
  // This tap must find the comment among those already stored, so the number of requests stays at
  // 1.
  await app.tap('发送')
  await app.settle()
  expect(app.received('/openapi/dianbo/doComment')).toHaveLength(1)
})

test('a comment whose answer comes after its panel has closed isn’t offered to be sent again', async () => {
  const app = await openApp('/pages/dianboPersonVideo/dianboPersonVideo?videoId=70999', { as: '13805716620' })
  await app.tap('评论')
  await app.type('留下你的精彩评论吧', '学到了')
  const goOn = app.hold('/openapi/dianbo/doComment')
  await app.tap('发送')
  // Looked up at each call, because closing removes the input and the reopened panel has another
  // one.
  const field = () => app.top().querySelector<HTMLInputElement>('.say-row input')
  app.top().querySelector<HTMLElement>('.van-popup__close-icon')!.click()
  await vi.waitFor(() => expect(field()).toBeNull())
  goOn()
  await app.settle()
  await app.tap('评论')
  await app.see('学到了')
  expect(field()!.value).toBe('')
})

test('after a follow the rows are asked for again and stay in their place', async () => {
  const app = await openApp('/pages/dianboGuzhu/dianboGuzhu?currentTab=2', { as: '13805716620' })
  await app.see('新来的小周')
  const row = [...app.top().querySelectorAll('.person-row')].find((one) => one.textContent!.includes('新来的小周'))!
  row.querySelector('button')!.click()
  await app.see('关注成功')
  await vi.waitFor(() => expect(row.querySelector('button')!.textContent).toContain('已关注'))
  // `row` was taken before the follow, so this shows that the same element was updated in place
  // and not replaced by a new one.
  expect(row.isConnected).toBe(true)
})
