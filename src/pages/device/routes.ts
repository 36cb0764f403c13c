import type { Routes } from '@/kit/routes'

export const routes = {
  QLViot: {},
  QLViotDetails: {},
  QLVcardBag: { title: '卡包' },
  QLVrecord: { title: '使用记录' },
  QLVmyCard: { title: '我的卡' },
  fuqingActivity: {}, // sells goods in two packages
  qingjiMy: { title: '我的氢机' },
  qingjiBinding: { title: '绑定氢机' },
  QLVMy: { title: '我的氢机' },
  QLVshouzhiDetails: { title: '收支明细' },
  QLVmyShouyi: { title: '收益明细' },
  QLVrecordForMaster: {}, // uses of the member's own machines
} as const satisfies Routes
