/*
 * Serves the pages around lucky groups: a member's own figures, the daily packets, the tasks that
 * join group after group, and the rule texts. A packet depends on two numbers: the lucky orders
 * that the member placed today, counted afresh from shop.orders on each call, and the packets
 * already taken today, held in a map in memory. The route that tells the state and the one that
 * pays out read both in the same way, so they agree on which packet comes next. The task routes
 * work on shop.groupTasks, which renewGroups moves forward.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import { getPending, getSum } from '../awards'
import { book, timeText } from '../book'
import { answer, pageOf, Refusal, type Desk } from '../core'
import { teamOf } from '../lucky/team'
import { money } from '../orderBook'
import type { Member, Shop } from '../shop'
import { renewGroups } from './tasks'

/** A packet waits for whoever has joined so many lucky groups on one day. */
const packets = [
  { groups: 1, money: '0.88' },
  { groups: 3, money: '1.88' },
  { groups: 6, money: '5.88' },
]

const terms = (title: string) => `<p><strong>${title}</strong></p>
  <p>1、每团满员后由系统开奖，一名幸运买家获得商品，其余成员的货款原路退回。</p>
  <p>2、有效期内未满员的团自动解散，货款原路退回。</p>
  <p>3、邀请好友不会增加个人的中奖率。</p>`

/** Home of the lucky programme, its packets, tasks and rules. */
export function hub({ get, post }: Desk, shop: Shop) {
  const today = () => timeText().slice(0, 10)
  const claims = new Map<string, number>()
  // The date is part of the key, so a member starts from no claims on a new day without a reset.
  const claimKey = ({ id }: Member) => `${id} ${today()}`
  // Buyers are compared by identity, so the member must be the very object that the order holds.
  // The day is told by prefix, which needs create_time to begin with the same ten characters that
  // today() cuts out.
  const countGroups = (member: Member) =>
    shop.orders.filter(
      ({ buyer, actType, create_time }) =>
        buyer === member && actType === actTypes.lucky && create_time.startsWith(today()),
    ).length

  get('/openapi/luckyGroupBuy/myPage', ({ member }) => {
    const isEverywhere = member.modules !== undefined
    return {
      level_title: isEverywhere ? '幸运合伙人' : '',
      settled_money: getSum(member, 'lucky', 1),
      active_num: member.balances.active,
      mili: money(member.balances.mili),
      contribution_award: money(member.balances.bounty),
      badge_num: member.balances.badge,
      gift_num: member.balances.giftPack,
      lucky_group_aixin_num: member.balances.aixin,
      wait_money: getPending(member, 'lucky'),
      total_recommend: teamOf(shop, member).length,
      show_gift: shop.settings.luckyGift ? 1 : 0,
      give_cash: 20,
      give_mili: 100,
      can_choose_province: 0,
      can_choose_city: isEverywhere ? 1 : 0,
      can_choose_district: 0,
      tips: '你的团队业绩已达标，可以申请成为市级代理。',
    }
  })
  get('/openapi/luckyGroupBuy/luckyPerdayRed', ({ member }) => {
    const joined = countGroups(member)
    const claimed = claims.get(claimKey(member)) ?? 0
    // Packets are taken in order, so the number claimed is also the index of the next one. With
    // one claimed and four groups joined, the packet for 3 groups waits and state is 1; the next
    // goal is 6 groups, so next_num is 2. After three claims nothing waits and state is 2.
    const waiting = packets[claimed]
    const next = packets.find(({ groups }) => groups > joined)
    return {
      state: !waiting ? 2 : joined >= waiting.groups ? 1 : 0,
      money: waiting?.money,
      next_num: next ? next.groups - joined : 0,
      next_money: next?.money,
    }
  })
  get('/openapi/luckyGroupBuy/getLuckyPerdayRed', ({ member }) => {
    const claimed = claims.get(claimKey(member)) ?? 0
    const packet = packets[claimed]
    if (!packet || countGroups(member) < packet.groups) throw new Refusal('还没有可领取的红包')
    claims.set(claimKey(member), claimed + 1)
    book(member, 'cash', Number(packet.money), '拼团红包')
  })

  get('/openapi/luckyGroupBuy/myLianpin', ({ member, page }) => {
    // Tasks only move on when somebody asks, so this must come before the rows are read.
    renewGroups(shop)
    const own = shop.groupTasks.filter((task) => task.member === member && !task.isReservation)
    // has_num is what remains: a task of 5 with 2 orders placed shows 3.
    return pageOf(own, page).map(({ id, state, planned, remark, line, orders }) => ({
      id,
      state,
      max_num: planned,
      has_num: planned - orders.length,
      remark,
      goodsInfo: { image_url: line.img, name: line.goods_name, sale_price: line.price },
      orderList: orders.map(({ order_id, create_time }) => ({ order_info: { order_id }, create_time })),
    }))
  })
  post('/openapi/luckyGroupBuy/stopLianpin', ({ member, fields }) => {
    const task = shop.groupTasks.find((task) => task.member === member && String(task.id) === fields.lianpinId)
    // An unknown id or somebody else's task leaves undefined here, which isn't 0 either and is
    // refused as well.
    if (task?.state !== 0) throw new Refusal('该连拼已经结束')
    // renewGroups passes over tasks whose state isn't 0, so no further order is placed; those
    // already placed keep their seats.
    Object.assign(task, { state: 2, remark: '已停止连拼' })
    return answer('已停止连拼')
  })

  get('/openapi/luckyGroupBuy/tips', () => ({ tips: terms('幸运拼团规则') }))
  get('/openapi/Haipin/haipinTips', () => ({ tips: terms('嗨拼购规则') }))
  get('/openapi/LuckyGroupBuy/warehousePact', () => ({
    pact: `${terms('幸运云仓协议')}
      <p>4、存入幸运云仓的商品由平台代为保管，保管期 180 天。</p>
      <p>5、保管期内可申请发货，也可按平台公布的比例折算为礼包；逾期未处理的，由平台按市价回收。</p>
      ${Array.from({ length: 8 }, (_, index) => `<p>${index + 6}、商品在保管期内的损耗由平台承担，发货时以新批次补足。</p>`).join('')}`,
  }))
}
