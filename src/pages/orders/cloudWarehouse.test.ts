/*
 * Visits the cloud market and a member's own cloud stock, which open the same goods in different
 * ways. `isTihuo` in the address marks a pick-up from the stock, so the tests look for it or for
 * its absence.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const as = '13805716620'
const goodsList = '/openapi/cloudWarehouse/goodsList'

test('only the newest category fills the market, and its goods open as plain goods', async () => {
  const app = await openApp('/pages/cloudMarket/cloudMarket', { as })
  await app.see('云雾绿茶')
  const goOn = app.hold(goodsList)
  await app.tap('当季鲜果')
  await app.tap('全部')
  goOn()
  await app.settle()
  // Returning to the first category asks again; the answer for category 3 is outdated by then.
  expect(app.received(goodsList).map(({ catId }) => catId)).toEqual(['0', '3', '0'])
  await app.tap('云雾绿茶')
  await app.see('立即购买')
  expect(location.hash).not.toContain('isTihuo')
})

test('goods are picked up from the stock, as many as there are', async () => {
  const app = await openApp('/pages/cloudMine/cloudMine', { as })
  await app.see('12件库存')
  await app.tap('提到本地')
  await app.tap('立即购买')
  await app.see('云仓库存：12')
  expect(location.hash).toContain('isTihuo=1')
})

test('whoever comes back from a pick-up sees the stock as it is now', async () => {
  const app = await openApp('/pages/cloudMine/cloudMine', { as })
  await app.see('12件库存')
  await app.tap('提到本地')
  await app.see('立即购买')
  // Drops the first entry from the next list, as if the goods had been picked up meanwhile.
  app.retell<{ list: object[] }>('/openapi/cloudWarehouse/cloudGoodsList', ({ list }) => ({ list: list.slice(1) }))
  await app.back()
  await app.miss('12件库存')
})
