/*
 * Takes the exchange form through three failures: a refusal or an offline tap leaves the member at
 * the form, an answer lost while online puts the order list in its place.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const exchange = '/openapi/goods/exchangeOrder'

test.each([
  ['refused', { code: 1, msg: '积分不足' }, true, 'kamiDetail'],
  ['lost', { broken: 'unheard' }, true, 'kamiOrderList'],
  ['never sent', { broken: 'lost' }, false, 'kamiDetail'],
] as const)('an exchange whose answer is %s', async (_, fault, isOnline, page) => {
  const app = await openApp('/pages/kamiDetail/kamiDetail?goodsId=301', { as: '13805716620' })
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
  app.spoil(exchange, fault)
  await app.tap('立即兑换')
  await app.tap('确定')
  // Only the refusal has a text of its own; faults without `msg` show the network message.
  await app.see('msg' in fault ? fault.msg : '网络异常')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe(`pages/${page}/${page}`))
  expect([location.hash.includes(page), app.received(exchange).length]).toEqual([true, 1])
})
