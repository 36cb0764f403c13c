/*
 * Runs four contests on one shared clock, each with its own stakes and routes. The clock yields
 * the current period and whether it waits, runs or rests; rankings are worked out from that at
 * every request. Three contests take stakes from a member's balance, and these are added up per
 * member and period, then sorted in among made-up rivals. The fourth has no way to join, so it
 * offers just its page and ranking.
 */
import { book, type Currency } from '../book'
import { answer, Refusal, type Area, type Call } from '../core'
import type { Member } from '../shop'
import { faceOf } from './talk'

interface Contest {
  page: string
  rank: string
  join?: string
  currency?: Currency
  intro: string
}
const rules = (unit: string) =>
  `活动期间投入${unit}即可参与瓜分奖池，<b>次数不限</b>。\n结束后按累计投入的排名发放奖励，直接存入余额。\n投入的${unit}不退还，请按需参与。`
const contests: Contest[] = [
  { page: 'jingpaiPage', rank: 'jingpaiUserRank', join: 'joinJingpai', currency: 'gold', intro: rules('金豆') },
  {
    page: 'jingpaiActiveNumPage',
    rank: 'jingpaiActiveNumUserRank',
    join: 'joinJingpaiActiveNum',
    currency: 'active',
    intro: rules('活跃度'),
  },
  {
    page: 'jingpaiAixinPage',
    rank: 'jingpaiAixinUserRank',
    join: 'joinJingpaiAixin',
    currency: 'aixin',
    intro: rules('爱心令牌').replace(/<\/?b>/g, ''),
  },
  {
    page: 'inviteUserPage',
    rank: 'inviteUserRank',
    intro: '活动期间邀请好友注册，按人数排名。\n前 20 名瓜分奖池，好友完成首单后计入。',
  },
]
const size = 20

/**
 * Contests for a share of a pool. Each period waits, runs and rests for so many seconds, so that a person can follow
 * one to its end; /stand-in/shop?contest=5,20,10 makes them quicker.
 */
export const contestArea: Area = ({ get, post, pack }, shop) => {
  const opened = Date.now()
  function getMoment() {
    // Empty pieces are filtered out because Number('') is 0: without that, an unset setting would
    // make the wait 0 instead of 60.
    const [wait = 60, run = 240, rest = 60] = (shop.settings.contest ?? '').split(',').filter(Boolean).map(Number)
    const passed = Math.floor((Date.now() - opened) / 1000)
    // Everything follows from the seconds passed, so no timer is needed. With 60, 240 and 60 a
    // round lasts 360 seconds: after 400 it is 40 seconds into period 13, which waits another 20.
    // A changed setting takes effect at once and can renumber the period.
    const at = passed % (wait + run + rest)
    const period = 12 + Math.floor(passed / (wait + run + rest))
    if (at < wait) return { period, activity_state: 0, left_time: wait - at }
    if (at < wait + run) return { period, activity_state: 1, left_time: wait + run - at }
    return { period, activity_state: 2, left_time: 0 }
  }

  for (const { page, rank, join, currency, intro } of contests) {
    const stakes = new Map<string, number>()
    // Without a member the key begins with undefined, which is never stored, so the stake is 0.
    const stakeOf = (member: Member | undefined, period: number) => stakes.get(`${member?.id} ${period}`) ?? 0

    function getRanking(period: number, member: Member | undefined) {
      const now = getMoment()
      // Rivals appear once a period runs; while it waits, the ranking is empty. Earlier periods
      // have begun by definition.
      const hasBegun = period < now.period || now.activity_state > 0
      const others = Array.from({ length: !hasBegun ? 0 : period % 2 ? 46 : 52 }, (_, index) => ({
        ...faceOf(index),
        amount: Math.max(1, Math.round((join ? 3680 : 96) / (1 + index * 0.22))),
        is_myself: 0,
      }))
      const amount = stakeOf(member, period)
      // A member who has staked nothing is left out. The sort is stable and rivals come first, so
      // a tie goes to them: a stake of 3016 equals the second rival's and ranks third. The map at
      // the end picks out five fields, which keeps the rest of the member out of the answer.
      const own = member && amount ? [{ ...member, amount, is_myself: 1 }] : []
      return [...others, ...own]
        .sort((a, b) => b.amount - a.amount)
        .map(({ headimgurl, nickname, amount, is_myself }, index) => ({
          rank_id: index + 1,
          headimgurl,
          nickname,
          amount,
          is_myself,
        }))
    }
    const getPeriod = ({ fields }: Call) => {
      const { period } = getMoment()
      // Only the period just before the current one can be looked back at; any other id gets the
      // current one.
      return Number(fields.jingpai_id) === period - 1 ? period - 1 : period
    }

    get(`/openapi/activity/${page}`, (call) => {
      const { period, ...moment } = getMoment()
      const shown = getPeriod(call)
      const ranking = getRanking(shown, call.visitor)
      return {
        info: { money: shown === period ? '86500.00' : '9280.5', total_user: ranking.length, ...moment },
        times: [period, period - 1].map((id) => ({ id, title: `第 ${id} 期`, active: id === shown ? 1 : 0 })),
        intro,
        totalAwardMoney: call.visitor ? '386.40' : '0.00',
        jingpaiAmount: stakeOf(call.visitor, shown),
        currRank: ranking.find(({ is_myself }) => is_myself) ?? {},
        userRank: ranking.slice(0, size),
      }
    })
    get(`/openapi/activity/${rank}`, (call) => ({
      userRank: getRanking(getPeriod(call), call.visitor).slice((call.page - 1) * size, call.page * size),
    }))
    if (join && currency)
      post(`/openapi/activity/${join}`, ({ member, fields }) => {
        // The clock is read once, so the stake goes to the very period that was found running,
        // even if it ends meanwhile.
        const { period, activity_state } = getMoment()
        const amount = Number(fields.amount)
        if (activity_state !== 1) throw new Refusal('当前不在活动时间内')
        if (!Number.isInteger(amount) || amount < 1) throw new Refusal('请输入正确的数量')
        // Must come before the stake is stored: if the booking throws, nothing is counted. Stakes
        // add up, so 30 and then 20 rank as 50.
        book(member, currency, -amount, '竞拍分佣')
        stakes.set(`${member.id} ${period}`, stakeOf(member, period) + amount)
        return answer('出价成功')
      })
  }

  pack('luckyGroup', { lucky_aixin: ['爱心令牌', '사랑 토큰'] })
}
