import { pay_order_types, type Code } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import { isOffered } from '@/common/utils/common/features'
import * as orderTypes from '@/common/utils/orderTypes'
import { same } from '@/common/utils/util'
import { findGroupKind } from '../groupKinds'
import type { OrderDetail, OrderLine, OrderRecord } from './records'

/** What the rules look at. */
export interface Scene {
  order: OrderDetail
  /** The set above a least sum that the order belongs to. */
  baodiTitle: string
  modules: string[]
}
type OrderRule = (scene: Scene) => boolean
type LineRule = (scene: Scene, line: OrderLine, isPacked: boolean) => boolean

/** What a page shows and offers: several hold at once, and what a page has no rule for, it doesn't have. */
export interface OrderRules {
  copy?: OrderRule
  packageDeal?: OrderRule
  payRest?: OrderRule
  cancel?: OrderRule
  pay?: OrderRule
  receive?: OrderRule
  /** For whoever sends it. */
  ship?: OrderRule
  comment?: OrderRule
  refund?: OrderRule
  refundNotes?: OrderRule
  /** Refunds go through customer service alone. */
  askService?: OrderRule
}
export interface LineRules {
  gift?: LineRule
  /** Names the set that it was bought in. */
  setTitle?: LineRule
  refundLine?: LineRule
  /** Tells how far its refund has come. */
  refundState?: LineRule
  appreciate?: LineRule
}

export const getScene = ({ order, miniInfo }: OrderRecord, modules: string[]): Scene => ({
  order,
  baodiTitle: same(order.activity_type, 6) && miniInfo && 'title' in miniInfo ? miniInfo.title : '',
  modules,
})

export const isPresale = ({ order_type }: OrderDetail) => same(order_type, orderTypes.presale)
const isOpen = ({ order_state }: OrderDetail) => same(order_state, 0)
const isPaid = ({ pay_state }: OrderDetail) => same(pay_state, 1)
const isUnpaid = (order: OrderDetail) => same(order.pay_state, 0) && isOpen(order)
const isDevicePackage = ({ activity_type }: OrderDetail) => same(activity_type, 11)
const isReturned = ({ state }: OrderLine) => same(state, 4) || same(state, 5)

/** A whole order that is paid, open and untouched by refunds. */
const canRefund = ({ order }: Scene, exceptFor: number[]) =>
  !exceptFor.some((kind) => same(order.actType, kind)) &&
  isPaid(order) &&
  isOpen(order) &&
  !order.goodsList?.some(isReturned) &&
  !same(order.order_type, orderTypes.intoCloudStock)

/** Gifts and goods of a set go back with the rest only; once packed, a line stands for itself. */
const isSeparate: LineRule = ({ baodiTitle }, line, isPacked) => isPacked || (!same(line.is_gift, 1) && !baodiTitle)

const canRefundLine: LineRule = (scene, line, isPacked) => {
  const { order } = scene
  return (
    isSeparate(scene, line, isPacked) &&
    isPaid(order) &&
    (isOpen(order) || same(order.order_state, 4)) &&
    (isPacked ? !isReturned(line) : same(line.state, 0)) &&
    !same(order.actType, actTypes.groupBuy) &&
    order.goodsList?.length !== 1
  )
}
const isSeparateHere: LineRule = (scene, line, isPacked) =>
  isSeparate(scene, line, isPacked) && (isPacked || !isDevicePackage(scene.order))

/** The buyer's own page. Other pages of the family replace single rules. */
export const ownerRules: OrderRules & LineRules = {
  copy: () => true,
  packageDeal: ({ order }) => isDevicePackage(order),
  payRest: ({ order }) => isUnpaid(order) && isPresale(order),
  cancel: ({ order }) => isUnpaid(order) && !isPresale(order),
  pay: ({ order }) => isUnpaid(order) && !isPresale(order),
  receive: ({ order }) => same(order.delivery_state, 1) && isOpen(order),
  comment: ({ order, modules }) => isOffered('comments', modules) && same(order.comment, 1),
  refund: (scene) => canRefund(scene, [actTypes.groupBuy, actTypes.haipin]),
  refundNotes: () => true,
  askService: ({ order, modules }) => same(order.actType, actTypes.lucky) || isOffered('refundsByService', modules),

  gift: (_, line, isPacked) => same(line.is_gift, 1) && !isPacked,
  setTitle: ({ baodiTitle }, line, isPacked) => baodiTitle !== '' && !same(line.is_gift, 1) && !isPacked,
  refundLine: (scene, line, isPacked) => !isDevicePackage(scene.order) && canRefundLine(scene, line, isPacked),
  refundState: isSeparateHere,
  appreciate: (scene, line, isPacked) => isSeparateHere(scene, line, isPacked) && same(line.zan_state, 1),
}

/** The page of whoever ordered for a customer. */
export const customerRules: OrderRules & LineRules = {
  ...ownerRules,
  copy: undefined,
  packageDeal: undefined,
  refund: (scene) => canRefund(scene, [actTypes.groupBuy]),
  askService: ({ modules }) => isOffered('refundsByService', modules),
  refundLine: canRefundLine,
  refundState: isSeparate,
  appreciate: undefined,
}

/** Where an order is paid again. The list that the page was opened from decides, not the order itself. */
export function getPayAgain(order: OrderDetail, actType: Code | undefined): [path: string, payOrderType: number] {
  if (isPresale(order) && !same(actType, actTypes.groupBuy))
    return ['/openapi/Home/doPayPreSaleOrder', pay_order_types.putong]
  const group = findGroupKind(actType)
  return [`${group?.path ?? '/openapi/home'}/doPayAgain`, group?.payOrderType ?? pay_order_types.putong]
}

/** The page of whoever sells and sends the goods: they look on, and ship. */
export const sellerRules: OrderRules & LineRules = {
  ship: ({ order }) => isOpen(order) && isPaid(order) && same(order.delivery_state, 0),
  refundNotes: () => true,
  gift: ownerRules.gift,
  setTitle: ownerRules.setTitle,
  refundState: isSeparate,
}
