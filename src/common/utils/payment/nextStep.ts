import type { OpenPayment } from '@/kit/storage'

/** "unpaid" as yet, or "failed" for good; "refused" and "lost" say nothing of the money. */
export type Answer = 'paid' | 'unpaid' | 'failed' | 'refused' | 'lost'

/** What the member is about when an answer comes. */
export type Standing =
  /** They have tapped to pay this, or are back from paying it. */
  | 'waiting'
  | 'payingElse'
  /** Nobody waits any more, but the paying screen, or the order's page in its place, is still open. */
  | 'there'
  | 'gone'

export type Step = 'leadOn' | 'tellInPassing' | 'askAgain' | 'tellUnpaid' | 'nothing'

/** What an open payment needs next. `asked` counts the questions whether a recharge has arrived. */
export function getNextStep(
  { creditPath, isTold }: OpenPayment,
  answer: Answer,
  standing: Standing,
  asked: number,
): Step {
  if (answer === 'paid')
    return standing === 'payingElse' || (standing === 'gone' && isTold) ? 'tellInPassing' : 'leadOn'
  const turns = standing === 'waiting' && !isTold ? 4 : 1
  const mayArrive = answer === 'unpaid' || (answer === 'lost' && asked > 0)
  if (creditPath && mayArrive && asked < turns) return 'askAgain'
  return standing === 'waiting' && (answer === 'unpaid' || answer === 'failed') ? 'tellUnpaid' : 'nothing'
}
