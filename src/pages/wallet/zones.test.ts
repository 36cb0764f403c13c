/*
 * Covers the shop's goods zones and two things members do there: becoming a distributor and
 * exchanging points for coupons. The zone test runs once per table row, while the other two follow
 * a single member through the screens and compare the shop's records with what is shown.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const zones: [screen: string, path: string, price: RegExp][] = [
  ['vobeiGoodsList', '/openapi/goods/mallVobei', /新人价￥\d+/],
  ['shopGoodsList', '/openapi/shop/goodsList', /￥\d+/],
  ['vomiGoodsList', '/openapi/goods/mili', /\+30米粒/],
  ['voxinGoodsList', '/openapi/goods/voxin', /\+8禾心/],
  ['vojinZhuanqu', '/openapi/goods/exchange', /\+12金豆/],
]

test.each(zones)('%s sells in its currency, by category', async (screen, path, price) => {
  const app = await openApp(`/pages/${screen}/${screen}?ty=7`, { as: '13805716620' })
  await app.see('商品专区')
  await expect.poll(() => app.top().textContent).toMatch(price)
  app.top().querySelectorAll<HTMLElement>('[role=tab]')[1]!.click()
  // Opening the screen asks once, with the category from ty=7, and the second tab asks again. Both
  // requests must be in before they are taken apart below.
  await expect.poll(() => app.received(path).length).toBe(2)
  const [first, second] = app.received(path)
  expect(first).toMatchObject({ catId: '7', page: '1' })
  expect(Number(second!.catId)).toBeGreaterThan(0)
  expect(second!.catId).not.toBe('7')
})

test('whoever qualifies becomes a distributor, after agreeing', async () => {
  const app = await openApp('/pages/vobeiGoodsList/vobeiGoodsList', { as: '15988123047' })
  const entry = await app.see('全部').then(() => app.top().querySelector<HTMLElement>('.entry')!)
  entry.click()
  await app.tap('申请成为分销商')
  // The first tap comes before consent and brings just this reminder; the same button works once
  // the box is ticked.
  await app.see('请先阅读并同意协议')
  await app.tap('确定')
  await app.tap('已阅读并同意签署')
  await app.tap('申请成为分销商')
  await app.see('恭喜你成为分销商')
  expect([app.member!.commission_level, app.globalData.commission_level]).toEqual([1, 1])
})

test('a coupon is exchanged once, although the answer got lost', async () => {
  const path = '/openapi/coupon/jifenExchangeCoupon'
  const app = await openApp('/pages/vojinForCoupon/vojinForCoupon', { as: '13805716620' })
  await app.see('兑换需消耗600积分')
  const exchange = (name: string) =>
    [...app.top().querySelectorAll('.coupon')]
      .find((coupon) => coupon.textContent.includes(name))!
      .querySelector('button')!
      .click()
  app.spoil(path, { broken: 'unheard' })
  exchange('居家好物专区券')
  await app.see('已兑换')
  await app.tap('确定')
  expect(app.member!.balances.jifen).toBe(2820)
  exchange('茶饮滋补券')
  await app.see('优惠券兑换成功')
  await app.tap('确定')
  // The second mark may appear late, hence the poll; without a match the length is undefined and
  // polling goes on.
  await expect.poll(() => app.top().textContent.match(/已兑换/g)?.length).toBe(2)
  // Two requests for two coupons: the lost answer did not lead to a repeat.
  expect(app.received(path)).toHaveLength(2)
})
