import { head } from './art'
import { at, drawing, entry, line, solid, words, type Picture } from './draw'

export const barter = {
  'barter/add': line('add-circle', 'red'),
  'yiwu/bg': head('shop', 160),
  'yiwu/bg2': head('headphones-round', 160),
  'yiwu/img-yizhu': drawing(
    366,
    72,
    `<rect width="366" height="72" rx="12" fill="var(--sand)"/>
    ${words(16, 42, '开通易主', 'font-size="18" font-weight="bold"')}
    ${at(286, 8, entry('shop', 56))}`,
  ),
  'yiwu/icon-dingdan': entry('clipboard-list'),
  'yiwu/icon-shangpin': entry('bag-smile'),
  'yiwu/icon-mine': line('user-circle'),
  'yiwu/icon-caozhuo': line('settings'),
  'yiwu/icon-mianze': solid('shield-check', 'red', 20),
  // How a photo of someone with their identity card should look.
  'yiwu/sfz': drawing(
    120,
    80,
    `<rect width="120" height="80" rx="8" fill="var(--mist)"/>
    ${at(8, 8, solid('user', 'off', 68))}${at(62, 32, solid('user-id', 'ink', 44))}`,
  ),
} satisfies Record<string, Picture>
