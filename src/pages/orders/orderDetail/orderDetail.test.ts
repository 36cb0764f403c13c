/*
 * Follows a single order through its detail screen: cancelling, receiving, paying and refunding.
 * openOrder puts the order into the shop before the app opens on it, and the tests then compare
 * the screen with the operator's own order object and the requests it received. Several tests
 * depend on that object being live: they read its state after an action, or change it to see what
 * the screen makes of it.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { createCatalogue } from '../../../../operator/catalogue'
import { createOrder, toLine, type Order } from '../../../../operator/orderBook'
import { openApp } from '../../../../operator/testing/stage'

const lin = '13805716620'

/**
 * `actType` here is just the one in the page's query; the order's own comes in through `details`.
 * A test of a group order has to give both.
 */
async function openOrder(details: Partial<Order>, { page = 'orderDetail', actType = '' } = {}) {
  let order!: Order
  const order_id = '2406180001'
  const app = await openApp(`/pages/${page}/${page}?orderId=${order_id}&actType=${actType}`, {
    as: lin,
    prepare: ({ shop }) => {
      shop.settings.platform_pay_type = '2'
      // `details` comes last, so a test can replace any default, the lines included.
      order = createOrder(shop, shop.members[0]!, { order_id, lines: [toLine(shop.goods[0]!)], ...details })
    },
  })
  // The actType of each detail request so far, in order. Two entries mean that the screen loaded
  // the order and then loaded it again.
  const asked = () => app.received('/openapi/home/orderDetail').map(({ actType }) => actType)
  return { app, order, asked }
}

test('a cancelled group order opens again as a group order', async () => {
  const { app, order, asked } = await openOrder({ actType: 9 }, { actType: '9' })
  await app.tap('取消订单')
  await app.see('订单已取消')
  await app.tap('确定')
  await app.miss('取消订单')
  expect(order.state).toBe('cancelled')
  // The reload after cancelling must carry the 9 too, not only the first load.
  await expect.poll(asked).toEqual(['9', '9'])
})

test('an order that was cancelled, although the answer got lost, says so', async () => {
  const { app } = await openOrder({})
  app.spoil('/openapi/home/confirmCancel', { broken: 'unheard' })
  await app.tap('取消订单')
  await app.see('网络异常')
  await app.tap('确定')
  await app.miss('取消订单')
  await app.see('已取消')
})

test('postage that the server does not tell of is left out', async () => {
  const { app, order } = await openOrder({})
  await app.see('运费')
  // Changed after the first load, so the row has to vanish when the member returns to the screen.
  order.postage = null as never
  await app.leave()
  await app.miss('运费')
  expect(app.top().textContent).not.toContain('undefined')
})

test('receipt is confirmed once, after a question', async () => {
  const { app, order, asked } = await openOrder({ state: 'toReceive', actType: 8 }, { actType: '8' })
  await app.tapTwice('确认收货')
  await app.see('您是否确定收货？')
  // The taps have only raised the question; nothing has changed on the server yet.
  expect(order.state).toBe('toReceive')
  await app.tap('确定')
  await app.see('评价')
  expect(app.received('/openapi/home/confirmTakeDelivery')).toHaveLength(1)
  expect(asked()).toEqual(['8', '8'])
})

// The same payment leads to a different screen depending on the page it was started from.
test.each([
  ['orderDetail', 'pages/orderDetail/orderDetail'],
  ['serviceDaikeOrderDetail', 'pages/orderList/orderList'],
])('%s: an order that the balance pays counts as paid and leads on', async (page, landing) => {
  const { app, order } = await openOrder({ acPayAmount: '128.00' }, { page })
  await app.tap('立即支付')
  await app.see('待发货')
  await app.miss('立即支付')
  expect(order.state).toBe('toDeliver')
  expect(app.top().dataset.route).toBe(landing)
})

test('a refund of one line waits for its pictures and says which one failed', async () => {
  // Two lines of the same goods that differ only in id, so the request's gid tells which one was
  // refunded: the second button must send 7, not 101.
  const lines = [101, 7].map((id) => ({ ...toLine(createCatalogue()[0]!), id }))
  const { app, order } = await openOrder({ state: 'toDeliver', lines })
  await app.see('待发货')
  const buttons = [...app.top().querySelectorAll('button')].filter((button) => button.textContent.includes('单品退货'))
  buttons[1]!.click()
  await app.tap('确定退款')

  // One picture more than there is room for; nine are kept, as the count at the end confirms.
  app.pickPictures(10)
  // One upload is refused and another comes late. The refused one alone must keep the request from
  // being sent.
  app.spoil('/upload/index.php', { code: 1 })
  app.spoil('/upload/index.php', { delay: 60 })
  await app.tap('添加图片')
  await app.see('上传失败')
  await app.miss('添加图片') // there is room for nine
  await app.type('请说说遇到了什么问题', '罐口有磕碰')
  await app.tap('提交申请')
  await app.see('有图片上传失败，请点击重试或删除')
  expect(app.received('/openapi/Order/returnOfGoods')).toEqual([])
  await app.tap('确定')
  await app.miss('有图片上传失败，请点击重试或删除')

  // Holds the retried upload, so that both taps on submit fall while it is still running. The
  // request may go out only after the release, and once.
  const goOn = app.hold('/upload/index.php')
  await app.tap('上传失败')
  await app.tapTwice('提交申请')
  goOn()
  await app.see('申请已提交')
  const sent = app.received('/openapi/Order/returnOfGoods')
  expect(sent).toHaveLength(1)
  expect(sent[0]).toMatchObject({ orderId: order.order_id, gid: '7', refund_remark: '罐口有磕碰' })
  // The pictures travel as one string joined by "|". Each of the nine parts must be an uploaded
  // address, so a failed picture's leftover would lower the count.
  expect(sent[0]!.refund_imgs!.split('|').filter((url) => /uploads\/\d$/.test(url))).toHaveLength(9)
  await app.tap('关闭')
  await app.see('退款中')
})

test('a group order that is paid in another app is not paid again from the list of all orders', async () => {
  // Resolves at once: the other app counts as opened, while the payment itself stays undecided.
  const launchMiniProgram = vi.fn(() => Promise.resolve())
  window.phoneShell = { launchMiniProgram }
  const { app, order } = await openOrder({ actType: 1, pay_type: 2 }, { actType: '1' })
  await app.tap('立即支付')
  await vi.waitFor(() => expect(launchMiniProgram).toHaveBeenCalledOnce())
  await app.leave()
  await app.back()
  // Opened without the actType this time, as from the list of all orders, although the payment
  // began on the group order's page.
  await navigateTo(`/pages/orderDetail/orderDetail?orderId=${order.order_id}`)
  await app.see('立即支付')
  // Settles the latest payment at the operator, without the app being told. The next tap on pay
  // has to find that out instead of starting another payment.
  await app.operator.app.request(`/stand-in/pay?payment=${app.operator.shop.payments.at(-1)!.id}`, { method: 'POST' })
  await app.tap('立即支付')
  await app.see('待发货')
  expect(app.received('/openapi/home/doPayAgain')).toEqual([])
  await app.back()
  await app.miss('订单详情')
})
