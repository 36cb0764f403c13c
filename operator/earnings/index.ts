/*
 * Sets up the earnings part of the shop: it hands the desk to four neighbouring modules, then
 * answers requests about customers, team turnover, awards and bonus tokens itself. Its figures are
 * largely samples computed from a row's index; real orders count in the turnover of recommended
 * members, and the token balance changes when a member exchanges mili. Much of it depends on
 * commission_level: at level 0 a member gets empty lists or zero sums there.
 */
import { book, timeText } from '../book'
import { pageOf, Refusal, type Area } from '../core'
import { levels } from '../memberCentre'
import { perMember } from '../perMember'
import { today, type Member, type Shop } from '../shop'
import { strangers as everyStranger } from '../strangers'
import { commissions } from './commissions'
import { packets } from './packets'
import { posters } from './posters'
import { programme } from './programme'

/**
 * Twenty-seven rows, with levels going round 0 to 3. thanksAwardList reads up to 22 of them by
 * index, so the slice can't shrink below that.
 */
const strangers = everyStranger.slice(0, 27).map((stranger, index) => ({
  ...stranger,
  level: index % 4,
  turnover: 40 + ((index * 977) % 5000),
}))

/**
 * Orders are matched with buyer === one, by identity, so they are summed from the original member
 * object and not from its copy. Cancelled orders don't count, unpaid ones do.
 */
const customersOf = (shop: Shop, member: Member) => [
  ...shop.members
    .filter(({ recommend_id, phone }) => recommend_id === member.id && phone)
    .map((one) => ({
      ...one,
      level: one.commission_level,
      turnover: shop.orders
        .filter(({ buyer, state }) => buyer === one && state !== 'cancelled')
        .reduce((sum, { order_amount }) => sum + Number(order_amount), 0),
    })),
  ...(member.commission_level ? strangers : []),
]

/** What friends' orders and the shop's programmes bring in. */
export const earnings: Area = (desk, shop) => {
  const { get, post, pack } = desk
  commissions(desk, shop)
  packets(desk, shop)
  programme(desk, shop)
  posters(desk, shop.members)

  get('/openapi/search/myCustomer', ({ member, fields, page }) => {
    const { key = '', level_id = '0', sort } = fields
    const found = customersOf(shop, member)
      .filter(({ nickname, phone }) => nickname.includes(key) || phone.includes(key))
      .filter(({ level }) => level_id === '0' || String(level) === level_id)
    if (sort === '2') found.sort((a, b) => b.turnover - a.turnover)
    return {
      LevelList: levels.filter(({ id }) => id),
      myCustomer: pageOf(found, page, 20).map(({ id, headimgurl, nickname, phone, level, turnover }) => ({
        ...{ id, headimgurl, nickname, phone },
        commission_level: levels[level]?.title,
        team_order_amount: turnover.toFixed(2),
        create_time: timeText((8000 - id) * 700),
      })),
    }
  })

  get('/openapi/user1/thanksAwardList', ({ member, fields, page }) => {
    // Day 28 gives 4 + (28 % 3) * 9 = 13 rows, day 30 gives 4. Without a date the count is NaN,
    // which Array.from takes as 0.
    const count = member.commission_level ? 4 + (Number(fields.date?.slice(-2)) % 3) * 9 : 0
    const rows = Array.from({ length: count }, (_, index) => ({
      headimgurl: strangers[index]!.headimgurl,
      nickname: strangers[index]!.nickname,
      create_time: `${fields.date} 1${index % 10}:24:08`,
      award_money: (2 + index * 0.5).toFixed(2),
      state: index === 2 ? 2 : 1,
      stateMsg: index === 2 ? '已取消' : '已到账',
    }))
    // The cancelled third row is left out: of four rows with 2.00, 2.50, 3.00 and 3.50, the total
    // is 8.00.
    const total = rows.reduce((sum, { state, award_money }) => sum + (state === 2 ? 0 : Number(award_money)), 0)
    return { billList: pageOf(rows, page), totalMoney: total.toFixed(2) }
  })
  for (const path of ['myTeamMonthList', 'myTeamMonthJintieList'])
    get(`/openapi/user/${path}`, ({ member, fields, page }) => {
      // A month such as '202609' gives 9 % 4 = 1 and stays empty, as do 01 and 05; '202611' gives
      // 3 and has rows.
      const isEmpty = !member.commission_level || Number(fields.month?.slice(4)) % 4 === 1
      const list = isEmpty ? [] : strangers
      const of = (share: number) => (list.length ? (12680 * share).toFixed(2) : 0)
      return {
        ...{ totalTeamMoney: of(1), validTeamMoney: of(0.8), xiaoQuTeamMoney: of(0.4), xiaoQuValidTeamMoney: of(0.3) },
        list: pageOf(list, page).map(({ headimgurl, nickname, turnover }) => ({
          ...{ headimgurl, nickname, buyMoney: turnover.toFixed(2) },
          validTeamMoney: (turnover * 2.4).toFixed(2),
          teamMoney: (turnover * 3).toFixed(2),
        })),
      }
    })

  const dividends = (count: number) =>
    Array.from({ length: count }, (_, index) => ({
      id: index + 1,
      create_time: `${today(-index - 1)} 00:05:12`,
      money: (3.6 + (index % 7)).toFixed(2),
    }))
  // The list is sent only when the request names a state: 34 rows for '1', 6 for another.
  get('/openapi/user/orderPoolAwardList', ({ member, fields, page }) => ({
    money: member.commission_level ? '12.80' : '0.00',
    frozenMoney: member.commission_level ? '36.40' : '',
    tips: member.commission_level ? '订单确认收货 7 天后解冻，解冻后自动存入余额。' : '',
    ...(fields.state && { list: pageOf(dividends(fields.state === '1' ? 34 : 6), page) }),
  }))
  get('/openapi/user/orderRegionAwardList', ({ member, page }) => member && { list: pageOf(dividends(12), page) })
  get('/openapi/user/monthAwardList', ({ member, fields, page }) => {
    const months = Array.from({ length: 14 }, (_, index) => ({
      month: today(-30 * index).slice(0, 7),
      award_money: ((fields.type ? 60 : 180) + index * 12).toFixed(2),
    }))
    return { list: member.commission_level ? pageOf(months, page) : [] }
  })
  post('/openapi/user/monthExamineInfo', () => ({
    state: 0,
    list: [
      { title: '本月服务订单不少于 10 单', result: '已完成 8 单，还差 2 单' },
      { title: '本月新增客户不少于 1 人', result: '已达标：新增 3 人' },
    ],
  }))

  const tokensOf = perMember(() => ({ valid: 3, bonuses: dividends(26) }))
  get('/openapi/user1/awardToken', ({ member }) => ({
    mili_award: '86.00',
    mili_award_token: tokensOf(member).valid,
    mili_award_token_invalid: 2,
    mili_token_award_money: '20.00',
  }))
  get('/openapi/user1/awardTokenLog', ({ member, page }) => ({ data: pageOf(tokensOf(member).bonuses, page) }))
  // The price of 100 mili a token is also written into miliTransfer; the two must change together.
  get('/openapi/user1/miliTransferPage', ({ member }) => ({
    data: { mili: member.balances.mili, mili_transfer_token: 100 },
  }))
  post('/openapi/user1/miliTransfer', ({ member, fields }) => {
    const num = Number(fields.num)
    // Written as !(num > 0) so that NaN is refused too, along with 0, negatives and fractions.
    if (!(num > 0) || !Number.isInteger(num)) throw new Refusal('请输入兑换数量')
    // Two tokens cost 200 mili. Booking first means that an error there adds no tokens.
    book(member, 'mili', -num * 100, '兑换奖金令牌')
    tokensOf(member).valid += num
  })

  // Each entry holds the Chinese text and then the Korean.
  pack('vobeiYuekaohe', {
    title: ['月考核', '월간 심사'],
    kaohetiaojia: ['考核条件', '심사 조건'],
    weidabiao: ['未达标', '미달성'],
    yidabiao: ['已达标', '달성'],
  })
}
