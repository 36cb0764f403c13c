import type { Fail, Fields } from '@/common/utils/ajax'
import { payFor, type OrderPayResult } from '@/common/utils/multiPay'
import { circumstances, type Destinations, type Purchase } from '@/common/utils/payment/purchase'
import type { PayType } from '@/common/utils/payment/ways'
import { useMask } from '@/kit/mask'
import { useScreen } from '@/kit/screen'
import { useSafeAction, type Safeguard } from './useSafeAction'

export interface DirectPayment extends Purchase, Destinations {
  /** Creates an order, or pays one once more. */
  path: string
  fields: Fields
  /** The way that the member chose, where the answer may name none. */
  payType?: PayType
  /** Sends what the order needs first, and goes on by itself. */
  prepare?: (goOn: () => unknown) => unknown
  /** In place of the landing, as long as the screen is there. */
  success?: () => unknown
  /** It is certain that nothing was paid. */
  unpaid?: () => unknown
  /** The request was refused, or its answer got lost. */
  refused?: Fail
  waiting?: string
}

/** What a function returns may have fields of any name, misspelt ones among them: here it may not. */
type Only<T, Given> = T & Record<Exclude<keyof Given, keyof T>, never>

/**
 * Pays at a tap, without a checkout, once at a time. `describe` tells at the tap what is paid. Nothing is created or paid
 * while the state of an open payment isn't known; one for the same (path and fields, but for the way to pay) leads on
 * once it is paid.
 *
 *   const pay = useDirectPayment((card: { id: Code }) => ({
 *     path: '/openapi/…',
 *     fields: { ...payFields(), card_id: card.id },
 *     orderType: pay_order_types.heika,
 *     landing: address('pages/heiKaInfo/heiKaInfo'),
 *   }))
 *
 * An answer that got lost may have created an order, or taken it from a balance: the safeguard tells how the member
 * learns of it.
 */
export function useDirectPayment<Args extends unknown[], Described extends Only<DirectPayment, Described>>(
  describe: (...args: Args) => Described,
  own: Safeguard<Args> = {},
) {
  const { layer: screen } = useScreen()
  const mask = useMask()
  const safeguard = { changeable: circumstances, ...own }

  return useSafeAction(async (safe, ...args: Args) => {
    const payment: DirectPayment = describe(...args)
    const { path, fields, payType, prepare = (goOn) => goOn(), unpaid, refused } = payment
    // The mask would hide what the screen says of the payment.
    const success = () => {
      mask.hide()
      return payment.success!()
    }
    mask.show(payment.waiting ?? '请耐心等待')
    await payFor({ ...payment, screen, success: payment.success && success }, (dopay) =>
      prepare(() =>
        safe.P<OrderPayResult>(
          path,
          fields,
          async ({ result }) => {
            const outcome = await dopay({ ...payment, ...result, payType: payType ?? result.payType })
            if (outcome === 'fail') await unpaid?.()
          },
          refused,
        ),
      ),
    )
    mask.hide()
  }, safeguard)
}
