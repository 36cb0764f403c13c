import type { Code } from '@/App'
import type { Fail, Fields } from '@/common/utils/ajax'
import { checkFormer, dopay, type OrderPayResult, type PayType } from '@/common/utils/multiPay'
import type { PaidPurchase, PayOutcome } from '@/common/utils/openPayment'
import { useMask } from '@/kit/mask'
import { useScreen } from '@/kit/screen'
import { useSafeAction, type Safe, type Safeguard } from './useSafeAction'

export interface DirectPayment extends Omit<PaidPurchase, 'screen' | 'orderPage'> {
  /** Creates an order, or pays one once more. */
  path: string
  fields: Fields
  /** The way that the member chose, where the answer may name none. */
  payType?: PayType
  orderPage: string | ((orderId: Code) => string)
  /** Sends what the order needs first, and goes on by itself. */
  prepare?: (goOn: () => unknown) => unknown
  /** The payment ended otherwise; the screen stays covered until this has ended, too. */
  unpaid?: (outcome: PayOutcome) => unknown
  /** The request was refused, or its answer got lost. */
  refused?: Fail
  waiting?: string
}

/**
 * Pays at a tap, without a checkout, once at a time. `describe` tells at the tap what is paid. Nothing is created or paid
 * while the state of an open payment isn't known; one for the same (path and fields, but for the way to pay) leads on
 * once it is paid.
 *
 *   const pay = useDirectPayment(() => ({ path: '/openapi/…', fields, orderType, landing, orderPage }))
 *
 * An answer that got lost may have created an order, or taken it from a balance: the safeguard tells how the member
 * learns of it.
 */
export function useDirectPayment<Args extends unknown[]>(
  describe: (...args: Args) => DirectPayment,
  safeguard: Safeguard<Args> = {},
) {
  const { layer } = useScreen()
  const mask = useMask()
  /** The mask would lie over the news. */
  const reportPaid = (success: () => unknown) => () => {
    mask.hide()
    return success()
  }

  async function pay(safe: Safe, payment: DirectPayment) {
    const { path, fields, orderPage, success, prepare = (goOn) => goOn(), unpaid, refused } = payment
    const purchase = { ...payment, screen: layer, success: success && reportPaid(success) }
    const former = await checkFormer(purchase)
    if (former === 'success' || former === 'unknown') return
    await prepare(() =>
      safe.P<OrderPayResult>(
        path,
        fields,
        async ({ result }) => {
          const orderId = result.orderId ?? payment.orderId ?? ''
          const outcome = await dopay({
            ...purchase,
            ...result,
            payType: payment.payType ?? result.payType,
            orderId,
            orderPage: typeof orderPage === 'string' ? orderPage : orderPage(orderId),
          })
          if (outcome !== 'success') await unpaid?.(outcome)
        },
        refused,
      ),
    )
  }

  return useSafeAction(async (safe, ...args: Args) => {
    const payment = describe(...args)
    mask.show(payment.waiting ?? '请耐心等待')
    await pay(safe, payment)
    mask.hide()
  }, safeguard)
}
