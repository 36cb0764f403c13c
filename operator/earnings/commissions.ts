/*
 * Credits members with a share of what the buyers they recommended pay, and lists those
 * commissions beside sample records. Set-up gives two members sample awards and adds a function to
 * the shop's arrivals that walks the newer orders for a given member. An award is tied to its
 * order by order_id, so running that function again updates the award and adds no second one.
 */
import { addAward, addSampleAwards, awardsOf, settleAward } from '../awards'
import { pageOf, type Desk } from '../core'
import type { Member, Shop } from '../shop'
import { strangers } from '../strangers'

/** Kinds by which the member can narrow their commissions. */
const awardType = [
  { type: -1, title: '全部类型' },
  { type: 1, title: '推广佣金' },
  { type: 2, title: '团队奖励' },
  { type: 7, title: '区域代理奖励' },
]
const share = 0.05

/** A friend's paid order brings a commission, which waits until the goods have been received. */
function followOrders(shop: Shop, member: Member) {
  for (const { buyer, state, order_id, order_amount, lines } of shop.orders) {
    if (buyer.recommend_id !== member.id || state === 'toPay') continue
    const known = member.awards.find((award) => award.order_id === order_id)
    if (state === 'cancelled') {
      // Only an award that is still waiting is cancelled; a settled one stays as it is.
      if (known && !known.state) known.state = 2
      continue
    }
    const goods = shop.goods.find(({ id }) => id === lines[0]?.goods_id)
    // Rounded to whole cents: 268.00 gives 13.40. An order so small that its share rounds to 0
    // brings no award.
    const amount = Math.round(Number(order_amount) * share * 100) / 100
    if (!amount) continue
    const award =
      known ??
      addAward(member, {
        list: 'commission',
        amount,
        remark: '推广佣金',
        type: 1,
        order_id,
        buyer,
        ...(goods && { goods }),
      })
    if (state === 'finished') settleAward(member, award)
  }
}

/** What the orders of others bring in. */
export function commissions({ get }: Desk, shop: Shop) {
  for (const [member, count] of [
    [shop.members[0]!, 26],
    [shop.members[4]!, 64],
  ] as const) {
    addSampleAwards(shop, member, 'commission', ['推广佣金', '团队奖励', '区域代理奖励'], count)
    for (const award of member.awards) award.type ??= awardType.find(({ title }) => title === award.remark)?.type
  }

  // What friends ordered before the shop opened has long been settled.
  const old = new Set(shop.orders.map(({ order_id }) => order_id))
  // The filter runs at each call, so orders placed later are seen, and the copy of shop leaves the
  // real order list whole.
  shop.arrivals.push((member) =>
    followOrders({ ...shop, orders: shop.orders.filter(({ order_id }) => !old.has(order_id)) }, member),
  )

  get('/openapi/user/vobeiFrozenMoneyBill', (call) => ({ awardType, billList: awardsOf(call, 'commission') }))
  get('/openapi/user/frozenMoneyBill', (call) => ({ billList: awardsOf(call, 'commission') }))

  const frozen = (call: Parameters<typeof awardsOf>[0], isThawed: boolean) => {
    // The totals below are the sums of these rows: 4 + 5 + 6 = 15.00 for the 3 waiting ones, and 4
    // up to 17 = 147.00 for the 14 thawed ones. Change the counts or amounts and the totals must
    // follow.
    const packets = Array.from({ length: isThawed ? 14 : 3 }, (_, index) => ({
      id: index + 1,
      create_time: `2026-11-${String(28 - index).padStart(2, '0')} 10:14:22`,
      stateMsg: isThawed ? '已解冻' : '待解冻',
      headimgurl: strangers[index]!.headimgurl,
      nickname: strangers[index]!.nickname,
      order_id: `2611${28101236 - index * 7919}`,
      order_amount: (86 + index * 12).toFixed(2),
      money: (4 + index).toFixed(2),
    }))
    const isEarner = call.member.commission_level > 0
    return {
      redenvelopes: isEarner ? '15.00' : '0.00',
      thawMoney: isEarner ? '147.00' : '0.00',
      billList: isEarner ? pageOf(packets, call.page) : [],
    }
  }
  get('/openapi/user/redenvelopes_award', (call) => frozen(call, false))
  get('/openapi/user/redenvelopes_thaw', (call) => frozen(call, true))
}
