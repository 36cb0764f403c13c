import { globalData, type Code } from '@/App'

/** A lordship that members bid for. */
export interface Bidding {
  name: string
  salePrice: Code
  market_price: Code
  /** The shop's article that is fought for. */
  goodsId: Code
  imageUrl?: string
  imageUrls?: string[]
  goodsDetail?: string
  user_count: Code
  jj_begin: string
  jj_end: string
  fl_begin: string
  fl_end: string
  /** 0 not begun, 1 open to bids, 2 over. */
  jj_state: Code
  /** 1 bids are in gold, 2 in points. */
  currency_type: Code
  /** What the member has bid so far. */
  my_jj?: Code
  /** The least that one bid adds, and the step. */
  vojing: Code
  rank_list?: { rank: Code; headimgurl: string; nickname: string; vojing: Code }[]
}

/** What a lordship is bid for in: 1 gold, 2 points. */
export function getCurrency(type?: Code): string | undefined {
  const { lang_gold, lang_jifen } = globalData.balanceName
  return { 1: lang_gold, 2: lang_jifen }[String(type)]
}
