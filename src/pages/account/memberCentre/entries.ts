import type { Code } from '@/App'
import { hasModule, loginByStep, type Feature } from '@/common/utils/common'
import { alert, same } from '@/common/utils/util'
import type { QueryValue } from '@/kit/address'
import type { ScreenName } from '@/pages/table'
import type { PictureName } from '../../../../pictures/table'
import { open } from './open'
import type { LayoutItem, UserHome } from './records'
import type { MemberCentre } from './useMemberCentre'

/** An icon over its name. */
export interface Tile {
  label: string | undefined
  /** Address of the picture. */
  icon: string | undefined
  open: () => unknown
  /** Something on the tile that has a page of its own. */
  mark?: Mark
}

/**
 * A small sign on a tile, with a text and a screen apart from the tile's own.
 */
interface Mark {
  text: string
  icon?: PictureName
  screen: ScreenName
}

interface Entry {
  /** Stands where the layout brings no picture. */
  icon?: PictureName
  /**
   * Without a gate the entry is shown to everybody.
   */
  gate?: (centre: MemberCentre) => boolean
  open: (centre: MemberCentre, item: LayoutItem) => unknown
  /** Stands in place of the layout's own. */
  label?: (centre: MemberCentre) => string | undefined
  mark?: (centre: MemberCentre) => Mark | undefined
}

/**
 * For example, "mine/order-pay" becomes "/static/imgs/mine/order-pay.png".
 */
const imageAddress = (name: PictureName) => `/static/imgs/${name}.png`

/**
 * Leaves out icon and open, which entry() sets itself; otherwise the details, spread last, could
 * replace them.
 */
interface EntryDetails extends Omit<Entry, 'icon' | 'open'> {
  query?: (centre: MemberCentre, item: LayoutItem) => Record<string, QueryValue>
}

/**
 * Makes an entry that leads to one screen. The query is a function, so it reads the member centre
 * as it is at the tap and not as it was when this table was built.
 */
const entry = (screen: ScreenName, icon?: PictureName, { query, ...more }: EntryDetails = {}): Entry => ({
  icon,
  open: (centre, item) => open(screen, query?.(centre, item)),
  ...more,
})
/** Offered where one of these features is on. */
const feature = (...features: Feature[]) => ({ gate: () => features.some((one) => hasModule(one)) })
/**
 * Needs all three at once, a signed-in member and both features, where feature() is content with
 * one of its list.
 */
const family = { gate: ({ isLogin }: MemberCentre) => isLogin && hasModule('liveShows') && hasModule('families') }
/**
 * Hands the layout's own label on as the title of the screen.
 */
const byLabel = { query: (_: MemberCentre, { label }: LayoutItem) => ({ title: label }) }

/**
 * Keyed by the layout's type. Spread into both tables below, so a change here reaches tiles and
 * pictures alike, except for the keys that the picture table replaces.
 */
const applications: Record<string, Entry> = {
  1: entry('signin', 'mine/icon-bar-qiandao'),
  2: entry('active', 'mine/icon-bar-huoyuedu'),
  3: entry('inviteCodeCheck', 'mine/icon-bar-shouquanma', {
    // Offered just to members whose record allows the recommender to be changed.
    gate: ({ home }) => same(home?.modify_recommend, 1),
    query: () => ({ isCanBack: 1 }),
  }),
  4: entry('renling', 'mine/icon-bar-lingdi', feature('claims')),
  5: entry('lingzhuMy', 'mine/icon-bar-lingzhu', feature('lordships')),
  6: entry('courseOrderList', 'mine/icon-bar-kecheng', feature('courses')),
  7: entry('groupOrderList', 'mine/icon-bar-tuangou'),
  8: entry('collect', 'mine/icon-bar-shoucang'),
  9: entry('kamiOrderList', 'mine/icon-bar-kami'),
  10: entry('couponDh', 'mine/icon-bar-duihuan'),
  11: entry('coupon', 'mine/icon-bar-youhiuquan'),
  12: entry('myExercise', 'mine/icon-bar-huodong'),
  13: entry('cloudMine', 'mine/icon-bar-yuncang', feature('cloudWarehouse')),
  14: entry('serviceCenter', 'mine/icon-bar-fuwu', {
    ...feature('customerOrders', 'placementCodes'),
    query: ({ home }) => ({ is_service_user: home?.is_service_user }),
    // The mark needs the service role and the feature together; the tile itself is there without
    // either the role or the mark.
    mark: ({ home }) =>
      same(home?.is_service_user, 1) && hasModule('servicePackets')
        ? { text: '红包', icon: 'icon-serve-redPacket', screen: 'serveRedPacket' }
        : undefined,
  }),
  15: entry('familyMe', 'mine/icon-myJiaZu', family),
  16: entry('familyArticleInteract', 'mine/icon-hudong', family),
  17: entry('install', 'mine/icon-bar-shezhi'),
  18: entry('vobeiHaibao', 'mine/icon-bar-haibao'),
  19: entry('vobeiCustomer', 'mine/icon-bar-tuandiu'),
  20: {
    icon: 'mine/icon-mine2-heikajoin',
    ...feature('blackCard'),
    // The helpers stand further down. That works because these functions run only after the whole
    // module has been read.
    open: ({ home }) => joinHeiKaShopBtn(home),
    // Undefined lets the layout's own label stand, so the name changes just for an approved
    // merchant.
    label: ({ home }) => (isBlackCardMerchant(home) ? '黑卡商家' : undefined),
  },
  21: entry('positiveCoupon', 'icon-positiveCoupon', feature('zhengfuquan')),
  22: entry('materialCentre', 'icon-material-sucai', feature('materials')),
  23: entry('cart', 'icon-bar-cart', feature('materials')),
  24: entry('haipinOrderList', 'icon-bar-haipin', feature('haipin')),
  25: entry('dailiMine', 'icon-bar-quyudaili', {
    ...feature('agencies'),
    mark: ({ prompts }) =>
      same(prompts.activation?.state, 1) ? { text: '待激活', screen: 'dailiJihuoCity' } : undefined,
  }),
  26: entry('QLViot', 'mine/icon-bar-kongjian', feature('devices')),
  27: entry('gonghuoRoleRights', 'mine/icon-bar-gonghuo', {
    // The feature alone isn't enough: the member must be a supplier too.
    gate: ({ home }) => hasModule('suppliers') && same(home?.is_supplier, 1),
  }),
  28: entry('yiwuFuwuCodeCheck', 'mine/icon-fuwu-biangeng', feature('barter')),
  29: entry('xingyunMain', 'mine/icon-xingyuntuan', feature('luckyGroups')),
}

/**
 * The table for tiles: the shared applications and those that no picture opens.
 */
export const entries: Record<string, Entry> = {
  ...applications,
  30: entry('qingjiMy', 'mine/icon-qingji', { ...feature('devices'), label: () => '我的氢机' }),
  31: entry('fenhongMe', 'mine/icon-fenhong', { gate: ({ home }) => hasModule('dividends') && home !== undefined }),
  32: entry('yaoshi', 'mine/icon-yaoshi', feature('angelKeys')),
  33: entry('zhanduiMine', 'mine/icon-zhandui', feature('squads')),
  34: entry('qixingMine', 'icon-qxlc', feature('alliance')),
  35: entry('offlineCardShop', 'mine/icon-task', {
    gate: ({ home }) => same(home?.is_experience_store, 1),
    ...byLabel,
  }),
  36: entry('offlineCard', 'mine/icon-task', byLabel),
  100: { open: (_, { tips = '' }) => alertTips(tips) },
}

/** What pictures open, whatever the features: four applications elsewhere than the entries do, and some of their own. */
const pictureTargets: Record<string, Entry> = {
  ...applications,
  4: entry('claim'),
  14: entry('serviceCenter'),
  20: entry('heiKaApply', undefined, { query: () => ({ create: 1 }) }),
  25: entry('regionalAgent'),
  101: entry('qixingStarlightValue'),
  102: entry('qixingStarlightTribe'),
  103: entry('qixingMyteam'),
}
/**
 * Opens at once without asking the gate, and does nothing for a type that the table lacks.
 * Pictures carry no label, so an empty one is passed.
 */
export const jumpforYingyong = (type: Code, centre: MemberCentre) =>
  find(pictureTargets, type)?.open(centre, { type, label: '' })

export const liveItems: Record<string, Entry> = {
  1: entry('zhiboPlan', 'mine/icon-bar-faqizhibo'),
  2: entry('dianboZhuye', 'mine/icon-bar-wodezhibo'),
  3: entry('zhiboAttenList', 'mine/icon-bar-guanzhu', { query: () => ({ tab: 1 }) }),
  4: { icon: 'zhibo/icon-mangeHou', ...feature('families'), open: ({ home }) => goManageFamily(home) },
  5: entry('zhiboFangguanList', 'zhibo/icon-fangguan'),
}

/**
 * Having a shop isn't enough; its state must be 2, the one that also opens the shop in
 * joinHeiKaShopBtn.
 */
const isBlackCardMerchant = (home: UserHome | undefined) =>
  same(home?.hasBlackCardStore, 1) && same(home?.blackCardStoreState, 2)

/** The way to the member's own shop, by how far its application has come. */
function joinHeiKaShopBtn({ hasBlackCardStore, blackCardStoreState: state }: UserHome = {}) {
  // Nothing further happens unless this check passes, so a guest gets no application form.
  if (!loginByStep.check()) return undefined
  // No shop yet, so the introduction opens for a new application. Below this, anything but 1, a
  // record that hasn't come included, ends without a move.
  if (same(hasBlackCardStore, 0)) return open('heiKaApplyIntro', { create: 1 })
  if (!same(hasBlackCardStore, 1)) return undefined
  if (same(state, 1)) return alert('平台正在审核中,请稍后再试~')
  if (same(state, 2)) return open('heiKaSupplier')
  // State 3 opens the introduction with rejected=1, state 0 with rejected=0. An unknown state
  // opens nothing.
  return same(state, 0) || same(state, 3) ? open('heiKaApplyIntro', { rejected: same(state, 3) ? 1 : 0 }) : undefined
}

/**
 * A member with a family goes to its page, anybody else to the one for founding it. The id is
 * passed in both cases and may be undefined; without a record the second page opens.
 */
const goManageFamily = ({ hasFamily, familyId }: UserHome = {}) =>
  open(same(hasFamily, 1) ? 'familyArticle' : 'familyCreat', { family_id: familyId })

async function alertTips(tips: string) {
  await alert(tips)
  await alert(tips, undefined, { confirmText: '我知道了' })
}

/**
 * Own keys only, because the type comes from outside: a name that every object inherits must not
 * pass for an entry.
 */
const find = (table: Record<string, Entry>, type: Code) => (Object.hasOwn(table, type) ? table[type] : undefined)

/**
 * Keeps the layout's order and leaves out what can't be shown, so there may be fewer tiles than
 * items.
 */
export const getTiles = (table: Record<string, Entry>, items: LayoutItem[], centre: MemberCentre): Tile[] =>
  items.flatMap((item) => {
    const found = find(table, item.type)
    // Compares with false, as a missing gate gives undefined and must let the entry through.
    if (!found || found.gate?.(centre) === false) return []
    // The entry's label wins over the layout's, but for the icon it is the other way round: the
    // entry's picture steps in when the layout brings none or an empty text.
    return {
      label: found.label?.(centre) ?? item.label,
      icon: item.icon || (found.icon && imageAddress(found.icon)),
      open: () => found.open(centre, item),
      mark: found.mark?.(centre),
    }
  })

/** The four states of an order, as the order list counts them. */
export const getOrderTiles = (...labels: (string | undefined)[]): Tile[] =>
  (['mine/order-pay', 'mine/order-send', 'mine/order-receive', 'mine/order-done'] as const).map((icon, ty) => ({
    label: labels[ty],
    icon: imageAddress(icon),
    // The position is the state: the third tile, order-receive, opens the list with ty=2. Labels
    // must therefore be passed in the order of the pictures; a missing one leaves its tile without
    // a name.
    open: () => open('orderList', { ty }),
  }))
