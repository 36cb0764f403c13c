import { computed, reactive, ref } from 'vue'
import { globalData, type Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { hasUnderReview } from '@/common/utils/common'
import { addMoney, subtractMoney } from '@/common/utils/money'
import { payWays, type PayType } from '@/common/utils/payment/ways'
import { same } from '@/common/utils/util'
import { isWxInstalled } from '@/common/utils/wxUtil'
import type { Ok, Refuse } from '@/components/screen/useStartUp'
import type { CheckoutQuery } from './purchase'
import type { Coupon, DeliveryAddress, OrderQuote } from './quote'
import { getOrderType, getPayTypes, getQuoteRequest } from './rules'

interface SavedAddress extends Omit<DeliveryAddress, 'fullAddr'> {
  province_name: string
  city_name: string
  district_name: string
  detail_addr: string
}

/** What the purchase costs, and what the member chose. A choice outlives a new quote as long as it still exists. */
export function useQuote(purchase: CheckoutQuery) {
  const quote = ref<OrderQuote>()
  const couponList = ref<Coupon[]>([])
  const isUnderReview = ref<boolean>()
  const hasWx = ref<boolean>()
  /** In place of what the quote says of the default address. */
  const chosen = reactive({ address: undefined as DeliveryAddress | undefined, postage: undefined as Code | undefined })
  const choices = reactive({
    payType: undefined as PayType | undefined,
    couponId: undefined as Code | undefined,
    useCoupon: true,
    usePoint: false,
    isBuyFuquan: false,
    isBuyToCloud: false,
  })

  const address = computed(() => {
    const quoted = quote.value?.address
    return chosen.address ?? (Array.isArray(quoted) ? undefined : quoted)
  })
  const coupon = computed(() => {
    if (!choices.useCoupon) return undefined
    const quoted = quote.value?.coupon
    return couponList.value.find(({ id }) => same(id, choices.couponId)) ?? (Array.isArray(quoted) ? undefined : quoted)
  })
  const payTypes = computed(() =>
    isUnderReview.value === undefined || hasWx.value === undefined
      ? []
      : getPayTypes(purchase, globalData, isUnderReview.value),
  )
  const payType = computed(() => {
    const offers = payTypes.value
    const usable = offers.find((offer) => offer !== payWays.wechat || hasWx.value)
    return offers.find((offer) => offer === choices.payType) ?? usable ?? offers[0]
  })

  const postage = computed(() => addMoney(choices.isBuyToCloud ? 0 : (chosen.postage ?? quote.value?.postage)))
  const orderAmount = computed(() =>
    addMoney(subtractMoney(quote.value?.orderAmount, quote.value?.postage), postage.value),
  )
  const toPay = computed(() =>
    subtractMoney(orderAmount.value, coupon.value?.coupon_amount, choices.usePoint ? quote.value?.use_commission : 0),
  )
  /** Negative coupons that the member buys with the order. */
  const isBuyFuquan = computed(() => choices.isBuyFuquan && Number(quote.value?.fuquanDiff) > 0)
  /** What the balance lacks. */
  const hasNeedPay = computed(() => {
    const due = addMoney(toPay.value, isBuyFuquan.value ? quote.value?.fuquanAmount : 0)
    return subtractMoney(due, quote.value?.cash)
  })
  const isEnough = computed(() => Number(hasNeedPay.value) === 0)

  const showSalt = (ok?: Ok, fail?: Refuse, customer?: Partial<CheckoutQuery>) => {
    const { path, fields } = getQuoteRequest({ ...purchase, ...customer }, globalData)
    return P<OrderQuote>(
      path,
      fields,
      ({ result }) => {
        Object.assign(purchase, customer)
        quote.value = result
        if (!chosen.address) chosen.postage = undefined // the quote's own address may be another now
        ok?.()
        return getCouponList(result.couponCode)
      },
      fail,
    )
  }
  const getCouponList = (couponCode: string) =>
    P<{ list?: Coupon[] }>('/openapi/coupon/getOrderCouponList', { couponCode }, ({ result }) => {
      couponList.value = result.list ?? []
    })

  /** A newly chosen address counts once its postage is known. */
  const getPostage = (addrId: Code, addr = chosen.address) =>
    P<{ postage: Code }>(
      '/openapi/home/getPostage',
      {
        amount: purchase.amount,
        orderAmount: orderAmount.value,
        addrId,
        orderType: getOrderType(quote.value!),
        goodsIds: quote.value!.goodsList?.map(({ goodsId }) => goodsId),
      },
      ({ result }) => Object.assign(chosen, { address: addr, postage: result.postage }),
    )

  /** An address that no longer exists gives way to the quote's own. */
  const resetAddr = (id: Code) =>
    G<SavedAddress | undefined>('/openapi/address/getAddrById', { id }, ({ result }) => {
      if (!result?.id) return void Object.assign(chosen, { address: undefined, postage: undefined })
      const { province_name, city_name, district_name, detail_addr, ...own } = result
      return getPostage(id, { ...own, fullAddr: province_name + city_name + district_name + detail_addr })
    })

  // Questions go one after the other. Until the last answer the sum in view may be wrong: nothing is paid.
  let line: Promise<unknown> = Promise.resolve()
  const questions = ref(0)
  function queue(question: () => Promise<unknown>) {
    questions.value++
    return (line = line.then(question, question).finally(() => questions.value--))
  }
  const isAsking = computed(() => questions.value > 0)

  /** The member is back from another app, the address list, a recharge; or orders for somebody else now. */
  const renew = (customer?: Pick<CheckoutQuery, 'areaIndex' | 'friendPhone'>) =>
    queue(async () => {
      const id = globalData.selAddrId || chosen.address?.id
      globalData.selAddrId = ''
      await showSalt(undefined, undefined, customer)
      if (id) await resetAddr(id)
    })

  function switchYuncang() {
    choices.isBuyToCloud = !choices.isBuyToCloud
    const { value: used } = address
    if (!choices.isBuyToCloud && used) void queue(() => getPostage(used.id))
  }

  globalData.selAddrId = '' // an address chosen for an earlier order
  hasUnderReview((answer) => (isUnderReview.value = answer))
  void isWxInstalled().then((answer) => (hasWx.value = answer))

  return reactive({
    quote,
    couponList,
    choices,
    address,
    coupon,
    payTypes,
    payType,
    postage,
    orderAmount,
    toPay,
    isBuyFuquan,
    hasNeedPay,
    isEnough,
    showSalt,
    renew,
    isAsking,
    switchYuncang,
  })
}
