import type { Code } from '@/App'
import { formatDate } from '@/common/utils/util'

/** A merchant's shop, as members, the merchant and their staff see it. */
export interface Store {
  title: string
  intro: string
  logo: string
  /** The cover behind its name. */
  image_url: string
  province_id?: Code
  city_id?: Code
  district_id?: Code
  province_name?: string
  city_name?: string
  district_name?: string
  address_detail: string
  contacts: string
  phone: string
  /** Absent, or empty, where the shop has none. */
  lat?: string
  lng?: string
  /** What the merchant has left for redeemed codes. */
  amount: Code
  /** Above 0 while, or after, the shop was admitted on trial. */
  experience_time?: Code
  /** Seconds of the trial that are left. */
  remain_time?: Code
  /** How many staff may redeem codes. */
  total_num?: Code
  /** Why an application was rejected. */
  remark?: string
}

export interface StoreActivity {
  id: Code
  title: string
  /** Of one redemption. */
  price?: Code
  begin_time: string
  end_time: string
  content: string
}

/** Activities by their days; the numbers are the server's. */
export const activityStates = { running: 1, over: 2, toCome: 3 }
export function stateOf({ begin_time, end_time }: Pick<StoreActivity, 'begin_time' | 'end_time'>) {
  const today = formatDate()
  if (end_time < today) return activityStates.over
  return begin_time > today ? activityStates.toCome : activityStates.running
}

/** One code that was redeemed. */
export interface Redemption {
  id: Code
  headimgurl: string
  nickname: string
  activity_title: string
  use_time: string
}

export const periodOf = ({ begin_time, end_time }: Pick<StoreActivity, 'begin_time' | 'end_time'>) =>
  `有效期 ${begin_time} - ${end_time}`
