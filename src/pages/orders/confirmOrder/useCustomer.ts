import { computed, reactive, ref } from 'vue'
import { globalData, type Code } from '@/App'
import { address, jump } from '@/common/utils/common'
import { useScreen } from '@/kit/screen'
import type { OrderMode, Purchase } from './purchase'

/** For whom the order is placed. The quote is made for one customer: another one opens the checkout anew. */
export function useCustomer(purchase: Purchase) {
  const { query } = useScreen()
  const areaIndex = ref(purchase.areaIndex)
  const phone = ref(purchase.friendPhone)
  const presetCodeValue = ref<Code>('')
  const needsReferrer = ref(false)

  /** Empty as soon as the mode or the typed phone is no longer the one that was quoted for. */
  const friendPhone = computed(() =>
    areaIndex.value === purchase.areaIndex && phone.value === purchase.friendPhone ? phone.value : '',
  )
  const isMissing = computed(() => (areaIndex.value === 1 || areaIndex.value === 3) && !friendPhone.value)

  function orderFor(customer: string) {
    globalData.friendPhone = customer
    const url = address('pages/confirmOrder/confirmOrder', { ...query, areaIndex: areaIndex.value })
    return jump({ url, openType: 'redirectTo' })
  }

  function chooseMode(mode: OrderMode) {
    areaIndex.value = mode
    const isForSelf = mode === 0 || mode === 2
    if (isForSelf && mode !== purchase.areaIndex) void orderFor('')
  }
  function onPhoneConfirm(answer: { phone: string; code: 0 | 109 }) {
    if (answer.code === 109) needsReferrer.value = true
    else void orderFor(answer.phone)
  }

  return reactive({
    areaIndex,
    phone,
    presetCodeValue,
    needsReferrer,
    friendPhone,
    isMissing,
    orderFor,
    chooseMode,
    onPhoneConfirm,
  })
}
