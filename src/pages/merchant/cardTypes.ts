import type { Code } from '@/App'

export interface CardType {
  id: Code
  name: string
  sale_price: Code
  line_price: Code
  type: Code
}
/** For how long a card holds. */
export const periods: Record<string, string | undefined> = { 1: '/年', 2: '/季度', 3: '/月', 4: '/周', 5: '/天' }
