/*
 * Plays a seller's work on the test stage: sending orders, handing goods in for review and
 * releasing new ones. Most tests break an answer on purpose, then check that the page finds out
 * how things stand and that the operator received the request just once. The tests of new goods
 * share `openForm`, which stores a draft before the form is opened.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const seller = '13900000068'
/**
 * Compares the end of the path, so 'addGoods' doesn't count calls to addGoodsPage.
 */
const callsOf = (app: App, path: string) => app.operator.received.filter((call) => call.path.endsWith(path))

test('goods without a parcel are filed as such, whatever was typed before', async () => {
  const app = await openApp('/pages/yiwuYizhuOrderList/yiwuYizhuOrderList', { as: seller })
  await app.tap('立即发货')
  await app.tap('确认')
  await app.see('请选择快递公司')
  await app.tap('确定')
  await app.miss('请选择快递公司')
  // This number must not go along: once 虚拟发货 is chosen, the request has to carry an empty
  // express_num and '0' as logistics_id.
  await app.type('请输入快递单号', 'SF1002')
  await app.tap('虚拟发货')
  // A click on a disabled button does nothing, so the test waits until the form can be submitted.
  await vi.waitFor(() => expect(app.top().querySelector('[type=submit]')).toHaveProperty('disabled', false))
  await app.tap('确认')
  await app.see('发货成功')
  expect(callsOf(app, 'confirmDelivery')[0]!.fields).toMatchObject({ express_num: '', logistics_id: '0' })
})

test('an order whose sending got no answer is shown as it stands', async () => {
  const app = await openApp('/pages/yiwuYizhuOrderList/yiwuYizhuOrderList', { as: seller })
  await app.tap('立即发货')
  await app.tap('虚拟发货')
  // The operator carries the request out, only its answer fails; that is why the order then stands
  // at 待收货.
  app.spoil('/openapi/yiwu/confirmDelivery', { broken: 'unheard' })
  await app.tap('确认')
  await app.tap('确定')
  await app.see('待收货')
  expect(app.top().dataset.route).toBe('pages/yiwuYizhuOrderDetail/yiwuYizhuOrderDetail')
})

test('goods are handed in for review once, though the line was down for a while', async () => {
  const app = await openApp('/pages/yiwuYizhuGoods/yiwuYizhuGoods', { as: seller })
  await app.see('审核中 3')
  app.top().querySelector<HTMLElement>('button.card')!.click()
  app.spoil('/openapi/yiwu/applyGoodsAudit', { broken: 'unheard' })
  // Both loads of the list fail too, so the page can't tell yet whether the goods were handed in,
  // and 提审 stays on offer.
  for (let load = 0; load < 2; load++) app.spoil('/openapi/yiwu/getGoodsState', { broken: 'lost' })
  await app.tap('提审')
  await app.tap('确定')
  await app.see('网络异常')
  await app.settle()
  await app.tap('确定')
  await app.tap('提审') // asks for the list, nothing else
  await app.see('审核中 4')
  await app.miss('提审')
  expect(callsOf(app, 'applyGoodsAudit')).toHaveLength(1)
})

/**
 * Together with `prices` this fills every field of a GoodsDraft and passes its checks; the empty
 * detail has no check.
 */
const goods = { image_urls: ['/shop/lamp.webp'], title: '旧台灯', category_id: 1102, pid: 1, fenleiName: '居家 > 灯具' }
const prices = { market_price: '188', sale_price: '88', amount: '1', detail: '', brand: '包邮' }
const titleOf = (app: App) => app.top().querySelector<HTMLInputElement>('input')?.value
const submit = (app: App) =>
  app
    .top()
    .querySelector('form')!
    .dispatchEvent(new Event('submit', { cancelable: true }))

/** The form of new goods, which begins with what a member typed before the page ended. */
async function openForm(phone = seller) {
  const app = await openApp('/pages/yiwuYunfei/yiwuYunfei', { as: seller })
  // The draft is stored under the member with this phone, while the one signed in stays `seller`.
  // Another phone therefore makes it somebody else's draft.
  const { id } = app.operator.shop.members.find((member) => member.phone === phone)!
  localStorage.setItem('goodsDraft', JSON.stringify({ member: String(id), goods: { ...goods, ...prices } }))
  const { navigateTo } = await import('@/kit/stack')
  return { app, open: () => navigateTo('/pages/yiwuRelease/yiwuRelease') }
}

test('new goods wait for their fee, and what was typed outlasts a reload', async () => {
  const { app, open } = await openForm()
  // Set before open(), so that it hits the form's own request; the draft has to show up after that
  // failure.
  app.operator.next('/openapi/yiwu/addGoodsPage', { broken: 'lost' })
  await open()
  await app.tap('确定')
  await vi.waitFor(() => expect(titleOf(app)).toBe('旧台灯'))
  submit(app)
  await app.see('发布一件新宝贝需支付 20 元发布费')
  // The question about the fee is still open here, so nothing may have been sent.
  expect(callsOf(app, 'addGoods')).toHaveLength(0)
})

test('after a lost answer the list tells of the goods, and the next form begins with what was typed', async () => {
  const { app, open } = await openForm()
  app.operator.next('/openapi/yiwu/addGoods', { broken: 'unheard' })
  await open()
  await vi.waitFor(() => expect(titleOf(app)).toBe('旧台灯'))
  submit(app)
  await app.see('发布一件新宝贝')
  await app.tap('确认')
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('旧台灯')
  await open()
  await vi.waitFor(() => expect(titleOf(app)).toBe('旧台灯'))
  expect(callsOf(app, 'addGoods')).toHaveLength(1)
})

test("nobody finds another member's unsent goods", async () => {
  const { app, open } = await openForm('13805716620')
  await open()
  await app.see('商品名称')
  expect(titleOf(app)).toBe('')
})
