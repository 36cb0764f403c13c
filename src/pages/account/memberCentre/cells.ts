import { globalData, type Code } from '@/App'
import { hasModule } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import type { Cell } from '@/components/views/CellRow.vue'
import type { ScreenName } from '@/pages/table'
import type { PictureName } from '../../../../pictures/table'
import type { LayoutItem, UserHome } from './records'
import type { MemberCentre } from './useMemberCentre'

interface Balance {
  screen: ScreenName
  /** The feature code that must be on. */
  code?: string
  isMoney?: true
  icon?: PictureName
  /** Written where there is nothing. */
  none: Code
}

const money = (screen: ScreenName, code?: string): Balance => ({ screen, code, isMoney: true, none: '0.00' })
const count = (screen: ScreenName, icon: PictureName, code: string): Balance => ({ screen, code, icon, none: 0 })
const plain = (screen: ScreenName, code?: string): Balance => ({ screen, code, none: 0 })

const balances: Record<string, Balance> = {
  1: count('jifenFix', 'mine/icon-vodou', '1'),
  4: count('vojinIndex', 'mine/icon-vojin', '2'),
  7: money('yueIndex', '3'),
  8: money('yueIndex', '3'),
  9: money('orderFx', '3'),
  10: count('vomiscore', 'mine/icon-vomi', '4'),
  11: count('vomiscore', 'mine/icon-vomi', '4'),
  12: count('vomiscore', 'mine/icon-vomi', '4'),
  13: money('vobeiMine', '5'),
  14: money('vobeiMine', '5'),
  15: money('vobeiOrder', '5'),
  16: money('vobeiMine'),
  17: plain('positiveCoupon', '56'),
  18: plain('positiveCoupon', '56'),
  19: plain('jifenXingxi'),
  20: count('voxinMine', 'mine/icon-vomi', '87'),
  21: plain('eggsMine'),
}

/** On the barter platform the same types mean the member's roles there. */
function getBarterBalance(type: Code, { barterHome, home }: MemberCentre): Balance | undefined {
  if (same(type, 7)) return money('yiwuYike')
  if (same(type, 14)) return money(same(barterHome?.is_seller, 1) ? 'yiwuYizhu' : 'yiwuRoleRights')
  return same(type, 11) && same(home?.is_service_user, 1) ? money('yiwuFuwu') : undefined
}

type Find = (type: Code) => Balance | undefined

const toCells = (items: LayoutItem[], values: UserHome['balanceList'], find: Find): Cell[] =>
  items.flatMap(({ type, label }) => {
    const balance = find(type)
    return balance ? [{ ...balance, label, value: values?.[type] || balance.none }] : []
  })

export const getOwnCells = (items: LayoutItem[], values: UserHome['balanceList']) =>
  toCells(items, values, (type) => {
    const balance = Object.hasOwn(balances, type) ? balances[type] : undefined
    return !balance?.code || hasModule(balance.code) ? balance : undefined
  })

export function getBalanceCells(items: LayoutItem[], centre: MemberCentre): Cell[] {
  const values = centre.home?.balanceList
  if (globalData.isYiwu) return toCells(items, values, (type) => getBarterBalance(type, centre))
  return centre.isUnderReview ? [] : getOwnCells(items, values)
}
