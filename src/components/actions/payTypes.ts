import { globalData } from '@/App'
import { hasModule } from '@/common/utils/common'
import type { PayType } from '@/common/utils/multiPay'
import { same } from '@/common/utils/util'

/** What the shop takes wherever there is no checkout: WeChat, Alipay through the aggregator, and the balance. */
export function getShopPayTypes({ hasBalance = false } = {}): PayType[] {
  const offers: [PayType, boolean][] = [
    [2, hasModule('wxPay')],
    [1, hasModule('alipay') && same(globalData.platform_pay_type, 2)],
    [0, hasBalance && hasModule('balancePay')],
  ]
  return offers.filter(([, isOffered]) => isOffered).map(([payType]) => payType)
}
