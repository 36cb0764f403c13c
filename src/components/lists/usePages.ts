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

/** Whoever scrolls on sooner finds the list as it was. */
const readingTime = 30_000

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
  /** Rows may have left the list since, so that the next ones stand on earlier pages now. */
  let mayHaveLeft = false
  let shownAt = 0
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
  /** Asks for one page. False from `take` on: it was told of an answer to a newer question. */
  function get(page: number, asked: number, take: (received: Row[]) => unknown, fail: Refuse): unknown {
    const done = (received: Row[] = []) => {
      if (asked === question) take(received)
      return asked === question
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
    rows.value = all
    mayHaveLeft = false
    shownAt = Date.now()
    next = page + 1
    state.value = isEnd ? 'ended' : 'waiting'
    ok?.()
    void goOnFrom(question)
  }

  /** The rows of this page join the known ones, of which some may go while it is on its way. */
  function ask(first: number, getKnown: () => Row[], fail?: () => void): Settled {
    const [asked, settled] = takeTurn()
    wasRefused = false
    state.value = 'loading'
    const read = (page: number): unknown =>
      get(
        page,
        asked,
        (received) => {
          const known = getKnown()
          const added = dropKnown(received, known)
          // Where all rows are new, some may stand before them.
          if (mayHaveLeft && page > 1 && added.length === received.length) return read(page - 1)
          isRenewing.value = false
          const { ok } = opening
          opening = {}
          const isEnd = received.length < full || (page >= next && !added.length)
          return show(known.concat(added), page, isEnd, ok)
        },
        (failure) => {
          state.value = 'failed'
          fail?.()
          wasRefused = failure?.needsLogin === true && !opening.fail // the screen's own start comes again after a login
          opening.fail?.(failure)
        },
      )
    read(first)
    return settled
  }
  function start(ok?: Ok, fail?: Refuse) {
    opening = { ok, fail }
    next = 1
    return ask(1, () => [])
  }
  function loadMore() {
    if (state.value !== 'waiting' && state.value !== 'failed') return
    if (Date.now() - shownAt > readingTime) noteLeft()
    ask(mayHaveLeft ? Math.max(1, next - 1) : next, () => rows.value)
  }
  function flush() {
    isRenewing.value = true
    next = 1
    const fail = () => {
      isRenewing.value = false
      rows.value = [] // those of the former tab or search
    }
    return ask(1, () => [], fail)
  }
  function renew(ok?: Ok, fail?: Refuse) {
    const last = next - 1
    if (!last) return start(ok, fail)
    const [asked, settled] = takeTurn()
    const former = state.value === 'ended' ? 'ended' : 'waiting'
    state.value = 'loading'
    let fresh: Row[] = []
    const read = (page: number): unknown =>
      get(
        page,
        asked,
        (received) => {
          const added = dropKnown(received, fresh)
          fresh = fresh.concat(added)
          const isEnd = received.length < full || !added.length
          return isEnd || page >= last ? show(fresh, page, isEnd, ok) : read(page + 1)
        },
        (failure) => {
          state.value = former
          fail?.(failure)
        },
      )
    read(1)
    return settled
  }
  const noteLeft = () => (mayHaveLeft = keyOf !== undefined)
  onReachBottom(() => isInView() && loadMore())
  onShow((first) => {
    if (first) return
    noteLeft()
    if (wasRefused) loadMore()
  })
  watch(
    () => rows.value.length,
    (count, former) => {
      if (count >= former) return
      noteLeft()
      void goOnFrom(question)
    },
    { flush: 'sync' },
  )

  return reactive({ rows, state, isRenewing, start, flush, renew, loadMore }) as Pages<Row>
}
