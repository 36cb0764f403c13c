import { badge } from './art'
import { disc, drawing, line, solid, type Picture } from './draw'

export const storefront = {
  'icon-mall-laba': line('volume-loud', 'red', 22),
  shareicon: disc('white', 44, line('gift')),
  'home/more': line('menu-dots'),
  'home/close': line('close-circle'),

  // The member price: its word stands on the brown part, the figure on the cream.
  'bg-vipprice': drawing(
    160,
    20,
    `<rect width="160" height="20" rx="4" fill="var(--cream)"/>
    <rect width="48" height="20" rx="4" fill="var(--brown)"/>`,
  ),
  miaosha: badge('bolt'),
  'presale/tag-presale': badge('clock-circle'),
  xinre: badge('fire'),

  collect: line('heart', 'grey', 22),
  collect_sel: solid('heart', 'red', 22),
  share: line('share', 'grey', 22),
  'goods/commission': line('hand-money', 'red', 20),

  'comment/star-active': solid('star', 'amber', 14),
  'comment/star-lg': solid('star', 'line'),
  'comment/star-lg-active': solid('star', 'amber'),
  'comment/zan': line('like', 'grey', 20),
  'comment/zan-active': solid('like', 'red', 20),

  // Sets: so many goods for one price, or for a least sum.
  'icon-baodi': badge('bag-check'),
  'icon-goods-tejia': badge('sale'),
  'icon-goods-home': line('home-smile', 'grey'),
  'icon-goods-yixuan': line('clipboard-check', 'grey'),
  'icon-goods-del': line('trash-bin-minimalistic', 'grey', 20),
} satisfies Record<string, Picture>
