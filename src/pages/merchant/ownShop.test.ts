/*
 * Plays a merchant's own pages: creating an activity, the trial countdown, ordering stock and
 * redeeming vouchers. Each test arranges a lost, repeated, refused or slow answer and checks that
 * the page still shows the right state or stays usable.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

const merchant = '13900000002'

test('an activity of next year is in view after its answer got lost', async () => {
  const app = await openApp('/pages/heikaActivityCreate/heikaActivityCreate', { as: merchant })
  await app.type('请输入活动名称', '明年的新茶')
  await app.type('请输入使用说明', '到店出示核销码')
  for (const name of ['请选择开始时间', '请选择结束时间']) {
    app.top().querySelector<HTMLElement>(`[placeholder=${name}]`)!.click()
    await app.tap(String(new Date().getFullYear() + 1))
    await app.tap('确认')
    // The first picker must be gone before the next round, whose taps on the year and the confirm
    // button could otherwise land in it.
    await vi.waitFor(() => expect(app.top().querySelector('.van-picker')).toBeNull())
  }
  app.spoil('/openapi/blackCard/activitySubmit', { broken: 'unheard' })
  await app.tap('确认创建')
  await app.tap('确定')
  await app.see('我的活动')
  await app.see('明年的新茶')
})

test('a trial goes on where the server names the same time once more', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const app = await openApp('/pages/aboutus/aboutus', { as: merchant })
  // Each request names 3 seconds again. A countdown that restarted only when the value changed
  // would stand still after the first run, so two rounds are watched.
  app.retell<{ store: object }>('/openapi/blackCard/myStoreInfo', ({ store }) => ({
    store: { ...store, remain_time: 3 },
  }))
  await navigateTo('/pages/heiKaSupplier/heiKaSupplier')
  for (let round = 0; round < 2; round++) {
    await app.see('试用0:00:00:01后到期')
    await app.see('试用0:00:00:03后到期')
  }
  vi.useRealTimers()
})

test('what a shopkeeper has picked outlasts an order that never arrived', async () => {
  const app = await openApp('/pages/shopkeeperGoodsList/shopkeeperGoodsList', {
    as: merchant,
    prepare: ({ shop }) => void shop.modules.push('wxPay'),
  })
  await app.see('预估利润')
  app.top().querySelector<HTMLElement>('.van-stepper__plus')!.click()
  await app.tap('确认进货')
  // 'lost' means that the order doesn't reach the server, unlike 'unheard', so the picked item
  // must still be in the selection afterwards.
  app.spoil('/openapi/shopkeeper/quickOrder', { broken: 'lost' })
  await app.tap('确认支付')
  await app.tap('确定')
  await app.see('件数')
  await app.back()
  await app.see('共1件')
})

test.each([
  ['refused', { code: 1, msg: '活动功能暂停' }],
  ['slow', { delay: 25_000 }],
])('vouchers can be redeemed while the list of activities is %s', async (_, fault) => {
  // Starts on another page so that the fault is in place before the shop's page first asks for its
  // activities.
  const app = await openApp('/pages/aboutus/aboutus', { as: merchant })
  app.spoil('/openapi/blackCard/myActivityList', fault)
  await navigateTo('/pages/heiKaSupplier/heiKaSupplier')
  // The button has to appear without the list, whether that was refused or is still 25 seconds
  // away.
  await app.see('扫一扫核销')
})
