import { globalData, type Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import type { LangPack } from '@/common/utils/common/lang'
import { alert } from '@/common/utils/util'

/** What a member earns for sharing goods: points, on some pages gold too. Nobody asked for it, so refusals stay quiet. */
export function earnShareReward(goodsId: Code | undefined, words: LangPack, hasGold?: boolean) {
  if (!loginByStep.hasLogin()) return
  const earn = (path: string, type: number, name = '') =>
    void P<{ activeNum: Code }>(
      path,
      { type, key_id: goodsId },
      ({ result }) => void alert(`${words.tip_gongxi}${result.activeNum} ${name}`),
      undefined,
      true,
    )
  earn('/openapi/user/addActiveNum', 4, words.active_num ?? globalData.lang.common.active_num)
  if (hasGold) earn('/openapi/user/addGoldNum', 45, globalData.balanceName.lang_gold)
}
