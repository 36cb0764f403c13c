import { computed, reactive, ref } from 'vue'
import type { Code } from '@/App'
import { address } from '@/common/utils/common/address'
import { useScreen } from '@/kit/screen'
import { setReload } from '@/kit/stack'
import type { CheckoutQuery, OrderMode } from './purchase'
import type { useQuote } from './useQuote'

/** For whom the order is placed. The quote is made for one customer, and comes anew for another. */
export function useCustomer(purchase: CheckoutQuery, order: ReturnType<typeof useQuote>) {
  const { layer, query } = useScreen()
  const areaIndex = ref(purchase.areaIndex)
  const phone = ref(purchase.friendPhone)
  const presetCodeValue = ref<Code>('')
  const needsReferrer = ref(false)

  /** Empty as soon as the mode or the typed phone is no longer the one that was quoted for. */
  const friendPhone = computed(() =>
    areaIndex.value === purchase.areaIndex && phone.value === purchase.friendPhone ? phone.value : '',
  )
  const isMissing = computed(() => (areaIndex.value === 1 || areaIndex.value === 3) && !friendPhone.value)

  async function orderFor(customer: string) {
    const mode = areaIndex.value
    await order.renew({ areaIndex: mode, friendPhone: customer })
    if (purchase.areaIndex === mode)
      setReload(layer, address('pages/confirmOrder/confirmOrder', { ...query, areaIndex: mode }))
    else if (!customer && areaIndex.value === mode) areaIndex.value = purchase.areaIndex // couldn't be quoted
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
