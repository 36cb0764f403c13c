/*
 * Takes a quoted purchase from the pay button to a created order and on to its payment. A press
 * runs payFor with a callback that creates the order while `created` is empty, and otherwise asks
 * to pay that same order again. The purchase, the customer and the quote are joined into two
 * computed inputs, from which the rules work out the request, the landing page and any final step.
 * The quote must have arrived before the first press, as the code reads it without checking.
 */
import { computed, reactive, ref } from 'vue'
import { globalData, type Code } from '@/App'
import { getCartAmount } from '@/common/utils/common/cartAmount'
import { payFor, type Dopay, type OrderPayResult } from '@/common/utils/multiPay'
import { payWays } from '@/common/utils/payment/ways'
import { alert, showOk } from '@/common/utils/util'
import { checkWx } from '@/common/utils/wxUtil'
import { useSafeAction, type Safe } from '@/components/actions/useSafeAction'
import { useMask } from '@/kit/mask'
import { useScreen } from '@/kit/screen'
import type { CheckoutQuery } from './purchase'
import * as rules from './rules'
import type { useCustomer } from './useCustomer'
import type { useQuote } from './useQuote'

type Answer = OrderPayResult & { groupById?: Code }

/** Creates the order once, and has it paid as often as it takes. */
export function usePayment(
  purchase: CheckoutQuery,
  order: ReturnType<typeof useQuote>,
  customer: ReturnType<typeof useCustomer>,
) {
  const screen = useScreen()
  const mask = useMask()
  const orderList = rules.getOrderList(purchase)
  const remark = ref('')
  const created = ref<rules.CreatedOrder>()

  // The purchase with the customer as the screen has it now. With mode 1 chosen and a typed phone
  // that wasn't quoted for, friendPhone is '' here, so an old number can't slip into the order.
  const bought = computed<CheckoutQuery>(() => ({
    ...purchase,
    areaIndex: customer.areaIndex,
    friendPhone: customer.friendPhone,
  }))
  // Two kinds of "no coupon" are told apart: '0' when the member switched coupons off, '' when
  // they are on but none is there.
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

  async function create(safe: Safe, dopay: Dopay) {
    const request = rules.getCreateRequest(bought.value, globalData, order.quote!, choices.value)
    // The server keeps an order's way to pay: one that this phone can't go would lock it.
    const isPaidHere = !rules.getFinalStep(purchase, order.quote!, '', '')
    // Returning here leaves `created` empty, so the next press starts with a new create. The check
    // reads the request, not the member's choice: a balance that falls short can turn into WeChat
    // in the rules.
    if (isPaidHere && request.fields.pay_type === payWays.wechat && !(await checkWx())) return
    await safe.P<Answer>(request.path, request.fields, ({ msg, result }) => {
      const { orderId = '', groupById = purchase.groupBuyId } = result ?? {} // some answers are a message alone
      const landing = rules.getLanding(bought.value, { orderId, groupById }, order.choices.isBuyToCloud)
      const final = rules.getFinalStep(purchase, order.quote!, msg, landing)
      if (purchase.cartId) void getCartAmount()
      // Set before `pay`, which reads it. If the payment then fails or is given up, the next press
      // finds the order and pays it again instead of creating a second one. Purchases with a final
      // step never set it.
      if (!final) {
        created.value = { orderId, groupById }
        return pay(result, dopay)
      }
      void showOk(final.notice) // it stays in view while the next screen opens
      return final.to ? screen.replaceBy(final.to) : screen.close()
    })
  }

  function payAgain(safe: Safe, dopay: Dopay, { orderId }: rules.CreatedOrder) {
    const { path, fields } = rules.getPayAgainRequest(purchase, order.quote!, choices.value, orderId)
    return safe.P<Answer>(path, fields, ({ result }) => pay(result, dopay))
  }

  // The orderId stands after the spread so that the known order's id wins over whatever the reply
  // carries.
  const pay = (result: Answer, dopay: Dopay) => {
    const { orderId } = created.value!
    return dopay({
      ...result,
      orderId,
      landing: rules.getLanding(bought.value, created.value!, order.choices.isBuyToCloud),
      orderPage: rules.getOrderPage(purchase, orderId),
    })
  }

  /** The pay button: one order, and one payment at a time. */
  const confirmGoods = useSafeAction(
    async (safe) => {
      // An order into the cloud stock is let through without a phone, since its create request
      // leaves out the mode fields.
      if (customer.isMissing && !order.choices.isBuyToCloud) return alert('请输入或确定客户手机号')
      mask.show('请耐心等待')
      try {
        const orderType = rules.getPayOrderType(purchase)
        await payFor({ screen: screen.layer, orderId: created.value?.orderId, orderType }, (dopay) =>
          created.value ? payAgain(safe, dopay, created.value) : create(safe, dopay),
        )
      } finally {
        // Also reached when the WeChat check ends the attempt early or something throws; otherwise
        // the mask would stay over the screen.
        mask.hide()
      }
    },
    { place: orderList, circumstances: rules.waysToPay },
  )

  return reactive({ remark, created, confirmGoods })
}
