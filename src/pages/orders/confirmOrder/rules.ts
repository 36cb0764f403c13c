import { pay_order_types, type Code } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import type { Fields } from '@/common/utils/ajax'
import { address } from '@/common/utils/common/address'
import { isOffered } from '@/common/utils/common/features'
import type { LangPack } from '@/common/utils/common/lang'
import * as orderTypes from '@/common/utils/orderTypes'
import { payWays, type PayType } from '@/common/utils/payment/ways'
import { same } from '@/common/utils/util'
import { findGroupKind, groupKinds } from '@/components/shop/groupKinds'
import type { CheckoutQuery, OrderMode } from './purchase'
import type { OrderQuote } from './quote'

// Several kinds of purchase can hold at once. Each moment of the checkout has its own order of rules.

/** What the shop offers this member. */
export interface Settings {
  module_list: string[]
  commission_level: Code
  /** Who recommended the app. */
  recommend: Code
  platform: 'ios' | 'android'
}

export interface Request {
  path: string
  fields: Fields
}
type Rule = [holds: boolean, path: string | undefined, fields?: Fields]

/** Of the rules that hold, the last path wins; the fields of all of them come together. */
const follow = (rules: Rule[]) =>
  rules.reduce<Request>(
    (request, [holds, path = request.path, fields]) =>
      holds ? { path, fields: { ...request.fields, ...fields } } : request,
    { path: '', fields: {} },
  )

const isYiwu = ({ module_list }: Settings) => isOffered('barter', module_list)

const packageFields = ({ fixPackageAmount, packageType, packageActId, packages }: CheckoutQuery) => ({
  fixPackageAmount,
  packageType,
  packageActId,
  packages: JSON.stringify(packages),
})
const eggFields = ({ goodsId }: CheckoutQuery) => ({ order_from: 2, egg_goods_id: goodsId })

/** Where the purchase is quoted. */
export function getQuoteRequest(purchase: CheckoutQuery, settings: Settings): Request {
  const { goodsId, skuId, amount, actId, actType, topicId, spId, areaIndex, friendPhone } = purchase
  const orderDaike = areaIndex === 1 ? 1 : 2
  return follow([
    [true, '/openapi/home/showQuickBuy', { goodsId, skuId, amount, act_id: actId, act_type: actType }],
    [topicId !== '', undefined, { topicId }],
    [spId !== '', '/openapi/Order/spOrderReady', { spId, act_id: spId, act_type: actTypes.pickSet }],
    [
      purchase.isBaodi,
      '/openapi/home/showQuickBuy',
      { spId: '', topicId: '', act_id: actId, act_type: actType }, // the set is named as the activity
    ],
    [purchase.isTihuo, '/openapi/cloudWarehouse/showQuickBuy'],
    [isYiwu(settings), '/openapi/yiwu/showQuickBuy'],
    [purchase.isQingjiPkg, '/openapi/device/showQuickBuy', packageFields(purchase)],
    [purchase.isLpAppoint, '/openapi/luckyGroupBuy/showQuickBuyForLianpin'],
    [purchase.hasYuyue, '/openapi/luckyGroupBuy/showQuickBuyForYuyue', { yuyueCount: purchase.yuyueCount }],
    [purchase.isEggs, undefined, eggFields(purchase)],
    [areaIndex === 2, undefined, { orderDaike }],
    [(areaIndex === 1 || areaIndex === 3) && friendPhone !== '', undefined, { orderDaike, friendPhone }],
  ])
}

/** The ways to pay, in their order; the first one is chosen at first. */
export function getPayTypes(purchase: CheckoutQuery, { module_list }: Settings, isUnderReview: boolean): PayType[] {
  const { actType, isTihuo, areaIndex } = purchase
  if (actType === actTypes.lucky) return [payWays.balance]
  const offers: [PayType, boolean][] = [
    [payWays.wechat, isOffered('wxPay', module_list) && !isUnderReview],
    [payWays.alipay, !isTihuo],
    [payWays.balance, !isTihuo && isOffered('balancePay', module_list)],
    [payWays.friend, !isTihuo && isOffered('payForMe', module_list) && areaIndex !== 2],
  ]
  return offers.filter(([, isOffered]) => isOffered).map(([payType]) => payType)
}

/** As the checkout's pack names them. */
export const getPayNames = (words: LangPack): Record<PayType, string | undefined> => ({
  [payWays.balance]: words.btn_balancePay,
  [payWays.alipay]: words.btn_alipayPay,
  [payWays.wechat]: words.btn_wxPay,
  [payWays.friend]: words.btn_otherPay,
})

export function getOrderModes({ actType, isEggs }: CheckoutQuery, settings: Settings): OrderMode[] {
  const isForSelf = same(settings.commission_level, 0) || findGroupKind(actType) !== undefined || isEggs
  if (isForSelf) return [0]
  return isOffered('placementCodes', settings.module_list) ? [0, 1, 2, 3] : [0, 1]
}

/** What the member chose on the screen. */
export interface Choices {
  addressId: Code
  payType: PayType | undefined
  /** The balance covers the sum. */
  isEnough: boolean
  couponId: Code
  remark: string
  usePoint: boolean
  isBuyFuquan: boolean
  isBuyToCloud: boolean
  presetCodeValue: Code
}

/** Where the buyer may choose, it is a delivery. */
export function getOrderType({ orderType }: OrderQuote, isBuyToCloud = false): Code {
  if (isBuyToCloud) return orderTypes.intoCloudStock
  return same(orderType, orderTypes.deliveredOrCollected) ? orderTypes.delivered : orderType
}
export const isDelivered = (quote: OrderQuote) => same(getOrderType(quote), orderTypes.delivered)

/** A balance that doesn't cover the sum is used up, and another way to pay takes the rest. */
function getPayment({ payType, isEnough }: Choices, { module_list }: Settings) {
  if (payType !== payWays.balance) return { pay_type: payType, is_cash: 0 }
  const rest = isOffered('wxPay', module_list)
    ? payWays.wechat
    : isOffered('alipay', module_list)
      ? payWays.alipay
      : payWays.balance
  return { pay_type: isEnough ? payWays.balance : rest, is_cash: 1 }
}

const modeFields = ({ areaIndex, friendPhone }: CheckoutQuery, presetCode: Code): Fields =>
  [{}, { orderDaike: 1, friendPhone }, { orderDaike: 2, presetCode }, { orderDaike: 2, friendPhone, presetCode }][
    areaIndex
  ]!

/** What an order has used up changes how the next one would be paid. */
export const waysToPay = ['pay_type', 'is_cash', 'coupon_id', 'is_commission', 'isAgree']

/** Where the order is created, with all that the member chose. */
export function getCreateRequest(
  purchase: CheckoutQuery,
  settings: Settings,
  quote: OrderQuote,
  choices: Choices,
): Request {
  const { actType, group_id, spId, topicId, zhiboId } = purchase
  const { isBuyToCloud } = choices
  return follow([
    [
      true,
      '/openapi/home/quickOrder',
      {
        openId: '',
        goods_id: purchase.goodsId,
        sku_id: purchase.skuId,
        amount: purchase.amount,
        cartId: purchase.cartId || 0,
        cid: 0,
        act_id: purchase.actId,
        act_type: actType,
        address_id: choices.addressId,
        ...getPayment(choices, settings),
        order_type: same(quote.isPresale, 1) ? orderTypes.presale : getOrderType(quote, isBuyToCloud),
        coupon_id: choices.couponId,
        remark: choices.remark,
        recommend: settings.recommend || 0,
        orderEnv: settings.platform === 'ios' ? 1 : 2,
        is_commission: choices.usePoint ? 1 : 0,
      },
    ],
    [topicId !== '', undefined, { topicId }],
    [zhiboId !== '', undefined, { zhiboId }],
    [Number(quote.fuquan) > 0, undefined, { isAgree: choices.isBuyFuquan ? 1 : 0 }],
    [!isBuyToCloud, undefined, modeFields(purchase, choices.presetCodeValue)],
    [actType === actTypes.groupBuy, '/openapi/activity/groupBuyQuickOrder', { group_buy_id: purchase.groupBuyId }],
    [actType === actTypes.haipin, '/openapi/Haipin/haipinQuickOrder', { group_id }],
    [
      actType === actTypes.lucky,
      '/openapi/luckyGroupBuy/quickOrder',
      {
        group_id,
        lianpinTime: purchase.lianpinTime,
        isLianpinZjStop: purchase.isLianpinStop,
        fahuoType: purchase.fahuoType,
      },
    ],
    [
      purchase.isQingjiPkg,
      '/openapi/device/quickOrder',
      { ...packageFields(purchase), act_type: actTypes.devicePackage },
    ],
    [purchase.isTihuo, '/openapi/cloudWarehouse/quickOrder'],
    [isYiwu(settings), '/openapi/yiwu/quickOrder'],
    [purchase.isLpAppoint, '/openapi/LuckyGroupBuy/newLianpinTask'],
    [purchase.hasYuyue, '/openapi/LuckyGroupBuy/yuyueQuickOrder', { yuyueCount: purchase.yuyueCount }],
    [spId !== '', undefined, { spId, act_id: spId, act_type: actTypes.pickSet }],
    [purchase.isBaodi, undefined, { act_type: actTypes.miniSet }],
    [purchase.isEggs, undefined, eggFields(purchase)],
  ])
}

/** Where an order that exists is paid again. */
export function getPayAgainRequest(
  { actType, isTihuo }: CheckoutQuery,
  quote: OrderQuote,
  { addressId, isBuyToCloud }: Choices,
  orderId: Code,
): Request {
  const group = findGroupKind(actType)
  return follow([
    [true, '/openapi/home/doPayAgain', { openId: '', orderId, order_type: getOrderType(quote, isBuyToCloud) }],
    [isDelivered(quote), undefined, { address_id: addressId }],
    [group !== undefined, group && `${group.path}/doPayAgain`],
    [isTihuo, '/openapi/cloudWarehouse/doPayAgain'],
  ])
}

/** At which counter the order is paid, and its pay state asked for. */
export function getPayOrderType({ actType, isTihuo }: CheckoutQuery): number {
  const { putong, tihuo } = pay_order_types
  return isTihuo ? tihuo : (findGroupKind(actType)?.payOrderType ?? putong)
}

/** What ends the purchase without a payment on the spot. `to` left out: back to where the member came from. */
export interface FinalStep {
  notice: string
  to?: string
}

/** Nothing where the order is still to be paid, in the way that the reply names. */
export function getFinalStep(
  purchase: CheckoutQuery,
  quote: OrderQuote,
  message: string,
  landing: string,
): FinalStep | undefined {
  if (purchase.hasYuyue) return { notice: message }
  if (purchase.isLpAppoint) return { notice: message, to: address('pages/xingyunLianpinList/xingyunLianpinList') }
  if (purchase.isEggs) return { notice: '兑换成功', to: landing }
  if (same(quote.isPresale, 1)) return { notice: '支付成功', to: address('pages/orderList/orderList', { ty: 0 }) }
  return undefined
}

/** An order that exists. */
export interface CreatedOrder {
  orderId: Code
  /** The group that it belongs to. */
  groupById: Code
}

/** Where a paid order lands. */
export function getLanding(
  purchase: CheckoutQuery,
  { orderId, groupById }: CreatedOrder,
  isBuyToCloud: boolean,
): string {
  const { actId, actType, areaIndex } = purchase
  if (isBuyToCloud) return address('pages/cloudMine/cloudMine')
  if (purchase.isTihuo) return address('pages/cloudTiHuoList/cloudTiHuoList')
  if (areaIndex === 1) return address('pages/serviceDaikeOrderList/serviceDaikeOrderList')
  if (areaIndex > 1) return address('pages/servicePresetOrderList/servicePresetOrderList', { ty: areaIndex - 2 })
  if (actId && actType === actTypes.groupBuy)
    return address('pages/groupBuyInfo/groupBuyInfo', { actId, groupBuyId: groupById })
  if (actId && actType === actTypes.haipin)
    return address('pages/haipinGoods/haipinGoods', { actId, actType, goodsId: String(purchase.goodsId) })
  if (actId && actType === actTypes.lucky)
    return address('pages/xingyunBuylnfo/xingyunBuylnfo', { actId, group_id: groupById })
  return address('pages/paySuc/paySuc', { orderId })
}

/** Where an unpaid order can be seen and paid later. */
export const getOrderPage = ({ actType, isTihuo }: CheckoutQuery, orderId: Code): string =>
  isTihuo
    ? address('pages/cloudTiHuoDetail/cloudTiHuoDetail', { orderId })
    : address('pages/orderDetail/orderDetail', { orderId, ...(findGroupKind(actType) && { actType }) })

/** Where the member finds out whether an order exists whose answer got lost. */
export function getOrderList({ isTihuo, actType, isLpAppoint, hasYuyue }: CheckoutQuery): string {
  if (isTihuo) return address('pages/cloudTiHuoList/cloudTiHuoList')
  if (hasYuyue) return address(groupKinds.lucky.orders)
  if (isLpAppoint) return address('pages/xingyunLianpinList/xingyunLianpinList')
  const group = findGroupKind(actType)
  return group ? address(group.orders) : address('pages/orderList/orderList', { ty: 4 })
}
