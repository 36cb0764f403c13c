/*
 * Turns the link type and value that the server attaches to a picture into an action of the app.
 * jumpByType looks the type up in linkTypes: a Target becomes an address with a query and goes to
 * `jump`, while a function does what an address can't express, such as setting globalData before a
 * tab opens. The functions named in the table are declared below it, which works because function
 * declarations are hoisted.
 */
import { globalData, type Code } from '@/App'
import { buildAddress } from '@/kit/address'
import { emitEvent } from '@/kit/events'
import { getShell } from '@/kit/host'
import { openOutside } from '@/kit/system'
import type { ScreenName } from '@/pages/table'
import * as actTypes from '../actTypes'
import { confirm, same } from '../util'
import { jump } from './navigation'

/** What a picture of the server leads to. */
export interface LinkRecord {
  link_type?: Code
  link_value?: Code
}

interface Target {
  screen: ScreenName
  /** The query value that takes the link's value. */
  value?: string
  /**
   * Query values that go along whatever the link's value is.
   */
  fixed?: Record<string, Code>
  mustLogin?: true
}

const to = (screen: ScreenName, value?: string, more?: Omit<Target, 'screen' | 'value'>): Target => ({
  screen,
  value,
  ...more,
})

/**
 * Keyed by text, so that the type may come as 2 or '2'. Type 2 with the value 7 opens
 * goods?actType=1&actId=7. A screen listed without a value name ignores the link's value.
 */
const linkTypes: Record<string, Target | ((value: Code) => unknown)> = {
  1: to('goods', 'goodsId'),
  2: to('goods', 'actId', { fixed: { actType: actTypes.groupBuy } }),
  3: to('goods', 'actId', { fixed: { actType: actTypes.flashSale } }),
  4: to('activity', 'actId'),
  5: to('groupList'),
  6: to('seckillList'),
  7: to('goodsList1', 'ty'),
  8: to('goodsRank'),
  9: to('goodsListForAmount', 'id'),
  10: openCustomPage,
  11: to('vojinZhuanqu'),
  12: to('goods', 'goodsId'),
  13: to('vojinForCoupon'),
  14: to('kamiList'),
  15: to('vobeiGoodsList'),
  16: to('articleList'),
  17: to('article', 'artId'),
  18: to('active'),
  19: to('goods', 'goodsId'),
  20: to('vomiGoodsList'),
  // An empty value or a numeric 0 falls back to the configured mini program. A failed launch is
  // swallowed, so that the tap ends without an unhandled rejection.
  24: (id) =>
    getShell()
      .launchMiniProgram({ id: String(id || import.meta.env.VITE_DEFAULT_MINI_ID || '') })
      .catch(() => undefined),
  25: (id) => {
    // Set before the event, so that whoever hears it finds the new id.
    globalData.indexid = id
    emitEvent('homeTabJump')
  },
  26: to('renling'),
  27: to('signin'),
  28: to('receiveCoupons'),
  29: to('exercise'),
  30: to('lingzhu'),
  31: to('lingzhuGoods', 'rl_id'),
  32: to('lingzhuMy'),
  33: (id) => {
    globalData.courseIndexCateId = id // a tab takes no query
    return open(to('courseIndex'))
  },
  34: to('courseDetail', 'video_id'),
  36: to('zhiboList'),
  37: to('goodsListForBaoDi', 'id'),
  38: to('zhiboPlayer', 'id', { mustLogin: true }),
  39: to('familyCenter'),
  40: to('auction'),
  41: to('haipinList'),
  42: jumpToYiWu,
  43: to('xingyunList', 'cateId'),
  44: to('xingyunGoods', 'actId', { fixed: { actType: actTypes.lucky } }),
  45: to('fuqingActivity', 'packageActId', { fixed: { packageType: 0 } }),
  48: to('fuqingActivity', 'packageActId', { fixed: { packageType: 1 } }),
  49: to('aixinTouruRank'),
  50: to('inviteUserRank'),
  51: to('voxinGoodsList'),
  52: to('dailiChallengehall'),
  53: to('activeReward'),
  54: to('qixingMine'),
  55: to('zhiboRoomList'),
  56: to('articleList', 'curId'),
}

function open({ screen, value, fixed, mustLogin }: Target, given: Code = '') {
  // Without a value name the spread adds nothing, and only the fixed values remain.
  const query = { ...fixed, ...(value && { [value]: given }) }
  return jump({ url: buildAddress(`pages/${screen}/${screen}`, query), mustLogin })
}

/** Follows a picture or button of the server. A type that the app doesn't know opens nothing. */
export async function jumpByType({ link_type = '', link_value = '' }: LinkRecord): Promise<void> {
  // Only the table's own keys count: a type such as "toString" would otherwise find an inherited
  // function and call it.
  const target = Object.hasOwn(linkTypes, link_type) ? linkTypes[link_type] : undefined
  if (target) await (typeof target === 'function' ? target(link_value) : open(target, link_value))
}

function openCustomPage(actId: Code) {
  const go = () => open(to('actCustom', 'actId'), actId)
  // Only this one page, and only under the configured alias, asks before it opens.
  const isPartner = same(actId, 129) && globalData.alias === import.meta.env.VITE_CONFIRM_ALIAS
  return isPartner ? confirm('家人您好，请问您确定要跳转到星澜之境平台吗？', go) : go()
}

function jumpToYiWu() {
  const { yiwu_platform_url, alias, userPhone } = globalData
  // The values are appended with "&", so the configured address must already contain a query.
  openOutside(`${yiwu_platform_url}&from=${encodeURIComponent(alias)}&userPhone=${encodeURIComponent(userPhone)}`)
}
