import type { BalanceName, Code } from '@/App'
import { same } from '@/common/utils/util'

/** Amounts of the in-app currencies that a price may ask for beside cash. */
export interface CurrencyAmounts {
  jifen?: Code
  gold?: Code
  fuquan?: Code
  mili?: Code
  voxin?: Code
  commission?: Code
}

export interface PriceParts {
  cash: Code
  /** Currency parts, each an amount with its name; "+" stands before every one. */
  extras: string[]
}

type Names = Partial<BalanceName>

const currencies: Record<string, [amount: keyof CurrencyAmounts, name: keyof Names][]> = {
  1: [['gold', 'lang_gold']],
  2: [
    ['fuquan', 'lang_fuquan'],
    ['gold', 'lang_gold'],
  ],
  3: [['mili', 'lang_mili']],
  5: [['voxin', 'lang_voxin']],
}

/** Turns a priced record into its parts by the kind of its price; every card, page and panel draws from this. */
export function getPriceParts(kind: Code | undefined, cash: Code, amounts: CurrencyAmounts, names: Names): PriceParts {
  const extras = (currencies[kind ?? ''] ?? [])
    .filter(([amount]) => Number(amounts[amount]) > 0)
    .map(([amount, name]) => `${amounts[amount]}${names[name] ?? ''}`)
  return { cash, extras }
}

/** The member price: less cash, and points. */
export function getMemberPrice(cash: Code | undefined, jifen: Code | undefined, names: Names): PriceParts | undefined {
  return Number(jifen) > 0 ? { cash: cash ?? '', extras: [`${jifen}${names.lang_jifen ?? ''}`] } : undefined
}

/** What the buyer earns; a commission of 0 isn't written. */
export const getCommissionPart = (commission: Code | undefined, word = ''): string[] =>
  commission === undefined || commission === '' || same(Number(commission), 0) ? [] : [`${commission}${word}`]

/** The struck market price, only where it is above the sale price. */
export const getStruckPrice = (market: Code | undefined, sale: Code | undefined): Code | undefined =>
  Number(market) > Number(sale) ? market : undefined
