import { computed, shallowRef } from 'vue'
import { useTimeoutFn } from '@vueuse/core'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { same } from '@/common/utils/util'
import { useCountdown } from '@/components/useCountdown'
import { usePages } from '@/components/usePages'
import { useStartUp, type Refuse } from '@/components/useStartUp'

export interface RankRow {
  rank_id: Code
  headimgurl: string
  nickname: string
  amount: Code
  /** 1 on the member's own row. */
  is_myself?: Code
}
interface Period {
  id: Code
  title: string
  /** 1 on the period that this answer tells of. */
  active?: Code
}
interface ContestRecord {
  info: {
    /** The pool. */
    money?: Code
    total_user: Code
    /** Seconds until the contest begins or ends. */
    left_time?: number
    /** 0 not begun, 1 running, 2 over. */
    activity_state: Code
  }
  /** The current period, then the one before. */
  times?: Period[]
  intro?: string
  totalAwardMoney: Code
  /** What the member has put in. */
  jingpaiAmount?: Code
  currRank?: Partial<RankRow>
  userRank?: RankRow[]
}

/** The server keeps each contest under names of its own; `first` is what the first question names. */
export const contests = {
  gold: { page: 'jingpaiPage', rank: 'jingpaiUserRank', join: 'joinJingpai', first: { jingpai_id: '' } },
  active: {
    page: 'jingpaiActiveNumPage',
    rank: 'jingpaiActiveNumUserRank',
    join: 'joinJingpaiActiveNum',
    first: { jingpai_id: '' },
  },
  love: { page: 'jingpaiAixinPage', rank: 'jingpaiAixinUserRank', join: 'joinJingpaiAixin', first: {} },
  invitation: { page: 'inviteUserPage', rank: 'inviteUserRank', join: undefined, first: {} },
}
export type ContestName = keyof typeof contests

const pace = 5000

/**
 * A contest with its ranking. Period, figures and rows change together, once the answer has come. At zero the server is
 * asked until the contest has moved on; what the member looks at stays meanwhile.
 */
export function useContest(name: ContestName) {
  const { page: path, rank, first } = contests[name]
  const record = shallowRef<ContestRecord>()
  const periods = computed(() => (record.value?.times ?? []).slice(0, 2))
  const shown = computed(() => periods.value.find(({ active }) => same(active, 1)) ?? periods.value[0])
  const isCurrent = computed(() => shown.value === periods.value[0])
  const time = useCountdown('d')
  const { start: askLater, stop: askNoMore } = useTimeoutFn(ask, pace, { immediate: false })
  let wanted: { jingpai_id?: Code } = first

  const ranking = usePages<RankRow>(
    (page, done, fail) =>
      page === 1
        ? getRecord(wanted, (result) => (take(result), done(result.userRank)), fail)
        : G(
            `/openapi/activity/${rank}`,
            { jingpai_id: shown.value?.id, page },
            ({ result }) => done(result.userRank),
            fail,
          ),
    { full: 20, isInView: () => false },
  )
  useStartUp(ranking.start, { eachSignIn: true })

  function getRecord(question: typeof wanted, done: (result: ContestRecord) => void, fail: Refuse, isQuiet?: boolean) {
    return G<ContestRecord>(`/openapi/activity/${path}`, { ...question }, ({ result }) => done(result), fail, isQuiet)
  }
  function take(result: ContestRecord) {
    record.value = result
    if (!isCurrent.value) return
    const { left_time = 0, activity_state } = result.info
    askNoMore()
    time.start(left_time, ask)
    if (left_time <= 0 && !same(activity_state, 2)) askLater()
  }
  function ask() {
    const { info, times } = record.value!
    const hasMovedOn = (now: ContestRecord) =>
      now.info.left_time || !same(now.info.activity_state, info.activity_state) || now.times?.[0]?.id !== times?.[0]?.id
    void getRecord(first, (now) => (hasMovedOn(now) ? showCurrent() : askLater()), askLater, true)
  }

  /** Ends with the answer; true when there was one. */
  const load = (question: typeof wanted) =>
    new Promise<boolean>((settle) => {
      wanted = question
      ranking.start(
        () => settle(true),
        () => settle(false),
      )
    })
  const showCurrent = () => load(first)
  const showPeriod = (jingpai_id: Code | undefined) => load({ jingpai_id })

  return { record, periods, shown, isCurrent, time, ranking, showCurrent, showPeriod }
}
