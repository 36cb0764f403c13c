/*
 * Runs guarded actions through refused, lost and late answers and checks how many requests went
 * out and which page or message the member ends with. The claim test calls `useSafeAction`
 * directly over a stubbed `fetch`; the others tap through pages of the staged app. Faults and held
 * answers have to be set up before the tap they are meant for.
 */
import { createApp } from 'vue'
import { expect, test, vi } from 'vitest'
import { screenKey, type Screen } from '@/kit/screen'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'
import { useSafeAction } from './useSafeAction'

const exchange = '/openapi/goods/exchangeOrder'

test.each([
  ['refused', { code: 1, msg: '积分不足' }, true, 'kamiDetail'],
  ['lost', { broken: 'unheard' }, true, 'kamiOrderList'],
  ['never sent', { broken: 'lost' }, false, 'kamiDetail'],
] as const)('an exchange whose answer is %s', async (_, fault, isOnline, page) => {
  const app = await openApp('/pages/kamiDetail/kamiDetail?goodsId=301', { as: '13805716620' })
  // Decides whether a missing answer may have counted: offline, the guard treats the request as
  // never sent and the form stays.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
  app.spoil(exchange, fault)
  await app.tap('立即兑换')
  await app.tap('确定')
  await app.see('msg' in fault ? fault.msg : '网络异常')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe(`pages/${page}/${page}`))
  expect([location.hash.includes(page), app.received(exchange).length]).toEqual([true, 1])
})

test('a claim whose answer got lost waits until its row is known, whatever becomes of other rows', async () => {
  const sent: string[] = []
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    const id = new URLSearchParams(body as string).get('id')!
    sent.push(id)
    if (id === 'lost') throw new TypeError('no answer')
    return Response.json({ code: 1, msg: '' })
  })
  let isKnown = false
  const claim = createApp({})
    .provide(screenKey, {} as Screen)
    .runWithContext(() =>
      useSafeAction((safe, id: string) => safe.P('/claim', { id }), {
        renew: (known) => isKnown && known(),
        keyOf: (id) => id,
      }),
    )
  // The first claim throws and leaves its row in doubt. 'refused' gets code 1, which is an answer,
  // so it goes out unhindered. The second 'lost' finds the doubt and only calls `renew`, which
  // reports nothing while `isKnown` is false.
  for (const id of ['lost', 'refused', 'lost']) await claim(id)
  expect(sent).toEqual(['lost', 'refused'])
  isKnown = true
  for (const id of ['lost', 'lost']) await claim(id) // the first one only asks
  expect(sent).toEqual(['lost', 'refused', 'lost'])
})

test('the page that shows what became of it stands there once, though the member came from there', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  const app = await openApp('/pages/heiKaHexiaoyuan/heiKaHexiaoyuan', { as: '13900000002' })
  await app.tap('添加核销员')
  await app.type('请输入核销员手机号', '15988123047')
  app.spoil('/openapi/blackCard/addExpander', { broken: 'unheard' })
  await app.tap('确认添加')
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('山里的阿禾')
  // One step back has to reach the mall: if the list stood in the stack twice, its older copy
  // would show here.
  await app.back()
  expect(app.top().dataset.route).toBe('pages/mall/mall')
})

test('goods added on purpose, after a slow first time that nobody was told of: the tap that is held back says why', async () => {
  const add = '/openapi/cart/add'
  const app = await openApp('/pages/cart/cart', { as: '13805716620' })
  const addHoney = async () => {
    await navigateTo('/pages/goods/goods?goodsId=149')
    await app.see('商品评价')
    await app.tap('加入购物车')
    await app.see('数量')
    // Until the panel is drawn the query gives null and the click throws, so `waitFor` tries
    // again; it stops at the first click that works.
    await vi.waitFor(() => app.top().querySelector<HTMLElement>('.purchase-panel .button')!.click())
  }
  const arrive = app.hold(add)
  await addHoney()
  await vi.waitFor(() => expect(app.received(add)).toHaveLength(1))
  await app.back() // closes the panel
  await app.back()
  await navigateTo('/pages/goods/goods?goodsId=113')
  await app.see('立即购买')
  // The answer to goods 149 comes in only now, with its page closed and goods 113 in view.
  arrive()
  await app.settle()
  await app.back()

  await addHoney()
  await app.tap('确定')
  expect(app.received(add)).toHaveLength(1)
  await app.back()
  await addHoney()
  await vi.waitFor(() => expect(app.received(add)).toHaveLength(2))
})

test('a sale in doubt is over with the answer of its own page, though another list there fails', async () => {
  const path = '/openapi/zhengquan/sale'
  const app = await openApp('/pages/aboutus/aboutus', { as: '13805716620' })
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  const lists = ['saleList', 'mySaleList', 'saleList']
  // Each entry spoils one answer, so `saleList` stands twice. The three messages are confirmed one
  // by one below.
  for (const list of lists) app.spoil(`/openapi/zhengquan/${list}`, { code: 1, msg: '系统繁忙' })
  await navigateTo('/pages/positiveCoupon/positiveCoupon')
  await app.tap('确定')
  const sell = async () => {
    await app.tap('卖正券')
    await app.tap('确认售卖')
  }
  const read = async (news: string) => {
    await app.see(news)
    await app.tap('确定')
  }
  app.spoil(path, { broken: 'lost' })
  await sell()
  await read('网络异常')
  await read('系统繁忙')
  await app.tap('买负券')
  await read('系统繁忙')
  // Were the sale still in doubt, this tap would only look it up again and '已上架' would never
  // appear.
  await sell()
  await app.see('已上架')
})
