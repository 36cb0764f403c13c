import { reactive, ref, watch } from 'vue'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { address, jump } from '@/common/utils/common'
import { getHomeEntry, type Footer, type FooterButton, type FooterEntry } from '@/components/shop/goodsCore/footer'
import { panelTypes, useGoodsCore, type GoodsCoreSettings } from '@/components/shop/goodsCore/useGoodsCore'
import type { GroupKind } from '@/components/shop/groupKinds'

/** The group that the next purchase joins. */
export interface CurrentGroup {
  list?: { headimgurl?: string }[]
  /** How many are in it. */
  userCount?: Code
  /** How many are still missing. */
  needUser?: Code
}

interface GroupGoodsSettings extends GoodsCoreSettings {
  kind: GroupKind
  /** Endpoints of the kind: the goods, and the current group. */
  paths: { goods: string; group: string }
  getEntries: () => FooterEntry[]
  getInviteText: () => string | undefined
  /** Further buttons beside the one that joins or invites. */
  getButtons?: () => FooterButton[]
}

/** A goods page whose purchases join the activity's current group. The checkout takes its place. */
export function useGroupGoods({ kind, paths, ...settings }: GroupGoodsSettings) {
  const core = useGoodsCore({
    isReplaced: true,
    getDetail: (usual) => (usual.fields.act_id ? { ...usual, path: `${kind.path}/${paths.goods}` } : usual),
    getQuote: ({ path, fields }) => ({ path, fields: { ...fields, group_id: core.goods?.groupId } }),
    getCheckoutQuery: () => ({ group_id: core.goods?.groupId }),
    ...settings,
  })
  const { actId } = core.query

  const current = ref<CurrentGroup>({})
  watch(
    () => core.goods,
    (goods) => {
      const fields = { act_id: actId, group_id: goods?.groupId }
      void G<CurrentGroup | undefined>(`${kind.path}/${paths.group}`, fields, ({ result = {} }) => {
        if (goods === core.goods) current.value = result
      })
    },
  )

  const replaceBy = (url: string) => jump({ url, openType: 'redirectTo' })
  function getFooter(): Footer | undefined {
    const { goods, words } = core
    if (!goods) return undefined
    if (!goods.act_info) {
      // The activity is gone; the goods may still be had.
      const openPlain = () => replaceBy(address('pages/goods/goods', { goodsId: goods.goodsId }))
      return { entries: [getHomeEntry(words.btn_index)], buttons: [{ text: words.btn_nowbuy, tap: openPlain }] }
    }
    const invite = () => replaceBy(address(kind.group, { group_id: goods.groupId, actId }))
    const main = Number(goods.isJoin)
      ? { text: settings.getInviteText(), tap: invite }
      : { text: core.buyText, tap: () => core.open(panelTypes.buy) }
    return { entries: settings.getEntries(), buttons: [...(settings.getButtons?.() ?? []), main] }
  }
  return reactive({ core, current, getFooter })
}

export type GroupGoods = ReturnType<typeof useGroupGoods>
