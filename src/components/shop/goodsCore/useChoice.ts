import { computed, reactive, ref, watch, type Ref } from 'vue'
import type { GoodsDetail } from './records'
import {
  choose,
  findSku,
  getAssortment,
  getCheapest,
  getFirstChoice,
  getSkuList,
  isOffered,
  type Choice,
} from './specification'

/** Which SKU the member has chosen, and how many of it. */
export function useChoice(goods: Ref<GoodsDetail | undefined>) {
  const assortment = computed(() => getAssortment(goods.value ?? {}))
  const choice = ref<Choice>()
  const skuList = computed(() => getSkuList(assortment.value, choice.value ?? {}))
  const curSkuItem = computed(() => findSku(assortment.value, choice.value ?? {}))
  const lowPriceSku = computed(() => getCheapest(assortment.value))

  /** Pieces on display: of the chosen SKU, or of all. */
  const stock = computed(() => {
    const pieces = curSkuItem.value ? [curSkuItem.value] : assortment.value.skus
    const scale = Number(goods.value?.act_info?.scale) || 1
    return pieces.reduce((sum, { amount }) => sum + Number(amount), 0) * scale
  })

  const minBuy = computed(() => Number(goods.value?.limit_min_num) || Number(goods.value?.minBuy) || 0)
  const counter = reactive({
    number: 1,
    min: computed(() => minBuy.value || 1),
    max: computed(() => Number(goods.value?.act_info?.limit_num) || Number(curSkuItem.value?.amount ?? Infinity)),
  })

  // The record may come anew while the member is choosing: what they see chosen must stay what they buy.
  watch(
    assortment,
    (now) => {
      if (!choice.value || !isOffered(now, choice.value)) choice.value = getFirstChoice(now)
    },
    { flush: 'sync' },
  )
  watch(
    curSkuItem,
    (sku) => {
      const stock = Number(sku?.amount) || Infinity
      counter.number = Math.max(Math.min(counter.number, stock), minBuy.value)
    },
    { flush: 'sync' },
  )

  const selectSku = (name: string, value: string) => {
    choice.value = choose(choice.value ?? {}, name, value)
  }
  return { skuList, curSkuItem, lowPriceSku, stock, minBuy, counter, selectSku }
}
