import { addSampleAwards, awardsOf, getPending, searchAwards } from './awards'
import { billsOf, nothing, type Currency } from './book'
import type { Area } from './core'
import { writeHistory } from './history'

/** What members hold of every currency, how it came and went, and what is still on its way. */
export const balances: Area = ({ get, pack }, shop) => {
  for (const member of shop.members) {
    const isRich = member.phone === '13900000002'
    for (const currency of Object.keys(nothing) as Currency[]) writeHistory(member, currency, isRich ? 64 : 12)
    if (!member.commission_level) continue
    const count = isRich ? 47 : 9
    addSampleAwards(shop, member, 'mili', ['好友拼团奖励', '团队拼团奖励'], count)
    addSampleAwards(shop, member, 'voxin', ['净饮机推广奖励'], count)
    addSampleAwards(shop, member, 'jifen', ['好友下单奖励'], count)
    addSampleAwards(shop, member, 'gold', ['好友下单奖励'], count)
  }

  get('/openapi/user/cashBill', (call) => ({ bill: billsOf(call, 'cash') }))
  get('/openapi/user/commissionBill', (call) => ({ bill: billsOf(call, 'commiss') }))
  get('/openapi/search/commissionList', (call) => ({ billList: searchAwards(call) }))
  get('/openapi/user/eggBill', (call) => ({ bill: billsOf(call, 'egg', 'egg') }))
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

  get('/openapi/user/jifenList', (call) => ({ bill: billsOf(call, 'jifen', 'jifen') }))
  get('/openapi/user/jifenAwardBill', (call) => ({ billList: awardsOf(call, 'jifen', 'jifen') }))
  get('/openapi/search/jifenAwardList', (call) => ({ billList: awardsOf(call, 'jifen', 'jifen') }))
  get('/openapi/user/integralList', (call) => ({ bill: billsOf(call, 'integral', 'num') }))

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
