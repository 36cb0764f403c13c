/*
 * A plain table of page names, each with the title it carries, if any; nothing here runs.
 */
import type { Routes } from '@/kit/routes'

/**
 * An entry with `{}` names no title of its own. `as const` keeps keys and titles as literal types,
 * while `satisfies` checks them against `Routes` without widening them. The keys are names to be
 * matched letter by letter, so a respelt key is a different page.
 */
export const routes = {
  vobeiOrder: { title: '佣金明细' },
  vobeiFenhong: { title: '合伙人分红' },
  vobeiHaibao: { title: '我的海报' },
  vobeiCustomer: { title: '我的客户' },
  vobeiTeam: { title: '我的服务代理商' },
  vobeiMonthly: { title: '月度奖励' },
  vobeiQuyuFenhong: { title: '区域分红' },
  orderFx: { title: '订单' },
  vobeiHonbao: { title: '冻结红包' },
  vobeilingpai: { title: '令牌奖金' },
  vobeiduihuanpai: { title: '兑换奖金令牌' },
  vobeiOrderSearch: { title: '佣金明细' },
  hongbao: {},
  vobeiGanen: { title: '感恩奖' },
  serveRedPacket: { title: '服务红包' },
  zhiZunRedPacket: { title: '至尊红包' },
  zhiZunRedPacketRank: { title: '排名' },
  vobeiFenhongDetail: {}, // settled partner dividends
  vobeiFenhongDaijiedong: {}, // pending partner dividends
  vobeiYuekaohe: { title: '月考核' },
  fenhongMe: { title: '我的分红' },
  fenhongLianchuang: { title: '联创分红' },
  fenhongCity: { title: '城市分红' },
  fenhonhDetail: { title: '明细' },
  fenhongFenshu: {},
  fenhongjihuo: { title: '激活分红' },
  fenhongJihuoCity: { title: '激活城市' },
  vobeiMarketScore: { title: '市场活跃业绩' },
  vobeiMonthJiliScore: { title: '月度激励奖励' },
} as const satisfies Routes
