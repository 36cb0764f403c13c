import type { Code } from '@/App'
import type { CurrencyAmounts } from '../priceParts'

/** An order as its own page reads it. */
export interface OrderRecord {
  order: OrderDetail
  /** Any so many goods for one price. The server writes an absent record as an empty list. */
  spInfo?: { price: Code; goods_count: Code } | []
  /** Any goods above a least sum. */
  miniInfo?: { title: string } | []
}

export interface OrderDetail extends CurrencyAmounts {
  order_id: Code
  create_time: string
  order_queue_number?: Code
  desk_num?: Code
  /** The customer, where it was ordered for one. */
  daike?: { headimgurl: string; nickname: string; phone: string } | []
  /** 6 a set above a least sum, 11 a device package. */
  activity_type?: Code
  actName?: string
  /** One of `actTypes`. */
  actType?: Code
  /** One of `orderTypes`. */
  order_type: Code
  re_name?: string
  re_phone?: string
  fullAddr?: string
  currentState: string
  /** 0 unpaid, 1 paid. */
  pay_state?: Code
  /** 0 open, 4 open for refunds of single lines. */
  order_state?: Code
  /** 1 on its way. */
  delivery_state?: Code
  /** 1 may be reviewed. */
  comment?: Code
  /** What isn't in a package yet. */
  goodsList?: OrderLine[]
  shippedList?: ShippedPackage[]
  remark?: string
  postage?: Code
  order_amount: Code
  couponPayment?: Code
  /** Paid from the balance. */
  acPayAmount?: Code
  payAmount: Code
  /** Deposit of a presale, in gold. */
  pre_sale_pay?: Code
  lastPayTime?: string
  /** Notes about refunds, parted by "#". */
  apply_refund_remark?: string
  apply_refund_single_remark?: string
  apply_refund_image_url?: string
  groupBuyState?: Code
  expressNum?: string
  /** 80: the merchant brings it. */
  delivery_id?: Code
}

export interface OrderLine extends CurrencyAmounts {
  id: Code
  goods_id: Code
  img: string
  goods_name: string
  sku: string
  price: Code
  amount: Code
  is_gift?: Code
  /** 4 refund under way, 5 refunded. */
  state?: Code
  /** 1: the member may show appreciation. */
  zan_state?: Code
  zan?: Code
}

export interface ShippedPackage {
  order_id: Code
  logistics_name: string
  express_num?: string
  goodsList: OrderLine[]
}
