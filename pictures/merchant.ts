/*
 * Describes the pictures of the merchant screens, keyed by PNG path and built from shared icon
 * helpers.
 */
import { head } from './art'
import { line, solid, type Picture } from './draw'

/**
 * Names in 'Ok' and 'NoOk' form pairs: the same icon filled in the default colour, and outlined in
 * grey. Change the icon in both, or the shape jumps when the state changes.
 */
export const merchant = {
  'heika-rigth': line('alt-arrow-right', 'off', 16),
  'icon-heika-huodongOk': solid('calendar'),
  'icon-heika-huodongNoOk': line('calendar', 'grey'),
  'icon-heika-logOk': solid('clipboard-list'),
  'icon-heika-logNoOk': line('clipboard-list', 'grey'),
  'merchant/map': line('map-point'),
  'merchant/phone': line('phone'),
  'icon-heika-tanhao': solid('danger-circle', 'amber', 56),

  'xingyuntuan/bg': head('shop', 160),
  'icon-xianshi': line('eye', 'grey', 16),
} satisfies Record<string, Picture>
