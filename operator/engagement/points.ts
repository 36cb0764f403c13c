/*
 * Handles what members earn, sign in for, exchange and compare as activity points. A reported task
 * goes through earn, which checks the rows kept for that member in memory, adds one and then calls
 * book; the sign-in takes the same way with the date as its key. The same rows feed the progress
 * in the task list, while the exchange looks at the member's balances instead. Signed-in days are
 * held apart from the earned rows, so one sign-in writes to both.
 */
import { billsOf, book, timeText } from '../book'
import { Refusal, type Area } from '../core'
import type { Member } from '../shop'
import { faceOf } from './talk'

/** What earns points, by the number that the app reports; `max` a day. */
const tasks = [
  { type: 1, title: '每日签到', points: 5, max: 5 },
  { type: 7, title: '阅读文章满 1 分钟', points: 3, max: 15 },
  { type: 3, title: '分享文章', points: 5, max: 10 },
  { type: 4, title: '分享商品', points: 5, max: 20 },
]
interface Earned {
  type: number
  key: string
  points: number
}
const earned = new WeakMap<Member, Earned[]>()
const earnedBy = (member: Member) => earned.get(member) ?? []
export const hasEarned = (member: Member, type: number, key: string) =>
  earnedBy(member).some((row) => row.type === type && row.key === key)

/** Points for what a member does every day, and what they can be exchanged for. */
export const pointsArea: Area = ({ get, post, pack }) => {
  // Serves both the limit in earn and the progress shown in the task list, so the two agree.
  const sumOf = (member: Member, type: number) =>
    earnedBy(member).reduce((sum, row) => sum + (row.type === type ? row.points : 0), 0)
  function earn(member: Member, type: number, key = '') {
    const task = tasks.find((task) => task.type === type)
    if (!task) throw new Refusal('参数错误')
    // A claim without key_id has the key '', so a second one of the same type is refused here
    // whatever the limit says.
    if (hasEarned(member, type, key)) throw new Refusal('已经领取过奖励了')
    // The whole reward has to fit under max: type 3 gives 5 points up to 10, so two claims pass
    // and a third, 10 + 5, is refused.
    if (sumOf(member, type) + task.points > task.max) throw new Refusal('今天的奖励已经领完了')
    // earnedBy may return a new empty array that is stored nowhere, so a push to it would be lost;
    // the extended list is set instead.
    earned.set(member, [...earnedBy(member), { type, key, points: task.points }])
    book(member, 'active', task.points, task.title)
    return task.points
  }

  post('/openapi/user/addActiveNum', ({ member, fields }) => ({
    activeNum: earn(member, Number(fields.type), fields.key_id),
  }))
  post('/openapi/user/addGoldNum', ({ member, fields }) => {
    book(member, 'gold', 2, fields.type === '44' ? '分享文章' : '分享商品')
    return { activeNum: 2 }
  })

  get('/openapi/user/myActiveNum', ({ member }) => ({
    active_num: member.balances.active,
    taskList: tasks.map(({ type, title, max }) => ({ title, get_num: sumOf(member, type), max_num: max })),
  }))
  // Type 1 passes on 1 and type 2 passes on -1; a missing type makes the index NaN and passes on
  // undefined.
  get('/openapi/user/activeNumBill', (call) => ({
    bill: billsOf(call, 'active', 'amount', [0, 1, -1][Number(call.fields.type)]),
  }))
  get('/openapi/user/activeNumRule', () => ({
    data: `<p><strong>怎样获得活跃度</strong></p><p>每天签到、阅读文章满一分钟、分享商品和文章都可以获得活跃度，各项每天有上限，零点重新计算。</p>
      <p><strong>活跃度有什么用</strong></p><p>可以兑换积分和金豆，也可以投入当期的活跃度奖励，瓜分奖池。</p>`,
  }))

  const days = new WeakMap<Member, (string | number)[]>()
  const today = () => new Date().getDate()
  // Until the first sign-in the list is made up from fixed days before today: on the 10th it is 1,
  // '2', 4, 5, '6', 9. Today is never among them, so they can't block the sign-in.
  const daysOf = (member: Member) =>
    days.get(member) ?? [1, '2', 4, 5, '6', 9, 10, 11, 15, 16, 20, 22].filter((day) => Number(day) < today())
  get('/openapi/user/qiandaoLog', ({ member }) => ({ data: daysOf(member) }))
  get('/openapi/user/qiandaoRule', () => ({
    data: '每天可以签到一次，获得 5 活跃度。\n连续签到 7 天，额外获得 10 金豆。\n漏签不能补签，每月 1 日重新计算。',
  }))
  post('/openapi/user/qiaodao', ({ member }) => {
    if (daysOf(member).includes(today())) throw new Refusal('今天已经签到过了')
    // earn may refuse, so it runs before the day is marked; a refused sign-in leaves the days as
    // they were.
    const points = earn(member, 1, timeText().slice(0, 10))
    days.set(member, [...daysOf(member), today()])
    return { remark: `签到成功，获得 ${points} 活跃度` }
  })

  const rates = { jifen: 10, gold: 50 }
  get('/openapi/user/activeNumExchangeInfo', ({ member }) => ({
    active_num: member.balances.active,
    active_num_exchange_jifen: rates.jifen,
    active_num_exchange_gold: rates.gold,
  }))
  post('/openapi/user/activeNumExchange', ({ member, fields }) => {
    const amount = Number(fields.amount)
    // Refuses text, fractions and zero. A negative amount has to stop here too, since its negative
    // cost would pass the balance check below.
    if (!Number.isInteger(amount) || amount < 1) throw new Refusal('请输入正确的数量')
    const currency = fields.type === '1' ? 'gold' : 'jifen'
    // Rates are activity per unit received: 3 gold cost 3 * 50 = 150, 3 jifen cost 30.
    if (amount * rates[currency] > member.balances.active) throw new Refusal('活跃度不足')
    book(member, 'active', -amount * rates[currency], '兑换')
    book(member, currency, amount, '活跃度兑换')
  })
  // The member's place is fixed at 26 with the real balance beside it; the twenty others fall in
  // steps of 151 from 3680 to 811.
  get('/openapi/user/activeNumRank', ({ member }) => ({
    myRank: {
      rank_id: 26,
      headimgurl: member.headimgurl,
      nickname: member.nickname,
      total_active_num: member.balances.active,
    },
    rank: Array.from({ length: 20 }, (_, index) => ({
      rank_id: index + 1,
      ...faceOf(index),
      total_active_num: 3680 - index * 151,
    })),
  }))

  pack('active', {
    current: ['当前', '현재 '],
    btn_viewexplain: ['查看说明', '안내 보기'],
    btn_mingxi: ['明细', ' 내역'],
    h2_renwu: ['任务', ' 미션'],
    btn_gosee: ['去看看', '보러 가기'],
  })
}
