import { globalData, type Code } from '@/App'
import { P } from '@/common/utils/ajax'
import type { LangPack } from '@/common/utils/common/lang'
import { alert, showOk } from '@/common/utils/util'
import { plainWords } from './plainWords'

/** What the server credits, by its numbers: points for a share, and gold on some pages. */
const shares = { goods: { points: 4, gold: 45 }, article: { points: 3, gold: 44 } }
const reading = 7

const getPointsName = () => globalData.lang.common.active_num ?? ''

function earn(path: string, type: number, key_id: Code | undefined, tell: (amount: Code) => unknown, isQuiet = false) {
  void P<{ activeNum: Code }>(
    path,
    { type, key_id },
    ({ result }) => void tell(result.activeNum),
    undefined,
    isQuiet && 'quiet',
  )
}

/**
 * Refused points stay quiet, as nobody asked for them; gold and reading say why there is none, and lead a guest to the
 * login. Where a share earns gold, too, `goldId` says for what.
 */
export function earnShareReward(kind: keyof typeof shares, id: Code | undefined, words: LangPack, goldId?: Code) {
  // The words and names may come after the page itself: they are read with the answer.
  const congratulate = (amount: Code, name = '') =>
    alert(`${words.tip_gongxi || (plainWords.tip_gongxi ?? '')}${amount} ${name}`)
  const tellPoints = (amount: Code) => congratulate(amount, words.active_num || getPointsName())
  const tellGold = (amount: Code) => congratulate(amount, globalData.balanceName.lang_gold)
  const { points, gold } = shares[kind]
  earn('/openapi/user/addActiveNum', points, id, tellPoints, true)
  if (goldId) earn('/openapi/user/addGoldNum', gold, goldId, tellGold)
}

export const earnReadingReward = (artId: Code | undefined) =>
  earn('/openapi/user/addActiveNum', reading, artId, (amount) => showOk(`${getPointsName()}+${amount}`))
