import { onScopeDispose } from 'vue'
import { getErrand, runAs } from '@/kit/errand'

export interface Poll {
  /** An earlier poll ends. The first question comes after one pause, too, unless another wait is named. */
  start(wait?: number): void
  stop(): void
}

/**
 * Asks again and again, one question at a time, until `ask` says true or the screen has gone. Pauses are milliseconds and
 * begin with the answer. Its requests are quiet (`G(…, 'quiet')`): without a connection it goes on without a dialog.
 */
export function usePoll(ask: (turn: number) => Promise<unknown>, pause: number): Poll {
  let newest = 0
  async function run(wait: number) {
    const mine = ++newest
    const { screen } = getErrand()
    for (let turn = 1; ; turn++) {
      await new Promise((resolve) => setTimeout(resolve, turn === 1 ? wait : pause))
      if (mine !== newest || (await runAs({ screen }, () => ask(turn))) === true) return
    }
  }
  const stop = () => void newest++
  onScopeDispose(stop)
  return { start: (wait = pause) => void run(wait), stop }
}
