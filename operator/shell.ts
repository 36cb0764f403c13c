/*
 * Answers what the app asks at start-up, and sends shared links on to the right screen. The
 * start-up record is built anew on each request from the visitor, the shop's modules and its
 * settings. The by-hand route changes those modules and settings in place, so the next start-up
 * request shows the change.
 */
import about from '../package.json' with { type: 'json' }
import type { Area } from './core'
import { featureCodes, type Feature } from '../src/common/utils/common/features'
import { signingKeys } from './live/streams'

const { version } = about

/** Start-up, versions. */
export const shell: Area = ({ get }, shop) => {
  // Member fields are there only for a signed-in visitor, and a visitor's own modules replace the
  // shop's rather than add to them. The settings are spread last so that they win over the fixed
  // values above.
  get('/openapi/home/appIndex', ({ visitor }) => ({
    title: '禾川良选商城',
    ...(visitor && {
      user_id: visitor.id,
      nickname: visitor.nickname,
      headimgurl: visitor.headimgurl,
      userType: 1,
      userCode: visitor.userCode,
      userPhone: visitor.phone,
      commission_level: visitor.commission_level,
      recommend_id: visitor.recommend_id,
    }),
    tixian_zhuanzhang_mima: 1,
    module_list: (visitor?.modules ?? shop.modules).map((feature) => featureCodes[feature]),
    lang_cash: '现金',
    lang_commiss: '佣金',
    lang_gold: '金豆',
    lang_jifen: '积分',
    lang_mili: '米粒',
    lang_voxin: '禾心',
    lang: {
      lang_cash: '现金',
      lang_mili: '米粒',
      lang_tuijianma: '推荐码',
      lang_commiss: '佣金',
      lang_gold: '金豆',
      fuquan: '负券',
      zhengquan: '正券',
      zhengfuquan: '正负券',
      integral: '行息积分',
      egg_money: '禾蛋',
      zhizun_red: '至尊红包',
      active_num: '活跃度',
      family: '家族',
      buyers: '易客',
      seller: '易主',
      self_payorder: '自己下单',
      daike_payorder: '代客下单',
      self_preset_payorder: '自己安置',
      daike_preset_payorder: '代客安置',
      daike_account_reg: '代客注册',
      daike_account_sub_reg: '客户安置',
    },
    kf_list: [{ kf_image: '/shop/member-2.webp', nickname: '客服小禾', wx_number: 'hechuan-kefu' }],
    kf_type: 3,
    kf_phone: '400-820-1688',
    kf_image_url: '/static/imgs/400.png',
    platform_pay_type: 1,
    adapay_xcx_id: '',
    adapay_xcx_type: 0,
    adapay_alipay_said: '',
    zbWsApiUrl: '/live',
    kfWsApiUrl: '/kefu',
    zhiboPullHost: '',
    zhiboPushHost: 'push.hechuan.test',
    ttt: signingKeys.push,
    bbb: signingKeys.pull,
    fxyouli_image_url: '',
    index_trumpet_imgurl: '',
    banner_layout: 1,
    fanbtn_layout: 1,
    logo_image_url: '/shop/logo.webp',
    app_share_image_url: '/shop/tea.webp',
    app_config: { nav_color: '#AB1810', app_share_type: 2, kf_appid: 'wx0000hechuan', kf_app_mchid: '160000' },
    ...shop.settings,
  }))

  // By hand: /stand-in/shop?banner_layout=2&fanbtn_layout=2&modules=agencies,challenges
  get('/stand-in/shop', ({ fields: { modules, ...settings } }) => {
    // Adds to the shop's features and takes none away. Members with modules of their own don't see
    // the change.
    if (modules) shop.modules.push(...(modules.split(',') as Feature[]))
    // Earlier settings stay unless named again. Values arrive as text, so `banner_layout` becomes
    // '2', not 2.
    return Object.assign(shop.settings, settings)
  })

  // What a shared link opens in a browser: the app at the shared screen, with the referrer in its address.
  get('/mall/home/index', ({ fields: { h5path = '', recommend = '' } }) => {
    // The query stands before the hash, so `recommend` is part of the page's address and not of
    // the app's route. Leading slashes are cut because the hash brings its own: /pages/goods with
    // HC8620 gives /?recommend=HC8620#/pages/goods. `encodeURI` leaves ? and = alone, so a path
    // can carry its own query.
    const location = `/?${new URLSearchParams({ recommend })}#/${encodeURI(h5path.replace(/^\/+/, ''))}`
    return new Response(null, { status: 302, headers: { location } })
  })

  // Both platforms report the version in package.json, so raising it there changes both.
  get('/openapi/home/getAppVer', () => ({ ios_ver: version, android_ver: version, ios_audit_state: 0 }))
}
