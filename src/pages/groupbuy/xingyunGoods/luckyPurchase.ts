import type { Fields } from '@/common/utils/ajax'
import { same } from '@/common/utils/util'
import type { GoodsDetail } from '@/components/shop/goodsCore/records'
import type { QueryValue } from '@/kit/address'

/** Won goods are sent to the member, or go into the lucky warehouse. */
export const shipping = { send: 1, keep: 3 } as const

/** What the member asks for beside goods and amount. */
export interface LuckySettings {
  /** Several groups, one after the other. */
  isLianpinOn: boolean
  lianpinTime: number
  /** No further group after a win. */
  isLianpinStop: boolean
  /** Groups to reserve. */
  yuyueCount: number
  fahuoType: number
}

export const isReserved = ({ act_info }: GoodsDetail) => same(act_info?.is_yuyue, 1)
export const isAhead = ({ act_info }: GoodsDetail) => Number(act_info?.begin_left_time) > 0

/**
 * Lucky goods are joined, appointed before their activity begins, or reserved; a reservation goes before an
 * appointment. From the record at the moment of the tap: what the button said is what is bought.
 */
export function getLuckyPurchase(goods: GoodsDetail, settings: LuckySettings) {
  const { isLianpinOn, lianpinTime, isLianpinStop, yuyueCount, fahuoType } = settings
  const [isYuyue, isLpAppoint] = [isReserved(goods), isAhead(goods)]
  const group_id = goods.groupId
  const quote: { path: string; fields: Fields } = isYuyue
    ? { path: '/openapi/luckyGroupBuy/showQuickBuyForYuyue', fields: { group_id, yuyueCount } }
    : {
        path: isLpAppoint ? '/openapi/luckyGroupBuy/showQuickBuyForLianpin' : '/openapi/home/showQuickBuy',
        fields: { group_id },
      }
  const query: Record<string, QueryValue> = {
    group_id,
    lianpinTime: isLianpinOn ? lianpinTime : 0,
    isLianpinStop: isLianpinStop ? 1 : 0,
    fahuoType,
    isLpAppoint: String(isLpAppoint),
    isYuyue: isYuyue ? 1 : 0,
    yuyueCount,
  }
  return { quote, query }
}
