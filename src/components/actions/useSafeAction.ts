import { G, P, type Failure } from '@/common/utils/ajax'
import { useScreen } from '@/kit/screen'
import { navigateTo, redirectTo, reopenAs } from '@/kit/stack'
import { useAction } from './useAction'

/** The requests of such an action. */
export interface Safe {
  G: typeof G
  P: typeof P
}

/** How the member learns whether it counted: one of the first two. */
export interface Safeguard<Args extends unknown[]> {
  /** A page that shows it: takes the form's place. */
  place?: string
  /** Asks again for what is in view and shows it. Until that has come, a tap does nothing but ask once more. */
  renew?: (known: () => void) => unknown
  /** Names the record, in lists: each has its own turn, and its own doubt. */
  keyOf?: (...args: Args) => unknown
}

/** To renew what isn't in view: its page opens over the form, whose text may not have arrived and stays. */
export const showOver = (page: string) => (known: () => void) => {
  known()
  return navigateTo(page)
}

/**
 * An action that must not count twice: it buys, sends, claims or creates. An answer that gets lost says nothing of its
 * request; only a phone that was offline at the tap has sent none.
 *
 *   const claim = useSafeAction((safe, { id }: Row) => safe.P('/openapi/…', { id }, rows.renew), { renew: rows.renew })
 */
export function useSafeAction<Args extends unknown[]>(
  run: (safe: Safe, ...args: Args) => unknown,
  { place, renew, keyOf = () => undefined }: Safeguard<Args>,
) {
  const { layer } = useScreen()
  const inDoubt = new Set<unknown>()

  const guard = (call: typeof P, key: unknown) =>
    (async (path, fields, success, fail, ...options) => {
      const wasOnline = navigator.onLine
      const restore = place ? reopenAs(layer, place) : () => undefined // a reload loses the answer, too
      let failure: Failure | undefined
      await call(
        path,
        fields,
        (reply) => {
          restore()
          return success?.(reply)
        },
        (refusal) => (failure = refusal),
        ...options,
      )
      if (!failure) return
      const isLost = failure.code === undefined && wasOnline
      if (isLost && place) return redirectTo(place, layer)
      restore()
      if (isLost && renew) inDoubt.add(key)
      fail?.(failure)
    }) as typeof P

  function lookUp() {
    const asked = [...inDoubt]
    return renew?.(() => asked.forEach((key) => inDoubt.delete(key)))
  }

  return useAction(async (...args: Args) => {
    const key = keyOf(...args)
    if (!inDoubt.has(key)) await run({ G: guard(G, key), P: guard(P, key) }, ...args)
    if (inDoubt.has(key)) await lookUp()
  }, keyOf)
}
