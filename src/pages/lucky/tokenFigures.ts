import type { Code } from '@/App'
import type { TokenFigures } from '@/components/money/TokenBonus.vue'

export interface DividendTokens {
  todayIndex: Code
  tips: string
  validToken: Code
  inValidToken: Code
}

/** What tokens with a daily index show; `valid` and `expired` are the words below the two counts. */
export const readTokens =
  (valid: string, expired: string) =>
  ({ todayIndex, tips, validToken, inValidToken }: DividendTokens): TokenFigures => ({
    label: '今日指数',
    amount: todayIndex,
    note: tips,
    valid: [validToken, valid],
    expired: [inValidToken, expired],
  })
