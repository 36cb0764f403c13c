import { badge } from './art'
import { disc, entry, line, solid, type Picture } from './draw'

export const groupbuy = {
  pintuan: badge('users-group-rounded'),
  choujiangtuan: badge('gift'),
  haipintuan: badge('cart-large-2'),
  xingyuntuan: badge('crown'),

  'groups/list': line('shop-2', 'grey'),
  'groups/mine': line('user-circle', 'grey'),
  'groups/current': entry('users-group-rounded', 20),
  'groups/more': disc('well', 32, solid('menu-dots', 'grey', 16)),
} satisfies Record<string, Picture>
