import type { Code } from '@/App'

/** One won item that the member has left with the shop. */
export interface StoredGoods {
  group_id: Code
  /** Seconds until it turns into mili by itself; 0 for never. */
  warehouse_left_time?: Code
  goods: { image_url: string; goods_name: string; sku_value: string; price: Code }
  order_info: { order_id: string }
  exchange_vomi: Code
  exchange_aixin: Code
  exchange_lingpai: Code
}

/** What it can be turned into. */
export interface Target {
  path: string
  name: string
  amount: Code
}
