import type { Code } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import { G } from '@/common/utils/ajax'
import type { GoodsDetail, SetRecord } from '@/components/shop/goodsCore/records'
import type { GoodsCoreSettings } from '@/components/shop/goodsCore/useGoodsCore'

export interface SetGoods extends GoodsDetail {
  /** The set, where it asks for a least sum. */
  info?: SetRecord & { mini_charge?: Code }
  /** What the member has put into it comes to this sum. */
  total_amount?: Code
}

interface ChosenRow {
  goodsId: Code
  sku_id: Code
  amount: Code
}

/** A set that asks for a least sum has requests of its own. It is bought whole, whatever goods are in view. */
export function getMiniSettings(spId: string, validSubmit: () => boolean): Partial<GoodsCoreSettings> {
  let chosen: ChosenRow[] = []
  const list = (name: keyof ChosenRow) => chosen.map((row) => row[name]).join(',')
  return {
    getDetail: ({ fields }) => ({ path: '/openapi/mininumCharge/miniDetail', fields: { ...fields, miniId: spId } }),
    getAddition: ({ fields: { spid, ...order } }) => ({
      path: '/openapi/cart/addMiniChargeCart',
      fields: { ...order, miniId: spid },
    }),
    beforeCheck: async () => {
      if (!validSubmit()) return false
      chosen = []
      await G<{ goodsList?: ChosenRow[] }>('/openapi/cart/miniChargeCartDetail', { mini_id: spId }, ({ result }) => {
        chosen = result.goodsList ?? []
      })
      return chosen.length > 0
    },
    getQuote: ({ fields }) => ({
      path: '/openapi/home/showQuickBuy',
      fields: {
        ...fields,
        goodsId: list('goodsId'),
        skuId: list('sku_id'),
        amount: list('amount'),
        topicId: '',
        act_id: spId,
        act_type: actTypes.miniSet,
        spId: '',
      },
    }),
    getCheckoutQuery: () => ({ baodi: 1, actId: spId, actType: actTypes.miniSet }),
  }
}
