/*
 * Plays both sides of a payment by a friend: the member shares a link from one app, and a second
 * app opens that very link as the friend. The phone's shell is replaced, so sharing records the
 * address and paying settles the first payment at the operator.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('a friend pays what the member asked for', async () => {
  const shared: string[] = []
  window.phoneShell = {
    shareWx: async ({ href }) => void shared.push(href),
    // `app` is bound further down; this runs when the friend pays, and by then it is there.
    payWx: async () => app.operator.shop.payments[0]!.paid(),
  }
  const asking = await openApp('/pages/orderList/orderList', { as: '13805716620' })
  await asking.see('￥216.00')
  const order = asking.operator.shop.orders.find(({ order_amount }) => order_amount === '216.00')!
  const { navigateTo } = await import('@/kit/stack')
  await navigateTo(`/pages/repayList/repayList?orderId=${order.order_id}`)
  await asking.see('代付金额')
  await asking.tap('发起')
  await vi.waitFor(() => expect(shared).toHaveLength(1))
  const link = decodeURIComponent(new URL(shared[0]!).searchParams.get('h5path')!)
  expect(link).toBe(`pages/repay/repay?orderId=${order.order_id}`)

  const app = await openApp(`/${link}`, {
    as: '15988123047',
    // The second app has its own shop, so the order is copied into it, at the front, where
    // `orders[0]` finds it below.
    prepare: ({ shop }) => void shop.orders.unshift({ ...order, buyer: shop.members[0]! }),
  })
  await app.see('林晓梅')
  // Two taps must lead to a single payment request.
  await app.tapTwice('慷慨付款')
  await app.see('已帮付')
  expect(app.received('/openapi/order/daifuPay')).toHaveLength(1)
  expect(app.operator.shop.orders[0]!.state).toBe('toDeliver')
})
