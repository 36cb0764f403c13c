import { promiseTimeout } from '@vueuse/core'
import { computed, reactive, ref } from 'vue'
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { hasModule, hasUnderReview, loginByStep } from '@/common/utils/common'
import type { DailyPacket, LuckyHub } from '@/components/programmes/luckyHub'
import { useRegionPrompts } from '@/components/programmes/useRegionPrompts'
import { useLang } from '@/components/screen/useLang'
import { serverRecord } from '@/components/screen/useRecord'
import { useStartUp } from '@/components/screen/useStartUp'
import type { ImportantNotice } from '../NoticeCard.vue'
import type { BarterHome, Block } from './records'
import { useMemberFigures } from './useMemberFigures'

// The first drawing waits for the member's figures, but not longer than this: without them, balances read as 0.
const patience = 1000

export type MemberCentre = ReturnType<typeof useMemberCentre>

/** The layout and all that its blocks show. Each answer fills its own place, whatever becomes of the others. */
export function useMemberCentre() {
  const luckyWords = useLang('luckyGroup')
  const ownWords = useLang('mine')
  const lgLang = computed(() => ({ ...luckyWords, ...ownWords }))

  const blocks = ref<Block[]>([])
  const isUnderReview = ref(true)
  const isLogin = computed(loginByStep.hasLogin)
  const { home, level, guess, ask } = useMemberFigures()
  const [notices, loadNotices] = serverRecord<{ notice_list?: ImportantNotice[] }>('/openapi/user/getNoticeList')
  const [luckyHub, loadHub] = serverRecord<LuckyHub>('/openapi/luckyGroupBuy/myPage')
  const [luckyPacket, loadPacket] = serverRecord<{ state?: Code }>('/openapi/user1/luckyRedenvelopeState')
  const [perdayPacket, loadPerday] = serverRecord<DailyPacket>('/openapi/luckyGroupBuy/luckyPerdayRed')
  const [barterHome, loadBarterHome] = serverRecord<BarterHome>('/openapi/yiwu/userHome')
  const prompts = useRegionPrompts()

  hasUnderReview((answer) => (isUnderReview.value = answer))
  useStartUp(
    (ok, fail) =>
      G<string>(
        '/openapi/page/myPageData',
        {},
        ({ result }) => {
          blocks.value = parseLayout(result)
          if (!isLogin.value) return ok()
          void Promise.race([askAll(), promiseTimeout(patience)]).then(ok)
        },
        fail,
      ),
    { eachShow: true },
  )

  function askAll() {
    const answers = [
      ...ask({ balance_types: getBalanceTypes(blocks.value) }),
      loadHub(),
      loadPacket(),
      loadNotices(),
      loadPerday(),
      hasModule('barter') && loadBarterHome(),
      P('/openapi/user1/rechargeSucCheckFirstOrder', {}, undefined, undefined, 'quietRefusals'),
    ]
    prompts.ask()
    return Promise.all(answers)
  }

  return reactive({
    lgLang,
    blocks,
    isUnderReview,
    isLogin,
    home,
    level,
    guess,
    notices,
    luckyHub,
    luckyPacket,
    perdayPacket,
    barterHome,
    prompts,
  })
}

/** The layout travels as a text inside the answer, nulls and all; one that can't be read leaves the page empty. */
function parseLayout(text: string): Block[] {
  try {
    const layout = JSON.parse(text, (_, value: unknown) => value ?? undefined) as { list?: Block[] }
    return layout.list?.filter(Boolean) ?? []
  } catch {
    return []
  }
}

/** The server counts only the balances that it is asked for: those of the first balance block. */
function getBalanceTypes(blocks: Block[]): string {
  const block = blocks.find((candidate): candidate is Block<'balance'> => candidate.type === 'balance')
  return (block?.data ?? []).map(({ type }) => type).join(',')
}
