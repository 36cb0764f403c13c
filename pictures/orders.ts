/*
 * Describes the pictures for payment, delivery, service and order screens, keyed by the path of
 * their PNG. Simple entries pass an icon to a shared helper; the guide to paying in the browser is
 * a full drawing with its own card, arrow and words. Because that guide contains Chinese text,
 * rendering it needs a Chinese font, which scripts/pictures.ts checks before it draws.
 */
import { badge, emblem, head, quiet } from './art'
import { at, disc, drawing, empty, entry, icon, line, solid, square, words, type Picture } from './draw'

/**
 * The rows of 'guide-alipay' stand 52 apart, at 132, 184 and 236, and each text baseline lies 24
 * below the top of its row: 156, 208, 260. Move a disc and its words together. The card is 342
 * wide from x 24, which leaves 24 on the right of 390. The arrow's tip is near the top right
 * corner, where the first step tells the reader to tap. 'states/orders' and 'common/order/order'
 * are one picture under two paths, as are 'states/cart' and 'common/cart/void': a new look needs
 * both entries changed.
 */
export const orders = {
  'pay/wechat': square('wechat', 24, icon('ri:wechat-pay-fill', 'white', 16)),
  'pay/alipay': square('alipay', 24, icon('ri:alipay-fill', 'white', 16)),
  'pay/balance': square('red', 24, solid('wallet-money', 'white', 16)),
  'pay/friend': badge('hand-money', 'amber'),
  'pay/coupon': badge('ticket', 'amber'),
  'pay/package': square('mist', 80, icon('box-bold-duotone', 'red', 48)),
  'pay/success': solid('check-circle', 'green', 56),
  // Shown where Alipay can't be opened from within WeChat.
  'guide-alipay': drawing(
    390,
    320,
    `<path d="M300 96c36-4 56-28 58-68M344 42l14-16 13 17" fill="none" stroke="var(--red)" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>
    <rect x="24" y="108" width="342" height="188" rx="12" fill="var(--card)"/>
    ${at(48, 132, disc('well', 36, solid('menu-dots', 'ink', 20)))}${words(100, 156, '点击右上角的菜单')}
    ${at(48, 184, disc('well', 36, solid('compass', 'ink', 20)))}${words(100, 208, '选择“在浏览器打开”')}
    ${at(48, 236, disc('alipay', 36, icon('ri:alipay-fill', 'white', 22)))}${words(100, 260, '用支付宝完成付款')}`,
  ),

  'address/pin': disc('red-tint', 36, solid('map-point', 'red', 20)),
  'icon-daifu': line('hand-money', 'red'),
  'repay/bg': head('hand-money', 160),
  'orders/pick-up': line('box'),
  'icon-zanshang': line('hand-heart', 'grey', 20),
  'icon-zanshang-active': solid('hand-heart', 'red', 20),
  'tuikuai-bg': emblem('card-recive'),

  'service/customer-orders': entry('bag-heart'),
  'service/own-placements': entry('user-check-rounded'),
  'service/customer-placements': entry('users-group-two-rounded'),
  'service/register': entry('user-plus-rounded'),
  'service/place': entry('structure'),

  'common/trans/car': quiet('delivery'),
  'common/trans/dada': quiet('scooter'),
  'common/trans/icon-circle-2': drawing(
    16,
    16,
    '<circle cx="8" cy="8" r="8" fill="var(--red-tint)"/><circle cx="8" cy="8" r="4" fill="var(--red)"/>',
  ),
  'common/trans/icon-circle-3': drawing(16, 16, '<circle cx="8" cy="8" r="4" fill="var(--edge)"/>'),

  'states/orders': empty('clipboard-list'),
  'common/order/order': empty('clipboard-list'),
  'states/cart': empty('cart-large-minimalistic'),
  'common/cart/void': empty('cart-large-minimalistic'),
  'states/coupon': empty('ticket-sale'),
  'states/address': empty('map-point'),
} satisfies Record<string, Picture>
