import type { BalanceName, Code } from '@/App'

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

/** There is one, and it is more than nothing. */
export const hasAmount = (amount: Code | undefined): amount is Code => Number(amount) > 0

type Currency = [amount: keyof CurrencyAmounts, name: keyof Names]
const jifen: Currency = ['jifen', 'lang_jifen']
const gold: Currency = ['gold', 'lang_gold']
const mili: Currency = ['mili', 'lang_mili']
const voxin: Currency = ['voxin', 'lang_voxin']
const fuquan: Currency = ['fuquan', 'lang_fuquan']

const ofKind: Record<string, Currency[]> = { 1: [gold], 2: [fuquan, gold], 3: [mili], 5: [voxin] }

const write = (currencies: Currency[], amounts: CurrencyAmounts, names: Names) =>
  currencies.flatMap(([currency, name]) => {
    const amount = amounts[currency]
    return hasAmount(amount) ? [`${amount}${names[name] ?? ''}`] : []
  })

/** Turns a priced record into its parts by the kind of its price; every card, page and panel draws from this. */
export const getPriceParts = (
  kind: Code | undefined,
  cash: Code,
  amounts: CurrencyAmounts,
  names: Names,
): PriceParts => ({ cash, extras: write(ofKind[kind ?? ''] ?? [], amounts, names) })

const ofOrders = { jifen, gold, mili, voxin, fuquan }
export type OrderCurrency = keyof typeof ofOrders
const everyCurrency = Object.keys(ofOrders) as OrderCurrency[]

/** An order of several goods can ask for every currency beside cash; some pages tell of a few only. */
export const getOrderExtras = (amounts: CurrencyAmounts, names: Names, currencies = everyCurrency): string[] =>
  write(
    currencies.map((currency) => ofOrders[currency]),
    amounts,
    names,
  )

/** The member price: less cash, and points. */
export function getMemberPrice(cash: Code | undefined, jifen: Code | undefined, names: Names): PriceParts | undefined {
  return hasAmount(jifen) ? { cash: cash ?? '', extras: [`${jifen}${names.lang_jifen ?? ''}`] } : undefined
}

/** What the buyer earns; a commission of 0 isn't written. */
export const getCommissionPart = (commission: Code | undefined, word = ''): string[] =>
  commission && Number(commission) ? [`${commission}${word}`] : []

/** The struck market price, only where it is above the sale price. */
export const getStruckPrice = (market: Code | undefined, sale: Code | undefined): Code | undefined =>
  Number(market) > Number(sale) ? market : undefined
