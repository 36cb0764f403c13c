/*
 * Checks which rows the service centre offers, given the shop's features and the `is_service_user`
 * in the query. A feature alone is not enough for the customer rows and the packets: with
 * `is_service_user=0` just the orders remain.
 */
import { expect, test } from 'vitest'
import type { Feature } from '@/common/utils/common'
import { openApp } from '../../../../operator/testing/stage'

const orders = ['代客下单订单', '自己安置订单', '代客安置订单']
const customers = ['代客注册', '客户安置']

test.each<[Feature[], string, string[]]>([
  [['customerOrders', 'placementCodes', 'servicePackets'], '?is_service_user=1', [...orders, ...customers, '服务红包']],
  [['customerOrders', 'placementCodes', 'servicePackets'], '?is_service_user=0', orders],
  [['customerOrders', 'servicePackets'], '', ['代客下单订单']],
  [['placementCodes'], '?is_service_user=1', ['自己安置订单', '代客安置订单', ...customers]],
  [['vodou'], '', []],
])('with the features %s and %s it offers %s', async (modules, query, rows) => {
  const app = await openApp(`/pages/serviceCenter/serviceCenter${query}`, {
    as: '13805716620',
    prepare: ({ shop }) => (shop.modules = modules),
  })
  // Where no row is expected, the text for an empty page is what to wait for.
  await app.see(rows[0] ?? '暂无数据')
  // The whole list is compared, so an extra row or another order fails too.
  expect([...app.top().querySelectorAll('.van-cell')].map((row) => row.textContent.trim())).toEqual(rows)
})
