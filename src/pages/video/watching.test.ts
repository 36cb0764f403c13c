/*
 * Checks how films play, pause and recover in the feed, and how likes, comments and lists keep to
 * the right film. The tests find a film by its place, move with `swipeTo`, and use `breakOff` to
 * make a video element fail until it is loaded again. Server answers are lost, refused or
 * rewritten for single calls, and the requests received then show what the screen made of it.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const as = '13805716620'
type App = Awaited<ReturnType<typeof openApp>>
/**
 * Cells are found by their inline offset: place 1 is the one at `top: 100%`. Before the feed is
 * drawn this gives null in spite of the `!`, hence the `?.` in the first waits.
 */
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
  // Neither the pause nor the covering screen has set the film back from 7 seconds.
  expect(first.currentTime).toBe(7)
  swipeTo(app, 1)
  await vi.waitFor(() => expect(filmAt(app, 1).paused).toBe(false))
  expect(first.currentTime).toBe(0)
})

/**
 * The height is fixed at 800 so that place 1 means a `scrollTop` of exactly 800. `configurable`
 * allows a second swipe in the same test, and the event is sent by hand so that the screen hears
 * of the move.
 */
function swipeTo(app: App, place: number) {
  const cells = app.top().querySelector('.cells')!
  Object.defineProperty(cells, 'clientHeight', { value: 800, configurable: true })
  cells.scrollTop = 800 * place
  cells.dispatchEvent(new Event('scroll'))
}

/** Until it is loaded anew: so browsers have it. */
function breakOff(film: HTMLVideoElement) {
  // Bound before `play` is replaced below; otherwise the new one would call itself without end.
  const play = film.play.bind(film)
  let isBroken = true
  Object.defineProperty(film, 'error', { get: () => (isBroken ? { code: 4 } : null) })
  film.load = () => void (isBroken = false)
  film.play = () => (isBroken ? Promise.reject(new DOMException('', 'NotSupportedError')) : play())
}

test('a film that broke off while it loaded ahead begins when the member comes to it', async () => {
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await vi.waitFor(() => expect(filmAt(app, 0)?.paused).toBe(false))
  const next = filmAt(app, 1)
  // Broken before the swipe, the film can play only if the screen calls `load` before it tries
  // `play` again.
  breakOff(next)
  swipeTo(app, 1)
  await vi.waitFor(() => expect(next.paused).toBe(false))
})

test('a film that breaks off in view goes on once the phone is online', async () => {
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await vi.waitFor(() => expect(filmAt(app, 0)?.paused).toBe(false))
  const film = filmAt(app, 0)
  breakOff(film)
  film.pause()
  // The screen has to have noticed the stop before the phone comes online, or the event would find
  // nothing to resume.
  await vi.waitFor(() => expect(film.closest('button')!.getAttribute('aria-label')).toBe('播放'))
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(film.paused).toBe(false))
})

test('who signs in while writing goes on under the same film, though newer ones have come', async () => {
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await app.tap('评论')
  await app.type('留下你的精彩评论吧', '学到了')
  app.spoil('/openapi/dianbo/doComment', { code: 107 })
  await app.tap('发送')
  // The next list begins with a new film, so the one being written about, 71000, moves from place
  // 0 to place 1. A screen that held on to the place would send the comment to 72000.
  app.retell<{ videoList: object[] }>('/openapi/dianbo/videoList', ({ videoList }) => ({
    videoList: [{ ...videoList[0], id: 72_000, title: '新片' }, ...videoList],
  }))
  await app.signIn()
  await app.see('新片')
  await app.tap('发送')
  // The refused attempt may be among the requests too, so the last one is what counts.
  await vi.waitFor(() =>
    expect(app.received('/openapi/dianbo/doComment').at(-1)).toMatchObject({ video_id: '71000', comment: '学到了' }),
  )
})

test('a comment whose answer got lost stays in doubt while another film’s is looked up', async () => {
  const path = '/openapi/dianbo/doComment'
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await app.see('评论')
  const cells = () => [...app.top().querySelectorAll('.cell')]
  // Each cell has its own comment button, so the click goes to the one at the given place.
  const open = (place: number) => cells()[place]!.querySelector<HTMLElement>('[aria-label=评论]')!.click()
  async function close() {
    app.top().querySelector<HTMLElement>('.van-popup__close-icon')!.click()
    await vi.waitFor(() => expect(app.top().querySelector('.say-row')).toBeNull())
  }
  open(0)
  await app.type('留下你的精彩评论吧', '学到了')
  const goOn = app.hold(path, { broken: 'unheard' })
  await app.tap('发送')
  await close()
  // The first film's answer is lost after its panel has closed, so whether that comment arrived is
  // still open when the second film gets its own.
  goOn()
  await app.tap('确定')
  swipeTo(app, 1)
  open(1)
  await app.type('留下你的精彩评论吧', '真香')
  app.spoil(path, { broken: 'unheard' })
  await app.tap('发送')
  await app.tap('确定')
  await app.settle()
  await close()
  swipeTo(app, 0)
  open(0)
  await app.tap('发送')
  await app.settle()
  // The last tap on the first film led to a lookup and not to a third request, although the second
  // film's comment was cleared up in between.
  expect(app.received(path).map(({ comment }) => comment)).toEqual(['学到了', '真香'])
})

test('a category that came at the second try begins by itself', async () => {
  const app = await openApp('/pages/dianboIndex/dianboIndex', { as })
  await vi.waitFor(() => expect(filmAt(app, 0)?.paused).toBe(false))
  app.spoil('/openapi/dianbo/videoList', { code: 1, msg: '稍后再试' })
  await app.tap('茶饮')
  await app.tap('确定')
  await app.tap('重新连接')
  // Place 0 now belongs to the new category, and nobody has tapped its film.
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
  // The same button changes from false to true without a tap, so the likes were asked for again
  // after signing in.
  await vi.waitFor(() => expect(like().getAttribute('aria-pressed')).toBe('true'))
  expect(app.top().querySelector<HTMLInputElement>('.say-row input')!.value).toBe('学到了')
})

// The video's id stands in `id` in one list and in `video_id` in the other, with 0 in the
// remaining field; both rows have to open 70998.
test.each([
  ['my own', '小视频', 'moreMyCreateVideo', { id: 70_998, video_id: 0, state: 1 }],
  ['a liked one', '喜欢', 'moreMyLikeVideo', { id: 0, video_id: 70_998, state: 1 }],
])('a video opens by the id that its list gives it: %s', async (_, tab, list, row) => {
  const app = await openApp('/pages/dianboZhuye/dianboZhuye', {
    as,
    prepare({ app: { request }, app: server }) {
      // Only addresses that contain the list's name get the single row. All others go to the
      // `request` taken out beforehand, so the replacement doesn't call itself.
      server.request = async (url, ...more) =>
        String(url).includes(list) ? Response.json({ code: 0, result: { videoList: [row] } }) : request(url, ...more)
    },
  })
  await app.tap(tab)
  await vi.waitFor(() => expect(app.top().querySelectorAll('.video-tiles button')).toHaveLength(1))
  app.top().querySelector<HTMLElement>('.video-tiles button')!.click()
  await vi.waitFor(() => expect(app.received('/openapi/dianbo/videoInfo')).toMatchObject([{ video_id: '70998' }]))
})
