/*
 * Opens the delivery page of an order and checks which address, if any, is asked for the parcel's
 * steps, and what the page shows then. The table feeds the page through its query, while the
 * operator's order takes the same type and id. The second test comes in by way of the order list
 * and swaps the answer for one without steps.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

const home = '/openapi/home/orderExpressInfo'

// Delivery id 80 doesn't settle it alone: with order type 3 nothing is asked, with type 2 the home
// address is asked as for a carrier.
test.each([
  ['a carrier', 0, { order_type: 3 }, '', home, '顺丰速运', '派件员：陈师傅'],
  ['a pick-up', 0, { order_type: 3 }, '1', '/openapi/cloudWarehouse/orderExpressInfo', '顺丰速运', '派件员：陈师傅'],
  ['a courier of the same city', 0, { order_type: 4 }, '', home, '配送员：周师傅', '达达配送员送货途中'],
  ['the merchant', 80, { order_type: 3 }, '', undefined, '配送方式：商家自送', '商家自送，请留意商家电话。'],
  ['the merchant, otherwise', 80, { order_type: 2 }, '', home, '顺丰速运', '派件员：陈师傅'],
])('%s', async (_, deliveryId, details, isTihuo, path, head, step) => {
  const orderId = '2406180002'
  const query = new URLSearchParams({
    orderId,
    expressNumber: 'SF1',
    orderType: String(details.order_type),
    deliveryId: String(deliveryId),
    isTihuo,
  })
  const app = await openApp(`/pages/orderExpressInfo/orderExpressInfo?${query}`, {
    as: '13805716620',
    prepare: ({ shop }) => {
      // An order that is still to be received takes over the id in the query, so that both name
      // the same one.
      const order = shop.orders.find(({ state, buyer }) => state === 'toReceive' && buyer === shop.members[0])
      Object.assign(order!, details, { order_id: orderId })
    },
  })
  await app.see(head)
  await app.see(step)
  const asked = app.operator.received.filter(({ path }) => path.endsWith('orderExpressInfo'))
  // A row without a path expects an empty list: the page has to tell of the merchant's own
  // delivery without asking.
  expect(asked.map(({ path }) => path)).toEqual(path ? [path] : [])
})

test('a parcel that nobody has scanned yet has its number and no steps', async () => {
  const app = await openApp('/pages/orderList/orderList?ty=2', { as: '13805716620' })
  await app.see('待收货')
  app.retell(home, () => ({ logisticsName: '顺丰速运', logisticsNumber: 'SF1', logisticsDetails: null }))
  const { order_id } = app.operator.shop.orders.find(
    ({ buyer, state }) => buyer === app.member && state === 'toReceive',
  )!
  await navigateTo(`/pages/orderExpressInfo/orderExpressInfo?orderId=${order_id}&expressNumber=SF1&orderType=3`)
  await app.see('暂无物流信息')
  await app.see('SF1')
})
