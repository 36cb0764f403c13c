/*
 * Runs two tables of cases against the goods page, opened for a signed-in member. The first
 * changes the record of goods 149 and compares the price texts on the page with those in the
 * purchase panel. The second varies the page's query, follows a purchase to the checkout, and
 * compares the requests that the operator received and the checkout's address. Both reach the
 * panel through `openPanel`, which returns only once the panel's text is there to read.
 */
import { expect, test, vi } from 'vitest'
import type { Feature } from '@/common/utils/common'
import type { Goods } from '../../../../operator/catalogue'
import { openApp } from '../../../../operator/testing/stage'

const member = '13805716620'
type App = Awaited<ReturnType<typeof openApp>>

async function openPanel(app: App, button: string) {
  await app.tap(button)
  await app.see('数量')
}
/** The texts at a place, without the gaps between their pieces. */
const read = (app: App, place: string) =>
  [...app.top().querySelectorAll(place)].map(({ textContent }) => textContent.replace(/\s/g, '')).join(' ')

const points = '￥73.80+90积分'
// A space in an expected text marks the border between two matched elements, because `read` strips
// the gaps inside each one. Page and panel can differ for the same record: with `gold: 12` on type
// 1 the page adds 4.10佣金 and the panel leaves it out.
test.each<[Partial<Goods>, page: string, panel: string]>([
  [{ goods_type: 0 }, '￥82.00原价￥106.60', '￥82.00'],
  [{ goods_type: 0, jifen: 90 }, `${points}原价￥82.00`, `${points} 原价￥82.00`],
  [{ goods_type: 1, gold: 12 }, '￥82.00+12金豆+4.10佣金原价￥106.60', '￥82.00+12金豆'],
  [
    { goods_type: 2, fuquan: 5, gold: 12, experiencePrice: '48.30', payAgainSalePrice: '62.10' },
    '￥82.00+5负券+12金豆+4.10佣金原价￥106.60 新人价￥48.30',
    '￥82.00+5负券+12金豆+4.10佣金 新人价￥57.40复购价￥73.80',
  ],
  [
    { goods_type: 2, fuquan: 5, payAgainSalePrice: '62.10' },
    '￥82.00+5负券+4.10佣金原价￥106.60 复购价￥62.10',
    '￥82.00+5负券+4.10佣金 复购价￥73.80',
  ],
  [{ goods_type: 3, mili: 30 }, '￥82.00+30米粒+4.10佣金原价￥106.60', '￥82.00+30米粒'],
  [{ goods_type: 4 }, '￥82.00+4.10佣金原价￥106.60', '￥82.00+4.10佣金'],
  [{ goods_type: 5, voxin: 8 }, '￥82.00+8禾心+4.10佣金原价￥106.60', '￥82.00+8禾心'],
  [{ goods_type: 6 }, '￥82.00+4.10佣金原价￥106.60', '￥82.00+4.10佣金'],
])('the price of %o', async (kind, page, panel) => {
  // Clears the optional amounts that goods 149 may bring along, so that a row shows just what it
  // names. `kind` is assigned after `none` and wins: `{ goods_type: 0, jifen: 90 }` ends with 90
  // points and no gold.
  const none = { jifen: 0, gold: 0, fuquan: 0, mili: 0, voxin: 0, experiencePrice: '', payAgainSalePrice: '' }
  const app = await openApp('/pages/goods/goods?goodsId=149', {
    as: member,
    prepare: ({ shop }) =>
      void Object.assign(
        shop.goods.find(({ id }) => id === 149)!,
        none,
        kind,
      ),
  })
  await openPanel(app, '立即购买')
  // Matches come in document order, whatever the order of the selectors. The sales count is
  // matched too and is cut out, as it is no part of the price.
  expect(read(app, '.goods-info .price-row, .goods-info .tag').replace('713人已购买', '')).toBe(page)
  expect(read(app, '.purchase-panel header :is(.price, .note)')).toBe(panel)
})

const honey = 'goodsId=149&skuId=14900&amount=1'
/**
 * The rows with `actId=8001` name no goods in their query, so goods 104 and its sku must come from
 * the activity's answer.
 */
const tea = 'goodsId=104&skuId=10400&amount=1'
const [buy, snapUp, start, join] = ['立即购买', '立即抢购', '立即开团', '我要参团']

/** How the page was opened, what it asks for, the quote that a purchase begins with, and what the checkout gets. */
test.each<[query: string, button: string, asks: string, quotes: string, buys: string, modules?: Feature[]]>([
  [
    'goodsId=149',
    buy,
    'home/goods_detail?goodsId=149',
    `home/showQuickBuy?${honey}&topicId=0&act_id=0&act_type=0`,
    `${honey}&topicId=0`,
  ],
  [
    'goodsId=149&topicId=4',
    buy,
    'home/goods_detail?goodsId=149',
    `home/showQuickBuy?${honey}&topicId=4&act_id=0&act_type=0`,
    `${honey}&topicId=4`,
  ],
  [
    'goodsId=149&zhiboId=77',
    buy,
    'home/goods_detail?goodsId=149&zhiboId=77',
    `home/showQuickBuy?${honey}&topicId=0&act_id=0&act_type=0&zhiboId=77`,
    `${honey}&topicId=0&zhiboId=77`,
  ],
  [
    'goodsId=149&isTihuo=1',
    buy,
    'cloudWarehouse/goods_detail?goodsId=149',
    `cloudWarehouse/showQuickBuy?${honey}&topicId=0&act_id=0&act_type=0`,
    `${honey}&topicId=0&isTihuo=1`,
  ],
  [
    'goodsId=104&actId=7003&actType=0',
    snapUp,
    'activity/actInfo?goodsId=104&act_id=7003&goods_id=104',
    `home/showQuickBuy?${tea}&topicId=0&act_id=7003&act_type=0`,
    `${tea}&actId=7003&actType=0&topicId=0`,
  ],
  [
    'actId=8001&actType=1',
    start,
    'activity/groupBuyActInfo?act_id=8001',
    `home/showQuickBuy?${tea}&topicId=0&act_id=8001&act_type=1`,
    `${tea}&actId=8001&actType=1&topicId=0`,
  ],
  [
    'actId=8001&actType=1&groupType=1&groupBuyId=800103',
    join,
    'activity/groupBuyActInfo?act_id=8001',
    `home/showQuickBuy?${tea}&topicId=0&act_id=8001&act_type=1`,
    `${tea}&actId=8001&actType=1&groupBuyId=800103&topicId=0`,
  ],
  [
    'goodsId=149',
    buy,
    'home/goods_detail?goodsId=149',
    `yiwu/showQuickBuy?${honey}&topicId=0&act_id=0&act_type=0`,
    `${honey}&topicId=0`,
    ['barter'],
  ],
])('bought from goods?%s with "%s"', async (query, button, asks, quotes, buys, modules = []) => {
  const prepare = ({ shop }: App['operator']) => void shop.modules.push(...modules)
  const app = await openApp(`/pages/goods/goods?${query}`, { as: member, prepare })
  await openPanel(app, button)
  app.top().querySelector<HTMLElement>('.purchase-panel .button')!.click()
  // The address is read below, so the checkout has to be on top first.
  await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/confirmOrder/confirmOrder'))

  const everyCall = ['alias', 'v', 'env', 'userSid', 'sid']
  const calls = app.operator.received.map(({ path, fields }) => {
    // Empty values are dropped, yet `topicId=0` stays in the expected texts: fields arrive as
    // strings, and '0' is truthy.
    const own = Object.entries(fields).filter(([name, value]) => value && !everyCall.includes(name))
    return `${path.replace('/openapi/', '')}?${own.map((pair) => pair.join('=')).join('&')}`
  })
  // Other calls may be among those received, and the order of these two is not checked. The order
  // of fields within a call does count, as each call is compared as one string.
  expect(calls).toEqual(expect.arrayContaining([asks, quotes]))
  // The lookahead leaves the next `&` in place, so that two empty values in a row both go.
  expect(location.hash.split('?')[1]!.replace(/&\w+=(?=&|$)/g, '')).toBe(buys) // without empty values
})
