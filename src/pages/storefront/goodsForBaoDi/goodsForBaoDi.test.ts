/*
 * Drives the goods page within a set, from adding goods through the tray of chosen ones to the
 * checkout. Two kinds of set are opened: one that asks for a least sum and one that sells any
 * three pieces for one price. `addToSet` and `openTray` do the common taps, while held or spoiled
 * answers show what the page does when the operator is slow or refuses.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

const member = '13805716620'
const leastSum = '/pages/goodsForBaoDi/goodsForBaoDi?goodsId=149&isAmountAct=1&baodi=1&spId=41&id=41'
const anyThree = '/pages/goodsForBaoDi/goodsForBaoDi?goodsId=125&isAmountAct=1&spId=31&id=31'
type App = Awaited<ReturnType<typeof openApp>>

/**
 * `pieces` sets the number of taps, one fewer than its value, and not the final amount: with 3
 * there are two taps on plus, and the test of goods 125 still expects 4 pieces at the checkout.
 */
async function addToSet(app: App, pieces = 1) {
  await app.see('去支付')
  app.top().querySelector<HTMLElement>('.goods-button')!.click()
  await app.see('数量')
  const panel = app.top().querySelector<HTMLElement>('.purchase-panel')!
  for (let piece = 1; piece < pieces; piece++) panel.querySelector<HTMLElement>('.van-stepper__plus')!.click()
  // A timer runs after all pending microtasks, so the view has taken in the taps on plus before
  // the button is clicked.
  await new Promise((resolve) => setTimeout(resolve))
  panel.querySelector<HTMLElement>('.button')!.click()
  await app.see('加入已选成功')
}
const openTray = (app: App) => app.top().querySelectorAll<HTMLElement>('.goods-entry')[1]!.click()

test('a set with a least sum: quick taps add up, and the whole selection is bought', async () => {
  const app = await openApp(leastSum, { as: member })
  await app.see('还差 ￥199.00')
  await addToSet(app)
  // One piece costs ￥82.00, and 199.00 - 82.00 leaves 117.00. The two taps on plus below make it
  // three pieces, 246.00.
  await app.see('还差 ￥117.00')
  openTray(app)
  const plus = await app.see('增加')
  plus.click()
  plus.click()
  await app.see('￥246.00')
  const minus = await app.see('减少')
  // From here the answers wait, so the taps that follow and the payment all come before the
  // operator has confirmed a step. Of the four taps on minus two send a step, from 3 pieces down
  // to 1; the two on plus bring it back to 3, which the quote must carry.
  const goOn = app.hold('/openapi/cart/addMiniChargeCart')
  for (let tap = 0; tap < 4; tap++) minus.click()
  plus.click()
  plus.click()
  await app.tap('去支付')
  goOn()
  await vi.waitFor(() => expect(location.hash).toContain('confirmOrder'))
  const steps = app.received('/openapi/cart/addMiniChargeCart').map(({ amount }) => amount)
  expect(steps).toEqual(['1', '1', '1', '-1', '-1', '1', '1']) // never below one piece
  expect(app.received('/openapi/home/showQuickBuy')[0]).toMatchObject({
    goodsId: '149',
    skuId: '14900',
    amount: '3',
    act_id: '41',
    act_type: '5',
  })
  expect(decodeURIComponent(location.hash)).toMatch(/goodsId=\[149\]&skuId=\[14900\]&amount=\[3\]&.*baodi=1/)
})

test('any N for one price: what was added counts at once, and all of it is bought', async () => {
  const app = await openApp(anyThree, { as: member })
  await app.see('还差 3 件')
  // With a new detail of the set refused, the missing count has to go away through the addition
  // itself.
  app.spoil('/openapi/SpecialPrice/spDetail', { code: 1, msg: '请稍后再试' })
  await addToSet(app, 3)
  await app.miss('还差')
  await app.tap('去支付')
  await vi.waitFor(() => expect(location.hash).toContain('confirmOrder'))
  expect(app.received('/openapi/Order/spOrderReady')[0]).toMatchObject({ spId: '31', act_id: '31', act_type: '4' })
  expect(decodeURIComponent(location.hash)).toMatch(/goodsId=\[125\]&skuId=\[12500\]&amount=\[4\]&.*spId=31/)
})

test('any N for one price: removing goods takes all of their pieces out', async () => {
  const app = await openApp(anyThree, { as: member })
  await addToSet(app, 3)
  await app.miss('还差')
  openTray(app)
  await app.tap('删除')
  await app.see('确定要移除该商品吗？')
  await app.tap('确定')
  // The full count is missing again, so the removal took out every piece and not just one.
  await app.see('还差 3 件')
  await app.see('还没有添加商品')
})

test('a second tap gives a choice up, and nothing is added without one', async () => {
  const app = await openApp(leastSum, { as: member })
  await app.tap('加入已选')
  // The option is already chosen when the panel opens, so this tap takes the choice back.
  await app.tap('500克')
  app.top().querySelector<HTMLElement>('.purchase-panel .button')!.click()
  await app.see('请选择 规格')
  expect(app.received('/openapi/cart/addMiniChargeCart')).toHaveLength(0)
})

test('the tray of chosen goods is filled after the login that it asked for', async () => {
  const app = await openApp(leastSum)
  await app.see('去支付')
  openTray(app)
  // The tray is not tapped again after the login: the request that led there has to be resumed by
  // itself.
  await app.signIn(member)
  await app.see('还没有添加商品')
})

test('the tray of chosen goods can be asked for again after a lost answer', async () => {
  const app = await openApp(leastSum, { as: member })
  await app.see('去支付')
  app.spoil('/openapi/cart/miniChargeCartDetail', { broken: 'lost' })
  openTray(app)
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('还没有添加商品')
})

test('a set tells the old price and the sales of its goods, whatever the goods page hides, and nothing more', async () => {
  const app = await openApp('/pages/mall/mall', {
    as: member,
    prepare: ({ shop }) => void shop.modules.push('noLinePrice', 'noSales'),
  })
  let text = ''
  for (const goodsId of [105, 118, 153]) {
    await navigateTo(leastSum.replace('149', String(goodsId)))
    await app.see('加入已选')
    text += app.top().querySelector('.goods-info')!.textContent
  }
  await app.tap('加入已选')
  await app.see('数量')
  text += app.top().querySelector('.purchase-panel')!.textContent
  const facts = ['原价', '人已购买', '43.70', '战队成员专享', '214'] // discount price, squad, likes
  // `filter` keeps the order of `facts`, so this proves both that the first two are shown and that
  // the other three are not.
  expect(facts.filter((fact) => text.includes(fact))).toEqual(['原价', '人已购买'])
})
