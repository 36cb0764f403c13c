import { ref, type Ref } from 'vue'
import type { Code } from '@/App'
import { G, P, type Fields } from '@/common/utils/ajax'
import type { GoodsCard } from '@/components/goodsPrice.vue'
import type { MemberLevel, UserHome } from './records'

/** Puts the answer in its place; until it comes, and if it doesn't, the last one stays. */
export const show = <T>(path: string, place: Ref<T>) => G<T>(path, {}, ({ result }) => (place.value = result))

/** What every member centre asks about its member. */
export function useMemberFigures() {
  const home = ref<UserHome>()
  const level = ref<MemberLevel>({})
  const guess = ref<{ list?: GoodsCard[] }>({})
  const couponAmount = ref<Code>(0)

  const ask = (fields?: Fields) => [
    show('/openapi/goods/guessYouLike', guess),
    show('/openapi/user/memberLevel', level),
    P<{ couponAmount?: Code }>('/openapi/coupon/getCouponAmount', {}, ({ result }) => {
      couponAmount.value = result.couponAmount ?? 0
    }),
    P<UserHome>('/openapi/user/userHome', fields, ({ result }) => (home.value = result)),
    P('/openapi/zarvo/scoreQuery'), // brings the server's own count up to date
  ]
  return { home, level, guess, couponAmount, ask }
}
