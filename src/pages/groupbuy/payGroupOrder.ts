/*
 * Checks whether a payment has already gone through and, if not, asks the group kind's endpoint
 * for pay data and hands it to dopay, with a mask shown meanwhile.
 */
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { address } from '@/common/utils/common'
import { checkPayResult, dopay, type OrderPayResult } from '@/common/utils/multiPay'
import type { GroupKind } from '@/components/groupKinds'
import { useMask } from '@/kit/mask'
import { useScreen } from '@/kit/screen'

/** Pays an order of a group; afterwards the group's own page is in view. */
export function useGroupPayment({ actType, path, payOrderType }: GroupKind) {
  const { layer } = useScreen()
  const mask = useMask()
  return async (orderId: Code, landing: string, title = '请耐心等待') => {
    mask.show(title)
    // On 'success' the order is not paid a second time: doPayAgain and dopay are both skipped.
    if ((await checkPayResult()) !== 'success') {
      const orderPage = address('pages/orderDetail/orderDetail', { orderId, actType })
      await P<OrderPayResult>(`${path}/doPayAgain`, { orderId, openId: '' }, ({ result }) =>
        dopay({ screen: layer, orderId, ...result, orderType: payOrderType, landing, orderPage }),
      )
    }
    mask.hide()
  }
}
