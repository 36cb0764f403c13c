import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import type { Operator } from '../../../operator/core'
import { openApp } from '../../../operator/testing/stage'

test.each([
  ['its own page', '13805716620', 'orderDetail', '立即支付', '/openapi/home/doPayAgain'],
  ['a friend', '15988123047', 'repay', '慷慨付款', '/openapi/order/daifuPay'],
])('while nobody knows what became of a payment, no other one is begun: from %s', async (_, as, page, button, path) => {
  const launchMiniProgram = vi.fn(() => Promise.resolve())
  window.phoneShell = { launchMiniProgram }
  const prepare = ({ shop }: Operator) => void (shop.settings.platform_pay_type = '2')
  const app = await openApp('/pages/aboutus/aboutus', { as, prepare })
  const { orders, members } = app.operator.shop
  const order = orders.find(
    ({ buyer, state, pay_type }) => buyer === members[0] && state === 'toPay' && pay_type === 2,
  )!
  await navigateTo(`/pages/${page}/${page}?orderId=${order.order_id}`)
  await app.tap(button)
  await vi.waitFor(() => expect(launchMiniProgram).toHaveBeenCalledOnce())
  for (let question = 0; question < 3; question++) app.spoil('/openapi/home/getOrderPayState', { broken: 'lost' })
  await app.leave()
  await app.tap('确定')
  await app.miss('网络异常')
  await app.tap(button)
  await app.see('网络异常')
  await vi.waitFor(() => expect(document.querySelector('.mask')).toBeNull())
  expect(app.received(path)).toHaveLength(1)
})

test('the news of a payment is there to be read', async () => {
  window.phoneShell = { payWx: () => Promise.resolve() }
  const app = await openApp('/pages/heiKaRecharge/heiKaRecharge', { as: '13900000002' })
  await app.type('请输入想要充值的金额，100起充', '100')
  await app.tap('确认充值')
  await app.see('充值成功')
  expect(document.querySelector('.mask')).toBeNull()
})
