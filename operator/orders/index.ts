/*
 * Registers the routes that act on orders already in `shop.orders`. Lists filter that shared array
 * by member and state, then shape one page of rows. The other routes look up a single order
 * through `find`, which refuses unless the caller passes a check, and then read it or change it in
 * place. Since the order objects are shared, a changed state shows up in the lists on the next
 * request.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { answer, pageOf, Refusal, type Area, type Call } from '../core'
import { findOrder, markPaid, type Order, type OrderLine } from '../orderBook'
import { askForPayment, payOrder } from '../payments'
import type { Member } from '../shop'
import { expressOf } from './express'
import { toCustomerRow, toDetail, toFriendRow, toRow } from './records'
import { addSampleOrders } from './samples'
import { shopkeeper } from './shopkeeper'
import { words } from './words'

const pickUp = 6
/**
 * Pick-up orders are told apart by their payment counter, not by order_type. The home lists leave
 * them out, and the cloud warehouse list shows them in whatever state they are.
 */
const isPickUp = ({ pay_order_type }: Order) => pay_order_type === pickUp

/** What follows a purchase: lists, details, receipt, refunds, logistics, reviews, friends who pay. */
export const orders: Area = (desk, shop) => {
  const { get, post } = desk
  words(desk)
  addSampleOrders(shop)
  shopkeeper(desk, shop)

  const list = (
    path: string,
    field: string,
    toRow: (order: Order) => unknown,
    isIn: (order: Order, call: Call) => unknown,
  ) =>
    get(path, (call) => {
      const { member, page } = call
      // The member test comes first for a reason: without a member, `payer === member` would
      // compare undefined with undefined and list every order that no friend has paid.
      const rows = shop.orders.filter((order) => member && isIn(order, call))
      // Paging comes before mapping, so just the orders of the requested page are turned into
      // rows.
      return { [field]: pageOf(rows, page).map(toRow) }
    })
  const shopList = (path: string, isIn: (order: Order) => boolean) =>
    list(path, 'orderList', toRow, (order, { member }) => order.buyer === member && isIn(order))
  shopList('/openapi/home/allOrderList', (order) => !isPickUp(order))
  shopList('/openapi/home/toPayOrderList', (order) => !isPickUp(order) && order.state === 'toPay')
  shopList('/openapi/home/toDeliveryOrderList', (order) => !isPickUp(order) && order.state === 'toDeliver')
  shopList('/openapi/home/toTakeDeliveryOrderList', (order) => !isPickUp(order) && order.state === 'toReceive')
  shopList('/openapi/home/finishedOrderList', (order) => !isPickUp(order) && order.state === 'finished')
  shopList('/openapi/cloudWarehouse/toDeliveryOrderList', isPickUp)
  list(
    '/openapi/order/daikeList',
    'list',
    toCustomerRow,
    ({ buyer, daike, presetCode }, { member }) => buyer === member && daike && !presetCode,
  )
  // Type '1' lists placement orders made for a customer; any other type, or none, lists those
  // without one.
  list(
    '/openapi/order/presetCodeOrderList',
    'list',
    toCustomerRow,
    ({ buyer, daike, presetCode }, { member, fields }) =>
      buyer === member && presetCode && Boolean(daike) === (fields.type === '1'),
  )
  list('/openapi/order/daifuList', 'list', toFriendRow, ({ payer }, { member }) => payer === member)

  // An unknown id and an order that fails the check get the same refusal, so the answer does not
  // reveal which it was.
  const find = (id: string | undefined, isTheirs: (order: Order) => unknown) => {
    const order = findOrder(shop, id)
    if (!order || !isTheirs(order)) throw new Refusal('订单不存在')
    return order
  }
  // Sellers read what they have to send, too.
  const isSeller = ({ modules, commission_level }: Member) => Boolean(modules || commission_level)
  const readOrder = ({ member, fields }: Call) =>
    find(fields.orderId, ({ buyer }) => buyer === member || isSeller(member))
  const ownOrder = ({ member, fields }: Call) => find(fields.orderId, ({ buyer }) => buyer === member)

  post('/openapi/home/orderDetail', (call) => toDetail(shop, readOrder(call)))
  post('/openapi/cloudWarehouse/orderDetail', (call) => toDetail(shop, ownOrder(call)))
  post('/openapi/Home/doPayPreSaleOrder', (call) => payOrder(shop, call, ownOrder(call)))

  post('/openapi/home/confirmCancel', (call) => {
    const order = ownOrder(call)
    // Cancelling is open to unpaid orders alone; a second attempt gets its own message.
    if (order.state !== 'toPay')
      throw new Refusal(order.state === 'cancelled' ? '订单已经取消了' : '订单已支付，不能取消')
    order.state = 'cancelled'
    return answer('订单已取消')
  })
  post('/openapi/home/confirmTakeDelivery', (call) => {
    const order = ownOrder(call)
    if (order.state !== 'toReceive') throw new Refusal('订单还没有发货')
    order.state = 'finished'
  })
  post('/openapi/order/orderZanshang', (call) => {
    // Matches the goods, not the line: if the same goods stand on two lines, both are marked.
    const lines = ownOrder(call).lines.filter(({ goods_id }) => String(goods_id) === call.fields.goodsId)
    for (const line of lines) line.isAppreciated = true
    return answer('谢谢你的赞赏')
  })

  // Marks the chosen lines as under refund, all or none. The checks run before any change, so with
  // line states 0 and 4 a refund of the whole order is refused and the first line stays 0. Gifts
  // are dropped beforehand, and a choice that leaves no line is refused too.
  function applyForRefund(call: Call, linesOf: (order: Order) => OrderLine[]) {
    const order = ownOrder(call)
    const lines = linesOf(order).filter(({ is_gift }) => !is_gift)
    if (order.state === 'toPay' || order.state === 'cancelled') throw new Refusal('订单还没有付款')
    if (!lines.length || lines.some(({ state }) => state)) throw new Refusal('该商品已申请过退款')
    for (const line of lines) line.state = 4
    // `||` rather than `??`, so that an empty reason also gets the default text.
    const reason = call.fields.refund_remark || '未填写原因'
    order.refundNotes = [...(order.refundNotes ?? []), `退款申请：${reason}`]
  }
  post('/openapi/Order/returnOfOrder', (call) => applyForRefund(call, ({ lines }) => lines))
  post('/openapi/Order/returnOfGoods', (call) =>
    applyForRefund(call, ({ lines }) => lines.filter(({ id }) => String(id) === call.fields.gid)),
  )

  get('/openapi/home/orderExpressInfo', (call) => expressOf(readOrder(call), call.fields.expressNumber))
  get('/openapi/cloudWarehouse/orderExpressInfo', (call) => expressOf(ownOrder(call), call.fields.expressNumber))

  get('/openapi/goods/commentGoodsList', (call) => ({
    orderGoods: ownOrder(call)
      .lines.filter(({ is_gift }) => !is_gift)
      .map(({ id, goods_id, img, goods_name }) => ({ id, goods_id, image_url: img, goods_name })),
  }))
  post('/openapi/goods/doComment', (call) => {
    const order = ownOrder(call)
    if (order.isReviewed) throw new Refusal('订单已经评价过了')
    // This also clears the `comment` flag that toDetail sets for finished orders.
    order.isReviewed = true
  })

  const friendOrder = (member: Member, id: string | undefined) => find(id, () => member)
  get('/openapi/order/daifuInfo', ({ member, fields }) => {
    const { lines, payAmount, buyer } = friendOrder(member, fields.orderId)
    return {
      orderDesc: lines.map(({ goods_name, amount }) => `${goods_name} ×${amount}`).join('，'),
      olPayAmount: payAmount,
      headimgurl: buyer.headimgurl,
      nickname: buyer.nickname,
    }
  })
  post('/openapi/order/daifuPay', (call) => {
    const order = friendOrder(call.member, call.fields.orderId)
    if (order.state !== 'toPay') throw new Refusal('这笔订单已经付过款了')
    const { order_id: orderId, payAmount: amount } = order
    // Setting the payer is what puts the order on that friend's daifuList. markPaid then moves it
    // on to toDeliver, or straight to finished when it goes into the cloud stock.
    const paid = () => {
      order.payer = call.member
      markPaid(order)
    }
    return askForPayment(shop, call, { orderId, orderType: 1, amount, payType: payWays.wechat, paid })
  })
}
