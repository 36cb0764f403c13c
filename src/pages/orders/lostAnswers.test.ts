/*
 * Lets the server carry out a request but loses its answer, then checks that the app leads to the
 * place where the outcome can be seen. Each row sends from one screen, confirms the network error
 * and expects a text on the following screen that proves the request took effect. The request must
 * not be repeated on the way.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>

/**
 * Returns an action for the table, to be run once the app is open: it fills the fields by their
 * placeholder or label and submits the form.
 */
const write = (fields: Record<string, string>) => async (app: App) => {
  for (const [field, text] of Object.entries(fields)) await app.type(field, text)
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
}
const press = (button: string) => (app: App) => app.tap(button)

// The columns are screen, action, endpoint, the screen that follows, and the text to be found
// there.
test.each<[string, (app: App) => unknown, string, string, string]>([
  ['couponDh', write({ 请输入活动串码: 'HC2406' }), 'user/exchangeExpressnum', 'coupon', '活动代金券'],
  ['receiveCoupons', press('立即领取'), 'coupon/activeCoupon', 'coupon', '去使用'],
  ['presetCodeBind', write({ 请填写安置码: 'AZ240618' }), 'presetCode/syncCode', 'minePresetCode', '已使用'],
  ['jihuomaUpgrade', write({ 请输入激活码升级: 'HC-K7QZ-8120' }), 'user1/useUpgradeCode', 'notice', '端午'],
  [
    'servicePresetPatternNew',
    write({ 手机号: '13712345678', 分享人手机号: '13805716620', 登陆密码: 'hechuan66' }),
    'user/daikeReg',
    'vobeiCustomer',
    '13712345678',
  ],
  ['orderRefund', press('提交申请'), 'Order/returnOfOrder', 'orderDetail', '退款中'],
  [
    'comment',
    async (app) => {
      await app.see('确认提交')
      for (const stars of app.top().querySelectorAll('.van-rate')) stars.querySelector<HTMLElement>('div')!.click()
      await app.tap('确认提交')
    },
    'goods/doComment',
    'orderDetail',
    '已完成',
  ],
])('%s: an answer that got lost is looked up', async (screen, send, path, place, text) => {
  const app = await openApp('/pages/notice/notice', { as: '13805716620' })
  await app.see('端午')
  // A comment needs a finished order, the refund one still to be delivered. The other screens get
  // an orderId as well, so that one address pattern serves all rows.
  const state = screen === 'comment' ? 'finished' : 'toDeliver'
  const order = app.operator.shop.orders.find((one) => one.buyer === app.member && one.state === state)!
  await navigateTo(`/pages/${screen}/${screen}?orderId=${order.order_id}`)
  app.spoil(`/openapi/${path}`, { broken: 'unheard' })
  await send(app)
  await app.see('网络异常')
  await app.tap('确定')
  await vi.waitFor(() => expect(app.top().dataset.route).toBe(`pages/${place}/${place}`))
  await app.see(text)
  // One request in total: the outcome was looked up, not brought about by sending again.
  expect(app.received(`/openapi/${path}`)).toHaveLength(1)
})
