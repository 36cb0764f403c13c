/*
 * Runs a market for coupons at one fixed price apiece. Selling takes a member's whole `zhengquan`
 * balance off the ledger and puts it at the head of `offers`, the array that both lists, selling
 * and buying share. Buying only checks the amount and asks for payment; the `paid` callback draws
 * down the offers, credits the sellers in cash and books the buyer's `fuquan`.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { book } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { askForPayment } from '../payments'
import { newId, type Member, type Shop } from '../shop'

interface Offer {
  id: number
  seller: Member
  sale_num: number
  left_num: number
}
const price = 9.5

/** Where members sell the coupons that watching brings, and buy those that orders ask for. */
export function couponMarket({ get, post }: Desk, shop: Shop) {
  const [first, second] = shop.members as [Member, Member]
  const sellers = shop.members.filter(({ recommend_id }) => recommend_id)
  const offers: Offer[] = Array.from({ length: 24 }, (_, index) => {
    // Spreads sizes over 1 to 12 in a fixed pattern: index 0 gives 1, index 1 gives 8, index 2
    // gives 14 % 12 + 1 = 3.
    const sale_num = 1 + ((index * 7) % 12)
    return { id: newId(), seller: sellers[index % sellers.length] ?? second, sale_num, left_num: sale_num }
  })
  // Needs `first` among the sellers, or `find` gives undefined. An offer with nothing left drops
  // out of saleList but stays in its seller's mySaleList.
  offers.find(({ seller }) => seller === first)!.left_num = 0

  const toRow = ({ seller: { headimgurl, nickname }, ...offer }: Offer) => ({
    ...offer,
    headimgurl,
    nickname,
    need_cash: (offer.sale_num * price).toFixed(2),
  })

  get('/openapi/zhengquan/detailPage', ({ member: { balances } }) => ({
    zhengquan: balances.zhengquan,
    fuquan: balances.fuquan,
    get_cash: (balances.zhengquan * price).toFixed(2),
    rule: '1. 每天观看直播满 10 分钟，可得 1 张正券。\n2. 正券可以一次性挂单出售，售出后所得存入余额。\n3. 购买部分商品时需要使用负券，负券可以在这里购买。',
    watch_live_state: 0,
    watch_days: 3,
    total_days: 30,
  }))
  get('/openapi/zhengquan/saleList', ({ page }) => ({
    dataList: pageOf(
      offers.filter(({ left_num }) => left_num),
      page,
    ).map(toRow),
  }))
  get('/openapi/zhengquan/mySaleList', ({ member, page }) => ({
    dataList: pageOf(
      offers.filter(({ seller }) => seller === member),
      page,
    ).map(toRow),
  }))

  get('/openapi/zhengquan/sale', ({ member }) => {
    const sale_num = member.balances.zhengquan
    if (!sale_num) throw new Refusal('您还没有可以出售的正券')
    book(member, 'zhengquan', -sale_num, '挂单出售')
    offers.unshift({ id: newId(), seller: member, sale_num, left_num: sale_num })
  })
  post('/openapi/zhengquan/buy', (call) => {
    const { member } = call
    const amount = Number(call.fields.amount)
    // A function and not a list, because `paid` runs after these checks and has to see what is
    // left by then.
    const available = () => offers.filter(({ seller, left_num }) => seller !== member && left_num)
    if (!Number.isInteger(amount) || amount < 1) throw new Refusal('请输入购买数量')
    if (amount > available().reduce((sum, { left_num }) => sum + left_num, 0)) throw new Refusal('市场上的负券不足')
    return askForPayment(shop, call, {
      orderId: `Q${newId()}`,
      orderType: 7,
      amount: (amount * price).toFixed(2),
      payType: payWays.wechat,
      paid() {
        // Offers are used up in list order: 10 coupons against 1, 8 and 3 left take 1, 8 and 1.
        // The loop then runs on with a rest of 0, so sellers are booked only if something was
        // taken.
        let rest = amount
        for (const offer of available()) {
          const taken = Math.min(rest, offer.left_num)
          offer.left_num -= taken
          rest -= taken
          if (taken) book(offer.seller, 'cash', taken * price, `售出 ${taken} 张正券`)
        }
        book(member, 'fuquan', amount, '购买负券')
      },
    })
  })

  get('/openapi/home/zhengquan_protocol', () => ({
    protocol:
      '<h3>正负券买卖协议</h3><p>一、正券由会员观看直播获得，可以挂单出售。</p><p>二、负券用于购买指定商品，售出后不退不换。</p>',
  }))
}
