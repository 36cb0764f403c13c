/*
 * Describes the pictures of live broadcasts: round tool buttons, coloured bubbles, bar icons and
 * covers laid over goods. Two local helpers fix the measurements of the buttons and the bubbles,
 * so that their entries name just an icon and a colour. Keys are PNG paths relative to the picture
 * folder.
 */
import { at, bar, disc, drawing, empty, icon, line, solid, type Picture } from './draw'

/**
 * A white icon of 22 on a disc of 40. The default 'shade' is a see-through dark colour that
 * scripts/pictures.ts adds to those of the stylesheet.
 */
const tool = (name: string, color = 'shade') => disc(color, 40, solid(name, 'white', 22))
/**
 * `icon` takes a full icon name, hence the suffix: 'heart' is looked up as 'heart-bold'. Pass
 * names here without their style.
 */
const bubble = (name: string, color: string) => disc(color, 36, icon(`${name}-bold`, 'white', 20))

/**
 * '../configimgs/logo' climbs out of the picture folder and is written to
 * public/static/configimgs/logo.png, where the script's sweep of old files does not reach. In
 * 'zhibo/goods-cover' the shade is clear down to half the height, 48 of 96, then darkens to 70% at
 * the foot. In 'icon-live-daojishi' the band starts at 46 and is 18 high, which gives the canvas
 * height of 64 and covers the lowest 10 units of the disc.
 */
export const live = {
  'states/live': empty('videocamera-record'),
  'live/create': line('videocamera-add', 'red'),
  'live/add': bar('add-circle'),
  '../configimgs/logo': disc('red', 80, solid('leaf', 'white', 44)),
  yan1: bar('eye'),
  yan2: bar('eye-closed'),
  'zhibo/bar-buy': tool('bag-smile', 'red'),
  'zhibo/bar-dashang': disc('shade', 40, solid('hand-heart', 'champagne', 22)),
  'zhibo/bar-share': tool('share'),
  'zhibo/like': solid('like', 'white', 20),
  'zhibo/buy': disc('red-tint', 32, solid('cart-large-2', 'red', 18)),
  'zhibo/beauty': bar('magic-stick'),
  'zhibo/camera': bar('camera-rotate'),
  'zhibo/tips': bar('gift'),
  'zhibo/goods': bar('bag-smile'),
  'zhibo/fangguan': tool('bag-check'),
  'zhibo/opt-user': tool('user-block'),
  'zhibo/house2': line('home-smile', 'white', 20),
  'zhibo/icon-gold': solid('star-circle', 'amber', 16),
  'zhibo/goods-close': disc('shade', 20, line('close', 'white', 14)),
  'zhibo/goods-cover': drawing(
    96,
    96,
    `<linearGradient id="dusk" x2="0" y2="1"><stop offset=".5" stop-color="#222" stop-opacity="0"/><stop offset="1" stop-color="#222" stop-opacity=".7"/></linearGradient>
    <rect width="96" height="96" rx="8" fill="url(#dusk)"/>`,
  ),
  // The time left stands on the band at its foot.
  'icon-live-daojishi': drawing(
    56,
    64,
    `${at(0, 0, disc('cream', 56, icon('gift-bold-duotone', 'gold', 32)))}<rect y="46" width="56" height="18" rx="9" fill="var(--brown)"/>`,
  ),

  'zhibo/paopao/1': bubble('heart', 'red'),
  'zhibo/paopao/2': bubble('like', 'amber'),
  'zhibo/paopao/3': bubble('star', 'green'),
  'zhibo/paopao/4': bubble('emoji-funny-circle', 'amber'),
  'zhibo/paopao/5': bubble('gift', 'home-red'),
  'zhibo/paopao/6': bubble('hearts', 'gold'),
  'zhibo/paopao/7': bubble('fire', 'red'),
  'zhibo/paopao/8': bubble('crown', 'green'),
} satisfies Record<string, Picture>
