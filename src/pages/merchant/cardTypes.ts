import type { Code } from '@/App'
import { globalData, pay_order_types } from '@/App'

export interface CardType {
  id: Code
  name: string
  sale_price: Code
  line_price: Code
  type: Code
}
/** For how long a card holds. */
export const periods: Record<string, string | undefined> = { 1: '/年', 2: '/季度', 3: '/月', 4: '/周', 5: '/天' }

/** What every payment of this area has in common. */
export const payFields = () => ({ openId: '', orderEnv: globalData.platform === 'ios' ? 1 : 2 })
export const orderType = pay_order_types.heika
