import type { Routes } from '@/kit/routes'

export const routes = {
  dianboGuzhu: {},
  dianboXiaoxi: {},
  dianboZhuye: {},
  dianboIndex: { navigationStyle: 'custom', isNative: true },
  dianboZhuboye: {},
  dianboFabu: {},
  dianboGoods: {}, // goods to link to a video
  dianboDengji: {},
  dianboXieyi: {}, // agreement on publishing
  dianboTest: { isNative: true }, // plays a sample video
  dianboBianji: {},
  dianboRecord: { isNative: true },
  dianboPersonVideo: { isNative: true },
} as const satisfies Routes
