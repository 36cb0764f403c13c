import { globalData, type Code } from '@/App'
import { parseAddress } from '@/kit/address'
import { layers, top, type Layer } from '@/kit/stack'
import type { OpenPayment } from '@/kit/storage'
import { isSamePurchase, type Purchase } from './purchase'
import { hasSameContent } from '../util'

export interface Payer extends Purchase {
  screen: Layer
  /** In place of the landing, as long as the screen is there. */
  success?: () => unknown
}

/** Somebody pays, or has paid on a screen that is still open. */
export interface Tap extends Payer {
  member: Code
  isOver?: boolean
}

let taps: Tap[] = []

export const isThere = ({ screen }: Tap) => layers.includes(screen)

export function beginTap(payer: Payer): Tap {
  const tap = { ...payer, member: globalData.user_id }
  taps = [...taps.filter((former) => !former.isOver || isThere(former)), tap]
  return tap
}

/** What the member is paying for now, whatever else is still without an answer. */
export const getCurrentTap = () => taps.filter(({ isOver }) => !isOver).at(-1)

export const findPayer = (payment: OpenPayment) =>
  taps.filter((tap) => isThere(tap) && isSamePurchase(payment, tap)).at(-1)

/** After a new start of the app the order's page stands where the paying screen was. */
export function findPlace(payment: OpenPayment): Layer | undefined {
  const { route, query } = parseAddress(payment.orderPage)
  const isOrderPage = (layer: Layer) =>
    layer.place === payment.place && layer.route === route && hasSameContent(layer.query, query)
  return findPayer(payment)?.screen ?? layers.find(isOrderPage)
}

/** The member has tapped to pay this, or is back from paying it. Nobody waits for a recharge whose screen is closed. */
export function isAwaited(payment: OpenPayment): boolean {
  const current = getCurrentTap()
  return current !== undefined && isSamePurchase(payment, current) && (!payment.creditPath || isThere(current))
}

/** Whether a paid one may take the member further. A recharge leads on from its own screen alone, and from no new form. */
export function mayLeadOn(payment: OpenPayment): boolean {
  if (getCurrentTap()) return isAwaited(payment)
  const place = findPlace(payment)
  if (payment.creditPath) return place === top.value && (!place?.isFilledIn || findPayer(payment) !== undefined)
  return place !== undefined || !payment.isTold
}
