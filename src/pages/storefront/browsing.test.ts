/*
 * Checks the lists of the shop, the favourites and the exchange of points against answers that
 * overtake each other and against taps in quick succession. Most cases hold an answer back, let
 * the member go on, release it and then wait for the app to settle, so that a wrong late effect
 * has had its chance to show.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const phone = '13805716620'
const search = async (app: Awaited<ReturnType<typeof openApp>>, words: string) => {
  await app.type('搜索商品', words)
  // The form is submitted by its event, so no button or key is needed.
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
}
const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

test.each([
  {
    address: 'pages/goodsCate/goodsCate',
    path: '/openapi/category/getSubCategory',
    first: '粮油米面',
    second: '当季鲜果',
    late: '山茶油',
    newest: '草莓',
  },
  {
    address: 'pages/seckillList/seckillList',
    path: '/openapi/activity/flashActList',
    first: '抢购中',
    second: '即将开始',
    late: '立即开抢',
    newest: '即将开抢',
  },
])('$address shows what was tapped last, whichever answer comes last', async (screen) => {
  const app = await openApp(screen.address)
  await app.see(screen.first)
  await app.settle()
  // The first tap's answer is held, so the second one, tapped later, is answered earlier.
  const goOn = app.hold(screen.path)
  await app.tap(screen.first)
  await app.tap(screen.second)
  await app.see(screen.newest)
  goOn()
  await app.settle()
  await app.see(screen.newest)
  // The late rows belong to a tab that is no longer chosen, and must not replace the newer ones.
  await app.miss(screen.late)
})

test('a search sends its words as they were typed, and only the newest one fills the list', async () => {
  const app = await openApp('pages/goodsList1/goodsList1?from=search')
  await app.see('输入你想搜索的商品')
  // The page has opened without words, so it must not search yet.
  expect(app.received('/openapi/search/getList')).toEqual([])
  await search(app, 'A&B=100% 棉+麻')
  await app.see('没有找到相关商品')
  // Unescaped, `&` would end the value, and `+` would arrive as a space.
  expect(app.received('/openapi/search/getList')[0]).toMatchObject({ key: 'A&B=100% 棉+麻', page: '1' })

  const goOn = app.hold('/openapi/search/getList')
  await search(app, '葡萄')
  await search(app, '蜂蜜')
  await app.see('秦岭土蜂蜜')
  goOn()
  await app.settle()
  await app.miss('葡萄')
  app.scrollDown()
  await app.see('到底了')
  const asked = app.received('/openapi/search/getList').filter(({ key }) => key === '蜂蜜')
  // Pages 1 to 3 come once each: the late answer to the other words has neither skipped nor
  // repeated a page.
  expect(asked.map(({ page }) => page)).toEqual(['1', '2', '3'])
})

test('goods that a page has repeated leave no card behind in the next search', async () => {
  const app = await openApp('pages/goodsList1/goodsList1?from=search')
  const { goods } = app.operator.shop
  // The tenth match closes the first page. When a new article pushes the others on by one, it is
  // the eleventh and opens the second page, so the list gets it twice.
  const tenth = goods.filter(({ name }) => name.includes('蜂蜜'))[9]!
  const cards = () => [...app.top().querySelectorAll('.goods-grid button')]
  const repeated = () => cards().filter(({ textContent }) => textContent.includes(tenth.name))

  await app.see('输入你想搜索的商品')
  await search(app, '蜂蜜')
  await expect.poll(repeated).toHaveLength(1)
  goods.unshift({ ...goods.find(({ name }) => name.includes('蜂蜜'))!, id: 9001 }) // all others move on by one
  app.scrollDown()
  await expect.poll(repeated).toHaveLength(2)
  await search(app, '礼盒')
  await app.see('每日坚果 混合果仁 独立小包 礼盒')
  // These goods match the new words as well and must have one card; a second would be left over
  // from the repeated row.
  await expect.poll(repeated).toHaveLength(1)
})

test.each(['a page', 'a removal'])('favourites go on without a gap or a repeated row: %s was first', async (first) => {
  const app = await openApp('pages/collect/collect', { as: phone })
  const getButtons = () => [...app.top().querySelectorAll<HTMLElement>('article .button')].slice(2, 5)
  await expect.poll(getButtons).toHaveLength(3)
  // The same three places as the buttons, read before anything is removed.
  const removed = app.member!.favourites.filter(({ type }) => type === 0).slice(2, 5)
  // The delays make reading and removing overlap. If a row went while the next page was being
  // read, the later rows would move up and one of them would be missed.
  for (const path of ['myCollections', 'delCollections']) app.spoil(`/openapi/user/${path}`, { delay: 30 })
  if (first === 'a page') app.scrollDown()
  for (const button of getButtons()) button.click()
  // Asks for a page while the removals are still under way, whichever came first.
  app.scrollDown()
  await app.see('已取消收藏')
  while (!app.top().textContent.includes('到底了')) {
    app.scrollDown()
    await pause(20)
  }
  const expected = app.operator.shop.goods.filter(({ id }) =>
    app.member!.favourites.some((row) => row.connect_id === id),
  )
  const shown = [...app.top().querySelectorAll('article .two-lines')].map(({ textContent }) => textContent)
  // Both sides are sorted, since the order doesn't matter here: a gap makes the list shorter, a
  // repeated row makes it longer.
  expect(shown.sort()).toEqual(expected.map(({ name }) => name).sort())
  // One call for each row, in the order of the taps.
  expect(app.received('/openapi/user/delCollections').map(({ idStr }) => Number(idStr))).toEqual(
    removed.map(({ id }) => id),
  )
})

test.each([
  ['商品', 0, /\?goodsId=101$/],
  ['秒杀', 1, /\?goodsId=7001&actType=0&actId=7001$/],
  ['拼团', 2, /\?goodsId=8001&actType=1&actId=8001$/],
])('a favourite under %s opens its goods', async (tab, type, address) => {
  // The type serves as the index: 0 gives goods 101, 1 the flash sale 7001, 2 the group buy 8001.
  // For the last two the same id is expected as `goodsId` and as `actId`.
  const connect_id = [101, 7001, 8001][type]!
  const app = await openApp('pages/collect/collect', {
    as: phone,
    prepare: ({ shop }) => (shop.members[0]!.favourites = [{ id: 1, type, connect_id }]),
  })
  await app.tap(tab)
  await app.settle()
  await app.see('取消收藏')
  app.top().querySelector<HTMLElement>('article > button')!.click()
  await app.settle()
  expect(location.hash).toMatch(address)
})

test('points are exchanged once, however often the button is tapped', async () => {
  const app = await openApp('pages/kamiDetail/kamiDetail?goodsId=301', { as: phone })
  const { jifen } = app.member!.balances
  const goOn = app.hold('/openapi/goods/exchangeOrder')
  const button = await app.tap('立即兑换')
  await app.see('你确定使用399积分兑换卡密吗？')
  await app.tap('确定')
  // This tap falls while the exchange is still unanswered, the next one after its success; neither
  // may ask or pay again.
  button.click()
  goOn()
  await app.see('兑换成功')
  button.click()
  await app.settle()
  await app.miss('你确定使用')
  expect(app.received('/openapi/goods/exchangeOrder')).toHaveLength(1)
  expect(app.member!.balances.jifen).toBe(jifen - 399)
})
