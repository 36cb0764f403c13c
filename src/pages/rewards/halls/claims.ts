import { globalData, type Code } from '@/App'
import { same } from '@/common/utils/util'

/** 1 formal: one claimant at a time. 2 trial: for many, once each, while stocks last. */
export type Kind = '1' | '2'

export const kinds: Record<Kind, { list: string; claim: string }> = {
  1: { list: '/openapi/goods/renlingList', claim: '/openapi/goods/applyMark' },
  2: { list: '/openapi/goods/TempRenlingList', claim: '/openapi/goods/getTempRenling' },
}

export interface ClaimableGoods {
  id: Code
  goods_id: Code
  goods_name: string
  image_url: string
  /** What a claim costs, in gold and in points. */
  xiaofei: Code
  nengliang: Code
  effective_days: Code
  /** The present claimant of a formal claim; 0 for none. */
  user_id?: Code
  end_time?: string
  hasTempRenling?: Code
  /** 0 in stock, 1 sold out. */
  stock_state?: Code
}

/** Whose claim it is: a formal row names the claimant, a trial row only tells of the member's own. */
export const isOwn = ({ kind, user_id, hasTempRenling }: ClaimableGoods & { kind: Kind }) =>
  kind === '1' ? Number(user_id) > 0 && same(user_id, globalData.user_id) : same(hasTempRenling, 1)

interface Offer {
  /** The button's text in the language pack; without one there is no button. */
  word?: string
  isOpen?: boolean
  /** The row tells when the present claim ends. */
  isReleased?: boolean
}

/** What a row offers the member. */
export function getOffer({ kind, user_id, hasTempRenling, stock_state }: ClaimableGoods & { kind: Kind }): Offer {
  if (kind === '1')
    return Number(user_id) > 0 ? { word: 'yirenling', isReleased: true } : { word: 'now_renling', isOpen: true }
  if (same(hasTempRenling, 1)) return { word: 'yirenling2' }
  if (same(stock_state, 0)) return { word: 'now_renling', isOpen: true }
  return same(stock_state, 1) ? { word: 'yiiangwan' } : {}
}
