/*
 * Quotes a purchase, creates the order and passes it on to payment, with further endpoints for
 * postage, coupons, reservations and customers for whom a member orders. Many paths lead to the
 * same few functions and differ only in being a pick-up from cloud stock or in their pay-order
 * type. Creation quotes again from the request's fields, makes its checks, and only then takes
 * balances, stock and cart lines, stores the order and pays it. That order matters, since nothing
 * here puts back what was already taken.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import * as orderTypes from '../../src/common/utils/orderTypes'
import { payWays } from '../../src/common/utils/payment/ways'
import { book } from '../book'
import { answer, Refusal, type Area, type Call } from '../core'
import { coursesOf } from '../engagement/courses'
import { selectionsOf } from '../goods/sets'
import { findActivity, payOrderTypes } from '../groups/activities'
import { addTask, enterGroup } from '../groups/tasks'
import { takeEggs } from '../eggs'
import { createOrder, findOrder, money } from '../orderBook'
import { payOrder } from '../payments'
import { usePlacementCode } from '../serviceCentre'
import { newId, type Shop } from '../shop'
import { getPostage, getUsableCoupons, quoteOrder, type Purchase } from './quote'
import { words } from './words'

/**
 * The start of the path decides whether it is a pick-up: only cloudWarehouse quotes are reckoned
 * against the member's own goods.
 */
const quotePaths = [
  'home/showQuickBuy',
  'cloudWarehouse/showQuickBuy',
  'yiwu/showQuickBuy',
  'device/showQuickBuy',
  'luckyGroupBuy/showQuickBuyForLianpin',
  'luckyGroupBuy/showQuickBuyForYuyue',
]
const createPaths = [
  'home/quickOrder',
  'activity/groupBuyQuickOrder',
  'Haipin/haipinQuickOrder',
  'luckyGroupBuy/quickOrder',
  'device/quickOrder',
  'cloudWarehouse/quickOrder',
  'yiwu/quickOrder',
]
/** Each is a counter of its own, with its pay-order type. */
const payAgainPaths = { home: 1, activity: 2, Haipin: 8, luckyGroupBuy: 11, cloudWarehouse: 6 }

/** Quotes, orders and their payment, orders for customers. */
export const checkout: Area = (desk, shop) => {
  const { post } = desk
  words(desk)

  for (const path of quotePaths) {
    const isPickUp = path.startsWith('cloudWarehouse')
    // isPickUp comes after the spread, so a request field of the same name can't replace what the
    // path says.
    post(
      `/openapi/${path}`,
      ({ member, fields }) => quoteOrder(shop, member, { ...(fields as unknown as Purchase), isPickUp }).quote,
    )
  }
  for (const path of createPaths) {
    post(`/openapi/${path}`, (call) => create(shop, call, path.startsWith('cloudWarehouse')))
  }
  for (const [path, orderType] of Object.entries(payAgainPaths)) {
    post(`/openapi/${path}/doPayAgain`, (call) => {
      const order = findOrder(shop, call.fields.orderId)
      // A missing order has no buyer and therefore fails the same comparison as someone else's;
      // both get the same answer.
      if (order?.buyer !== call.member) throw new Refusal('订单不存在')
      return payOrder(shop, call, order, orderType)
    })
  }
  post('/openapi/LuckyGroupBuy/newLianpinTask', (call) => {
    // No order is passed with the task here, unlike in create, where the task follows a purchase
    // just made.
    addTask(shop, call, Number(call.fields.lianpinTime))
    return answer('预约成功，开团后自动参团')
  })
  post('/openapi/LuckyGroupBuy/yuyueQuickOrder', (call) => {
    addTask(shop, call, Number(call.fields.yuyueCount))
    return answer('预约成功')
  })

  // An unknown address id gives undefined, for which getPostage answers 0.00.
  post('/openapi/home/getPostage', ({ member, fields }) => ({
    postage: getPostage(member.addresses.find(({ id }) => String(id) === fields.addrId)),
  }))
  // couponCode carries the order amount: the quote sends it under this name and the page returns
  // it. Without it the amount is 0, for which no coupon is usable.
  post('/openapi/coupon/getOrderCouponList', ({ member, fields }) => ({
    list: getUsableCoupons(member, fields.couponCode ?? '0'),
  }))
  post('/openapi/order/paySuccess', ({ member, fields }) => {
    const order = findOrder(shop, fields.orderId)
    if (order?.buyer !== member) throw new Refusal('订单不存在')
    const isLarge = Number(order.order_amount) >= 100
    return {
      giveCouponList: isLarge ? [{ coupon_amount: '10.00', remark: '满 99 元可用，30 天内有效' }] : [],
      giveVideos: coursesOf(...order.lines.map(({ goods_id }) => goods_id)),
      pay_success_image_url: '',
    }
  })

  const findCustomer = (phone: string | undefined) => {
    // The test for an empty phone comes first, so a request without a number can't match a member
    // who has none.
    const customer = shop.members.find((member) => phone && member.phone === phone)
    if (!customer) throw new Refusal('该手机号还没有注册')
    return customer
  }
  post('/openapi/order/verifyDaikeOrder', ({ fields }) => {
    // The code 109 sets this case apart from an unregistered number, which is refused without one.
    if (!findCustomer(fields.friendPhone).recommend_id) throw new Refusal('客户还没有推荐人', 109)
  })
  post('/openapi/user1/daikeSetRecommCode', ({ fields }) => {
    // The code is checked before the customer is looked up, and the recommender is stored only
    // when both exist.
    const teacher = shop.members.find(({ userCode }) => userCode === fields.code)
    if (!teacher) throw new Refusal('推荐码不存在')
    findCustomer(fields.phone).recommend_id = teacher.id
  })
}

/** Takes the order as the quote says; what it costs is always reckoned anew. */
function create(shop: Shop, call: Call, isPickUp: boolean) {
  const { member, fields } = call
  // Creation names these fields differently from a quote, so they are renamed for quoteOrder. An
  // empty goods id is refused there as unknown goods, unless eggs or packages are being ordered.
  const { goods_id: goodsId = '', sku_id: skuId = '', amount = '' } = fields
  const { quote, lines } = quoteOrder(shop, member, { ...fields, goodsId, skuId, amount, isPickUp })
  const order_type = Number(fields.order_type)
  const address = member.addresses.find(({ id }) => String(id) === fields.address_id)
  // Only a delivered order needs an address; the other order types go on without one.
  if (!address && order_type === orderTypes.delivered) throw new Refusal('请选择收货地址')

  const { balances } = member
  // Points have no check here because the quote charges them only when the balance covers them. A
  // shortage of coupons needs the member's explicit consent, which adds a surcharge below.
  if (quote.gold > balances.gold) throw new Refusal('金豆不足')
  if (quote.mili > balances.mili || quote.voxin > balances.voxin) throw new Refusal('账户余额不足以抵扣')
  if (quote.fuquanDiff > 0 && fields.isAgree !== '1') throw new Refusal('负券不足，请勾选购买')

  const postage = order_type === orderTypes.intoCloudStock ? '0.00' : getPostage(address)
  const fuquanAmount = fields.isAgree === '1' ? Number(quote.fuquanAmount) : 0
  // The quote assumed the default address, so its postage is taken out and that of the chosen
  // address put in. A quote of 118.00 with 18.00 postage, sent to a province without postage and
  // with a surcharge of 6.00, becomes 118 - 18 + 0 + 6 = 106.00.
  const order_amount = money(Number(quote.orderAmount) - Number(quote.postage) + Number(postage) + fuquanAmount)
  // Searched among the usable coupons only, so a used or unsuitable id simply takes nothing off.
  const coupon = getUsableCoupons(member, quote.orderAmount).find(({ id }) => String(id) === fields.coupon_id)
  const couponPayment = coupon?.coupon_amount ?? '0.00'
  const commissionPayment = fields.is_commission === '1' ? quote.use_commission : '0.00'
  // Never below zero, even if the coupon is worth more than the order.
  const toPay = Math.max(0, Number(order_amount) - Number(couponPayment) - Number(commissionPayment))
  const pay_type = Number(fields.pay_type)
  // Cash covers as much as it can: with 30 held and 106 due it pays 30, and the rest is left to
  // the chosen way of payment. Paying by balance alone must cover the whole sum, so the next line
  // refuses it.
  const acPayAmount = fields.is_cash === '1' ? Math.min(balances.cash, toPay) : 0
  if (pay_type === payWays.balance && acPayAmount < toPay) throw new Refusal('余额不足，请充值')

  const isPlacement = fields.orderDaike === '2'
  // Stands after the refusals above, so that a code isn't used for an order they turn away.
  if (isPlacement && fields.presetCode) usePlacementCode(shop, member, fields.presetCode)

  if (fields.egg_goods_id) takeEggs(member)
  if (coupon) coupon.isUsed = true
  book(member, 'commiss', -Number(commissionPayment), '购物抵扣')
  for (const name of ['jifen', 'gold', 'mili', 'voxin'] as const) book(member, name, -quote[name], '购物消费')
  for (const { goods_id, sku_id, amount } of lines) {
    // The specification is looked up in the catalogue again because a quoted one may be a copy. A
    // pick-up leaves the shop's stock alone, as its goods come out of the member's cloud stock.
    const sku = shop.goods.find(({ id }) => id === goods_id)?.skus.find(({ skuId }) => skuId === sku_id)
    if (sku && !isPickUp) sku.amount -= amount
  }
  const cartIds = [...(fields.cartId ?? '').matchAll(/\d+/g)].map(String)
  member.cart = member.cart.filter(({ id }) => !cartIds.includes(String(id)))

  const actType = Number(fields.act_type)
  // The picks for this set have been turned into an order, so they are dropped and the next visit
  // starts empty.
  if ([actTypes.pickSet, actTypes.miniSet].includes(actType)) selectionsOf(member).delete(fields.act_id)
  // Activities listed in payOrderTypes join the group named in the request or get a new group id;
  // other orders carry 0. A pick-up has pay-order type 6 whatever its activity, and a purchase
  // without a listed activity has 1.
  const order = createOrder(shop, member, {
    lines,
    daike: shop.members.find(({ phone }) => phone && phone === fields.friendPhone),
    order_type,
    pay_order_type: isPickUp ? 6 : (payOrderTypes[actType] ?? 1),
    actType,
    groupId: actType in payOrderTypes ? Number(fields.group_buy_id || fields.group_id) || newId() : 0,
    fahuoType: Number(fields.fahuoType) || undefined,
    pay_type,
    address,
    remark: fields.remark ?? '',
    presetCode: isPlacement ? fields.presetCode || '新增安置人' : undefined,
    postage,
    order_amount,
    couponPayment,
    commissionPayment,
    acPayAmount: money(acPayAmount),
    pre_sale_pay: quote.preSalePrice,
  })
  // Entering a group needs the stored order, so it follows createOrder.
  const activity = findActivity(fields.act_id, actType)
  if (activity) enterGroup(shop, order, activity, fields.group_buy_id || fields.group_id)
  // A count of 1, or none, adds no task.
  if (Number(fields.lianpinTime) > 1) addTask(shop, call, Number(fields.lianpinTime), order)
  // Only the deposit is taken now, and the function returns before payOrder is reached.
  if (order_type === orderTypes.presale) {
    book(member, 'gold', -quote.preSalePrice, '预售定金') // the rest is paid from the order's own page
    return { orderId: order.order_id, payType: pay_type }
  }
  return payOrder(shop, call, order)
}
