import { hasModule } from '@/common/utils/common'
import { isAggregated } from '@/common/utils/payment/launch'
import { payWays, type PayType } from '@/common/utils/payment/ways'

/** What the shop takes wherever there is no checkout: WeChat, Alipay through the aggregator, and the balance. */
export function getShopPayTypes({ hasBalance = false } = {}): PayType[] {
  const offers: [PayType, boolean][] = [
    [payWays.wechat, hasModule('wxPay')],
    [payWays.alipay, hasModule('alipay') && isAggregated()],
    [payWays.balance, hasBalance && hasModule('balancePay')],
  ]
  return offers.filter(([, isOffered]) => isOffered).map(([payType]) => payType)
}
