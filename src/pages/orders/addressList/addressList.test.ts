/*
 * Uses one list of addresses in two ways: opened from the checkout, a tap chooses an address and
 * returns; opened by itself, a tap does nothing. The choice travels through
 * `globalData.selAddrId`, which must stay empty otherwise.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

const phone = '13805716620'
type App = Awaited<ReturnType<typeof openApp>>
const arrive = (app: App, route: string) =>
  vi.waitFor(() => expect(app.top().dataset.route).toBe(`pages/${route}/${route}`))

test('the checkout takes the address that is chosen; editing one chooses nothing', async () => {
  const app = await openApp('/pages/confirmOrder/confirmOrder?goodsId=[101]&skuId=[10100]&amount=[1]', { as: phone })
  await app.tap('文三路 478 号')
  await arrive(app, 'addressList')
  await app.tap('编辑')
  await arrive(app, 'addressDetail')
  expect(app.globalData.selAddrId).toBe('')
  await app.back()
  await app.tap('中山东路 88 号')
  await arrive(app, 'confirmOrder')
  await app.see('浙江省丽水市龙泉市剑池街道中山东路 88 号')
  // The length of the array is compared too: postage is asked for once, for the second address.
  expect(app.received('/openapi/home/getPostage')).toMatchObject([{ addrId: String(app.member!.addresses[1]!.id) }])
})

test('in plain mode a tap on an address leads nowhere', async () => {
  const app = await openApp('/pages/addressList/addressList', { as: phone })
  await app.tap('中山东路 88 号')
  // Pending work has to end first, or a late navigation would go unnoticed.
  await app.settle()
  await arrive(app, 'addressList')
  expect(app.globalData.selAddrId).toBe('')
})
