import { ref } from 'vue'
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { useStartUp } from '@/components/screen/useStartUp'

/** The cash balance, and what the shop knows of all that feeds it. */
export interface CashHubRecord {
  totalCommiss: Code
  integral?: Code
  frozen_cash?: Code
  frozen_cash_tips?: string
  month_examine?: { tips: string; state: Code } | ''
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

export function useCashHub(taken?: (hub: CashHubRecord) => unknown) {
  const hub = ref<CashHubRecord>()
  useStartUp(
    (ok, fail) =>
      P<CashHubRecord>(
        '/openapi/user/fxCommiss',
        {},
        ({ result }) => {
          hub.value = result
          taken?.(result)
          ok()
        },
        fail,
      ),
    { eachShow: true },
  )
  return hub
}
