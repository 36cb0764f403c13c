import { badge } from './art'
import type { Picture } from './draw'

export const groupbuy = {
  pintuan: badge('users-group-rounded'),
  choujiangtuan: badge('gift'),
} satisfies Record<string, Picture>
