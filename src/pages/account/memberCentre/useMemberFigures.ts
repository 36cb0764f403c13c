/*
 * Gathers the records a member centre shows about its member, each in a place of its own. The
 * caller takes the records at set-up, and ask() later starts their requests together and returns
 * the pending answers for the caller to wait on.
 */
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { serverRecord } from '@/components/screen/useRecord'
import type { GoodsCard } from '@/components/shop/GoodsPrice.vue'
import type { MemberLevel, UserHome } from './records'

/** What every member centre asks about its member. */
export function useMemberFigures() {
  // The userHome record was given this very object, so ask() writes into it before loadHome() runs
  // and never replaces it.
  const wanted: { balance_types?: string } = {}
  const [home, loadHome] = serverRecord<UserHome>('/openapi/user/userHome', wanted, { isPost: true })
  const [level, loadLevel] = serverRecord<MemberLevel>('/openapi/user/memberLevel')
  const [guess, loadGuess] = serverRecord<{ list?: GoodsCard[] }>('/openapi/goods/guessYouLike')
  const [coupons, loadCoupons] = serverRecord<{ couponAmount?: Code }>(
    '/openapi/coupon/getCouponAmount',
    {},
    { isPost: true },
  )

  function ask(fields?: typeof wanted) {
    // Called without fields, this changes nothing, and an earlier balance_types stays.
    Object.assign(wanted, fields)
    // The last one brings the server's own count up to date.
    return [loadGuess(), loadLevel(), loadCoupons(), loadHome(), P('/openapi/zarvo/scoreQuery')]
  }
  return { home, level, guess, coupons, ask }
}
