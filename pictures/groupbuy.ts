import { badge } from './art'
import type { Picture } from './draw'

export const groupbuy = {
  pintuan: badge('users-group-rounded'),
  choujiangtuan: badge('gift'),
  haipintuan: badge('cart-large-2'),
  xingyuntuan: badge('crown'),
} satisfies Record<string, Picture>
