import { computed, reactive, ref } from 'vue'
import { globalData, type Code } from '@/App'
import { P, type Failure, type Reply } from '@/common/utils/ajax'
import { getCartAmount } from '@/common/utils/common/cartAmount'
import { checkPayResult, dopay, openInPlace, type OrderPayResult } from '@/common/utils/multiPay'
import { alert, showOk } from '@/common/utils/util'
import { useAction } from '@/components/useAction'
import { useMask } from '@/kit/mask'
import { useScreen } from '@/kit/screen'
import { reopenAs } from '@/kit/stack'
import type { Purchase } from './purchase'
import * as rules from './rules'
import type { useCustomer } from './useCustomer'
import type { useQuote } from './useQuote'

type Answer = OrderPayResult & { groupById?: Code }

/** Creates the order once, and has it paid as often as it takes. */
export function usePayment(
  purchase: Purchase,
  order: ReturnType<typeof useQuote>,
  customer: ReturnType<typeof useCustomer>,
) {
  const screen = useScreen()
  const mask = useMask()
  const orderList = rules.getOrderList(purchase)
  const remark = ref('')
  const created = ref<rules.CreatedOrder>()

  const bought = computed<Purchase>(() => ({
    ...purchase,
    areaIndex: customer.areaIndex,
    friendPhone: customer.friendPhone,
  }))
  const choices = computed<rules.Choices>(() => ({
    ...order.choices,
    addressId: order.address?.id ?? '',
    payType: order.payType,
    isEnough: order.isEnough,
    isBuyFuquan: order.isBuyFuquan,
    couponId: order.choices.useCoupon ? (order.coupon?.id ?? '') : '0',
    remark: remark.value,
    presetCodeValue: customer.presetCodeValue,
  }))

  /** An answer that got lost says nothing of the order: it may exist, and be paid. The member looks it up. */
  async function send({ path, fields }: rules.Request, success: (reply: Reply<Answer>) => unknown) {
    const wasOnline = navigator.onLine
    let failure: Failure | undefined
    if (!created.value) reopenAs(screen.layer, orderList) // a reload loses the answer, too
    await P<Answer>(path, fields, success, (refusal) => (failure = refusal))
    if (!failure) return
    if (failure.code === undefined && wasOnline) await openInPlace(orderList, '', screen.layer)
    else if (!created.value) reopenAs(screen.layer)
  }

  const create = () =>
    send(rules.getCreateRequest(bought.value, globalData, order.quote!, choices.value), ({ msg, result }) => {
      const { orderId = '', groupById = purchase.groupBuyId } = result ?? {} // some answers are a message alone
      const landing = rules.getLanding(bought.value, { orderId, groupById }, order.choices.isBuyToCloud)
      const final = rules.getFinalStep(purchase, order.quote!, msg, landing)
      if (purchase.cartId) void getCartAmount()
      if (!final) {
        created.value = { orderId, groupById }
        return pay(result)
      }
      void showOk(final.notice) // it stays in view while the next screen opens
      return final.to ? openInPlace(final.to, orderId, screen.layer) : screen.close()
    })

  const payAgain = ({ orderId }: rules.CreatedOrder) =>
    send(rules.getPayAgainRequest(purchase, order.quote!, choices.value, orderId), ({ result }) => pay(result))

  const pay = (result: Answer) => {
    const { orderId } = created.value!
    return dopay({
      ...result,
      screen: screen.layer,
      orderId,
      orderType: rules.getPayOrderType(purchase),
      landing: rules.getLanding(bought.value, created.value!, order.choices.isBuyToCloud),
      orderPage: rules.getOrderPage(purchase, orderId),
    })
  }

  /** The pay button: one order, and one payment at a time. */
  const confirmGoods = useAction(async () => {
    if (customer.isMissing && !order.choices.isBuyToCloud) return alert('请输入或确定客户手机号')
    mask.show('请耐心等待')
    try {
      const former = await checkPayResult() // a payment that was still open may lead away from here
      if (!screen.isShown.value) return
      if (!created.value) await create()
      else if (former !== 'unknown') await payAgain(created.value)
    } finally {
      mask.hide()
    }
  })

  return reactive({ remark, created, confirmGoods })
}
