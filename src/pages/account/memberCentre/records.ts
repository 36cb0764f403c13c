import type { Code } from '@/App'
import { same } from '@/common/utils/util'

/** The member's figures and flags. */
export interface UserHome {
  /** The member's own referral code. */
  code?: string
  /** Values of the balance cells that were asked for, by cell type. */
  balanceList?: Record<string, Code>
  cashAmount?: Code
  commission?: Code
  jifen?: Code
  gold?: Code
  mili?: Code
  /** Partner title and region. */
  region_type?: string
  region_type1?: string
  is_team_user?: Code
  /** 1: a referrer may still be bound. */
  modify_recommend?: Code
  consume_level?: { title?: string; total_order_amount: Code; max_order_amount: Code }
  consume_level_state?: Code
  consume_level_tip?: string
  /** 0 may broadcast, 1 no permission, 2 banned. */
  zhiboState?: Code
  is_supplier?: Code
  is_experience_store?: Code
  hasFamily?: Code
  familyId?: Code
  hasBlackCardStore?: Code
  /** 0 sent back, 1 being checked, 2 approved, 3 refused. */
  blackCardStoreState?: Code
  is_service_user?: Code
  hasBlackCard?: Code
  blackCardExpireTime?: string
}

export interface MemberLevel {
  commission_level?: { id: Code; title: string }[]
  commission_level_id?: Code
}

export interface BarterHome {
  is_seller?: Code
  seller_total_money?: Code
  toDelivery?: Code
  totalGoodsNum?: Code
}

/** A picture, cell or entry of the layout: its code names what it opens. */
export interface LayoutItem {
  type: Code
  label: string
  /** Address of a picture; empty: the item's own. */
  icon?: string
  tips?: string
}

export interface BlockStyle {
  paddingTop?: number
  paddingLeft?: number
  background?: string
  fontWeight?: Code
  textAlign?: 'left' | 'center' | 'right'
  fontSize?: number
  color?: string
  lineHeight?: Code
}

interface BlockData {
  text: { label: string }
  imgs: { imgUrl: string; type: Code }[]
  userinfo: { imgUrl?: string }
  balance: LayoutItem[]
  luckyGroup: unknown
  barItem: unknown
  barList: LayoutItem[]
  zhiboList: LayoutItem[]
  guessSection: unknown
}

export type BlockType = keyof BlockData

/** One piece of the member centre; the operator puts them together in any order. */
export interface Block<Type extends BlockType = BlockType> {
  type: Type
  style?: BlockStyle
  data?: BlockData[Type]
}

export const getLevelTitle = ({ commission_level = [], commission_level_id }: MemberLevel = {}) =>
  commission_level.find(({ id }) => same(id, commission_level_id))?.title
