import { pay_order_types } from '@/App'
import { address } from '@/common/utils/common'
import { payFields } from '@/common/utils/multiPay'
import { payWays } from '@/common/utils/payment/ways'

/** What a shop costs, for `useDirectPayment`. */
export const joinFee = () => ({
  path: '/openapi/blackCard/payStore',
  fields: { pay_type: payWays.wechat, ...payFields() },
  orderType: pay_order_types.heika,
})

export interface JoinRule {
  /** 0 free, 1 for a fee, 2 for a fee or on trial. */
  join_type: number | string
  join_price: number | string
  /** Days. */
  join_experience: number | string
}
export const inReview = address('pages/heiKaShopInreview/heiKaShopInreview')
