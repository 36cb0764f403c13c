import { toRaw } from 'vue'
import { forgetRecommend, globalData, type BalanceName, type Code } from '@/App'
import { appearance } from '@/kit/appearance'
import { setStored } from '@/kit/storage'
import { G, type Fail } from '../ajax'
import { hasSameContent, same } from '../util'
import { isOffered, type Feature } from './features'
import { endLogin, getSessionSid, setSessionSid, welcomeMember } from './session'

/** A member of the operator's staff, reached by WeChat. */
export interface KefuContact {
  kf_image: string
  nickname: string
  wx_number: string
}

/** One of the home page's floating buttons. */
export type FanButton =
  | { type: 'kefu'; imgUrl: string; kfList: KefuContact[]; kfType: number; kfPhone: string }
  | { type: 'fxyouli'; imgUrl: string }
  | { type: 'custom'; imgUrl: string; linkType: Code; linkValue: Code }

/** The start-up record: the member, the shop's features and settings. */
export interface AppIndex extends Partial<BalanceName> {
  user_id?: Code
  nickname?: string
  headimgurl?: string
  userType?: Code
  userCode?: string
  userPhone?: string
  commission_level?: Code
  recommend_id?: Code
  tixian_zhuanzhang_mima?: Code
  module_list?: string[]
  lang?: Record<string, string>
  kf_list?: KefuContact[]
  kf_type?: Code
  kf_phone?: string
  kf_image_url?: string
  platform_pay_type: Code
  adapay_xcx_id: string
  adapay_xcx_type: Code
  adapay_alipay_said: string
  zbWsApiUrl: string
  kfWsApiUrl: string
  zhiboPullHost: string
  zhiboPushHost: string
  ttt: string
  bbb: string
  fxyouli_image_url?: string
  index_trumpet_imgurl?: string
  fanbtn3_image_url?: string
  fanbtn3_link_type?: Code
  fanbtn3_link_value?: Code
  fanbtn4_image_url?: string
  fanbtn4_link_type?: Code
  fanbtn4_link_value?: Code
  fanbtn5_image_url?: string
  fanbtn5_link_type?: Code
  fanbtn5_link_value?: Code
  banner_layout?: Code
  fanbtn_layout?: Code
  logo_image_url?: string
  app_share_image_url?: string
  app_config?: {
    nav_color?: string
    yiwu_platform_url?: string
    app_share_type?: Code
    app_share_xcxid?: string
    kf_appid?: string
    kf_app_mchid?: string
  }
}

interface StartUpOptions {
  loginSuc?: () => void
  loginErr?: Fail
  isCheckLogin?: 0 | 1
  /** Of whoever has just signed in; left out, the stored one, which may be another window's. */
  sid?: string
  /** Whether that sign-in still counts, or has been given up for another one. */
  isWanted?: () => boolean
}

/**
 * The first thing that a screen does: asks who is here and what the shop offers. Until the record of another session has
 * come, the app speaks for the former member.
 */
export function initApp({ loginSuc, loginErr, isCheckLogin = 1, sid, isWanted }: StartUpOptions) {
  const stored = getSessionSid()
  if (!sid && !globalData.userSid && stored) setSessionSid(stored)
  const speaker = globalData.userSid
  const userSid = sid ?? (stored || speaker)
  void G<AppIndex>(
    '/openapi/home/appIndex',
    { is_check_login: isCheckLogin, userSid },
    ({ result }) => {
      const isCurrent = isWanted?.() ?? [speaker, userSid].includes(globalData.userSid)
      // Somebody has signed in meanwhile: this record says nothing about them.
      if (!isCurrent) return initApp({ loginSuc, loginErr, isCheckLogin })
      if (userSid !== globalData.userSid) setSessionSid(userSid)
      copyRecord(result)
      loginSuc?.()
    },
    loginErr,
  )
}

// The session whose record is at hand.
let knownSid: string | undefined

/** What the record at hand tells of the member's standing and the shop's features; nothing where it is another session's. */
export const getKnownStart = () =>
  knownSid === globalData.userSid
    ? [globalData.user_id, globalData.recommend_id, globalData.commission_level, ...globalData.module_list].map(String)
    : undefined

/** Asks once more who is here, where the record after a login never came. False when it doesn't come now either. */
export const knowMember = (): Promise<boolean> =>
  new Promise((done) => {
    if (getKnownStart()) done(true)
    else initApp({ loginSuc: () => done(true), loginErr: () => done(false) })
  })

export const hasModule = (feature: Feature) => isOffered(feature, globalData.module_list)

const wholeNumber = (value: Code | undefined, otherwise: number) => parseInt(String(value)) || otherwise

/** Writes only what is new: every screen asks for the record, and most of the time nothing has changed. */
function renew(fields: Partial<typeof globalData>) {
  const known = toRaw(globalData)
  const changed = Object.entries(fields).filter(
    ([name, value]) => !hasSameContent(known[name as keyof typeof known], value),
  )
  Object.assign(globalData, Object.fromEntries(changed))
}

function copyRecord(record: AppIndex) {
  const { app_config: config = {}, lang = {}, module_list = [], user_id = 0 } = record

  if (same(user_id, 0)) {
    if (globalData.userSid) endLogin()
  } else {
    welcomeMember(user_id)
    renew({
      user_id,
      userInfo: { nickName: record.nickname ?? '', avatarUrl: record.headimgurl ?? '' },
      userType: record.userType ?? 0,
      userCode: record.userCode ?? '',
      userPhone: record.userPhone ?? '',
      commission_level: record.commission_level ?? '0',
      recommend_id: record.recommend_id ?? 0,
    })
    if (Number(record.recommend_id)) forgetRecommend()
  }

  renew({
    isNeedPwd: same(record.tixian_zhuanzhang_mima, 1),
    module_list,
    lang: { common: lang },
    balanceName: {
      lang_cash: record.lang_cash,
      lang_commiss: record.lang_commiss,
      lang_gold: record.lang_gold,
      lang_jifen: record.lang_jifen,
      lang_mili: record.lang_mili,
      lang_voxin: record.lang_voxin,
      lang_fuquan: lang.fuquan,
      lang_zhengquan: lang.zhengquan,
      lang_korun: lang.cate_korun,
      egg_money: lang.egg_money,
    },
    platform_pay_type: record.platform_pay_type,
    adapay_xcx_id: record.adapay_xcx_id,
    adapay_xcx_type: record.adapay_xcx_type,
    adapay_alipay_said: record.adapay_alipay_said,
    zbWsApiUrl: record.zbWsApiUrl,
    kfWsApiUrl: record.kfWsApiUrl,
    zhiboPullHost: record.zhiboPullHost,
    zhiboPushHost: record.zhiboPushHost,
    zbPushKey: record.ttt,
    zbPullKey: record.bbb,
    yiwu_platform_url: config.yiwu_platform_url ?? '',
    kf_list: record.kf_list ?? [],
    kf_type: wholeNumber(record.kf_type, 1),
    kf_phone: record.kf_phone ?? '',
    kf_image_url: record.kf_image_url ?? '',
    logo_image_url: record.logo_image_url ?? '',
    index_trumpet_imgurl: record.index_trumpet_imgurl ?? '',
    fanBtnsData: getFanButtons(record),
    bannerLayout: wholeNumber(record.banner_layout, 1),
    fanbtnLayout: wholeNumber(record.fanbtn_layout, 1),
  })
  Object.assign(globalData.appGlobalConfig, {
    appShareType: config.app_share_type,
    defaultAppShareImg: record.app_share_image_url ?? '',
    shareMiniId: config.app_share_xcxid ?? '',
    kfAppId: config.kf_appid ?? '',
    kfAppMchid: config.kf_app_mchid ?? '',
  })
  setStored('kfAppId', config.kf_appid ?? '')
  knownSid = globalData.userSid
  if (config.nav_color) appearance.barColor = config.nav_color
}

/** From top to bottom: the custom buttons 5 to 3, the poster, customer service. */
export function getFanButtons(record: AppIndex): FanButton[] {
  const { module_list = [], commission_level = 0, kf_image_url, kf_list = [], kf_phone = '' } = record
  const buttons: FanButton[] = []
  for (const number of [5, 4, 3] as const) {
    const imgUrl = record[`fanbtn${number}_image_url`]
    const linkType = record[`fanbtn${number}_link_type`] ?? ''
    const linkValue = record[`fanbtn${number}_link_value`] ?? ''
    if (imgUrl) buttons.push({ type: 'custom', imgUrl, linkType, linkValue })
  }
  const isPosterHidden =
    isOffered('barter', module_list) || (isOffered('postersFromLevel1', module_list) && same(commission_level, 0))
  if (!isPosterHidden) buttons.push({ type: 'fxyouli', imgUrl: record.fxyouli_image_url ?? '' })
  if (kf_image_url) {
    const kfType = wholeNumber(record.kf_type, 1)
    buttons.push({ type: 'kefu', imgUrl: kf_image_url, kfList: kf_list, kfType, kfPhone: kf_phone })
  }
  return buttons
}
