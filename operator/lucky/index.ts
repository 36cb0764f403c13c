/*
 * Serves the balances, bills and exchanges of the lucky programme. Most handlers read a counter
 * from the member's balances or move amounts between counters through book, so the ledger entries
 * and the figures shown come from the same place. Amounts that members type in go through toNumber
 * first. The area at the end registers these routes together with those of the warehouse, the team
 * and the texts, and gives two members sample awards.
 */
import { awardsOf, addSampleAwards } from '../awards'
import { billsOf, book, entriesOf, type Currency } from '../book'
import { answer, pageOf, Refusal, type Area, type Desk } from '../core'
import { perMember } from '../perMember'
import { today, type Member, type Shop } from '../shop'
import { strangers } from '../strangers'
import { transfer } from '../wallet/transfers'
import { team } from './team'
import { warehouse } from './warehouse'
import { words } from './words'

/**
 * Refuses whatever is not a whole number above zero. A missing field becomes NaN and fails the
 * first test, '2.5' fails the second, and Infinity is no integer either.
 */
const toNumber = (text: string | undefined) => {
  const num = Number(text)
  if (!(num > 0) || !Number.isInteger(num)) throw new Refusal('请输入正确的数量')
  return num
}

/** Gives a counter to another member; both ledgers tell of it. */
function transfers({ post }: Desk, shop: Shop) {
  const counters: Record<string, Currency> = {
    transferBadgeNum: 'badge',
    transferLuckyToken: 'luckyToken',
    transferKey: 'angelKey',
    transferLuckyAixinToken: 'aixin',
  }
  // The amount arrives as num in some calls and as money in others; num wins when both are there.
  for (const [path, currency] of Object.entries(counters))
    post(`/openapi/luckyGroupBuy/${path}`, (call) =>
      transfer(shop, call, currency, toNumber(call.fields.num ?? call.fields.money)),
    )
}

/** Bounty turns into cash in multiples of this. */
const bountyUnit = 10

/** Counters of the lucky programme, and what they turn into. */
function counters({ get, post }: Desk) {
  // Each path wants its rows in a different envelope, which wrap builds: bare, under bill or under
  // billList.
  const bill = (path: string, currency: Currency, wrap: (rows: unknown[]) => unknown, name?: string) =>
    get(`/openapi/luckyGroupBuy/${path}`, (call) => wrap(billsOf(call, currency, name)))
  bill('luckyGroupTokenBill', 'luckyToken', (rows) => ({ bill: rows }))
  bill('luckyGroupAixinBill', 'aixin', (rows) => ({ bill: rows }))
  bill('luckyUserKeyBill', 'angelKey', (rows) => rows)
  bill('luckyUserGiftBill', 'giftPack', (rows) => rows)
  bill('contributionAwardBillList', 'bounty', (rows) => ({ billList: rows }), 'num')

  // Books the amount out of one counter and the converted amount into another under the same
  // title. With a rate of 0.5, 10 aixin become 5 voxin.
  const exchange = (path: string, from: Currency, to: Currency, rate: number, title: string, unit = 1) =>
    post(`/openapi/luckyGroupBuy/${path}`, ({ member, fields }) => {
      const num = toNumber(fields.num ?? fields.amount)
      // toNumber gives whole numbers, so the default unit of 1 refuses nothing. With bountyUnit,
      // 15 leaves 5 over and is refused, while 20 passes.
      if (num % unit) throw new Refusal(`请输入 ${unit} 的倍数`)
      book(member, from, -num, title)
      book(member, to, num * rate, title)
    })
  exchange('aixinTokenToVoxin', 'aixin', 'voxin', 0.5, '爱心令牌兑换')
  exchange('badgeNumToActiveNum', 'badge', 'active', 10, '徽章兑换')
  exchange('badgeNumToCommiss', 'badge', 'commiss', 2, '徽章兑换')
  exchange('validTokenToMili', 'luckyToken', 'mili', 5, '幸运令牌兑换')
  exchange('awardExchangeCash', 'bounty', 'cash', 1, '赏金兑换', bountyUnit)

  get('/openapi/luckyGroupBuy/luckyGroupAixinHome', ({ member }) => ({
    aixin_num: member.balances.aixin,
    aixin_token_award: member.balances.aixin ? '6.40' : '0.00',
    aixin_to_voxin: '爱心令牌兑换禾心',
    tips: '每 2 枚爱心令牌可兑换 1 禾心',
  }))
  // luckyCountToAixin lowers these rows in place and luckyGroupCatList shows them, so both rely on
  // getting the same rows for the same member.
  const winsOf = perMember(({ commission_level }) =>
    commission_level
      ? [
          { cat_id: 1, title: '茶饮专区', lucky_count: 12, aixin_num: 12 },
          { cat_id: 2, title: '粮油专区', lucky_count: 3, aixin_num: 6 },
        ]
      : [],
  )
  get('/openapi/luckyGroupBuy/luckyGroupCatList', ({ member }) => ({ data: winsOf(member) }))
  post('/openapi/luckyGroupBuy/luckyCountToAixin', ({ member, fields }) => {
    const wins = winsOf(member).find(({ cat_id }) => String(cat_id) === fields.cat_id)
    const num = toNumber(fields.num)
    // num is at least 1, so a zone with no wins left is refused here and the division below cannot
    // meet a zero count.
    if (!wins || wins.lucky_count < num) throw new Refusal('中奖次数不足')
    // Each win is worth its share of what remains. Two of the 3 wins holding 6 aixin give 6 / 3 *
    // 2 = 4 and leave 1 win with 2, so the worth of a win stays the same.
    const worth = (wins.aixin_num / wins.lucky_count) * num
    wins.lucky_count -= num
    wins.aixin_num -= worth
    book(member, 'aixin', worth, '幸运中奖兑换')
    return answer(`兑换成功，获得 ${worth} 枚爱心令牌`)
  })

  get('/openapi/luckyGroupBuy/myLuckyBadgeNum', (call) => {
    // The ledger's signed amount is split into a direction, 1 for gains and 2 for the rest, and an
    // amount without a sign.
    const rows = entriesOf(call.member, 'badge').map(({ id, title, create_time, amount }) => ({
      ...{ id, remark: title, create_time, bill_type: amount > 0 ? 1 : 2, amount: Math.abs(amount) },
    }))
    return { num: call.member.balances.badge, to_active_num: 10, to_commiss: 2, list: pageOf(rows, call.page, 20) }
  })
  // Rows run back one day at a time from yesterday, and the money repeats after six rows, from
  // 0.80 up to 2.30.
  const bonuses = (count: number) =>
    Array.from({ length: count }, (_, index) => ({
      id: index + 1,
      create_time: `${today(-index - 1)} 00:10:00`,
      money: (0.8 + (index % 6) * 0.3).toFixed(2),
    }))
  for (const [path, currency] of [
    ['luckyToken', 'luckyToken'],
    ['luckyAixinToken', 'aixin'],
  ] as const) {
    get(`/openapi/luckyGroupBuy/${path}`, ({ member }) => ({
      todayIndex: '0.0362',
      tips: '指数每日 0 点更新',
      validToken: member.balances[currency],
      inValidToken: member.balances[currency] ? 4 : 0,
    }))
    get(`/openapi/luckyGroupBuy/${path}Log`, ({ member, page }) => ({
      data: pageOf(bonuses(member.balances[currency] ? 23 : 0), page),
    }))
  }
  get('/openapi/luckyGroupBuy/validTokenToMiliPage', ({ member }) => ({
    totalToken: member.balances.luckyToken,
    tips: '每枚幸运令牌可兑换 5 米粒',
  }))

  // The page, its rule text and the unlocking share this number, so what members read and what is
  // charged stay equal.
  const requiredKeys = 3
  post('/openapi/luckyGroupBuy/luckyUserGiftPage', ({ member }) => ({
    gift_num: member.balances.giftPack,
    key_num: member.balances.angelKey,
    require_key: requiredKeys,
    rule: `<p>每 5 件云仓商品可打包成 1 个天使礼包。</p><p>拆开 1 个礼包需要 ${requiredKeys} 把天使钥匙，邀请 1 位好友注册得 1 把。</p>`,
  }))
  post('/openapi/luckyGroupBuy/unlockLuckyUserGift', ({ member }) => {
    // Both conditions are checked before the first booking, so a refusal leaves all three counters
    // as they were.
    if (!member.balances.giftPack) throw new Refusal('您还没有天使礼包')
    if (member.balances.angelKey < requiredKeys) throw new Refusal('天使钥匙不足，快去邀请好友吧')
    book(member, 'angelKey', -requiredKeys, '拆开礼包')
    book(member, 'giftPack', -1, '拆开礼包')
    book(member, 'cash', 18.8, '天使礼包')
    return answer('恭喜您拆得 18.80 元，已存入余额')
  })
}

/** The bounty for contributions, ranked by the day. */
function bounty({ get }: Desk) {
  // Reads the last two digits, so it takes days with or without dashes: 10 and 25 are quiet, 12 is
  // not. A missing day gives 0 and counts as quiet.
  const isQuiet = (day = '') => Number(day.slice(-2)) % 5 === 0
  /** Everybody's bounty of a day, written in eight digits. */
  const rank = (member: Member, day = '') =>
    [...(member.commission_level ? [member] : []), ...strangers]
      .map(({ id, headimgurl, nickname }) => ({
        id,
        headimgurl,
        nickname,
        earned: 6 + ((id * Number(day)) % 83) * 0.9,
      }))
      .sort((a, b) => b.earned - a.earned)
      .map(({ earned, ...one }, index) => ({ ...one, rank_id: index + 1, total_num: earned.toFixed(2) }))
  // rank computes the amounts from id and day alone, so the same day gives the same order on each
  // page. A remainder of 10 earns 6 + 9 = 15.00. Members without a commission_level are not added
  // to it, so here they normally find no row and their place is undefined.
  const findOwn = (member: Member, day?: string) => rank(member, day).find(({ id }) => id === member.id)
  get('/openapi/luckyGroupBuy/myContributionAwardPage', ({ member }) => ({
    contribution_award: member.balances.bounty.toFixed(2),
    today_index: '12.6',
    today_index_tips: '指数越高，当日赏金越多',
    rank_id: findOwn(member, today(-1).replaceAll('-', ''))?.rank_id,
    show_rank: member.commission_level ? 1 : 0,
  }))
  get('/openapi/luckyGroupBuy/exchangePage', ({ member }) => ({
    hasNum: member.balances.bounty,
    limit: bountyUnit,
    ratio: member.balances.bounty.toFixed(2),
  }))
  get('/openapi/luckyGroupBuy/contributionAwardRank', ({ member, fields, page }) => {
    const day = fields.year_month
    // isQuiet has already caught a missing day, which is why day can be taken as present after it.
    // Eight-digit days compare as text in the order of time, so days to come give an empty answer.
    if (isQuiet(day) || day! > today().replaceAll('-', '')) return {}
    const own = findOwn(member, day)
    return {
      ...(own && { myRank: { myRankNum: own.rank_id, myAwardNum: own.total_num } }),
      myTotalAmount: member.balances.bounty,
      rank: pageOf(rank(member, day), page),
    }
  })
  get('/openapi/luckyGroupBuy/contributionBillList', ({ member, fields, page }) => {
    if (!member.commission_level || isQuiet(fields.date)) return { teamContribution: 0, contribution: 0 }
    // The two figures of a row belong together: an id ending in 07 has 8 orders and 7 * 3 + 3 =
    // 24, three for each order.
    const billList = pageOf(strangers, page).map(({ id, headimgurl, nickname }) => ({
      ...{ id, headimgurl, nickname, create_time: `${fields.date} 10:24:08` },
      ...{ num: (id % 100) * 3 + 3, order_num: (id % 100) + 1 },
    }))
    return { teamContribution: 268, contribution: 36, billList }
  })
}

/** What lucky group buying has earned the members. */
export const lucky: Area = (desk, shop) => {
  transfers(desk, shop)
  counters(desk)
  bounty(desk)
  warehouse(desk, shop)
  team(desk, shop)
  words(desk)

  // These two places in the member list must be filled, as the exclamation marks only quiet the
  // type checker.
  for (const member of [shop.members[0]!, shop.members[4]!])
    addSampleAwards(shop, member, 'lucky', ['幸运拼团佣金'], 24)
  desk.get('/openapi/luckyGroupBuy/awardBillList', (call) => ({ billList: awardsOf(call, 'lucky') }))
}
