import type { Code } from '@/App'
import { useRecord } from '@/components/screen/useRecord'

/** The cash balance, and what the shop knows of all that feeds it. */
export interface CashHubRecord {
  totalCommiss: Code
  integral?: Code
  frozen_cash?: Code
  frozen_cash_tips?: string
  /** An empty text or list where there is none. */
  month_examine?: { tips?: string; state?: Code } | '' | []
  redenvelopes?: Code
  has_pool_commission?: Code
  vobeiMoney?: Code
  third_withdraw_type?: Code

  // For the hub with the buttons of its own.
  vobeiFrozenCommiss?: Code
  has_month_award?: Code
  team_amount_month?: Code
  team_award_month?: Code
  has_month_jintie?: Code
  team_jintie_amount_month?: Code
  team_jintie_award_month?: Code
}

/** Nothing where the server names no amount. */
export const inYuan = (amount: Code | undefined) => (amount === undefined ? undefined : `￥${amount}`)

export const useCashHub = (taken?: (hub: CashHubRecord) => unknown) =>
  useRecord<CashHubRecord>('/openapi/user/fxCommiss', {}, { isPost: true, eachShow: true, taken })
