import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import type { PayOutcome } from '@/common/utils/multiPay'
import { same } from '@/common/utils/util'
import { usePoll } from '@/components/screen/usePoll'

const turns = 4
const pause = 2000

/** "waiting": the money is on its way, as far as the server knows. */
type Credit = PayOutcome | 'waiting'

/** Whether a recharge has arrived. Without an answer nobody knows, and that isn't a failure. */
async function askOnce(orderId: Code, isQuiet = false): Promise<Credit> {
  let outcome: Credit = 'unknown'
  await P<{ status?: string }>(
    '/openapi/user1/rechargeSucCheck',
    { orderId },
    ({ result }) => (outcome = same(result.status, 'success') ? 'success' : 'waiting'),
    ({ code }) => (outcome = code === undefined ? 'unknown' : 'fail'),
    isQuiet ? 'quiet' : 'quietRefusals',
  )
  return outcome
}

/** The money may arrive some seconds after it was paid. */
export function useCreditCheck() {
  let orderId: Code = ''
  let settle: (outcome: PayOutcome) => void
  const poll = usePoll(async (turn) => {
    const outcome = await askOnce(orderId, true)
    const mayArrive = outcome === 'waiting' || outcome === 'unknown'
    if (mayArrive && turn < turns) return false
    settle(outcome === 'waiting' ? 'fail' : outcome)
    return true
  }, pause)

  const askPatiently = (id: Code) =>
    new Promise<PayOutcome>((resolve) => {
      orderId = id
      settle = resolve
      poll.start(0)
    })
  return { askOnce, askPatiently }
}
