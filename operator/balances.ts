/*
 * Answers the app's questions about what a member holds in several currencies, how the ledger got
 * there and which awards are still pending. At set-up it first gives the shop's members a sample
 * past, then registers the addresses and the page texts. Ledger rows come from member.entries
 * through billsOf, award rows from member.awards through awardsOf; an award reaches the ledger
 * once settleAward books it. Of the addresses here, goldTransfer alone moves balances, and it does
 * so through book, so that the ledger and the daily limit stay in step.
 */
import { addSampleAwards, awardsOf, getPending, searchAwards } from './awards'
import { billsOf, book, countToday, nothing, timeText, type Currency } from './book'
import { pageOf, Refusal, type Area } from './core'
import { writeHistory } from './history'
import type { Member } from './shop'

/** Gold that was given to a member and brings dividends for half a year, once it has begun. */
const getGrants = ({ balances: { gold } }: Member) =>
  Array.from({ length: Math.min(43, Math.ceil(gold / 62)) }, (_, index) => ({
    id: 301 + index,
    title: ['消费赠送', '推广赠送', '会员日赠送'][index % 3],
    begin_time: timeText(-index * 4320).slice(0, 10),
    end_time: timeText((index % 4 ? -index : 7 + index) * 1440).slice(0, 10),
    valid_gold: 12 + ((index * 31) % 80),
    isWaiting: index % 4 === 0,
  }))
const sumUp = (grants: { valid_gold: number }[]) => grants.reduce((sum, { valid_gold }) => sum + valid_gold, 0)

/** What members hold of every currency, how it came and went, and what is still on its way. */
export const balances: Area = ({ get, post, pack }, shop) => {
  // The currencies are taken from the keys of `nothing`, so a counter added there gets a sample
  // history here as well.
  for (const member of shop.members) {
    const isRich = member.phone === '13900000002'
    for (const currency of Object.keys(nothing) as Currency[]) writeHistory(member, currency, isRich ? 64 : 12)
    // Members without a commission level keep the history written above but get no awards, so this
    // test has to stay below the history loop.
    if (!member.commission_level) continue
    // The count decides the mix of states in addSampleAwards: of 9 awards, index 6 is cancelled,
    // 0, 2, 4 and 8 are pending, and 1, 3, 5 and 7 are settled.
    const count = isRich ? 47 : 9
    addSampleAwards(shop, member, 'mili', ['好友拼团奖励', '团队拼团奖励'], count)
    addSampleAwards(shop, member, 'voxin', ['净饮机推广奖励'], count)
    addSampleAwards(shop, member, 'jifen', ['好友下单奖励'], count)
    addSampleAwards(shop, member, 'gold', ['好友下单奖励'], count)
  }

  get('/openapi/user/cashBill', (call) => ({ bill: billsOf(call, 'cash') }))
  post('/openapi/user/normalFxCommiss', ({ member }) => ({ totalCommiss: member.balances.commiss.toFixed(2) }))
  get('/openapi/user/commissionBill', (call) => ({ bill: billsOf(call, 'commiss') }))
  get('/openapi/search/commissionList', (call) => ({ billList: searchAwards(call) }))
  get('/openapi/user/eggBill', (call) => ({ bill: billsOf(call, 'egg', 'egg') }))
  // Type 2 reads the one ledger; any other type, or none, falls back to the other.
  get('/openapi/zhengquan/zhengquanBill', (call) => ({
    bill: billsOf(call, call.fields.type === '2' ? 'fuquan' : 'zhengquan', 'num'),
  }))

  get('/openapi/user1/miliPage', ({ member }) => ({
    mili: member.balances.mili,
    frozenMoney: getPending(member, 'mili'),
  }))
  get('/openapi/user/miliList', (call) => ({ bill: billsOf(call, 'mili', 'mili') }))
  get('/openapi/user1/miliAwardList', (call) => ({ billList: awardsOf(call, 'mili') }))
  get('/openapi/search/miliList', (call) => ({ billList: awardsOf(call, 'mili') }))

  get('/openapi/user1/voxinPage', ({ member }) => ({
    voxin: member.balances.voxin,
    frozenMoney: getPending(member, 'voxin'),
  }))
  get('/openapi/user/voxinList', (call) => ({ bill: billsOf(call, 'voxin', 'voxin') }))
  get('/openapi/user1/voxinAwardList', (call) => ({ billList: awardsOf(call, 'voxin') }))

  // The state is read from the ledger: it turns to 1 when goldTransfer has booked its entry today,
  // and back to 0 with the next day.
  post('/openapi/user/jifenList', ({ member }) => ({
    jifen: member.balances.jifen,
    active_state: countToday(member, 'jifen', '每日激活') ? 1 : 0,
  }))
  get('/openapi/user/frozenJifenAmount', ({ member }) => ({ jifen: getPending(member, 'jifen') }))
  post('/openapi/user/goldTransfer', ({ member }) => {
    // The limit of once a day rests on the title alone, so this text must match the one booked
    // below and the one that jifenList counts.
    if (countToday(member, 'jifen', '每日激活')) throw new Refusal('今日已激活')
    // One hundredth of the points, rounded down: 250 points give 2, which leaves 248 points and
    // adds 2 gold. Below 100 points the part is 0 and the request is refused, since book would
    // skip a zero amount without a word.
    const part = Math.floor(member.balances.jifen / 100)
    if (!part) throw new Refusal('积分不足，无法激活')
    book(member, 'jifen', -part, '每日激活')
    book(member, 'gold', part, '积分激活')
  })
  get('/openapi/user/jifenList', (call) => ({ bill: billsOf(call, 'jifen', 'jifen') }))
  // Passing a field name other than award_money also changes the format: the amount stays a number
  // instead of becoming text with two decimals.
  get('/openapi/user/jifenAwardBill', (call) => ({ billList: awardsOf(call, 'jifen', 'jifen') }))
  get('/openapi/search/jifenAwardList', (call) => ({ billList: awardsOf(call, 'jifen', 'jifen') }))
  post('/openapi/user/integralList', ({ member }) => ({ integral: member.balances.integral }))
  get('/openapi/user/integralList', (call) => ({ bill: billsOf(call, 'integral', 'num') }))

  post('/openapi/user/goldList', ({ member }) => {
    // The grants are worked out from the gold balance at each request and stored nowhere. With 500
    // gold there are 9 of them; those at index 0, 4 and 8 are waiting and hold 12, 56 and 20, so
    // wait_num is 88 and begin_num 336.
    const grants = getGrants(member)
    return {
      gold: member.balances.gold,
      wait_num: sumUp(grants.filter(({ isWaiting }) => isWaiting)),
      begin_num: sumUp(grants.filter(({ isWaiting }) => !isWaiting)),
    }
  })
  get('/openapi/user/goldTaskList', ({ member, page }) => ({ list: pageOf(getGrants(member), page, 20) }))
  // Type 0 shows everything, 1 the income, 2 the spending. A missing type gives NaN and so
  // undefined, for which billsOf takes its default of 0. This page reads the title as `desc`,
  // hence the renaming.
  get('/openapi/user/goldList', (call) => ({
    bill: billsOf(call, 'gold', 'gold', [0, 1, -1][Number(call.fields.type)]).map(({ remark, ...bill }) => ({
      ...bill,
      desc: remark,
    })),
  }))
  get('/openapi/user/goldFrozenBill', (call) => ({ billList: awardsOf(call, 'gold', 'gold') }))

  pack('vomiscore', {
    mine: ['我的', '나의 '],
    zhuanzhang: ['转账他人', '이체'],
    daiSettleYongJin: ['待结算佣金', '정산 예정'],
    shouZhiDetails: ['收支明细', '입출금 내역'],
  })
  pack('vomiMoneyDetail', {
    meiYouJiLu: ['您还没有相关记录', '내역이 없습니다'],
    jiaZaiZhong: ['加载中...', '불러오는 중...'],
  })
  pack('vobeiOrder', {
    title: ['佣金明细', '커미션 내역'],
    tabs_daiSettle: ['待结算', '정산 예정'],
    tabs_yiSettle: ['已结算', '정산 완료'],
    tabs_cancelled: ['已取消', '취소'],
    phoneAndSearch: ['手机号或昵称搜索', '휴대폰 번호 또는 닉네임'],
    createTime: ['下单时间', '주문 시간'],
    orderId: ['订单编号', '주문 번호'],
    yongJinType: ['佣金类型', '커미션 유형'],
    orderYongJin: ['订单佣金', '커미션'],
    Loading: ['正在加载', '불러오는 중'],
    noHaveMore: ['没有更多了', '마지막입니다'],
    zanWuShuJi: ['暂无相关数据~', '데이터가 없습니다'],
  })
  pack('vomiOrderSearch', {
    label_search: ['手机号或昵称搜索', '휴대폰 번호 또는 닉네임'],
    inupt_tips: ['请输入手机号或昵称搜索', '휴대폰 번호 또는 닉네임을 입력하세요'],
    order_time: ['下单时间:', '주문 시간:'],
    order_id: ['订单编号', '주문 번호'],
    yongjin_type: ['佣金类型', '커미션 유형'],
    order_yongjin: ['订单佣金', '커미션'],
    nextLoading: ['正在加载', '불러오는 중'],
    no_more: ['没有更多了', '마지막입니다'],
    not_data: ['暂无相关内容', '검색 결과가 없습니다'],
  })
}
