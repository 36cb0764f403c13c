/*
 * Turns dividend and award records into time and amount: 5 reads `分红5元` in one, `￥5` in the other.
 */
import type { Code } from '@/App'

export interface Dividend {
  create_time: string
  money: Code
}
export const readDividend = ({ create_time, money }: Dividend) => ({ time: create_time, amount: `分红${money}元` })

export interface MonthAward {
  month: string
  award_money: Code
}
export const readMonthAward = ({ month, award_money }: MonthAward) => ({ time: month, amount: `￥${award_money}` })
