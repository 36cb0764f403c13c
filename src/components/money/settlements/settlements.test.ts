/*
 * Checks the lists of awards by state and the searches over them, by what the screen shows and by
 * the requests that reached the test server. The lists share one table-driven case; the searches
 * need a submitted form before anything is asked.
 */
import { expect, test } from 'vitest'
import { addAward, type AwardList } from '../../../../operator/awards'
import { openApp } from '../../../../operator/testing/stage'

const lists: [screen: string, path: string, list: AwardList, shown: string][] = [
  ['vomiOrder', '/openapi/user1/miliAwardList', 'mili', '￥37.00'],
  ['voxinOrder', '/openapi/user1/voxinAwardList', 'voxin', '￥37.00'],
  ['vodouOrder', '/openapi/user/jifenAwardBill', 'jifen', '积分奖励：37'],
  ['vojinOrderList', '/openapi/user/goldFrozenBill', 'gold', '奖励金豆：37'],
]

test.each(lists)('%s shows the awards of a state', async (screen, path, list, shown) => {
  const app = await openApp(`/pages/${screen}/${screen}`, {
    as: '13600000001',
    prepare: ({ shop }) => {
      // The third member is the one signed in and earns the award; the first one is the buyer.
      const [buyer, , member] = shop.members
      const goods = shop.goods[0]!
      addAward(member!, { list, amount: 37, remark: '好友奖励', order_id: '240618', buyer: buyer!, goods })
    },
  })
  await app.see(shown)
  await app.see('240618')
  await app.tap('已结算')
  await app.see('暂无相关数据~')
  // One request for each state, both at page 1: the tab change starts its own list rather than
  // going on with the former.
  expect(app.received(path).map(({ state, page }) => [state, page])).toEqual([
    ['0', '1'],
    ['1', '1'],
  ])
})

test('a search asks when it is confirmed, goes on at its bottom and ends at a short page', async () => {
  const path = '/openapi/search/miliList'
  const app = await openApp('/pages/vomiOrderSearch/vomiOrderSearch', { as: '13900000002' })
  const search = async (text: string) => {
    await app.type('手机号或昵称搜索', text)
    app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  }
  await app.see('请输入手机号或昵称搜索')
  // Opening the screen alone must not search.
  expect(app.received(path)).toEqual([])
  // An empty key is a search too, and its second page keeps that key.
  await search('')
  await app.see('佣金类型')
  app.scrollDown()
  await expect.poll(() => app.received(path).map(({ key, page }) => [key, page])).toContainEqual(['', '2'])
  await search('周若彤')
  await app.see('没有更多了')
  await app.miss('山里的阿禾')
  await search('nobody')
  await app.see('暂无相关内容')
})

test('searches under the common address name their list', async () => {
  const app = await openApp('/pages/vobeiOrderSearch/vobeiOrderSearch', { as: '13805716620' })
  await app.see('请输入手机号或昵称搜索')
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  // This search names its list in `type`, which has to go along with the key.
  await expect
    .poll(() => app.received('/openapi/search/commissionList')[0])
    .toMatchObject({ type: '15', key: '', page: '1' })
})
