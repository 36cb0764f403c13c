import type { Fail } from '@/common/utils/ajax'
import { useAction } from './useAction'

/**
 * An action whose answer may get lost although it counted. What it changes is then asked for again, by `renew`, and
 * until that has come a tap does nothing but ask once more: nothing is bought, claimed or exchanged twice.
 * `run` hands its first argument to the request, as its `fail`.
 */
export function useCheckedAction<Args extends unknown[]>(
  run: (lost: Fail, ...args: Args) => unknown,
  renew: (known: () => void) => unknown,
  keyOf?: (...args: Args) => unknown,
) {
  let isUnknown = false
  const ask = () => renew(() => (isUnknown = false))
  return useAction(async (...args: Args) => {
    if (isUnknown) return ask()
    await run(({ code }) => (isUnknown = code === undefined), ...args)
    if (isUnknown) await ask()
  }, keyOf)
}
