import { reactive } from 'vue'
import type { FanButton, KefuContact } from '@/common/utils/common/startUp'
import type { OfferedGoods } from '@/common/utils/kfWs'
import { parseQuery } from '@/kit/address'
import { setStored, getStored, removeStored } from '@/kit/storage'
import { getPlatform } from '@/kit/system'

const env = import.meta.env

/** Settings of the build; the server replaces some of them at every start-up. */
const appGlobalConfig = {
  appName: '禾川良选商城',
  version: __VERSION__,
  downloadHotPrefix: env.VITE_DOWNLOAD_HOT_PREFIX ?? '',
  downloadH5Url: env.VITE_DOWNLOAD_H5_URL ? `${env.VITE_DOWNLOAD_H5_URL}?v=${__BUILT_AT__}` : '',
  appShareType: 2,
  defaultAppShareImg: '',
  shareMiniId: '',
  kfAppId: '',
  kfAppMchid: '',
}

export type Code = number | string

/** Display names of the in-app currencies, with what routes and fields call them. */
export interface BalanceName {
  lang_cash: string // vobei
  lang_commiss: string // voyou
  lang_gold: string // vojin
  lang_jifen: string // vodou; the screens `jifenMoneyDetail` and `jifenXingxi` show `integral` instead
  lang_mili: string // vomi
  lang_voxin: string
  lang_fuquan: string
  lang_zhengquan: string
  lang_korun: string
  egg_money: string
}

/** All that a login fills; the end of a login puts these back. */
const guest = () => ({
  userSid: '',
  user_id: 0 as Code,
  userInfo: undefined as { nickName: string; avatarUrl: string } | undefined,
  userType: 0 as Code,
  userCode: '',
  userPhone: '',
  commission_level: '0' as Code,
  recommend_id: 0 as Code,
  is_fenxiao: 0 as Code,
  regsucc_poster: '',
})

/** The one global state, read by every screen. */
export const globalData = reactive({
  appGlobalConfig,
  apiUrl: env.VITE_API_URL || location.origin,
  alias: env.VITE_ALIAS || '1',
  platform: getPlatform(),

  ...guest(),
  /** Who recommended the app to this visitor: decides who earns commission. */
  recommend: 0 as Code,
  sys_lang: 0,

  isNeedPwd: true,
  module_list: [] as string[],
  balanceName: {} as Partial<BalanceName>,
  lang: { common: {} as Record<string, string> },
  platform_pay_type: 1 as Code,
  adapay_xcx_id: '',
  adapay_xcx_type: 0 as Code,
  adapay_alipay_said: '',
  zbWsApiUrl: '',
  kfWsApiUrl: '',
  zhiboPullHost: '',
  zhiboPushHost: '',
  zbPullKey: '',
  zbPushKey: '',
  yiwu_platform_url: '',
  kf_list: [] as KefuContact[],
  kf_type: 1,
  kf_phone: '',
  kf_image_url: '',
  logo_image_url: '',
  index_trumpet_imgurl: '',
  fanBtnsData: [] as FanButton[],
  bannerLayout: 1,
  fanbtnLayout: 1,

  /** A withdrawal link has sent somebody to the login in this run of the app: it signs nobody out any more. */
  _hasExit: false,

  // Hand-over fields: one screen leaves a value here, the next one takes it.
  indexid: '' as Code,
  courseIndexCateId: '' as Code,
  selAddrId: '' as Code,
  /** Goods that a member has chosen for what they publish. */
  choiceList: [] as { id?: Code; name?: string }[],
  /** Between the form of new goods and its helpers: the formatted text, and the freight template. */
  goodsDetail: undefined as string | undefined,
  freight: undefined as { brand: string; pid: Code } | undefined,
  /** What the recorder has filmed, or found in the album, and the address under which this page has it. */
  film: undefined as { url: string; file: File } | undefined,
  /** The goods on the page in view: the customer-service chat offers to send them. */
  _curGoodsData: undefined as OfferedGoods | undefined,
  /** A WeChat user who has no member yet, on the way to binding a phone. */
  wxUser: undefined as { nickname: string; headimgurl: string; openid: string } | undefined,
})

export const zhiboStateMap = {
  101: '直播中',
  102: '未开播',
  103: '已结束',
  104: '已禁播',
  105: '暂停中',
  106: '异常',
  107: '已过期',
  108: '回放',
}

export const pay_order_types = {
  putong: 1,
  tuangou: 2,
  baoming: 3,
  jiazu: 4,
  heika: 5,
  tihuo: 6,
  zhengfujuan: 7,
  haipintuan: 8,
  wulianwang: 9,
  yiwu: 10,
  xngyuntuan: 11,
  recharge: 10,
}

export const clearMember = () => Object.assign(globalData, guest())

export function setRecommend(recommend: string | undefined) {
  if (!recommend || recommend === '0') return
  globalData.recommend = recommend
  setStored('recommend', recommend)
}

/** Once the member has a referrer of their own, only this launch's orders still name who shared the goods. */
export const forgetRecommend = () => removeStored('recommend')

/** Share links name the referrer before or after the "#". */
export function readLaunch() {
  globalData.recommend = getStored('recommend') ?? 0
  globalData.sys_lang = getStored('sys_lang') ?? 0
  setRecommend(parseQuery(location.search.slice(1)).recommend)
  setRecommend(parseQuery(location.hash.split('?')[1] ?? '').recommend)
}
