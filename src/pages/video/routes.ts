import type { Routes } from '@/kit/routes'

export const routes = {
  dianboGuzhu: {},
  dianboXiaoxi: {},
  dianboZhuye: {},
  dianboIndex: { navigationStyle: 'custom', isNative: true },
  dianboZhuboye: {},
  dianboFabu: {},
  dianboGoods: {},
  dianboDengji: {},
  dianboXieyi: {},
  dianboTest: { isNative: true },
  dianboBianji: {},
  dianboRecord: { isNative: true },
  dianboPersonVideo: { isNative: true },
} as const satisfies Routes
