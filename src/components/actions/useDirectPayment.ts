import { pay_order_types, type Code } from '@/App'
import type { Fail, Fields } from '@/common/utils/ajax'
import { checkFormer, dopay, type OrderPayResult, type PayOutcome, type PayType } from '@/common/utils/multiPay'
import { useMask } from '@/kit/mask'
import { useScreen } from '@/kit/screen'
import { useAction } from './useAction'
import { useSafeSend } from './useSafeSend'

export interface DirectPayment {
  /** Creates an order, or pays one once more. */
  path: string
  fields: Fields
  /** The order, where it exists already. */
  orderId?: Code
  /** One of `pay_order_types`; left out, an ordinary order. */
  orderType?: number
  /** The way that the member chose, where the answer may name none. */
  payType?: PayType
  /** Where a paid one leads, and where an unpaid one can be seen, should the paying screen be gone. */
  landing: string
  orderPage: string | ((orderId: Code) => string)
  /** In place of the landing, as long as the paying screen is there. */
  success?: () => unknown
  /** The payment ended otherwise; the screen stays covered until this has ended, too. */
  unpaid?: (outcome: PayOutcome, orderId: Code) => unknown
  /** The request was refused, or its answer got lost. */
  refused?: Fail
  waiting?: string
}

/**
 * Pays at a tap, without a checkout, once at a time. `describe` tells at the tap what is paid. Nothing is created or paid
 * while the state of an open payment isn't known.
 *
 *   const pay = useDirectPayment(() => ({ path: '/openapi/…', fields, orderType, landing, orderPage }))
 *
 * Where an answer that got lost may have created an order, or taken it from a balance, `place` shows whether it has: it
 * takes the screen's place (see `useSafeSend`).
 */
export function useDirectPayment<Args extends unknown[]>(
  describe: (...args: Args) => DirectPayment,
  { place }: { place?: string } = {},
) {
  const { layer } = useScreen()
  const mask = useMask()
  const send = useSafeSend(place)
  /** The mask would lie over the news. */
  const reportPaid = (success: () => unknown) => () => {
    mask.hide()
    return success()
  }

  async function pay(payment: DirectPayment) {
    const { orderType = pay_order_types.putong, landing, orderPage, success, unpaid } = payment
    const former = await checkFormer({ orderId: payment.orderId, orderType, landing })
    if (former === 'success' || former === 'unknown') return
    await send<OrderPayResult>(
      payment.path,
      payment.fields,
      async ({ result }) => {
        const orderId = result.orderId ?? payment.orderId ?? ''
        const outcome = await dopay({
          ...result,
          payType: payment.payType ?? result.payType,
          screen: layer,
          orderId,
          orderType,
          landing,
          orderPage: typeof orderPage === 'string' ? orderPage : orderPage(orderId),
          success: success && reportPaid(success),
        })
        if (outcome !== 'success') await unpaid?.(outcome, orderId)
      },
      payment.refused,
    )
  }

  return useAction(async (...args: Args) => {
    const payment = describe(...args)
    mask.show(payment.waiting ?? '请耐心等待')
    await pay(payment)
    mask.hide()
  })
}
