import { afterEach, expect, test, vi } from 'vitest'
import { navigateTo, redirectTo } from '@/kit/stack'
import { openOutside } from '@/kit/system'
import type { Operator } from '../../../../operator/core'
import { newId, today } from '../../../../operator/shop'
import { openApp } from '../../../../operator/testing/stage'

vi.mock('@/kit/system', async (original) => ({ ...(await original<object>()), openOutside: vi.fn(() => true) }))

const honey = '/pages/confirmOrder/confirmOrder?goodsId=149&skuId=14900&amount=1'
const payState = '/openapi/home/getOrderPayState'
const create = '/openapi/home/quickOrder'

async function open(
  address = honey,
  { as = '13805716620', prepare }: { as?: string; prepare?: (operator: Operator) => void } = {},
) {
  let known = 0
  const app = await openApp(address, {
    as,
    prepare: (operator) => {
      known = operator.shop.orders.length
      prepare?.(operator)
    },
  })
  const { shop } = app.operator
  return {
    ...app,
    countOrders: () => shop.orders.length - known,
    countPaid: () => shop.payments.filter(({ state }) => state === 'paid').length,
    /** The member pays in the other app. */
    payThere: () => app.operator.app.request(`/stand-in/pay?payment=${shop.payments.at(-1)!.id}`, { method: 'POST' }),
    /** Taps the pay button as soon as it takes a tap; returns the sum beside it. */
    async press() {
      await app.see('需付')
      const button = () => app.top().querySelector<HTMLButtonElement>('.footer-bar button')!
      await vi.waitFor(() => expect(button().disabled).toBe(false))
      button().click()
      return Number(/￥([\d.]+)/.exec(button().parentElement!.textContent)![1])
    },
    isMasked: () => document.querySelector('.mask') !== null,
    route: () => app.top().dataset.route!.split('/')[1],
  }
}

/** The app goes behind another one, and comes back after the visit there. */
async function leave(visit?: () => unknown) {
  const hide = (hidden: boolean) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  hide(true)
  await visit?.()
  hide(false)
}

let answerWx: (isPaid: boolean) => void
window.phoneShell = {
  payWx: vi.fn(
    () =>
      new Promise((resolve, reject) => {
        answerWx = (isPaid) => (isPaid ? resolve('') : reject({ code: -2, errMsg: '' }))
      }),
  ),
  launchMiniProgram: vi.fn(() => Promise.resolve()),
}
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

const { payWx, launchMiniProgram } = window.phoneShell as Record<string, ReturnType<typeof vi.fn>>
const ways = {
  'WeChat by itself': ['微信支付', '1', payWx, /^{"appid":"wx0000hechuan","partnerid":"160000".*"prepayid":"\d+"/],
  'Alipay on the web': ['支付宝支付', '1', openOutside, /^http.*\/stand-in\/alipay\?payment=\d+$/],
  "the aggregator's WeChat program": ['微信支付', '2', launchMiniProgram, /pages\/appWxPay\/appWxPay\?id=\d+&type=1"/],
  "the aggregator's Alipay": ['支付宝支付', '2', openOutside, /^alipays:\/\/platformapi\/startapp\?saId=&qrcode=http/],
} as const

test.each(Object.entries(ways))('%s: refused, then paid: one order, and one landing', async (_, way) => {
  const [name, platform_pay_type, opener, expected] = way
  const app = await open(honey, { prepare: ({ shop }) => void (shop.settings.platform_pay_type = platform_pay_type) })
  await app.tap(name)
  await app.press()
  await vi.waitFor(() => expect(opener).toHaveBeenCalledOnce())
  const [given] = vi.mocked(opener!).mock.calls[0]!
  expect(typeof given === 'string' ? given : JSON.stringify(given)).toMatch(expected)
  expect(app.isMasked()).toBe(true)

  await leave()
  answerWx?.(false)
  await app.see('订单已生成，尚未支付')
  expect(app.isMasked()).toBe(false)

  await app.press()
  await vi.waitFor(() => expect(opener).toHaveBeenCalledTimes(2))
  await leave(app.payThere)
  answerWx?.(true)
  await app.see('查看订单')
  expect([app.route(), app.countOrders(), app.countPaid(), app.isMasked()]).toEqual(['paySuc', 1, 1, false])
  await app.back()
  expect(app.route()).toBe('mall')
})

test('a payment whose state check fails stays open: the next tap asks again and pays nothing twice', async () => {
  const app = await open()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  app.spoil(payState, { broken: 'lost' })
  await leave(app.payThere)
  await app.see('网络异常')
  await app.tap('确定')
  expect([app.route(), app.isMasked()]).toEqual(['confirmOrder', false])

  await app.press()
  await app.see('查看订单')
  expect(openOutside).toHaveBeenCalledOnce()
  expect([app.countOrders(), app.countPaid()]).toEqual([1, 1])
  expect(app.received('/openapi/home/doPayAgain')).toEqual([])
})

test.each([
  ['paid', 'success', 'paySuc'],
  ['unpaid', 'fail', 'orderDetail'],
  ['not known yet, then paid', 'unknown', 'paySuc'],
  ['of another member', 'other', 'orderDetail'],
])('a payment that ended the page is recognised: %s', async (_, outcome, expected) => {
  const app = await open()
  await app.see('需付')
  const { shop } = app.operator
  const { order_id: orderId } = shop.orders.find(({ buyer, state }) => buyer === app.member && state === 'toPay')!
  const record = {
    orderId,
    orderType: 1,
    member: outcome === 'other' ? '1' : String(app.member!.id),
    landing: `/pages/paySuc/paySuc?orderId=${orderId}`,
    orderPage: `/pages/orderDetail/orderDetail?orderId=${orderId}`,
    place: 1,
    since: Date.now(),
  }
  await redirectTo(record.orderPage) // what a reload opens
  localStorage.setItem('payment', JSON.stringify(record))
  if (outcome !== 'fail') {
    shop.payments.push({ id: '1', orderId, orderType: 1, amount: '1', state: 'paid', paid: () => undefined })
  }
  if (outcome === 'unknown') {
    app.spoil(payState, { broken: 'lost' })
    await leave()
    await app.see('网络异常')
    expect(localStorage.getItem('payment')).not.toBeNull()
  }
  await leave()
  await vi.waitFor(() => expect(localStorage.getItem('payment')).toBeNull())
  await vi.waitFor(() => expect(app.route()).toBe(expected))
  await leave()
  expect(app.received(payState)).toHaveLength({ other: 0, unknown: 2 }[outcome] ?? 1)
})

test('nobody answers: WeChat closed from the list of apps, no Alipay on the phone', async () => {
  const app = await open()
  await app.see('需付')
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await app.press()
  await vi.waitFor(() => expect(payWx).toHaveBeenCalledOnce())
  await leave()
  await vi.advanceTimersByTimeAsync(5000)
  await app.see('订单已生成，尚未支付')
  expect(app.isMasked()).toBe(false)

  app.operator.shop.orders[0]!.pay_type = 1
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  await vi.advanceTimersByTimeAsync(5000)
  expect([app.isMasked(), app.countOrders()]).toEqual([false, 1])
  expect(localStorage.getItem('payment')).not.toBeNull()
  await leave()
  await vi.waitFor(() => expect(localStorage.getItem('payment')).toBeNull())
})

test('WeChat and the server both answer: one landing', async () => {
  const app = await open()
  await app.see('需付')
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await app.press()
  await vi.waitFor(() => expect(payWx).toHaveBeenCalledOnce())
  app.operator.received.length = 0
  app.spoil(payState, { delay: 40 })
  await leave(app.payThere)
  await vi.advanceTimersByTimeAsync(5000)
  answerWx(true)
  await app.see('查看订单')
  await vi.advanceTimersByTimeAsync(100)
  expect(app.received(payState)).toHaveLength(1)
  await app.back()
  expect(app.route()).toBe('mall')
})

test.each([
  ['WeChat says so', '微信支付', payWx, () => answerWx(true)],
  ['the member taps again', '支付宝支付', openOutside, undefined],
])('unpaid at the return, paid a moment later: %s', async (_, way, opener, answer) => {
  const app = await open()
  await app.tap(way)
  vi.useFakeTimers({ shouldAdvanceTime: true })
  await app.press()
  await vi.waitFor(() => expect(opener).toHaveBeenCalledOnce())
  await leave()
  await vi.advanceTimersByTimeAsync(5000)
  await app.see('订单已生成，尚未支付')
  await app.payThere()
  await (answer ?? app.press)()
  await app.see('查看订单')
  expect([app.route(), app.countOrders()]).toEqual(['paySuc', 1])
  expect(app.received('/openapi/home/doPayAgain')).toEqual([])
})

test('signed out in another tab while paying: the checkout is free again, and the payment is not forgotten', async () => {
  const app = await open()
  await app.tap('支付宝支付')
  await app.press()
  await vi.waitFor(() => expect(openOutside).toHaveBeenCalledOnce())
  const key = `sid${app.globalData.alias}`
  const sid = localStorage.getItem(key)!
  await leave(() => localStorage.setItem(key, '""'))
  await vi.waitFor(() => expect(app.isMasked()).toBe(false))
  localStorage.setItem(key, sid)
  await leave(app.payThere)
  await app.see('查看订单')
})

test('the balance pays at once, and two taps order once', async () => {
  const app = await open()
  await app.tap('余额支付')
  app.member!.balances.cash = 10
  await app.press()
  await app.see('余额不足，请充值')
  await app.tap('确定')
  expect([app.countOrders(), app.isMasked()]).toEqual([0, false])

  app.member!.balances.cash = 1000
  await Promise.all([app.press(), app.press()])
  await app.see('查看订单')
  expect(app.received(create)).toHaveLength(2)
  expect([app.countOrders(), app.member!.balances.cash < 1000]).toEqual([1, true])
  expect(app.received(create)[1]).toMatchObject({ pay_type: '0', is_cash: '1', goods_id: '149', order_type: '3' })
})

test('an order whose answer got lost is looked up, not ordered again', async () => {
  const app = await open()
  await app.tap('余额支付')
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
  app.spoil(create, { broken: 'lost' })
  await app.press()
  await app.see('网络异常')
  await app.tap('确定')
  expect(app.route()).toBe('confirmOrder') // offline at the tap: nothing was sent

  app.spoil(create, { broken: 'unheard' })
  await app.press()
  await vi.waitFor(() => expect(app.route()).toBe('orderList'))
  expect(location.hash).toContain('ty=4')
  expect(app.countOrders()).toBe(1)
})

test('a pick-up from the cloud stock is looked up among the pick-ups', async () => {
  const app = await open('/pages/confirmOrder/confirmOrder?goodsId=101&skuId=10100&amount=1&isTihuo=1', {
    as: '13900000002',
  })
  app.spoil('/openapi/cloudWarehouse/quickOrder', { broken: 'unheard' })
  await app.press()
  await vi.waitFor(() => expect(app.route()).toBe('cloudTiHuoList'))
  expect(app.countOrders()).toBe(1)
})

test.each([
  ['paid already', '余额支付', 'paySuc'],
  ['still to pay', '微信支付', 'orderDetail'],
])('whoever leaves while the order is on its way is told of it, and sent nowhere: %s', async (_, way, expected) => {
  const app = await open('/pages/goods/goods?goodsId=149')
  await app.see('立即购买')
  await navigateTo(honey)
  await app.tap(way)
  app.spoil(create, { delay: 60 })
  await app.press()
  await vi.waitFor(() => expect(app.received(create)).toHaveLength(1))
  await app.back()
  await vi.waitFor(() => expect(app.route()).toBe(expected))
  expect([payWx!.mock.calls.length, app.countOrders(), app.isMasked()]).toEqual([0, 1, false])
  await app.back()
  expect(app.route()).toBe('goods')
})

test('neither a reload nor "forward" offers to order again what may be ordered', async () => {
  const app = await open()
  const reopened = () => location.hash.split('/')[3]
  app.spoil(create, { delay: 150, code: 1, msg: '系统繁忙' })
  await app.press()
  await vi.waitFor(() => expect(reopened()).toBe('orderList?ty=4'))
  await app.tap('确定')
  expect(reopened()).toContain('confirmOrder?goodsId=149')

  await app.press()
  await vi.waitFor(() => expect(payWx).toHaveBeenCalledOnce())
  answerWx(false)
  await app.see('订单已生成，尚未支付')
  expect(reopened()).toBe(`orderDetail?orderId=${app.operator.shop.orders[0]!.order_id}`)
  await app.back()
  history.forward()
  await vi.waitFor(() => expect(app.route()).toBe('orderDetail'))
})

test('a reservation may be answered by a message alone', async () => {
  const app = await open(`${honey}&actId=9003&actType=9&isYuyue=1&yuyueCount=2`)
  await app.press()
  await app.see('预约成功')
  await vi.waitFor(() => expect(app.route()).toBe('mall'))
})

/** A second address, far away: its postage is 18.00. */
function addGuli({ shop }: Operator) {
  const { addresses } = shop.members[0]!
  addresses.push({ ...addresses[0]!, id: newId(), provinceName: '新疆维吾尔自治区', reName: '古丽', isDefault: 0 })
}

test('back at the checkout: quote, address, postage, one after the other, and choices stay', async () => {
  const app = await open(honey, {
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
  await app.see('65.11')

  await app.tap('林晓梅')
  await app.see('古丽')
  app.operator.received.length = 0
  await app.tap('古丽')
  await app.see('83.11')
  await app.press()
  await vi.waitFor(() => expect(payWx).toHaveBeenCalledOnce())
  const calls = app.operator.received.map(({ path }) => path.split('/').at(-1)!)
  const wanted = ['showQuickBuy', 'getOrderCouponList', 'getAddrById', 'getPostage', 'quickOrder']
  expect(calls.filter((call) => wanted.includes(call))).toEqual(wanted)
  const address = app.member!.addresses.at(-1)!
  expect(app.received(create)[0]).toMatchObject({ coupon_id: '2', is_commission: '1', address_id: String(address.id) })
  answerWx(false)
  await app.see('订单已生成，尚未支付')

  await app.tap('古丽')
  await app.see('订单已生成，不能修改地址信息')
  await app.tap('确定')
  app.operator.received.length = 0
  await leave()
  expect(app.received('/openapi/home/showQuickBuy')).toEqual([])
})

test.each([
  ['comes late', { delay: 60 }, '古丽', 86.8],
  ['is lost', { broken: 'lost' }, '林晓梅', 68.8],
] as const)('what is paid is the sum that was tapped: the postage %s', async (_, fault, consignee, sum) => {
  const app = await open(honey, { prepare: addGuli })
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
  expect(before - app.member!.balances.cash).toBeCloseTo(sum)
  expect(app.operator.shop.orders[0]!.address!.reName).toBe(consignee)
})

test('coupons that are bought with the order count for what the balance lacks', async () => {
  const oil = honey.replaceAll('149', '111')
  const app = await open(oil, { prepare: ({ shop }) => void (shop.members[0]!.balances.cash = 100) })
  await app.tap('余额支付')
  await app.see('还需微信支付 21.00元') // of 121.00
  await app.tap('订单退款时')
  await app.see('还需微信支付 27.00元')
  await app.press()
  await vi.waitFor(() => expect(payWx).toHaveBeenCalledOnce())
  expect(app.operator.shop.payments[0]!.amount).toBe('27.00')
})

test('another default address brings its own postage, also after the cloud stock was off again', async () => {
  const app = await open(honey, { prepare: addGuli })
  await app.see('林晓梅')
  const cloudSwitch = app.top().querySelector<HTMLElement>('.van-switch')!
  cloudSwitch.click()
  await app.miss('林晓梅')
  cloudSwitch.click()
  await app.see('林晓梅')
  for (const address of app.member!.addresses) address.isDefault = address.reName === '古丽' ? 1 : 0
  await leave()
  await app.see('86.80')
})

test('a customer without a referrer gets one; a changed phone is no customer', async () => {
  const app = await open()
  await app.tap('代客下单')
  await app.press()
  await app.see('请输入或确定客户手机号')
  await app.tap('确定')
  await app.miss('请输入或确定客户手机号')

  await app.type('请输入客户手机号码', '13600000001')
  await app.tap('确定')
  await app.see('请填写客户的推荐码')
  await app.type('请输入推荐码', 'HC8620')
  app.top().querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  await app.see('新来的小周')
  expect(app.received('/openapi/home/showQuickBuy').at(-1)).toMatchObject({
    orderDaike: '1',
    friendPhone: '13600000001',
  })
  expect(location.hash).not.toContain('13600000001')

  app.spoil('/openapi/order/verifyDaikeOrder', { delay: 30 })
  await app.tap('修改')
  await app.tap('确定')
  await app.type('请输入客户手机号码', '15988123047')
  await app.press()
  await app.see('请输入或确定客户手机号')
  expect(app.countOrders()).toBe(0)
})

test('a purchase that can not be quoted says why, and can be asked for again', async () => {
  const app = await open(honey, {
    prepare: (operator) => operator.next('/openapi/home/showQuickBuy', { code: 1, msg: '活动太火爆了' }),
  })
  await app.see('重新连接')
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('秦岭土蜂蜜')
})
