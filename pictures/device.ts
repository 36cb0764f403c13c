/*
 * Draws the icons for device pages: plain lines, a red gift and a paler emblem for having none.
 */
import { empty, entry, line, type Picture } from './draw'

export const device = {
  'device/none': empty('waterdrops'),
  'device/code': line('qr-code', 'grey', 20),
  'device/services': line('widget', 'ink', 20),
  'device/bag': line('bag-4', 'ink', 20),
  'device/gift': entry('gift', 40),
} satisfies Record<string, Picture>
