/*
 * Shows barter buyers, sellers, service centres and suppliers their home pages, accounts and
 * ranking, and lets members apply as sellers, bind themselves to a centre and recharge. The
 * figures are worked out at each request from shared data: getTrade and toSend go through the
 * shop's orders, getPending through a member's awards, entriesOf through the ledger. Applications
 * and bindings live in perMember records; a seller's application is decided later through
 * shop.cases, and a recharge is booked only when its payment calls back.
 */
import { addSampleAwards, awardsOf, getPending } from '../awards'
import { book, entriesOf, timeText, type Currency } from '../book'
import { pageOf, Refusal, type Area } from '../core'
import { askForPayment } from '../payments'
import { perMember } from '../perMember'
import { newId, type Member } from '../shop'
import { listingFee } from './goods'
import { bindingOf, getTrade } from './sales'
import { toSend } from './sentOrders'

/** -1 no application, 0 in review, 1 approved, 2 rejected. */
export const sellerOf = perMember(({ modules, isServiceUser }) => ({
  state: modules?.includes('barter') && !isServiceUser ? 1 : -1,
  msg: '',
}))

/** The accounts of the roles: buyers 1, sellers 2, service centres 3. */
const accounts: Record<string, Currency> = { 1: 'commiss', 2: 'cash', 3: 'mili' }

/** What barter buyers, sellers and service centres see of their trade. */
export const barterRoles: Area = ({ get, post }, shop) => {
  // Who has accepted the supplier agreement, for the protocol page to show. A set, so accepting
  // twice changes nothing.
  const supplier = new Set<Member>()
  // Leaves out members who still carry the general nickname. It is a function so that members who
  // join or rename themselves later are counted at the next request.
  const traders = () => shop.members.filter(({ nickname }) => nickname !== '微信用户')
  const text = (amount: number) => amount.toFixed(2)
  const identity = (member: Member, level: string, message: string) => ({
    ...{ headimgurl: member.headimgurl, nickname: member.nickname, level, message },
  })
  // The sample members have earned something already.
  for (const member of shop.members.slice(0, 6))
    for (const list of ['seller', 'service', 'supplier'] as const)
      addSampleAwards(shop, member, list, list === 'supplier' ? ['商品货款'] : ['交易佣金', '推荐佣金'], 24)

  get('/openapi/yiwu/buyerHome', ({ member }) => ({
    ...identity(member, '银牌易客', '本月还差 320 元升级为金牌易客'),
    ...{ commission: text(member.balances.commiss), yike_img: '/shop/banner.webp' },
  }))
  // Without a month getTrade adds up all paid orders, on top of the starting figure it gives
  // members who aren't service centres: (id * 37) % 9000, so 185 for id 5.
  get('/openapi/yiwu/sellerHome', ({ member }) => ({
    ...identity(member, '金牌易主', '好评率 99.2%'),
    toDelivery: toSend(shop, member, 'yiwu', 'toDeliveryOrderList').length,
    afterSale: toSend(shop, member, 'yiwu', 'applyRefundOrderList').length,
    ...{ total_amount: text(getTrade(shop, member, 1)), user_cash: text(member.balances.cash) },
    ...{ toSettle: getPending(member, 'seller'), yizhu_img: '/shop/banner-home.webp' },
  }))
  // Level, buyers' amount and total are fixed samples; the bound members, the balance, the pending
  // awards and this month's trade are live. The month is cut from YYYY-MM to YYYYMM, the form in
  // which getTrade compares it.
  get('/openapi/yiwu/serviceHome', ({ member }) => {
    const bound = shop.members.filter((one) => bindingOf(one).centre === member).length
    return {
      ...identity(member, '二星服务中心', '服务于杭州市西湖区'),
      ...{
        code: member.userCode,
        yike_num: 36 + bound,
        seller_num: 8,
        yike_amount: '12680.00',
        total_amount: '36800.00',
      },
      ...{ mili: member.balances.mili, toSettle: getPending(member, 'service') },
      ...{
        total_money: `本月交易 ${text(getTrade(shop, member, 2, timeText().slice(0, 7).replace('-', '')))} 元`,
        service_centre_img: '/shop/banner-kitchen.webp',
      },
    }
  })
  get('/openapi/yiwu/userHome', ({ member }) => ({
    is_seller: sellerOf(member).state === 1 ? 1 : 0,
    seller_total_money: text(getTrade(shop, member, 1)),
    toDelivery: toSend(shop, member, 'yiwu', 'toDeliveryOrderList').length,
    totalGoodsNum: shop.barterGoods.filter(({ by, state }) => by === member && state < 5).length,
  }))

  // A missing type means 2, the sellers' cash, and an unknown one falls back to cash too. Entries
  // are matched by YYYYMM, so a request without year_month finds none.
  get('/openapi/yiwu/accountBill', ({ member, fields, page }) => {
    const month = entriesOf(member, accounts[fields.type ?? '2'] ?? 'cash').filter(
      ({ create_time }) => create_time.slice(0, 7).replace('-', '') === fields.year_month,
    )
    // Adds up one direction as a positive figure: entries of 30, -12.5 and -7.5 give 30 for sign 1
    // and 20 for sign -1.
    const sum = (sign: number) =>
      month.reduce((total, { amount }) => total + (Math.sign(amount) === sign ? Math.abs(amount) : 0), 0)
    // Both totals cover the whole month, while `bill` holds one page of it. A direction without
    // entries is sent as the number 0, not as the text 0.00.
    return {
      billIncome: sum(1) && text(sum(1)),
      billOut: sum(-1) && text(sum(-1)),
      bill: pageOf(month, page).map(({ id, title, create_time, amount }) => ({
        ...{ id, remark: title, create_time, bill_type: amount > 0 ? 1 : 2, amount: text(Math.abs(amount)) },
      })),
    }
  })
  get('/openapi/yiwu/getRank', ({ member, fields, page }) => {
    // Each trader's sum is worked out once, before sorting, because getTrade walks through all
    // orders and the comparison would otherwise repeat that walk many times.
    const trade = new Map(traders().map((one) => [one, getTrade(shop, one, Number(fields.type), fields.year_month)]))
    const tradeOf = (one: Member) => trade.get(one) ?? 0
    // Equal sums keep the members' order in the shop and still get ranks of their own, since a
    // rank is simply the position in this array.
    const ranked = [...traders()].sort((a, b) => tradeOf(b) - tradeOf(a))
    // A member who isn't among the traders has index -1, and so rank 0 and an amount of 0.00.
    // Ranks are looked up in the full ranking, so they run on across pages.
    return {
      ...{ myRank: ranked.indexOf(member) + 1, myTotalAmount: text(tradeOf(member)) },
      userRank: pageOf(ranked, page).map((one) => ({
        ...{ id: one.id, rank_num: ranked.indexOf(one) + 1, headimgurl: one.headimgurl, nickname: one.nickname },
        total_money: text(tradeOf(one)),
      })),
    }
  })
  get('/openapi/yiwu/sellerOrderList', (call) => ({ billList: awardsOf(call, 'seller') }))
  get('/openapi/yiwu/serviceOrderList', (call) => ({ billList: awardsOf(call, 'service') }))
  get('/openapi/supplier/sellerOrderList', (call) => ({ billList: awardsOf(call, 'supplier') }))

  // Becoming a seller.
  get('/openapi/yiwu/sellerProtocol', ({ member }) => ({
    protocol: `<h3>易主入驻协议</h3><p>易主须如实描述宝贝的成色、瑕疵与来历，并在买家付款后 48 小时内发货。</p>
      <p>平台按成交额收取发布费用，费用从佣金账户中扣除。买家签收七天后，货款转入余额。</p>`,
    type: sellerOf(member),
  }))
  post('/openapi/yiwu/sellerApply', ({ member, fields }) => {
    const application = sellerOf(member)
    // Only a pending application blocks a new one, so a rejected member can apply again. The state
    // is set before the case is filed, which keeps a second request from filing another.
    if (application.state === 0) throw new Refusal('申请正在审核中')
    application.state = 0
    shop.cases.push({
      title: `易主认证：${fields.real_name}`,
      lines: [member.nickname, fields.phone ?? ''],
      pictures: [fields.idcard_headimg, fields.idcard_backimg, fields.idcard_hand].map(String),
      // Both answers change the very record that sellerOf handed out above, which is how the home
      // page and the protocol page learn of the decision.
      approve: () => (application.state = 1),
      reject: (msg) => Object.assign(application, { state: 2, msg }),
    })
  })
  get('/openapi/yiwu/serviceNotes', () => ({
    serviceNotes: `<h3>平台服务须知</h3><p>发布的宝贝由平台审核，一般在一个工作日内完成。</p><p>交易中如有争议，请联系所属服务中心。</p>`,
  }))

  post('/openapi/yiwu/setServiceUser', ({ member, fields: { code } }) => {
    const centre = shop.members.find(({ userCode, isServiceUser }) => isServiceUser && userCode === code)
    // The code has to belong to a service centre, and a centre can't be bound to itself.
    if (!centre || centre === member) throw new Refusal('服务中心编号不正确')
    // A new centre replaces the old one. As getTrade looks at the binding of the moment, trade
    // from earlier orders moves to the new centre as well.
    bindingOf(member).centre = centre
    return { recommend_id: centre.id }
  })
  /** What new goods cost, and what there is to pay it from. */
  get('/openapi/yiwu/addGoodsPage', ({ member }) => ({
    ...{
      consume_price: listingFee,
      consume_msg: `发布一件新宝贝需支付 ${listingFee} 元发布费`,
      recharge_amount: leastRecharge,
    },
    total_money: text(member.balances.commiss + member.balances.cash),
  }))
  post('/openapi/yiwu/recharge', (call) => {
    const { member, fields } = call
    const amount = Number(fields.money)
    // Written as a negation so that NaN, from missing or unreadable input, is refused too; a plain
    // `<` would let it through.
    if (!(amount >= leastRecharge)) throw new Refusal(`充值金额不能少于 ${leastRecharge} 元`)
    const orderId = `Y${newId()}`
    return askForPayment(shop, call, {
      ...{ orderId, orderType: 10, amount: text(amount), payType: Number(fields.pay_type) },
      // Nothing is credited until the payment is made. The money goes to commission, the balance
      // from which addGoods takes its fee first.
      paid: () => book(member, 'commiss', amount, '充值'),
    })
  })

  // The shop's suppliers.
  get('/openapi/protocol/supplier', ({ member }) => ({
    agree: supplier.has(member) ? 1 : 0,
    protocol: `<h3>供应商合作协议</h3><p>供应商保证货源稳定、资质齐全，收到订单后 48 小时内发货。</p><p>货款在买家签收七天后结算，退货退款的订单不予结算。</p>`,
  }))
  // `void` drops the set that add returns, so that it doesn't become the answer.
  get('/openapi/protocol/agreeSupplier', ({ member }) => void supplier.add(member))
  get('/openapi/supplier/homePage', ({ member }) => ({
    toDelivery: toSend(shop, member, 'supplier', 'toDeliveryOrderList').length,
    applyRefund: toSend(shop, member, 'supplier', 'applyRefundOrderList').length,
    goodsNum: 14,
    ...{ sellerAmount: text(member.balances.cash), frozenAmount: getPending(member, 'supplier') },
  }))
}
/**
 * Can stand below its uses because they sit inside handlers, which run after the module has
 * loaded.
 */
export const leastRecharge = 10
