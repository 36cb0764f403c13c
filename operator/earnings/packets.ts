/*
 * Lets members claim red packets into their cash balance, in two programmes with the same set of
 * routes and a third whose packets are claimed all at once. The lists and claims choose packets
 * through the same tab tests. A claim then marks the stored packets and books their money, which
 * moves them from the claimable tab to the claimed one.
 */
import { book, timeText } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { perMember } from '../perMember'
import type { Member, Shop } from '../shop'

interface Packet {
  id: number
  headimgurl: string
  nickname: string
  create_time: string
  award_money: string
  /** 0 waits for settlement, 1 settled, 2 cancelled. */
  state: 0 | 1 | 2
  /**
   * 1 once claimed; it has a meaning only while state is 1, as the samples also set it on waiting
   * and cancelled packets.
   */
  get_state: 0 | 1
}

/** The tabs of the app's lists, by the number that each sends. */
const tabs: Record<string, (packet: Packet) => boolean> = {
  // Tab numbers aren't state numbers: tab 2 holds claimed packets, and cancelled ones, state 2,
  // are under tab 3.
  1: ({ state, get_state }) => state === 1 && !get_state,
  0: ({ state }) => state === 0,
  2: ({ state, get_state }) => state === 1 && get_state === 1,
  3: ({ state }) => state === 2,
}
const canClaim = tabs[1]!

/**
 * Each call makes a separate store, so claiming in one programme leaves the others alone.
 */
const samplePackets = (shop: Shop) =>
  perMember((): Packet[] =>
    Array.from({ length: 32 }, (_, index) => {
      const from = shop.members[index % shop.members.length]!
      // In each group of four, the first two can be claimed, the third waits, and the fourth is by
      // turns cancelled and already claimed.
      const isDue = index % 4 < 2
      return {
        id: 7001 + index,
        headimgurl: from.headimgurl,
        nickname: from.nickname,
        create_time: timeText(-index * 1310 - 40),
        award_money: (3.2 + ((index * 37) % 110) / 10).toFixed(2),
        state: isDue ? 1 : index % 4 === 2 ? 0 : index % 8 === 3 ? 2 : 1,
        get_state: isDue ? 0 : 1,
      }
    }),
  )

interface Paths {
  totals: string
  list: string
  claim: string
  idName: string
  claimAll: string
  title: string
}
/**
 * The lucky programme must stay first: packets takes the first store for luckyRedenvelopeState.
 */
const programmes: Paths[] = [
  {
    totals: '/openapi/user1/totalLuckyRedenvelope',
    list: '/openapi/user1/luckyRedenvelopeList',
    claim: '/openapi/user1/getLuckyRedenvelope',
    idName: 'lucky_id',
    claimAll: '/openapi/user1/getAllLuckyRedenvelope',
    title: '幸运红包',
  },
  {
    totals: '/openapi/redenvelope/totalServiceRedenvelope',
    list: '/openapi/redenvelope/serviceRedenvelopeList',
    claim: '/openapi/redenvelope/getServiceRedenvelope',
    idName: 'red_id',
    claimAll: '/openapi/redenvelope/getAllServiceRedenvelope',
    title: '服务红包',
  },
]

const sum = (packets: Packet[]) => packets.reduce((total, { award_money }) => total + Number(award_money), 0).toFixed(2)

/**
 * Callers pass only packets that meet canClaim. Setting get_state changes the stored packet, so a
 * second claim no longer finds it claimable.
 */
function take(member: Member, packets: Packet[], title: string) {
  for (const packet of packets) {
    packet.get_state = 1
    book(member, 'cash', Number(packet.award_money), title)
  }
  return { money: sum(packets) }
}

/** Red packets that members claim into their cash balance. */
export function packets({ get, post }: Desk, shop: Shop) {
  const [lucky] = programmes.map(({ totals, list, claim, idName, claimAll, title }) => {
    const packetsOf = samplePackets(shop)
    get(totals, ({ member }) => {
      const all = packetsOf(member)
      return { money: sum(all.filter(tabs[2]!)), redNum: all.filter(canClaim).length }
    })
    // A missing or unknown type falls back to the claimable packets.
    get(list, ({ member, fields, page }) => pageOf(packetsOf(member).filter(tabs[fields.type ?? 1] ?? canClaim), page))
    post(claim, ({ member, fields }) => {
      const packet = packetsOf(member).find(({ id }) => String(id) === fields[idName])
      if (!packet || !canClaim(packet)) throw new Refusal('该红包不能领取')
      return take(member, [packet], title)
    })
    // With nothing to claim this answers 0.00, whereas getAllConsumeTokenRed refuses.
    post(claimAll, ({ member }) => take(member, packetsOf(member).filter(canClaim), title))
    return packetsOf
  })
  get('/openapi/user1/luckyRedenvelopeState', ({ member }) => ({ state: lucky!(member).some(canClaim) ? 1 : 0 }))

  const supremeOf = samplePackets(shop)
  get('/openapi/redenvelope/consumeTokenPage', ({ member }) => ({
    totalMoney: sum(supremeOf(member).filter(tabs[2]!)),
    awardMoney: '128.50',
    tokenList: {
      valid: [
        { title: '消费令牌', num: 6 },
        { title: '推广令牌', num: 2 },
      ],
      invalid: [{ title: '消费令牌', num: 3 }],
    },
    tips: '每消费满 500 元得一枚消费令牌，领满奖金后失效。',
  }))
  get('/openapi/redenvelope/consumeTokenRedList', ({ member, fields, page }) =>
    pageOf(supremeOf(member).filter(tabs[fields.type ?? 1] ?? canClaim), page).map(
      ({ id, create_time, award_money }) => ({ id, create_time, money: award_money }),
    ),
  )
  post('/openapi/redenvelope/getAllConsumeTokenRed', ({ member }) => {
    const due = supremeOf(member).filter(canClaim)
    if (!due.length) throw new Refusal('暂无可领取红包')
    return take(member, due, '至尊红包')
  })
}
