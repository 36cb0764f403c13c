/*
 * Goes back while a request or an upload is still unanswered, then lets the answers in. A late
 * answer must not move the member away from the order list, though a change that reached the
 * server must still show on the order's card there.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>

async function sendWithPicture(app: App, button: string) {
  app.pickPictures(1)
  await app.tap('添加图片')
  await app.tap(button)
}

// The columns are screen, order state, action, endpoint and new state. Rows without a new state
// attach a picture: its upload is held, so the request that needs it is expected never to go out.
test.each<[string, string, (app: App) => unknown, string, string?]>([
  ['orderDetail', 'toPay', (app) => app.tap('取消订单'), 'home/confirmCancel', '已取消'],
  [
    'orderDetail',
    'toReceive',
    async (app) => {
      await app.tap('确认收货')
      await app.tap('确定')
    },
    'home/confirmTakeDelivery',
    '已完成',
  ],
  ['orderRefund', 'toDeliver', (app) => sendWithPicture(app, '提交申请'), 'Order/returnOfOrder'],
  [
    'comment',
    'finished',
    async (app) => {
      await app.see('确认提交')
      for (const stars of app.top().querySelectorAll('.van-rate')) stars.querySelector<HTMLElement>('div')!.click()
      await sendWithPicture(app, '确认提交')
    },
    'goods/doComment',
  ],
])('%s (%s): whoever goes back meanwhile stays there', async (screen, state, act, endpoint, newState) => {
  const app = await openApp('/pages/orderList/orderList?ty=4', { as: '13805716620' })
  await app.see('订单号')
  const order = app.operator.shop.orders.find((one) => one.buyer === app.member && one.state === state)!
  await navigateTo(`/pages/${screen}/${screen}?orderId=${order.order_id}`)
  const path = `/openapi/${endpoint}`
  // Both are held before the action starts, so that neither can be answered before the member has
  // gone back.
  const underWay = [app.hold(path), app.hold('/upload/index.php')]
  await act(app)
  // Going back sooner could leave before the request was sent, and the row would prove nothing.
  if (newState) await expect.poll(() => app.received(path)).toHaveLength(1)
  await app.back()
  for (const goOn of underWay) goOn()
  await app.settle()
  // Not every row ends with a dialog; where one is open, confirming it must not navigate either.
  document.querySelector<HTMLElement>('.van-dialog__confirm')?.click()
  await app.settle()
  expect(app.top().dataset.route).toBe('pages/orderList/orderList')
  // With a new state the request went out once, before leaving; without one, leaving during the
  // upload stops it from being sent at all.
  expect(app.received(path)).toHaveLength(newState ? 1 : 0)
  const card = [...app.top().querySelectorAll('.order-card')].find((one) => one.textContent.includes(order.order_id))
  if (newState) await expect.poll(() => card!.textContent).toContain(newState)
})
