import type { Code } from '@/App'
import type { CurrencyAmounts } from '../priceParts'

/** One form in which goods are sold. */
export interface SkuRecord extends CurrencyAmounts {
  skuId: Code
  /** JSON text: name of the specification → value. */
  skuValue?: string
  price: Code
  /** The cash part of the member price, beside its points. */
  price1?: Code
  amount: Code
  payAgainSalePrice?: Code
  experiencePrice?: Code
  discount_price?: Code
}

export interface ActivityRecord {
  /** 0 flash sale, 1 group buy, 8 haipin group, 9 lucky group. */
  type: Code
  /** 0 not begun, 1 running, 2 sold out, 3 over. */
  state?: Code
  /** 0 ordinary group, 1 group with a draw. */
  group_type?: Code
  group_lmt?: Code
  begin_time?: string
  begin_left_time?: number
  left_time?: number
  /** The most that one member may buy. */
  limit_num?: Code
  /** 1: places in its groups are reserved ahead. */
  is_yuyue?: Code
  yuyue_begin?: string
  yuyue_end?: string
  /** Factor of the stock on display. */
  scale?: Code
}

/** A pick-N set: so many pieces for one price. */
export interface SetRecord {
  title?: string
  price?: Code
  goods_count?: Code
}

export interface GiftRecord {
  goods_id: Code
  goods_name: string
  amount: Code
}

export interface CourseRecord {
  id: Code
  image_url: string
  title: string
  intro: string
}

export interface GoodsDetail extends CurrencyAmounts {
  goodsId: Code
  name: string
  imageUrl?: string
  image_url?: string
  imageUrls?: string[]
  /** What stands at the head of the page: 0 pictures, 1 a video. */
  lunbo_type?: Code
  video_url?: string
  goodsDetail?: string
  goods_type?: Code
  salePrice: Code
  market_price?: Code
  sold_amount?: Code
  defaultSku?: { sale_price: Code; commission?: Code }
  /** JSON text of the list of SKU records. */
  skuJson?: string
  /** The specifications and their values, in the order in which they are offered. */
  goodsSku?: Record<string, string[]>
  payAgainSalePrice?: Code
  experiencePrice?: Code
  experienceShareMoney?: Code
  experienceLeftTime?: number
  experienceShareTime?: number
  discount_price?: Code
  first_commission?: Code
  gold_commission?: Code
  pay_commission?: Code
  supplier?: { id: Code; title: string; image_url: string }
  /** 1: an agency package, of the level `package_region_type`. */
  package_apply?: Code
  package_region_type?: Code
  addCart?: Code
  is_presale?: Code
  presaleInfo?: { presale_dj?: Code; presale_endtime?: string; order_exp?: Code; lastTimeSec?: number }
  /** 1: `presale_content` is shown before the purchase. */
  presale_type?: Code
  presale_content?: string
  video_list?: CourseRecord[]
  warehouseAmount?: Code
  giftList?: GiftRecord[]
  /** 1: a gift that isn't sold by itself. */
  state?: Code
  zan_amount?: Code
  zan_state?: Code
  majia_team_tips?: string
  majia_team_left_time?: number
  give_first_coupon?: Code
  give_first_coupon_prize?: Code
  isCollect?: Code | boolean
  collectId?: Code
  hasGoodsCount?: Code
  act_info?: ActivityRecord
  /** Banner of an activity that these goods belong to. */
  actInfo?: { image_url?: string; act_id?: Code }
  /** The group that a purchase joins, and whether the member is in it already. */
  groupId?: Code
  isJoin?: Code | boolean
  /** So many groups of a lucky activity can be joined one after the other. */
  lianPinMax?: Code
  spInfo?: SetRecord
  minBuy?: Code
  limit_min_num?: Code
}

export interface Postage {
  title?: string
  remark?: string
  detail?: { area: string; postage: Code }[]
}
