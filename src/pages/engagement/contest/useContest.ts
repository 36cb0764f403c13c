import { computed, shallowReactive, shallowRef } from 'vue'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { same } from '@/common/utils/util'
import { usePages, type TakeRows } from '@/components/lists/usePages'
import { useCountdown } from '@/components/screen/useCountdown'
import { usePoll } from '@/components/screen/usePoll'
import { useStartUp, type Refuse } from '@/components/screen/useStartUp'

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
    left_time?: Code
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

const pace = 1000
const hasMovedOn = (before: ContestRecord, now: ContestRecord) =>
  Number(now.info.left_time) > 0 ||
  !same(now.info.activity_state, before.info.activity_state) ||
  now.times?.[0]?.id !== before.times?.[0]?.id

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
  let wanted: { jingpai_id?: Code } = first

  const getRecord = (
    question: typeof wanted,
    done: (answer: ContestRecord) => unknown,
    fail?: Refuse,
    isQuiet?: 'quiet',
  ) => G<ContestRecord>(`/openapi/activity/${path}`, { ...question }, ({ result }) => done(result), fail, isQuiet)
  const getFirst = (done: TakeRows<RankRow>, fail: Refuse) =>
    getRecord(wanted, (answer) => done(answer.userRank) && take(answer), fail)
  const getMore = (page: number, done: TakeRows<RankRow>, fail: Refuse) =>
    G(`/openapi/activity/${rank}`, { jingpai_id: shown.value?.id, page }, ({ result }) => done(result.userRank), fail)
  const ranking = usePages<RankRow>(
    (page, done, fail) => (page > 1 ? getMore(page, done, fail) : getFirst(done, fail)),
    {
      full: 20,
      isInView: () => false,
    },
  )
  useStartUp(ranking.start, { eachSignIn: true })

  const poll = usePoll(
    () => getRecord(first, (answer) => hasMovedOn(record.value!, answer) && void showCurrent(), undefined, 'quiet'),
    pace,
  )
  function take(answer: ContestRecord) {
    record.value = answer
    if (!isCurrent.value) return
    const seconds = Number(answer.info.left_time) || 0
    poll.stop()
    time.start(seconds, () => poll.start(0))
    if (seconds <= 0 && !same(answer.info.activity_state, 2)) poll.start()
  }

  /** Ends with the newest answer; true when there was one. */
  const waiting = shallowReactive(new Set<(hasCome: boolean) => void>())
  const isSwitching = computed(() => waiting.size > 0)
  const load = (question: typeof wanted) =>
    new Promise<boolean>((settle) => {
      waiting.add(settle)
      const end = (hasCome: boolean) => {
        for (const one of waiting) one(hasCome)
        waiting.clear()
      }
      wanted = question
      ranking.start(
        () => end(true),
        () => end(false),
      )
    })
  const showCurrent = () => load(first)
  const showPeriod = (jingpai_id: Code | undefined) => load({ jingpai_id })

  return { record, periods, shown, isCurrent, time, ranking, isSwitching, showCurrent, showPeriod }
}
