/*
 * Starts a recharge and later tells whether the money has arrived. The order's id ties the two
 * requests together: `credit` puts it into `credited` and books the cash, and rechargeSucCheck
 * answers from that set.
 */
import { book } from '../book'
import { Refusal, type Desk } from '../core'
import { askForPayment } from '../payments'
import { newId, type Shop } from '../shop'
import { readAmount } from './transfers'

/** Money on its way in. What comes through the aggregator is credited only some seconds after it was paid. */
export function recharges({ post, pack }: Desk, shop: Shop) {
  const credited = new Set<string>()

  post('/openapi/user1/recharge', (call) => {
    const { member, fields } = call
    const amount = readAmount(fields.money)
    // `readAmount` has already refused zero and less, so this catches what lies between, such as
    // 0.5.
    if (amount < 1) throw new Refusal('充值金额不能少于 1 元')
    const orderId = `R${newId()}`
    const credit = () => {
      credited.add(orderId)
      book(member, 'cash', amount, '充值')
    }
    // Read when the order is made, so changing the setting before payment doesn't alter how this
    // order is credited.
    const isAggregated = shop.settings.platform_pay_type === '2'
    return askForPayment(shop, call, {
      orderId,
      orderType: 10,
      amount: amount.toFixed(2),
      payType: Number(fields.pay_type),
      isKnown: () => credited.has(orderId),
      paid: () => (isAggregated ? void setTimeout(credit, 3500) : credit()),
    })
  })
  post('/openapi/user1/rechargeSucCheck', ({ member, fields }) => ({
    status: member && credited.has(fields.orderId ?? '') ? 'success' : 'waiting',
  }))

  pack('vobeiRecharge', {
    chongzhi: ['充值', '충전'],
    yiyuanqichong: ['1元起充', '1위안부터 충전'],
    pay_fangshi: ['支付方式', '결제 방식'],
    weixin: ['微信支付', '위챗페이'],
    zhifubao: ['支付宝支付', '알리페이'],
    chongzhizhong: ['充值中...', '충전 중...'],
    chongzhi_suc: ['充值成功', '충전되었습니다'],
    chongzhi_fail: ['充值失败', '충전에 실패했습니다'],
  })
}
