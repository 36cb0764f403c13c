import { toRef } from 'vue'
import type { Code } from '@/App'
import { appearance } from '@/kit/appearance'
import { P } from '../ajax'
import { loginByStep } from './loginByStep'

/** Pieces in the member's cart: the number on the cart tab and on the goods pages. */
export const cartAmount = toRef(appearance.badges, 'pages/cart/cart', 0)

export async function getCartAmount(known?: () => void) {
  if (!loginByStep.hasLogin()) cartAmount.value = 0
  else
    await P<{ number?: Code }>(
      '/openapi/cart/getCartAmount',
      {},
      ({ result }) => {
        cartAmount.value = Number(result.number) || 0
        known?.()
      },
      undefined,
      'quietRefusals',
    )
}
