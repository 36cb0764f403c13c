import type { Code } from '@/App'
import type { CurrencyAmounts } from '@/components/shop/priceParts'

export interface QuotedGoods extends CurrencyAmounts {
  goodsId: Code
  imageUrl: string
  name: string
  /** The chosen specifications, as a text. */
  sku: string
  goodsType: Code
  salePrice: Code
  /** The cash part when points are used. */
  salePrice1?: Code
  amount: Code
}

export interface QuotedPackage {
  title: string
  imageUrl?: string
  price: Code
  amount?: Code
  goodsList: { name: string; amount: Code }[]
}

export interface Gift {
  goods_name: string
  amount: Code
}

export interface Coupon {
  id: Code
  coupon_amount: Code
  coupon_name?: string
  remark?: string
  begin_time?: string
  end_time?: string
}

export interface DeliveryAddress {
  id: Code
  re_name: string
  re_phone: string
  fullAddr: string
  is_default: Code
}

export interface Customer {
  headimgurl: string
  nickname: string
  phone: string
}

/** What the purchase costs and how it may be paid. The server writes an absent record as an empty list. */
export interface OrderQuote extends CurrencyAmounts {
  address: DeliveryAddress | []
  goodsList?: QuotedGoods[]
  giftList?: Record<string, Gift[]> | Gift[][]
  package?: QuotedPackage[]
  spInfo?: { price: Code; goods_count: Code } | []
  orderAmount: Code
  postage: Code
  /** One of `orderTypes`. */
  orderType: Code
  actType?: Code
  cash: Code
  fuquanAmount?: Code
  fuquanDiff?: Code
  coupon: Coupon | []
  couponCode: string
  couponMoney?: Code
  use_commission?: Code
  totalGoodsCommission?: Code
  cloudwareHouse?: Code
  isPresale?: Code
  preSalePrice?: Code
  friendUser?: Customer
}
