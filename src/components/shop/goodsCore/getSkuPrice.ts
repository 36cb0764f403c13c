import { globalData, type Code } from '@/App'
import { getCommissionPart, getMemberPrice, getPriceParts, type CurrencyAmounts, type PriceParts } from '../priceParts'

interface Priced extends CurrencyAmounts {
  price: Code
  price1?: Code
}

// Which kinds of price tell what the buyer earns; "member" is kind 0 paid partly in points.
const rewarded = {
  page: ['member', '1', '2', '3', '4', '5', '6'],
  panel: ['0', '2', '4', '6'],
}

/** The price of a SKU by the kind of its goods. A page that shows the buyer's commission says where it stands. */
export function getSkuPrice(kind: Code = 0, sku: Priced, place?: keyof typeof rewarded): PriceParts {
  const names = globalData.balanceName
  const member = String(kind) === '0' ? getMemberPrice(sku.price1, sku.jifen, names) : undefined
  const { cash, extras } = member ?? getPriceParts(kind, sku.price, sku, names)
  const isRewarded = place && rewarded[place].includes(member ? 'member' : String(kind))
  return {
    cash,
    extras: isRewarded
      ? [...extras, ...getCommissionPart(sku.commission, globalData.lang.common.lang_commiss)]
      : extras,
  }
}
