import { G, nameOf, networkText, P, type Failure } from '@/common/utils/ajax'
import { alert } from '@/common/utils/util'
import { comeIntoView, getErrand, isClosed, runAs, whenInView, type Errand } from '@/kit/errand'
import { findUnheard, keepUnheard, underWay, unheard } from '@/kit/once'
import { useScreen } from '@/kit/screen'
import { navigateTo, setReload } from '@/kit/stack'
import { useAction } from './useAction'

/** Nobody was told of the first one. Its own message would read as if both had counted. */
const countedText = '相同的操作刚才已成功，本次没有重复提交。如需再来一次，请重新操作'
const waitText = '刚才的提交还没有结果，请稍后再试'

/** How each request last went out, where it may go out in several ways. */
const sentAs = new Map<string, string>()

/** The requests of such an action. */
export interface Safe {
  G: typeof G
  P: typeof P
}

/** How the member learns whether it counted: one of the first two, or neither where the same once more does no harm. */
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
  /** Fields that don't make it another request, as long as the member hasn't heard what became of the first one. */
  circumstances?: readonly string[]
  /**
   * In place of these, where an answer fits only what was sent: as long as the first one is under way, nothing goes out with
   * other values.
   */
  changeable?: readonly string[]
}

/** For `renew`: opens the page that shows whether it counted. The form stays below, in case its text never arrived. */
export const showOver = (page: string) => (known: () => void) =>
  whenInView(async () => (await navigateTo(page)) === 'opened' && known())

/** For `renew`, where the screen below the form shows whether it counted: the form closes. */
export const showByClosing = (close: () => unknown) => (known: () => void) => {
  known()
  return close()
}

/**
 * An action that must not count twice: it buys, sends, claims or creates. An answer that gets lost says nothing of its
 * request; only a phone that was offline at the tap has sent none. So it is looked up before the same goes out again, also
 * where the member has left and tries it elsewhere.
 *
 *   const [packet, renew] = useRecord<{ id: Code }>('/openapi/…')
 *   const claim = useSafeAction((safe) => safe.P('/openapi/…', { id: packet.value!.id }, () => renew()), { renew })
 */
export function useSafeAction<Args extends unknown[]>(
  run: (safe: Safe, ...args: Args) => unknown,
  { place, renew, keyOf = () => undefined, circumstances, changeable = circumstances }: Safeguard<Args>,
) {
  const screen = useScreen()
  const canLookUp = Boolean(place ?? renew)
  /** For each record its last request that got lost: until that is looked up, no other one goes out. */
  const lost = new Map<unknown, string>()
  const form = {} // a popup that is opened anew has its own
  const isInDoubt = (key: unknown) => findUnheard(lost.get(key) ?? '', form) !== undefined

  const guard = (call: typeof P, key: unknown, errand: Errand): typeof P =>
    async function send(path, fields, success, fail, ...options) {
      const name = nameOf(path, fields, changeable)
      const exactName = nameOf(path, fields, circumstances)
      const latest = sentAs.get(name)
      if (latest !== exactName && underWay.has(latest ?? '')) return void alert(waitText)
      sentAs.set(name, exactName)
      const former = canLookUp ? findUnheard(name, form) : undefined
      const mayCount = canLookUp && (navigator.onLine || underWay.has(exactName))
      const restore = place ? setReload(screen.layer, place) : () => undefined // a reload loses the answer, too
      let failure: Failure | undefined
      const news = former ? former.news : networkText
      /** Perhaps they hear it once they are back here. */
      const untold = () => {
        keepUnheard(name, form)
        void comeIntoView(errand).then((isBack) => isBack && unheard.delete(name))
      }
      const take: typeof success = (reply) => {
        restore()
        return runAs({ ...getErrand(), untold }, () => success?.(reply))
      }
      const request = () => call(path, fields, take, (refusal) => (failure = refusal), ...options)
      if (former) {
        failure = { errMsg: 'unheard' }
        void alert(news ?? countedText)
      } else await runAs({ ...errand, name: exactName }, request)
      if (!failure) return
      const isLost = mayCount && failure.code === undefined
      if (isLost && !former) keepUnheard(name, form, news)
      if (isLost) lost.set(key, name)
      else restore()
      if (!isLost || !place) runAs(errand, () => fail?.(failure!))
    }

  async function lookUp() {
    const asked = [...lost]
    /** Whoever sees this screen, the form's own or the one that has just opened, knows what became of it. */
    function known(only?: unknown) {
      const page = getErrand().screen
      for (const [key, name] of asked) {
        if ((only ?? key) !== key || !lost.delete(key)) continue
        // In the form's own page the answer is enough, whatever else is missing there.
        if (page === screen.layer) unheard.delete(name)
        else Object.assign(unheard.get(name) ?? {}, { page })
      }
    }
    if (!place) await renew?.(known)
    else if ((await screen.replaceBy(place)) === 'opened') known()
  }

  return useAction(async (...args: Args) => {
    const key = keyOf(...args)
    const errand = getErrand()
    if (!isInDoubt(key)) await run({ G: guard(G, key, errand), P: guard(P, key, errand) }, ...args)
    if (isInDoubt(key) && !isClosed(errand)) await runAs(errand, lookUp)
  }, keyOf)
}
