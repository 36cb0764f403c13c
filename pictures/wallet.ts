/*
 * Describes the pictures of the balance, coupon and transfer screens, keyed by PNG path. The
 * balance entries nearly all use `entry` at size 24, so they line up as one set.
 */
import { empty, entry, line, solid, square, type Picture } from './draw'

/**
 * One picture object that stands under three keys: a change here alters all three PNGs. To tell
 * the currencies apart, give each key its own drawing.
 */
const coin = solid('star-circle', 'amber', 14)

/**
 * The phone and check icons under 'transfer/' repeat the calls for `phone` and `found` in
 * pictures/shell.ts, but become files of their own and can change separately.
 */
export const wallet = {
  'mine/icon-vodou': coin,
  'mine/icon-vojin': coin,
  'mine/icon-vomi': coin,

  'balance/bill': entry('bill-list', 24),
  'balance/pending': entry('hourglass', 24),
  'balance/examination': entry('clipboard-check', 24),
  'balance/tokens': entry('medal-ribbon-star', 24),
  'balance/frozen': entry('snowflake', 24),
  'balance/thanks': entry('hand-heart', 24),
  'balance/crown': entry('crown', 24),
  'balance/dividends': entry('pie-chart-2', 24),
  'balance/poster': entry('album', 24),
  'balance/customers': entry('users-group-rounded', 24),
  'balance/withdrawals': entry('card-send', 24),
  'balance/help': line('question-circle', 'grey', 16),

  'signing/photo': empty('camera-add'),
  'market/coupon': square('red-tint', 40, solid('ticket-sale', 'red', 24)),
  'transfer/phone': line('phone', 'grey', 20),
  'transfer/found': solid('check-circle', 'green', 20),

  'states/ledger': empty('bill-list'),
} satisfies Record<string, Picture>
