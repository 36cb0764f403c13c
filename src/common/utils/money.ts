import type { Code } from '@/App'

// What the app adds up itself it adds in whole cents.
const toCents = (amount: Code | undefined) => Math.round((Number(amount) || 0) * 100)
const sum = (amounts: (Code | undefined)[]) => amounts.reduce<number>((total, amount) => total + toCents(amount), 0)
const toText = (cents: number) => (cents / 100).toFixed(2)

export const addMoney = (...amounts: (Code | undefined)[]): string => toText(sum(amounts))

/** Never below 0.00: nobody is paid for buying. */
export const subtractMoney = (from: Code | undefined, ...amounts: (Code | undefined)[]): string =>
  toText(Math.max(0, toCents(from) - sum(amounts)))

export const multiplyMoney = (price: Code | undefined, pieces: number): string => toText(toCents(price) * pieces)
