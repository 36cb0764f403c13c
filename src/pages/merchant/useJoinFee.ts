import { pay_order_types } from '@/App'
import { address } from '@/common/utils/common'
import { payFields } from '@/common/utils/multiPay'
import { useDirectPayment } from '@/components/actions/useDirectPayment'

/** Pays what a shop costs. `page` opens again where leaving to pay ended this one. */
export const useJoinFee = ({ page, landing, paid }: { page: string; landing: string; paid: () => unknown }) =>
  useDirectPayment(() => ({
    path: '/openapi/blackCard/payStore',
    fields: { pay_type: 2, ...payFields() },
    orderType: pay_order_types.heika,
    landing,
    orderPage: page,
    success: paid,
  }))

export interface JoinRule {
  /** 0 free, 1 for a fee, 2 for a fee or on trial. */
  join_type: number | string
  join_price: number | string
  /** Days. */
  join_experience: number | string
}
export const inReview = address('pages/heiKaShopInreview/heiKaShopInreview')

/** Says `ok` once so many answers are there. */
export function whenAll(count: number, ok: () => void) {
  let missing = count
  return () => --missing || ok()
}
