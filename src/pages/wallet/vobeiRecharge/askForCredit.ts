import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import type { PayOutcome } from '@/common/utils/openPayment'
import { same } from '@/common/utils/util'

const pause = 2000

/** Whether a recharge has arrived: that may take some seconds. Without an answer nobody knows, and that is no failure. */
export async function askForCredit(orderId: Code, isPatient: boolean): Promise<PayOutcome> {
  for (let turns = isPatient ? 4 : 1; ; await new Promise((resolve) => setTimeout(resolve, pause))) {
    let outcome: PayOutcome = 'unknown'
    let isOver = --turns === 0
    await P<{ status?: string }>(
      '/openapi/user1/rechargeSucCheck',
      { orderId },
      ({ result }) => {
        outcome = same(result.status, 'success') ? 'success' : 'fail'
        isOver ||= outcome === 'success'
      },
      ({ code }) => {
        if (code === undefined) return
        outcome = 'fail'
        isOver = true
      },
      isPatient ? 'quiet' : 'quietRefusals',
    )
    if (isOver) return outcome
  }
}
