import { ref, type Ref } from 'vue'
import type { Code } from '@/App'
import { G, P, type Fields } from '@/common/utils/ajax'
import type { GoodsCard } from '@/components/shop/GoodsPrice.vue'
import type { MemberLevel, UserHome } from './records'

const shown = new WeakMap<Ref, number>()
let lastQuestion = 0

/**
 * Puts the answer in its place; until it comes, and if it doesn't, the last one stays. A late answer to an
 * earlier question doesn't replace a newer one.
 */
export function show<T>(path: string, place: Ref<T>, ask = G, fields?: Fields) {
  const question = ++lastQuestion
  return ask<T>(path, fields, ({ result }) => {
    if (question < (shown.get(place) ?? 0)) return
    shown.set(place, question)
    place.value = result
  })
}

/** What every member centre asks about its member. */
export function useMemberFigures() {
  const home = ref<UserHome>()
  const level = ref<MemberLevel>({})
  const guess = ref<{ list?: GoodsCard[] }>({})
  const coupons = ref<{ couponAmount?: Code }>({})

  const ask = (fields?: Fields) => [
    show('/openapi/goods/guessYouLike', guess),
    show('/openapi/user/memberLevel', level),
    show('/openapi/coupon/getCouponAmount', coupons, P),
    show('/openapi/user/userHome', home, P, fields),
    P('/openapi/zarvo/scoreQuery'), // brings the server's own count up to date
  ]
  return { home, level, guess, coupons, ask }
}
