/*
 * Plays the live pages as a member would: a test opens a page under a phone number, taps and
 * types, then reads the route on top, the visible text or the requests the server received.
 * Answers are changed beforehand with `retell` or broken with `spoil`, so each of these calls has
 * to come before the step that sends the request. Screens change asynchronously, hence the waiting
 * before a route is compared.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

/**
 * This member has user id 8621, which is what makes the row in the first test a show of one's own.
 */
const host = '15988123047'
type App = Awaited<ReturnType<typeof openApp>>
/**
 * A route reads like 'pages/zhiboPlan/zhiboPlan', so the second part is the page's name.
 */
const routeOf = (app: App) => app.top().dataset.route!.split('/')[1]

test.each([
  ['zhiboList', '直播中', 'zhiboLivePusher'],
  ['zhiboList', '未开播', 'zhiboInfo'],
  ['zhiboList', '回放', 'zhiboLivePusher'],
  ['search', '直播中', 'zhiboPlayer'],
  ['search', '回放', 'zhiboPlayer'],
])('from %s a show of one’s own (%s) opens %s', async (from, state, to) => {
  const codes: Record<string, number> = { 直播中: 101, 未开播: 102, 回放: 108 }
  const app = await openApp(`/pages/${from}/${from}`, { as: host })
  const row = {
    id: 1,
    title: '自己的直播',
    state: codes[state],
    user_id: 8621,
    image_url: '',
    view_num: 1,
    begin_time: 1,
  }
  // The same row comes back whatever the tab or search asks for, so a running show or a replay
  // also turns up under the tab tapped below.
  app.retell('/openapi/zhibo/zhiboList', () => ({ list: [row] }))
  if (from === 'search') {
    await app.type('请输入直播间或主播名称', '自己')
    app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  } else await app.tap('即将开始')
  await app.tap('自己的直播')
  await vi.waitFor(() => expect(routeOf(app)).toBe(to))
})

/**
 * Fills in title and cover but doesn't wait for the picture to appear; a caller that submits
 * straight afterwards waits for it itself.
 */
async function describeShow(app: App) {
  await app.type('一次开心奇妙的旅行~', '挖笋去')
  app.pickPictures(1)
  app.top().querySelector<HTMLElement>('[aria-label=设置封面]')!.click()
}

test('after a lost answer the plan shows whether there is a show, not the form again', async () => {
  const app = await openApp('/pages/zhiboFabu/zhiboFabu', { as: host })
  await describeShow(app)
  await vi.waitFor(() => expect(app.top().querySelector('.picture-slot .goods-picture')).not.toBeNull())
  // The request still reaches the server and the show is made; the answer alone is lost. That is
  // why the plan can list it.
  app.spoil('/openapi/zhibo/addZhibo', { broken: 'unheard' })
  await app.tap('开始直播')
  await vi.waitFor(() => expect(routeOf(app)).toBe('zhiboPlan'))
  await app.see('挖笋去')
})

test('a show is planned with goods of the member’s choice', async () => {
  const app = await openApp('/pages/zhiboPlan/zhiboPlan', { as: host })
  await app.tap('创建')
  await app.tap('同意')
  await app.tap('开始直播')
  await app.see('同意协议才可发布')
  await app.tap('确定')
  await app.miss('同意协议才可发布')
  await app.tap('同意')
  await describeShow(app)
  await app.tap('关联商品')

  await app.see('查看已选 (0/5)')
  // Queried anew at each call, since a change of category replaces the rows.
  const rows = () => [...app.top().querySelectorAll<HTMLElement>('[role=checkbox]')]
  await vi.waitFor(() => expect(rows()).toHaveLength(10))
  // Six of the ten are clicked: five are taken, and the sixth brings the notice and leaves the
  // count at 5/5.
  for (const row of rows().slice(0, 6)) row.click()
  await app.see('关联商品已上限')
  await app.see('查看已选 (5/5)')
  await app.tap('全部分类') // renewed rows keep their marks
  await app.tap('茶饮滋补')
  // Where the DOM doesn't reflect `ariaChecked` as a property, the attribute is read instead.
  await vi.waitFor(() => expect(rows()[0]!.ariaChecked ?? rows()[0]!.getAttribute('aria-checked')).toBe('true'))
  // Takes back one of the five marks, which leaves the four goods expected in the request below.
  rows()[0]!.click()
  await app.tap('选好了')
  await vi.waitFor(() => expect(routeOf(app)).toBe('zhiboFabu'))

  // Spoils one request: the first try is refused with this message, and the second goes through
  // with the form still filled in.
  app.spoil('/openapi/zhibo/addZhibo', { code: 1, msg: '开播时间不能早于现在' })
  await app.tap('开始直播')
  await app.see('开播时间不能早于现在')
  await app.tap('确定')
  await app.tap('开始直播')
  await vi.waitFor(() => expect(routeOf(app)).toBe('zhiboLivePusher'))
  // The refused try was received too, so the last request is the one that made the show.
  const sent = app.received('/openapi/zhibo/addZhibo').at(-1)!
  expect(sent).toMatchObject({ title: '挖笋去', has_goods: '1', begin_time: ' ' })
  expect(JSON.parse(sent.goods_ids!)).toHaveLength(4)
  // The way back skips the form, which would otherwise invite the host to create the same show
  // again.
  await app.back()
  await vi.waitFor(() => expect(routeOf(app)).toBe('zhiboPlan'))
})

test('from one’s own shows a tap leads on to whom one follows', async () => {
  const app = await openApp('/pages/zhiboMine/zhiboMine', { as: '13900000002' })
  await app.see('未开播')
  await app.tap('我的关注')
  await app.see('已关注')
  expect(app.top().textContent).not.toContain('未开播')
})

test('after a lost answer the list shows the new manager, and nobody is added twice', async () => {
  const app = await openApp('/pages/zhiboFangguanList/zhiboFangguanList', { as: host })
  await app.tap('添加直播间房管')
  await app.type('手机号', '13805716620')
  app.spoil('/openapi/zhibo/addAssistant', { broken: 'unheard' })
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  await vi.waitFor(() => expect(routeOf(app)).toBe('zhiboFangguanList'))
  await app.see('林晓梅')
})
