/*
 * Turns the balances named by the member centre's layout into cells that show a value and lead to
 * a screen. The layout decides order and labels, while a table here decides the screen, the icon
 * and the feature that must be on. On the barter platform another lookup replaces that table.
 * Types that neither knows are dropped without a word.
 */
import type { Code } from '@/App'
import { hasModule, type Feature } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import type { Cell } from '@/components/views/CellRow.vue'
import type { ScreenName } from '@/pages/table'
import type { PictureName } from '../../../../pictures/table'
import type { LayoutItem, UserHome } from './records'
import type { MemberCentre } from './useMemberCentre'

interface Balance {
  screen: ScreenName
  /** Must be on. */
  feature?: Feature
  isMoney?: true
  icon?: PictureName
  /** Written where there is nothing. */
  none: Code
}

/**
 * The three makers differ in what an empty balance shows: "0.00" for money, a plain 0 for the
 * others.
 */
const money = (screen: ScreenName, feature?: Feature): Balance => ({ screen, feature, isMoney: true, none: '0.00' })
const count = (screen: ScreenName, icon: PictureName, feature: Feature): Balance => ({ screen, feature, icon, none: 0 })
const plain = (screen: ScreenName, feature?: Feature): Balance => ({ screen, feature, none: 0 })

/**
 * Keyed by the layout's type. Several types may share one screen, as 10, 11 and 12 do.
 */
const balances: Record<string, Balance> = {
  1: count('jifenFix', 'mine/icon-vodou', 'vodou'),
  4: count('vojinIndex', 'mine/icon-vojin', 'vojin'),
  7: money('yueIndex', 'voyou'),
  8: money('yueIndex', 'voyou'),
  9: money('orderFx', 'voyou'),
  10: count('vomiscore', 'mine/icon-vomi', 'vomi'),
  11: count('vomiscore', 'mine/icon-vomi', 'vomi'),
  12: count('vomiscore', 'mine/icon-vomi', 'vomi'),
  13: money('vobeiMine', 'vobei'),
  14: money('vobeiMine', 'vobei'),
  15: money('vobeiOrder', 'vobei'),
  16: money('vobeiMine'),
  17: plain('positiveCoupon', 'zhengfuquan'),
  18: plain('positiveCoupon', 'zhengfuquan'),
  19: plain('jifenXingxi'),
  20: count('voxinMine', 'mine/icon-vomi', 'voxin'),
  21: plain('eggsMine'),
}

/** On the barter platform the same types mean the member's roles there. */
function getBarterBalance(type: Code, { barterHome, home }: MemberCentre): Balance | undefined {
  if (same(type, 7)) return money('yiwuYike')
  // Sellers go to their own page; everybody else gets the page about the role's rights.
  if (same(type, 14)) return money(same(barterHome?.is_seller, 1) ? 'yiwuYizhu' : 'yiwuRoleRights')
  // Type 11 yields no cell for a member who isn't a service user.
  return same(type, 11) && same(home?.is_service_user, 1) ? money('yiwuFuwu') : undefined
}

type Find = (type: Code) => Balance | undefined

const toCells = (items: LayoutItem[], values: UserHome['balanceList'], find: Find): Cell[] =>
  items.flatMap(({ type, label }) => {
    const balance = find(type)
    // A value of 0 or an empty text counts as nothing too, so a money balance of 0 reads "0.00".
    return balance ? [{ ...balance, label, value: values?.[type] || balance.none }] : []
  })

export const getOwnCells = (items: LayoutItem[], values: UserHome['balanceList']) =>
  toCells(items, values, (type) => {
    // Asks for own keys, so that a type such as "constructor" doesn't find what objects inherit.
    const balance = Object.hasOwn(balances, type) ? balances[type] : undefined
    // A balance without a feature, such as 16, is shown whatever is switched on.
    return !balance?.feature || hasModule(balance.feature) ? balance : undefined
  })

export function getBalanceCells(items: LayoutItem[], centre: MemberCentre): Cell[] {
  const values = centre.home?.balanceList
  // Comes before the check for a review, which therefore has no say on the barter platform.
  if (hasModule('barter')) return toCells(items, values, (type) => getBarterBalance(type, centre))
  return centre.isUnderReview ? [] : getOwnCells(items, values)
}
