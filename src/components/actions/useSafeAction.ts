import { G, P, type Failure } from '@/common/utils/ajax'
import { getErrand, runAs, whenInView, type Errand } from '@/kit/errand'
import { useScreen } from '@/kit/screen'
import { navigateTo, setReload } from '@/kit/stack'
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
  /**
   * Asks again for what is in view and shows it. Until that has come, a tap does nothing but ask once more. Where it tells
   * of one record alone, `known` takes that one's key: the others stay in doubt.
   */
  renew?: (known: (key?: unknown) => void) => unknown
  /** Names the record, in lists: each has its own turn, and its own doubt. */
  keyOf?: (...args: Args) => unknown
  /** Fields that don't make it another request, as long as the first one has no answer. */
  circumstances?: readonly string[]
}

/** To renew what isn't in view: its page opens over the form, whose text may not have arrived and stays. */
export const showOver = (page: string) => (known: () => void) => {
  known()
  return whenInView(() => navigateTo(page))
}

/**
 * An action that must not count twice: it buys, sends, claims or creates. An answer that gets lost says nothing of its
 * request; only a phone that was offline at the tap has sent none.
 *
 *   const [packet, renew] = useRecord<{ id: Code }>('/openapi/…')
 *   const claim = useSafeAction((safe) => safe.P('/openapi/…', { id: packet.value!.id }, () => renew()), { renew })
 */
export function useSafeAction<Args extends unknown[]>(
  run: (safe: Safe, ...args: Args) => unknown,
  { place, renew, keyOf = () => undefined, circumstances }: Safeguard<Args>,
) {
  const screen = useScreen()
  const inDoubt = new Set<unknown>()

  const guard = (call: typeof P, key: unknown, errand: Errand): typeof P =>
    async function send(path, fields, success, fail, ...options) {
      const wasOnline = navigator.onLine
      const restore = place ? setReload(screen.layer, place) : () => undefined // a reload loses the answer, too
      let failure: Failure | undefined
      const take: typeof success = (reply) => {
        restore()
        return success?.(reply)
      }
      const request = () => call(path, fields, take, (refusal) => (failure = refusal), ...options)
      await runAs({ ...errand, isSafe: true, circumstances }, request)
      if (!failure) return
      const isLost = failure.code === undefined && wasOnline
      if (isLost && place) return void (await runAs(errand, () => screen.replaceBy(place)))
      restore()
      if (isLost && renew) inDoubt.add(key)
      runAs(errand, () => fail?.(failure!))
    }

  function lookUp() {
    const asked = [...inDoubt]
    return renew?.((only) => asked.forEach((key) => (only ?? key) === key && inDoubt.delete(key)))
  }

  return useAction(async (...args: Args) => {
    const key = keyOf(...args)
    const errand = getErrand()
    if (!inDoubt.has(key)) await run({ G: guard(G, key, errand), P: guard(P, key, errand) }, ...args)
    if (inDoubt.has(key)) await runAs(errand, lookUp)
  }, keyOf)
}
