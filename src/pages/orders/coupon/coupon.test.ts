/*
 * Plays the coupon screens as a member or a guest would: collecting, listing, and exchanging a
 * serial code. Besides the text in view, the tests check which requests the operator received and
 * what the member holds, so a doubled request shows up even when the screen looks right.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

const phone = '13805716620'

test('two quick taps collect a coupon once, and it can be used', async () => {
  const app = await openApp('/pages/receiveCoupons/receiveCoupons', { as: phone })
  const held = app.member!.coupons.length
  await app.tapTwice('立即领取')
  await app.see('优惠券领取成功')
  await app.tap('确定')
  expect(app.received('/openapi/coupon/activeCoupon')).toHaveLength(1)
  expect(app.member!.coupons).toHaveLength(held + 1)
})

test('a guest who wants a coupon is asked to sign in', async () => {
  const app = await openApp('/pages/receiveCoupons/receiveCoupons')
  await app.tap('立即领取')
  await app.see('密码登录')
  expect(app.received('/openapi/coupon/activeCoupon')).toEqual([])
})

test('shown again, the own coupons begin with those that can be used; amounts lose idle zeros', async () => {
  const app = await openApp('/pages/coupon/coupon', {
    as: phone,
    // An amount with a real fraction keeps both decimals, 99.50, while the whole ones are expected
    // as 5 and 50.
    prepare: ({ shop }) => (shop.members[0]!.coupons[0]!.coupon_amount = '99.50'),
  })
  // Read anew at each call, because the top screen and its list change during the test.
  const amounts = () => [...app.top().querySelectorAll('.worth')].map((worth) => worth.textContent)
  await app.see('去使用')
  expect(amounts()).toEqual(['99.50元', '5元', '50元'])
  await app.tap('已过期')
  await vi.waitFor(() => expect(amounts()).toEqual(['10元']))
  await app.tap('邀请好友下单')
  await app.see('待获取')
  await app.back()
  await vi.waitFor(() => expect(amounts()).toEqual(['99.50元', '5元', '50元']))
})

test('a serial code that was taken leads to the new coupon, a wrong one stays in the field', async () => {
  const app = await openApp('/pages/couponDh/couponDh', { as: phone })
  await app.see('确认兑换')
  // Submits the form directly instead of tapping its button, and looks the form up each time.
  const send = () => app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  await app.type('请输入活动串码', 'HC24')
  send()
  await app.see('串码不存在或已被使用')
  await app.tap('确定')
  expect(app.top().querySelector('input')!.value).toBe('HC24')
  await app.type('请输入活动串码', 'HC2406')
  send()
  await app.tap('去看看')
  await app.see('活动代金券')
})
