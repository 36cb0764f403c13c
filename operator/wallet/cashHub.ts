import { getPending } from '../awards'
import type { Area } from '../core'
import { providerOf } from './signing'

/** The cash balance with all that feeds it. */
export const cashHub: Area = ({ get, post, pack }, shop) => {
  const record = ({ member }: { member: Parameters<typeof getPending>[0] }) => {
    const isLeader = member.commission_level >= 3
    return {
      totalCommiss: member.balances.cash.toFixed(2),
      integral: member.balances.integral,
      frozen_cash: '32.60',
      frozen_cash_tips: '订单完成 15 天后，待解冻佣金自动转入可用余额。',
      month_examine: isLeader ? { tips: '本月服务业绩还差 2 单', state: 0 } : '',
      redenvelopes: '36.00',
      has_pool_commission: isLeader ? 1 : 0,
      vobeiMoney: '12.80',
      vobeiFrozenCommiss: getPending(member, 'commission'),
      has_month_award: isLeader ? 1 : 0,
      team_amount_month: '18640.00',
      team_award_month: '932.00',
      has_month_jintie: isLeader ? 1 : 0,
      team_jintie_amount_month: '6420.00',
      team_jintie_award_month: '128.40',
      third_withdraw_type: providerOf(shop, member),
    }
  }
  post('/openapi/user/fxCommiss', record)
  get('/openapi/user/fxCommiss', record)

  pack('vobeiMine', {
    zhuanZhangOthers: ['转账他人', '이체'],
    can_use: ['可用', '사용 가능 '],
    chakan: ['查看', '보기'],
    dai_jiedong: ['待解冻佣金', '해제 예정 커미션'],
    yuekaohe: ['月考核', '월간 평가'],
    weidabiao: ['未达标', '미달성'],
    yidabiao: ['已达标', '달성'],
    tokenBonus: ['令牌奖金', '토큰 보너스'],
    frozenHongBao: ['冻结红包', '동결 보너스'],
    daiThaw: ['待解冻', '해제 예정'],
    gratitudeReward: ['感恩奖励', '감사 보상'],
    partnerDividends: ['合伙人分红', '파트너 배당'],
    regionalDividend: ['区域分红', '지역 배당'],
    todayForecast: ['今日预估', '오늘 예상'],
    shouZhiDetailed: ['收支明细', '입출금 내역'],
    myHaiBao: ['我的海报', '내 포스터'],
    myCustomer: ['我的客户', '내 고객'],
    zhidao: ['我知道了', '확인'],
  })
}
