/*
 * Answers the alliance's pages with figures worked out anew for each request; nothing here is
 * stored or changed. What a member sees hangs on commission_level: without one, teams are empty,
 * values zero and zones not yet reached. The zones and the list of strangers supply the raw
 * material, and a few helpers turn them into levels, teams and values that the endpoints share.
 * Since the same input gives the same rows, one endpoint can find again what another has shown.
 */
import { timeText } from '../book'
import { cashGoodsOf } from '../catalogue'
import { pageOf, type Desk } from '../core'
import type { Member, Shop } from '../shop'
import { strangers } from '../strangers'

/**
 * Here goods is the most goods a zone shows and allies the size of its team. The third zone has 0
 * for both, which makes it the empty case on every page.
 */
const zones = [
  { id: 1, name: '茶香专区', category: '茶饮滋补', level: '三星', goods: 12, allies: 9 },
  { id: 2, name: '粮油专区', category: '粮油米面', level: '一星', goods: 3, allies: 4 },
  { id: 3, name: '家居专区', category: '家居小物', level: '未晋级', goods: 0, allies: 0 },
]

/** The seven-star alliance: values, zones with their goods, promotions and teams. */
export function alliance({ get, post, pack }: Desk, shop: Shop) {
  // Ids arrive as text, hence the comparison as strings. A missing or unknown id falls back to the
  // first zone.
  const findZone = (id?: string) => zones.find((zone) => String(zone.id) === id) ?? zones[0]!
  const levelOf = ({ commission_level }: Member, { level }: (typeof zones)[number]) =>
    commission_level ? level : '未晋级'
  // Faces repeat once the strangers run out, but index goes on counting, so the amounts still
  // differ. Index 1 has 172.80 of its own, 961.50 in its team and 2 members; every fourth, from
  // index 3 on, has ordered nothing.
  const teamOf = ({ commission_level }: Member, count = 13, first = 0) =>
    Array.from({ length: commission_level ? count : 0 }, (_, place) => place + first)
      .map((index) => ({ ...strangers[index % strangers.length]!, index }))
      .map(({ id, headimgurl, nickname, index }) => ({
        ...{ id, headimgurl, nickname },
        total_order_amount: index % 4 === 3 ? 0 : (86.4 * (index + 1)).toFixed(2),
        team_order_amount: (320.5 * (index + 2)).toFixed(2),
        team_user_num: index * 2,
      }))
  // Plain numbers; the endpoints give them their two decimals.
  const valuesOf = ({ commission_level }: Member) =>
    commission_level
      ? { first: 120.5, second: 86, lucky: 42.3, recomm: 60, pool: 18.2 }
      : { first: 0, second: 0, lucky: 0, recomm: 0, pool: 0 }

  get('/openapi/qixing/index', ({ member }) => ({
    ...{ headimgurl: member.headimgurl, nickname: member.nickname },
    cash_money: member.balances.cash.toFixed(2),
    total_gold: member.balances.gold,
    team_user_num: teamOf(member).length,
  }))
  get('/openapi/qixing/cateGoodsList', ({ member, fields, page }) => {
    const zone = findZone(fields.cate_id)
    // Cut to the zone's limit before paging, so the pages together never show more than that.
    const goods = cashGoodsOf(shop.goods, zone.category).slice(0, zone.goods)
    return {
      cate_list: zones.map(({ id, name }) => ({ id, cate_name: name })),
      level_num: levelOf(member, zone),
      team_user_num: member.commission_level ? zone.allies : 0,
      goods_list: pageOf(goods, page, 5).map(({ id, name, picture, price }) => ({
        ...{ goods_id: id, goods_name: name, goods_img: picture, market_price: price },
        sale_price: (Number(price) * 1.3).toFixed(2),
      })),
    }
  })
  get('/openapi/qixing/commissionInfo', ({ member }) => {
    const { first, second, lucky, recomm, pool } = valuesOf(member)
    const text = (amount: number) => amount.toFixed(2)
    return {
      ...{ cash_money: text(member.balances.cash), gold: member.balances.gold },
      ...{ first_comm: text(first), second_comm: text(second), lucky_comm: text(lucky) },
      ...{ recomm_comm: text(recomm), pool_comm: text(pool) },
    }
  })
  // Type 24 has 3 rows, any other 26. Ids and times both fall with the index: the first row is
  // 240618101236, 90 minutes ago, the second 240618093317, 790 minutes ago. The award starts at
  // 1.20 and begins again after nine rows.
  get('/openapi/qixing/orderAwardBill', ({ member, fields, page }) => {
    const rows = teamOf(member, fields.type === '24' ? 3 : 26).map(({ nickname }, index) => ({
      nickname,
      order_id: `2406${18101236 - index * 7919}`,
      create_time: timeText(-index * 700 - 90),
      award_money: (1.2 + (index % 9)).toFixed(2),
    }))
    return { billList: pageOf(rows, page) }
  })
  get('/openapi/qixing/recommOrderAwardPage', ({ member }) => ({
    total_money: valuesOf(member).recomm.toFixed(2),
    frozen_money: member.commission_level ? '12.40' : '0.00',
  }))
  // Only the second zone has something frozen: state is also the factor, so the others come out as
  // 0.00. The five parts, 12, 9.5, 6, 5 and 4, add up to the total of 36.5 and must be changed
  // together with it.
  post('/openapi/qixing/getUserFrozenValue', ({ member }) =>
    (member.commission_level ? zones : []).map(({ name, level }, index) => {
      const state = index === 1 ? 1 : 0
      return {
        ...{ cateName: name, levelTitle: level, totalValue: (36.5 * state).toFixed(2) },
        ...{ state, stateMsg: state ? '直推还差 1 人' : '' },
        frozen_first_commission: (12 * state).toFixed(2),
        frozen_second_commission: (9.5 * state).toFixed(2),
        frozen_lucky_commission: (6 * state).toFixed(2),
        frozen_recomm_commission: (5 * state).toFixed(2),
        frozen_pool_commission: (4 * state).toFixed(2),
      }
    }),
  )
  get('/openapi/qixing/cateList', ({ member }) => ({
    data: zones.map((zone) => ({ id: zone.id, cate_name: zone.name, level: levelOf(member, zone) })),
  }))
  // Seven upgrades done or one under way, and none for a member without a level or a zone without
  // goods. The last two digits of upgrade_id carry the index, which teamInfo reads back.
  get('/openapi/qixing/upgradeList', ({ member, fields, page }) => {
    const zone = findZone(fields.cate_id)
    const count = member.commission_level && zone.goods ? (fields.state === '1' ? 7 : 1) : 0
    const rows = Array.from({ length: count }, (_, index) => ({
      ...{ cate_id: zone.id, cate_name: zone.name, upgrade_id: zone.id * 100 + index, team_user_num: 3 + index },
      state_msg: fields.state === '1' ? '已晋级' : '还差 2 位盟友',
    }))
    return pageOf(rows, page, 5)
  })
  // Must agree with upgradeList: upgrade 102 has index 2 and so 3 + 2 = 5 members in both. Without
  // an upgrade, the zone's whole team is shown.
  get('/openapi/qixing/teamInfo', ({ member, fields: { cate_id, upgrade_id } }) => ({
    data: teamOf(member, upgrade_id ? 3 + (Number(upgrade_id) % 100) : findZone(cate_id).allies),
  }))
  // With a known user_id this is that partner's own team, as large as team_user_num says: the
  // partner at index 3 has 6, taken from index 20 on. An unknown or missing id shows the member's
  // own team.
  get('/openapi/qixing/teamUserList', ({ member, fields: { user_id }, page }) => {
    const partner = teamOf(member).find(({ id }) => String(id) === user_id)
    return { list: pageOf(partner ? teamOf(member, partner.team_user_num, 20) : teamOf(member), page, 5) }
  })
  get('/openapi/qixing/activeRule', () => ({
    data: [
      '<b>一、怎样晋级</b>',
      '在任一专区购买商品，并邀请 <b>2</b> 位好友加入，即可晋级一次。',
      '<b>二、星光值</b>',
      '星光值每日结算，可以提现，也可以转给他人。',
    ].join('\r\n'),
  }))

  // Each key has its Chinese text first, then the Korean one.
  pack('qixing', {
    qx_xingguang_val: ['星光值', '스타라이트'],
    qx_team_num1: ['团队人数', '팀 인원'],
  })
  pack('common', { lang_gold: ['金豆', '골드빈'] })
}
