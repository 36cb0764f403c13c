import type { Code } from '@/App'

export interface FlashSlot {
  title: string
  desc: string
  /** Sent back to ask for this slot. */
  time: Code
  active?: Code
}

export interface FlashSale {
  id: Code
  goods_id: Code
  goods_info: { image_url: string; name: string }
  sale_amount: Code
  goods_amount: Code
  sale_price: Code
  commission?: Code
  /** 0: not begun. */
  state: Code
}

/** How much of a flash sale is gone, in whole per cent. Only what is sold out to the last piece says so. */
export function getSoldShare(sold: Code, amount: Code): { percent: number; percentText: string } {
  const percent = Number(sold) >= Number(amount) ? 100 : Math.min(99, Math.ceil((Number(sold) * 100) / Number(amount)))
  if (percent === 100) return { percent, percentText: '已售罄' }
  return { percent, percentText: percent > 90 ? '即将售罄' : `已售${percent}%` }
}
