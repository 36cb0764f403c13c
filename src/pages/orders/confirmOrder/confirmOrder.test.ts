/*
 * Takes orders through the checkout against the operator, with WeChat payment replaced by the `wx`
 * mocks. A quote comes first, then coupons, address and postage, and each of them changes the sum.
 * Most tests disturb that chain with a late or lost answer, a return to the page or a switch to
 * another customer, and then look at what the order request carries. Sums are exact, so a step
 * that is skipped or counted twice shows up in the figure.
 */
import { expect, test, vi } from 'vitest'
import { setRecommend } from '@/App'
import { navigateTo } from '@/kit/stack'
import { today } from '../../../../operator/shop'
import { addGuli, create, honey, openCheckout, wx } from '../../../../operator/testing/checkout'

test('a reservation may be answered by a message alone', async () => {
  const app = await openCheckout(`${honey}&actId=9003&actType=9&isYuyue=1&yuyueCount=2`)
  await app.press()
  await app.see('预约成功')
  await vi.waitFor(() => expect(app.route()).toBe('mall'))
})

test('back at the checkout: quote, address, postage, one after the other, and choices stay', async () => {
  const app = await openCheckout(honey, {
    prepare: (operator) => {
      const coupon = { remark: '', begin_time: today(), end_time: today(9), isUsed: false }
      operator.shop.members[0]!.coupons = [
        { ...coupon, id: 1, coupon_name: '满减券', coupon_amount: '20.00', from: 50 },
        { ...coupon, id: 2, coupon_name: '新人券', coupon_amount: '5.00', from: 0 },
      ]
      addGuli(operator)
    },
  })
  await app.see('53.80') // 73.80 less the better coupon
  await app.tap('优惠券')
  await app.tap('新人券')
  await app.tap('抵扣')
  // The chosen coupon takes 5.00 off 73.80, and the deduction another 3.69.
  await app.see('65.11')

  await app.tap('林晓梅')
  await app.see('古丽')
  app.operator.received.length = 0
  await app.tap('古丽')
  // The new address costs 18.00 more in postage: 65.11 + 18.00 = 83.11.
  await app.see('83.11')
  await app.press()
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  const calls = app.operator.received.map(({ path }) => path.split('/').at(-1)!)
  const wanted = ['showQuickBuy', 'getOrderCouponList', 'getAddrById', 'getPostage', 'quickOrder']
  // Compared as a whole list, so each call must occur once and in this order; the postage depends
  // on the address, and the order on both.
  expect(calls.filter((call) => wanted.includes(call))).toEqual(wanted)
  const address = app.member!.addresses.at(-1)!
  expect(app.received(create)[0]).toMatchObject({ coupon_id: '2', is_commission: '1', address_id: String(address.id) })
  wx.answer(false)
  await app.see('订单已生成，尚未支付')

  await app.tap('古丽')
  await app.see('订单已生成，不能修改地址信息')
  await app.tap('确定')
  app.operator.received.length = 0
  await app.leave()
  // Once the order exists, a return must not quote anew, as that could change what is still to be
  // paid.
  expect(app.received('/openapi/home/showQuickBuy')).toEqual([])
})

// The sums differ by the 18.00 of postage. If the new postage is lost, the old address must stay
// along with its sum, so that address and price never part.
test.each([
  ['comes late', { delay: 60 }, '古丽', 86.8],
  ['is lost', { broken: 'lost' }, '林晓梅', 68.8],
] as const)('what is paid is the sum that was tapped: the postage %s', async (_, fault, consignee, sum) => {
  const app = await openCheckout(honey, { prepare: addGuli })
  await app.tap('余额支付')
  await app.tap('林晓梅')
  await app.see('古丽')
  app.spoil('/openapi/home/getPostage', fault)
  await app.tap('古丽')
  if ('broken' in fault) {
    await app.see('网络异常')
    await app.tap('确定')
  }
  const before = app.member!.balances.cash
  expect(await app.press()).toBe(sum)
  await app.see('查看订单')
  // The balance is a floating-point number, so the difference may miss the sum by a tiny fraction.
  expect(before - app.member!.balances.cash).toBeCloseTo(sum)
  expect(app.operator.shop.orders[0]!.address!.reName).toBe(consignee)
})

test('coupons that are bought with the order count for what the balance lacks', async () => {
  const oil = honey.replaceAll('149', '111')
  const app = await openCheckout(oil, { prepare: ({ shop }) => void (shop.members[0]!.balances.cash = 100) })
  await app.tap('余额支付')
  await app.see('还需微信支付 21.00元') // of 121.00
  await app.tap('订单退款时')
  // The balance of 100 leaves 21.00 of 121.00 open, and the added coupons raise that by 6.00.
  await app.see('还需微信支付 27.00元')
  await app.press()
  await vi.waitFor(() => expect(wx.payWx).toHaveBeenCalledOnce())
  expect(app.operator.shop.payments[0]!.amount).toBe('27.00')
})

test('another default address brings its own postage, also after the cloud stock was off again', async () => {
  const app = await openCheckout(honey, { prepare: addGuli })
  await app.see('林晓梅')
  const cloudSwitch = app.top().querySelector<HTMLElement>('.van-switch')!
  cloudSwitch.click()
  await app.miss('林晓梅')
  cloudSwitch.click()
  await app.see('林晓梅')
  // The default changes at the operator alone, so the page can learn of it only by asking again on
  // its return.
  for (const address of app.member!.addresses) address.isDefault = address.reName === '古丽' ? 1 : 0
  await app.leave()
  await app.see('86.80')
})

test('a customer without a referrer gets one; a changed phone is no customer', async () => {
  const app = await openCheckout()
  await app.tap('代客下单')
  await app.press()
  await app.see('请输入或确定客户手机号')
  await app.tap('确定')
  await app.miss('请输入或确定客户手机号')

  await app.type('请输入客户手机号码', '13600000001')
  await app.tap('确定')
  await app.see('请填写客户的推荐码')
  await app.type('请输入推荐码', 'HC8620')
  // Found by its class because the page has a 确定 of its own.
  app.top().querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await app.see('新来的小周')
  expect(app.received('/openapi/home/showQuickBuy').at(-1)).toMatchObject({
    orderDaike: '1',
    friendPhone: '13600000001',
  })
  // The customer's number must not end up in the address of the page.
  expect(location.hash).not.toContain('13600000001')

  const goOn = app.hold('/openapi/order/verifyDaikeOrder')
  await app.tap('修改')
  await app.tap('确定')
  // The number changes while the old one is still being verified. That late answer must not
  // confirm the new number, so the order below is refused.
  await app.type('请输入客户手机号码', '15988123047')
  goOn()
  await app.press()
  await app.see('请输入或确定客户手机号')
  expect(app.countOrders()).toBe(0)
})

test('a purchase that can not be quoted says why, and can be asked for again', async () => {
  const app = await openCheckout(honey, {
    // Only the first quote is refused, so reconnecting gets a proper one.
    prepare: (operator) => operator.next('/openapi/home/showQuickBuy', { code: 1, msg: '活动太火爆了' }),
  })
  await app.see('重新连接')
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('秦岭土蜂蜜')
})

test('an address that was tapped for another order does not slip into this one', async () => {
  // There is no checkout beneath this list to take the address, so the choice has nowhere to go
  // and leads to the mall.
  const app = await openCheckout('/pages/addressList/addressList?isSelAddr=1', { prepare: addGuli }) // as after a reload
  await app.tap('古丽')
  await vi.waitFor(() => expect(app.route()).toBe('mall'))
  await navigateTo(honey)
  await app.see('林晓梅')
  // The return makes the page look for a chosen address again, and the old tap must not count then
  // either.
  await app.leave()
  expect((await app.order()).address_id).toBe(String(app.member!.addresses[0]!.id))
})

test('address, message and way to pay outlast the choice of whom the order is for', async () => {
  const app = await openCheckout(honey, { prepare: addGuli })
  await app.tap('林晓梅')
  await app.tap('古丽')
  await app.see('新疆维吾尔自治区')
  await app.type('买家留言', '放门口')
  await app.tap('余额支付')
  await app.tap('代客下单')
  await app.type('请输入客户手机号码', '15988123047')
  await app.tap('确定')
  await app.see('山里的阿禾')
  await app.tap('修改')
  await app.tap('确定')
  await app.see('修改') // the same customer once more
  const address_id = String(app.member!.addresses.at(-1)!.id)
  const choices = { address_id, remark: '放门口', is_cash: '1' }
  expect(await app.order()).toMatchObject({ ...choices, orderDaike: '1', friendPhone: '15988123047' })

  // The switch back to the member's own order fails at first, so the customer's order has to stay
  // in view until a quote succeeds.
  app.spoil('/openapi/home/showQuickBuy', { code: 1, msg: '活动太火爆了' })
  await app.tap('自己下单')
  await app.tap('确定')
  await app.see('山里的阿禾') // the order that is in view is still the customer's
  await app.tap('自己下单')
  await app.miss('山里的阿禾')
  // Address, message and payment are the same as in the customer's order, after two switches and a
  // failure.
  expect(await app.order()).toMatchObject(choices)
})

test('an order names who shared the goods, whoever the member was brought by', async () => {
  const app = await openCheckout('/pages/mall/mall')
  await app.see('新人尝鲜')
  setRecommend('8622')
  await navigateTo(honey)
  expect((await app.order()).recommend).toBe('8622')
})

test('without WeChat another way to pay is chosen at first, and no order is made that only WeChat could pay', async () => {
  wx.isInstalled.mockResolvedValue(false)
  const app = await openCheckout()
  expect((await app.order()).pay_type).toBe('1')
  await app.tap('微信支付')
  await app.press()
  await app.see('请检查是否安装微信应用')
  // The one request is the order made above; the refused WeChat payment adds none.
  expect(app.received(create)).toHaveLength(1)
  // The mock is shared, so later tests need WeChat back.
  wx.isInstalled.mockResolvedValue(true)
})

test('a presale is not bought into the cloud stock', async () => {
  const app = await openCheckout('/pages/confirmOrder/confirmOrder?goodsId=145&skuId=14500&amount=1')
  // Waits for the quote first; on a page still loading, the missing switch would prove nothing.
  await app.see('需付')
  await app.miss('存入云仓')
})
