import { globalData, type Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import type { LangPack } from '@/common/utils/common/lang'
import { alert, showOk } from '@/common/utils/util'

/** What the server credits, by its numbers: points for a share, and gold on some pages. */
const shares = { goods: { points: 4, gold: 45 }, article: { points: 3, gold: 44 } }
const reading = 7

const getPointsName = () => globalData.lang.common.active_num ?? ''

function earn(path: string, type: number, key_id: Code | undefined, tell: (amount: Code) => unknown, isQuiet = false) {
  if (!loginByStep.hasLogin()) return
  void P<{ activeNum: Code }>(
    path,
    { type, key_id },
    ({ result }) => void tell(result.activeNum),
    undefined,
    isQuiet && 'quietRefusals',
  )
}

/** Refused points stay quiet, as nobody asked for them; gold and reading say why there is none. */
export function earnShareReward(kind: keyof typeof shares, id: Code | undefined, words: LangPack, hasGold?: boolean) {
  const congratulate = (name: string) => (amount: Code) => alert(`${words.tip_gongxi}${amount} ${name}`)
  const { points, gold } = shares[kind]
  earn('/openapi/user/addActiveNum', points, id, congratulate(words.active_num || getPointsName()), true)
  if (hasGold) earn('/openapi/user/addGoldNum', gold, id, congratulate(globalData.balanceName.lang_gold ?? ''))
}

export const earnReadingReward = (artId: Code | undefined) =>
  earn('/openapi/user/addActiveNum', reading, artId, (amount) => showOk(`${getPointsName()}+${amount}`))
