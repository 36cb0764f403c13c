import type { Code } from '@/App'
import { same } from '@/common/utils/util'

/** What the member has come to in the lucky programme. */
export interface LuckyHub {
  level_title?: string
  settled_money: Code
  active_num: Code
  mili: Code
  /** The bounty. */
  contribution_award: Code
  badge_num?: Code
  gift_num?: Code
  lucky_group_aixin_num?: Code
  wait_money?: Code
  total_recommend?: Code
  /** 1: a gift is to be announced. */
  show_gift?: Code
  give_cash?: Code
  give_mili?: Code
  /** 1: the member may apply for an agency there. */
  can_choose_province?: Code
  can_choose_city?: Code
  can_choose_district?: Code
  tips?: string
}

/** A red packet for lucky groups joined today. */
export interface DailyPacket {
  /** 0 still to be earned, 1 to be claimed. */
  state?: Code
  money?: Code
  /** So many more groups earn the next one. */
  next_num?: Code
  next_money?: Code
}

/** The agency that the member may apply for: 1 district, 2 city, 3 province. The smallest one goes first. */
export const getAgencyLevel = ({ can_choose_district, can_choose_city, can_choose_province }: LuckyHub) =>
  [can_choose_district, can_choose_city, can_choose_province].findIndex((flag) => same(flag, 1)) + 1
