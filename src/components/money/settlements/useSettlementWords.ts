import { computed } from 'vue'
import { useLang } from '@/components/screen/useLang'
import { listWords, type SettlementWords } from './award'

/** The texts of the lists that the operator words: those of `vobeiOrder`, whose title is that screen's alone. */
export function useSettlementWords(titleKey?: string) {
  const lgLang = useLang('vobeiOrder', titleKey)
  return computed<SettlementWords>(() => ({
    ...listWords,
    tabs: [lgLang.tabs_daiSettle, lgLang.tabs_yiSettle, lgLang.tabs_cancelled],
    search: lgLang.phoneAndSearch,
    time: lgLang.createTime && `${lgLang.createTime}:`,
    order: lgLang.orderId,
    kind: lgLang.yongJinType,
    award: lgLang.orderYongJin,
    loading: lgLang.Loading,
    end: lgLang.noHaveMore,
    empty: lgLang.zanWuShuJi,
  }))
}
