import type { Routes } from '@/kit/routes'

export const routes = {
  xingyunGongixn: {}, // the bounty's balance
  xingyunYueRanking: {}, // the bounty's ledger
  xingyunGongxianDetail: {}, // the team's contributions, by day
  xingyunRanking: { title: '贡献赏金排名' },
  xingyunOrder: {}, // awards from lucky groups
  xingyunOrderSearch: {}, // search in awards from lucky groups
  xingyunDetailed: {}, // the lucky programme's ledger
  xingyunCustomer: { title: '我的团队' },
  xingyunDuihuan: { title: '兑换' },
  xingyunZhishu: {},
  xingyunDuihuanvomi: {},
  aixinExchange: {},
  aixinFenhong: {},
  aixinMine: {},
  aixinRecord: {},
  aixinTransfer: {},
  xingyunZhishuTransfer: { title: '' },
  xingyunAngel: { title: '天使礼包' },
  xingyunAngelRule: { title: '拆礼包规则' },
  xingyunKeyTransfer: { title: '' },
  xingyunkeyRecords: { title: '钥匙明细' },
  libaoRecords: { title: '礼包明细' },
  xingyunYuncang: { title: '幸运拼云仓' },
  xingyunYunCangRule: {}, // rules of the lucky cloud warehouse
  xingyunWeizhang: { title: '我的徽章' },
  xingyunWeizhangTransfer: { title: '徽章转账' },
  yaoshi: {},
  xingyunLingpaiRecord: {},
} as const satisfies Routes
