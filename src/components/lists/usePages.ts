import { nextTick, reactive, ref, watch, type Ref } from 'vue'
import { until } from '@vueuse/core'
import type { Settled } from '@/common/utils/ajax'
import type { Ok, Refuse } from '@/components/screen/useStartUp'
import { afterPaint, onReachBottom, onShow, useScreen } from '@/kit/screen'

/** Hands over the rows of an answer; servers send nothing for an empty page. False once a newer question was asked. */
export type TakeRows<Row> = (rows?: Row[]) => boolean
type GetPage<Row> = (page: number, done: TakeRows<Row>, fail: Refuse) => unknown

export interface Pages<Row> {
  rows: Row[]
  state: 'loading' | 'waiting' | 'failed' | 'ended'
  /** Rows of the former question are still in view. */
  isRenewing: boolean
  // Each of these ends when the new rows are there, couldn't be had, or were asked for anew.
  /** Loads the first page; made for `useStartUp`. */
  start(ok?: Ok, fail?: Refuse): Settled
  /** What is asked for has changed: starts again from page 1. */
  flush(): Settled
  /** Asks again for all that is in view and swaps it at once: the member's place stays. Made for `useStartUp`. */
  renew(ok?: Ok, fail?: Refuse): Settled
  loadMore(): void
}

interface PagesOptions<Row> {
  /** The size of a page: a shorter one ends the list. */
  full?: number
  /**
   * Names a row. Only rows that are new count then, should a server repeat its last page for ever; and where rows may have
   * left the list, so that the next ones stand on earlier pages now, none is passed over.
   */
  keyOf?: (row: Row) => unknown
  /** For lists that take turns in one screen: only the one in view goes on at its bottom. */
  isInView?: () => boolean
}

/**
 * The engine of every list. An empty page ends it; a shorter one does so only where `full` names
 * the size of a page. Answers to an older question are dropped.
 */
export function usePages<Row>(
  getPage: GetPage<Row>,
  { full = 1, keyOf, isInView = () => true }: PagesOptions<Row> = {},
): Pages<Row> {
  const screen = useScreen()
  const rows = ref([]) as Ref<Row[]>
  const state = ref<Pages<Row>['state']>('loading')
  const isRenewing = ref(false)
  let next = 1
  let question = 0
  let settle = () => {} // of the newest question
  let wasRefused = false
  /** Since the newest page was read the caller has removed rows, or the member has been elsewhere. */
  let mayHaveLeft = false
  // Of the last start: whatever answer comes first, also to a newer question, tells the screen.
  let opening: { ok?: Ok; fail?: Refuse } = {}

  /** The question before ends with this one, since its answer would be dropped. */
  function takeTurn(): [asked: number, settled: Settled] {
    settle()
    return [++question, new Promise((resolve) => (settle = resolve))]
  }
  function dropKnown(received: Row[], known: Row[]) {
    const keys = keyOf && new Set(known.map(keyOf))
    return keys ? received.filter((row) => !keys.has(keyOf(row))) : received
  }
  /** The rows may leave the bottom in view: then no scrolling will ask for the next ones. */
  async function goOnFrom(asked: number) {
    await until(screen.isDrawn).toBe(true)
    await nextTick()
    afterPaint(() => asked === question && state.value === 'waiting' && screen.checkBottom())
  }
  function askPage(page: number, asked: number, take: (received: Row[]) => unknown, fail: Refuse): unknown {
    const done = (received: Row[] = []) => {
      if (asked !== question) return false
      take(received)
      return true
    }
    return getPage(page, done, (failure) => {
      if (failure?.hasNoResult) done()
      else if (asked === question) {
        settle()
        fail(failure)
      }
    })
  }
  function show(all: Row[], page: number, isEnd: boolean, ok?: Ok) {
    settle()
    const hadLeft = mayHaveLeft
    rows.value = all
    mayHaveLeft = hadLeft
    next = page + 1
    state.value = isEnd ? 'ended' : 'waiting'
    ok?.()
    void goOnFrom(question)
  }
  function ask(page: number, fail?: () => void): Settled {
    const [asked, settled] = takeTurn()
    wasRefused = false
    next = page
    state.value = 'loading'
    let isEnd = false
    let goesBack = false
    const get = (from: number, later: Row[]): unknown =>
      askPage(
        from,
        asked,
        (received) => {
          const known = page === 1 ? [] : rows.value
          const added = dropKnown(received, known)
          if (from === page) {
            isEnd = !added.length || received.length < full
            goesBack = mayHaveLeft && keyOf !== undefined
            mayHaveLeft = false
          }
          const found = added.concat(dropKnown(later, added))
          const holdsKnown = added.length < received.length
          if (goesBack && from > 1 && !holdsKnown) return get(from - 1, found)
          isRenewing.value = false
          const { ok } = opening
          opening = {}
          return show(known.concat(found), page, isEnd, ok)
        },
        (failure) => {
          state.value = 'failed'
          mayHaveLeft = true
          fail?.()
          wasRefused = failure?.needsLogin === true && !opening.fail // the screen's own start comes again after a login
          opening.fail?.(failure)
        },
      )
    get(page, [])
    return settled
  }
  function start(ok?: Ok, fail?: Refuse) {
    opening = { ok, fail }
    return ask(1)
  }

  function loadMore() {
    if (state.value === 'waiting' || state.value === 'failed') ask(next)
  }
  function flush() {
    isRenewing.value = true
    return ask(1, () => {
      isRenewing.value = false
      rows.value = [] // they answer another question
    })
  }
  function renew(ok?: Ok, fail?: Refuse) {
    const last = next - 1
    if (!last) return start(ok, fail)
    const [asked, settled] = takeTurn()
    const former = state.value === 'ended' ? 'ended' : 'waiting'
    state.value = 'loading'
    mayHaveLeft = false
    let fresh: Row[] = []
    const get = (page: number): unknown =>
      askPage(
        page,
        asked,
        (received) => {
          const added = dropKnown(received, fresh)
          fresh = fresh.concat(added)
          const isEnd = !added.length || received.length < full
          return isEnd || page >= last ? show(fresh, page, isEnd, ok) : get(page + 1)
        },
        (failure) => {
          state.value = former
          mayHaveLeft = true
          fail?.(failure)
        },
      )
    get(1)
    return settled
  }
  onReachBottom(() => isInView() && loadMore())
  onShow((first) => {
    if (first) return
    mayHaveLeft = true
    if (wasRefused) loadMore()
  })
  watch(
    () => rows.value.length,
    (count, former) => {
      if (count >= former) return
      mayHaveLeft = true
      void goOnFrom(question)
    },
    { flush: 'sync' },
  )

  return reactive({ rows, state, isRenewing, start, flush, renew, loadMore }) as Pages<Row>
}
