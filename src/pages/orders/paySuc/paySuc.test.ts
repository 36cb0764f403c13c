/*
 * Checks the page that follows a payment in two hard cases: its request gets lost, or the member
 * has to sign in before it is answered. In the first the page still confirms the payment and leads
 * to the orders, in the second the coupon and the course still appear.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

const member = '13805716620'

test('a paid order says so, and leads on, when nothing else comes', async () => {
  const app = await openApp('/pages/paySuc/paySuc?orderId=1', {
    as: member,
    prepare: (operator) => operator.next('/openapi/order/paySuccess', { broken: 'lost' }),
  })
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('支付成功')
  await app.see('返回')
  await app.tap('查看订单')
  await app.see('我的订单')
  expect(location.hash).toContain('orderList?ty=1')
})

test('what the order brought with it, after a login that came between', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: member })
  const order = app.operator.shop.orders.find(
    ({ buyer, lines, order_amount }) =>
      buyer === app.member && Number(order_amount) > 100 && lines.some(({ goods_id }) => goods_id === 129),
  )
  const { navigateTo } = await import('@/kit/stack')
  // Without sessions the server no longer knows the member, so the login comes between the page
  // and its answer.
  app.operator.shop.sessions.clear()
  await navigateTo(`/pages/paySuc/paySuc?orderId=${order!.order_id}`)
  await app.signIn(member)
  await app.see('恭喜获得1张优惠券')
  await app.see('三分钟学会盖碗泡茶')
  await app.tap('返回')
  await app.miss('支付成功')
})
