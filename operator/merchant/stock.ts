/*
 * Offers goods to shopkeepers, takes quick orders for several at once and shows past orders. A
 * price follows from a goods' place in the offered slice, so the list and the order lines agree. A
 * quick order goes to askForPayment with a callback, and stock and order list change in that
 * callback alone.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { pageOf, Refusal, type Area } from '../core'
import { timeText } from '../book'
import { askForPayment } from '../payments'
import { perMember } from '../perMember'
import { newId } from '../shop'

interface StockOrder {
  order_id: string
  order_amount: string
  goods_count: number
  platform_pay_type: number
  create_time: string
  goodsList: { goods_img: string; goods_name: string; price: string; amount: number }[]
}

/** What shopkeepers buy for their shops. */
export const stock: Area = ({ get, post }, shop) => {
  // Pieces held by goods id, kept by member: a paid quick order adds to it, and the goods list
  // shows it as user_amount.
  const held = perMember(() => new Map<number, number>())
  const offered = shop.goods.slice(0, 23)
  // Index 0 costs 10.50 and index 2 costs 16.50, so the opening order of three and one below comes
  // to 48.00.
  const priceOf = (index: number) => 10.5 + index * 3
  const lineOf = (id: number, amount: number) => {
    const index = offered.findIndex((goods) => goods.id === id)
    // The negated test also refuses NaN and a missing amount, which `amount <= 0` would let
    // through.
    if (index < 0 || !(amount > 0)) throw new Refusal('商品已下架')
    return { goods: offered[index]!, price: priceOf(index), amount }
  }
  const toOrder = (lines: ReturnType<typeof lineOf>[], payType: number): StockOrder => ({
    ...{ order_id: `K${newId()}`, platform_pay_type: payType, create_time: timeText() },
    order_amount: lines.reduce((sum, { price, amount }) => sum + price * amount, 0).toFixed(2),
    goods_count: lines.reduce((sum, { amount }) => sum + amount, 0),
    goodsList: lines.map(({ goods, price, amount }) => ({
      ...{ goods_img: goods.picture, goods_name: goods.name, price: price.toFixed(2), amount },
    })),
  })
  const ordersOf = perMember(() => [toOrder([lineOf(offered[0]!.id, 3), lineOf(offered[2]!.id, 1)], payWays.wechat)])

  get('/openapi/shopkeeper/goodsList', ({ member, page }) => ({
    goodsList: pageOf(
      offered.map(({ id, name, picture }, index) => ({
        ...{ goodsId: id, name, imageUrl: picture, marketPrice: priceOf(index).toFixed(2) },
        ...{ lirun: (1.2 + index / 2).toFixed(2), user_amount: held(member).get(id) ?? 0 },
      })),
      page,
    ),
  }))
  post('/openapi/shopkeeper/quickOrder', (call) => {
    const { member, fields } = call
    // Ids and amounts pair up by position: '7,9' with '2,1' means two of 7 and one of 9.
    const ids = (fields.goods_id ?? '').split(',').map(Number)
    const amounts = (fields.amount ?? '').split(',').map(Number)
    const payType = Number(fields.pay_type)
    const order = toOrder(
      ids.map((id, place) => lineOf(id, amounts[place]!)),
      payType,
    )
    // The order keeps the id sent to payment but takes a fresh time. Reading the map for each id
    // lets a repeated id add up.
    const paid = () => {
      ids.forEach((id, place) => held(member).set(id, (held(member).get(id) ?? 0) + amounts[place]!))
      ordersOf(member).unshift({ ...order, create_time: timeText() })
    }
    const { order_id: orderId, order_amount: amount } = order
    return askForPayment(shop, call, { orderId, orderType: 10, amount, payType, paid })
  })
  get('/openapi/shopkeeper/getOrderList', ({ member, page }) => ({ orderList: pageOf(ordersOf(member), page) }))
  get('/openapi/shopkeeper/getOrderDetail', ({ member, fields }) => {
    const orderInfo = ordersOf(member).find(({ order_id }) => order_id === fields.order_id)
    if (!orderInfo) throw new Refusal('订单不存在')
    return { orderInfo }
  })
}
