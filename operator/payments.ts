import { payWays } from '../src/common/utils/payment/ways'
import { book } from './book'
import { Refusal, type Area, type Call } from './core'
import { markPaid, type Order } from './orderBook'
import { newId, type Shop } from './shop'

/** Something that a member was sent to WeChat or Alipay for. */
export interface Payment {
  id: string
  orderId: string
  /** The counter that took it: numbers of one counter say nothing at another. */
  orderType: number
  amount: string
  state: 'open' | 'paid' | 'refused'
  /** What the shop does once it has the money. */
  paid(): void
  /** Whether news of the money has come; left out, as soon as it is paid. */
  isKnown?(): boolean
}

type Bill = Omit<Payment, 'id' | 'state'> & { payType: number }

/** Sends a bill and answers what the app needs to have it paid, in each of its ways. */
export function askForPayment(shop: Shop, { origin }: Call, { payType, ...bill }: Bill) {
  const id = `${Date.now()}${newId()}`
  shop.payments.push({ ...bill, id, state: 'open' })
  const page = `${origin}/stand-in/alipay?payment=${id}`
  const params = {
    package: `prepay_id=${id}`,
    prepayid: id,
    noncestr: 'k7Qz',
    timestamp: '1718676000',
    paySign: 'F2A9',
  }
  return {
    orderId: bill.orderId,
    payType,
    wxPayParams: JSON.stringify(params),
    wapAlipay: page,
    payment: { expend: { pay_info: page } },
  }
}

/** Has an order paid in its own way: what every endpoint answers that creates an order or pays one again. */
export function payOrder(shop: Shop, call: Call, order: Order, orderType = order.pay_order_type) {
  const { order_id: orderId, groupId: groupById, buyer, acPayAmount, payAmount, pay_type: payType } = order
  if (order.state !== 'toPay') throw new Refusal('订单已支付，请勿重复付款')
  if (payType === payWays.friend) return { orderId, groupById, payType }
  if (Number(acPayAmount) > buyer.balances.cash) throw new Refusal('余额不足，请充值')

  const paid = () => {
    book(buyer, 'cash', -Number(acPayAmount), '购物消费')
    markPaid(order)
  }
  if (Number(payAmount)) {
    const bill = { orderId, orderType, amount: payAmount, payType, paid }
    return { groupById, ...askForPayment(shop, call, bill) }
  }
  paid()
  return { orderId, groupById, payType: payWays.balance }
}

const page = (content: string) =>
  new Response(
    `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
    <title>支付宝</title><style>body{margin:0;font:16px/24px sans-serif;text-align:center;background:#f5f5f5}
    h1{margin:0;padding:16px;color:#fff;font-size:18px;background:#1677ff}p{margin:32px 16px}b{font-size:32px}
    button{display:block;width:calc(100% - 32px);height:48px;margin:12px 16px;border:0;border-radius:24px;font:inherit}
    .main{color:#fff;background:#1677ff}</style><h1>支付宝收银台（演示）</h1>${content}</html>`,
    { headers: { 'content-type': 'text/html; charset=utf-8' } },
  )

/** What the payment apps and the bank do: a person at the screen pays, refuses or simply closes the page. */
export const payments: Area = ({ get, post }, shop) => {
  const find = ({ payment, id, type }: Record<string, string>) => {
    const found = [...shop.payments]
      .reverse()
      .find((known) => (payment ? known.id === payment : known.orderId === id && String(known.orderType) === type))
    if (!found) throw new Refusal('没有这笔付款')
    return found
  }

  get('/stand-in/alipay', ({ fields }) => {
    const { id, amount } = find(fields)
    return page(`<p>禾川良选<br><b>￥${amount}</b></p><form method="post" action="/stand-in/pay?payment=${id}&page=1">
      <button class="main" name="answer" value="paid">付款</button><button name="answer" value="refused">取消付款</button>
      </form><p>也可以直接关闭本页，回到商城。</p>`)
  })
  post('/stand-in/pay', ({ fields }) => {
    const payment = find(fields)
    if (payment.state === 'open') {
      payment.state = fields.answer === 'refused' ? 'refused' : 'paid'
      if (payment.state === 'paid') payment.paid()
    }
    if (!fields.page) return undefined
    return page(`<p>${payment.state === 'paid' ? '付款成功' : '已取消付款'}，请回到商城。</p>`)
  })

  get('/openapi/home/getOrderPayState', ({ member, fields }) => {
    const isPaid = shop.payments.some(
      ({ orderId, orderType, state, isKnown = () => true }) =>
        orderId === fields.order_id && String(orderType) === fields.order_type && state === 'paid' && isKnown(),
    )
    return member && { payState: isPaid ? 1 : 0 }
  })
  post('/openapi/user/addPrePayId', ({ member }) => member && {})
}
