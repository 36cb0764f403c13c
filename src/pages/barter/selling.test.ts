import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const seller = '13900000068'
const callsOf = (app: App, path: string) => app.operator.received.filter((call) => call.path.endsWith(path))

test('goods without a parcel are filed as such, whatever was typed before', async () => {
  const app = await openApp('/pages/yiwuYizhuOrderList/yiwuYizhuOrderList', { as: seller })
  await app.tap('立即发货')
  await app.tap('确认')
  await app.see('请选择快递公司')
  await app.tap('确定')
  await app.miss('请选择快递公司')
  await app.type('请输入快递单号', 'SF1002')
  await app.tap('虚拟发货')
  await vi.waitFor(() => expect(app.top().querySelector('[type=submit]')).toHaveProperty('disabled', false))
  await app.tap('确认')
  await app.see('发货成功')
  expect(callsOf(app, 'confirmDelivery')[0]!.fields).toMatchObject({ express_num: '', logistics_id: '0' })
})

test('new goods wait for their fee, and what was typed outlasts a reload', async () => {
  const draft = { image_urls: ['/shop/lamp.webp'], title: '旧台灯', category_id: 1, pid: 1, fenleiName: '居家 > 灯具' }
  const prices = { market_price: '188', sale_price: '88', amount: '1', detail: '', brand: '包邮' }
  const app = await openApp('/pages/yiwuYunfei/yiwuYunfei', { as: seller })
  localStorage.setItem('goodsDraft', JSON.stringify({ ...draft, ...prices }))
  app.operator.next('/openapi/yiwu/addGoodsPage', { broken: 'lost' })
  const { navigateTo } = await import('@/kit/stack')
  await navigateTo('/pages/yiwuRelease/yiwuRelease')
  await app.tap('确定')
  await vi.waitFor(() => expect(app.top().querySelector('input')).toHaveProperty('value', '旧台灯'))
  app
    .top()
    .querySelector('form')!
    .dispatchEvent(new Event('submit', { cancelable: true }))
  await app.see('发布一件新宝贝需支付 20 元发布费')
  expect(callsOf(app, 'addGoods')).toHaveLength(0)
})
