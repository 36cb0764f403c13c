import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const as = '13805716620'
type App = Awaited<ReturnType<typeof openApp>>
const filmAt = (app: App, place: number) =>
  app.top().querySelector<HTMLVideoElement>(`.dianbo-video[style*="top: ${place * 100}%"] video`)!

test('a film keeps its place when it is paused or covered, and loses it when the member swipes on', async () => {
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await vi.waitFor(() => expect(filmAt(app, 0)?.paused).toBe(false))
  const first = filmAt(app, 0)
  first.currentTime = 7
  first.closest('button')!.click()
  await vi.waitFor(() => expect(first.paused).toBe(true))
  await app.tap('作者主页')
  await app.see('作品')
  await app.back()
  await app.see('全部')
  expect(first.currentTime).toBe(7)
  const cells = app.top().querySelector('.cells')!
  Object.defineProperty(cells, 'clientHeight', { value: 800 })
  cells.scrollTop = 800
  cells.dispatchEvent(new Event('scroll'))
  await vi.waitFor(() => expect(filmAt(app, 1).paused).toBe(false))
  expect(first.currentTime).toBe(0)
})

test('a category that came at the second try begins by itself', async () => {
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await vi.waitFor(() => expect(filmAt(app, 0)?.paused).toBe(false))
  app.spoil('/openapi/dianbo/videoList', { code: 1, msg: '稍后再试' })
  await app.tap('茶饮')
  await app.tap('确定')
  await app.tap('重新连接')
  await vi.waitFor(() => expect(filmAt(app, 0)?.paused).toBe(false))
})

test.each([
  ['the feed', 'dianboIndex/dianboIndex'],
  ['one film', 'dianboPersonVideo/dianboPersonVideo?videoId=71000'],
])('a guest who signs in sees their own likes and goes on writing: %s', async (_, page) => {
  const app = await openApp(`/pages/${page}`)
  const like = () => app.top().querySelector('[aria-label="点赞"]')!
  await app.tap('评论')
  await app.type('留下你的精彩评论吧', '学到了')
  expect(like().getAttribute('aria-pressed')).toBe('false')
  await app.tap('发送')
  await app.signIn()
  await vi.waitFor(() => expect(like().getAttribute('aria-pressed')).toBe('true'))
  expect(app.top().querySelector<HTMLInputElement>('.say-row input')!.value).toBe('学到了')
})

test.each([
  ['my own', '小视频', 'moreMyCreateVideo', { id: 70_998, video_id: 0, state: 1 }],
  ['a liked one', '喜欢', 'moreMyLikeVideo', { id: 0, video_id: 70_998, state: 1 }],
])('a video opens by the id that its list gives it: %s', async (_, tab, list, row) => {
  const app = await openApp('/pages/dianboZhuye/dianboZhuye', {
    as,
    prepare({ app: { request }, app: server }) {
      server.request = async (url, ...more) =>
        String(url).includes(list) ? Response.json({ code: 0, result: { videoList: [row] } }) : request(url, ...more)
    },
  })
  await app.tap(tab)
  await vi.waitFor(() => expect(app.top().querySelectorAll('.video-tiles button')).toHaveLength(1))
  app.top().querySelector<HTMLElement>('.video-tiles button')!.click()
  await vi.waitFor(() => expect(app.received('/openapi/dianbo/videoInfo')).toMatchObject([{ video_id: '70998' }]))
})
