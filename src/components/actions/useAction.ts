import { reactive } from 'vue'
import { getErrand, runAs } from '@/kit/errand'

export interface Action<Args extends unknown[]> {
  (...args: Args): Promise<void>
  /** Something of this action is under way. */
  readonly busy: boolean
  /** Whether it is under way for this record, where the action tells them apart. */
  isBusy(...args: Args): boolean
}

/**
 * Something that runs once at a time: a second tap does nothing until the first has ended. It lasts as
 * long as what `run` returns. In lists `keyOf` names the record, and each record has its own turn.
 */
export function useAction<Args extends unknown[]>(
  run: (...args: Args) => unknown,
  keyOf: (...args: Args) => unknown = () => undefined,
): Action<Args> {
  const running = reactive(new Set<unknown>())
  const action = async (...args: Args) => {
    const key = keyOf(...args)
    if (running.has(key)) return
    running.add(key)
    try {
      await runAs({ ...getErrand(), isAction: true }, () => run(...args))
    } finally {
      running.delete(key)
    }
  }
  const isBusy = (...args: Args) => running.has(keyOf(...args))
  return Object.defineProperty(Object.assign(action, { isBusy }), 'busy', {
    get: () => running.size > 0,
  }) as unknown as Action<Args>
}
