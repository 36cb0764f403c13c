/*
 * Describes the pictures used across the app's frame: tabs, top bar, arrows, selection marks,
 * customer service and the drawings for empty or failed states. Keys are PNG paths, and several
 * old and new paths lead to the same picture, so screens that ask by either name look alike.
 * pictures/table.ts spreads this table first, so a key repeated in a later one would win over the
 * entry here.
 */
import { chosen, unchosen } from './art'
import { bar, disc, drawing, empty, line, solid, type Picture, entry } from './draw'

/**
 * The resting form of a tab. The selected form, under the same key with '-sel', calls `solid`
 * directly and keeps the default colour, so a new tab needs two entries with one icon name.
 */
const tab = (name: string) => line(name, 'grey')

/**
 * `chosen` and `unchosen` each stand under two paths and change in pictures/art. The drawings for
 * 'states/empty', 'icon/nodata' and 'common/order/nodata' are instead built by separate calls, so
 * replacing the inbox means changing three lines. The arc of 'loading' starts at the top, 14 1.5,
 * and runs clockwise for three quarters to the left, 1.5 14; the open quarter is what makes a turn
 * visible. With radius 12.5 and a stroke of 2 it reaches 13.5 from the centre, inside the canvas
 * of 28.
 */
export const shell = {
  'tabs/index': tab('home-smile'),
  'tabs/index-sel': solid('home-smile'),
  'tabs/cate': tab('widget'),
  'tabs/cate-sel': solid('widget'),
  'tabs/faxian': tab('compass'),
  'tabs/faxian-sel': solid('compass'),
  'tabs/cart': tab('cart-large-minimalistic'),
  'tabs/cart-sel': solid('cart-large-minimalistic'),
  'tabs/mine': tab('user-circle'),
  'tabs/mine-sel': solid('user-circle'),

  'bar/back': bar('alt-arrow-left'),
  'bar/scan': bar('scanner'),
  'bar/message': bar('letter'),
  'bar/cate': bar('widget'),
  'bar/article': bar('document-text'),
  'bar/share': bar('share'),

  more: line('alt-arrow-right', 'off', 16),
  down: line('alt-arrow-down', 'off', 16),
  'common/arrow': line('alt-arrow-right', 'off', 16),
  search: line('magnifier', 'grey', 20),
  clear: solid('close-circle', 'off', 18),
  phone: line('phone', 'grey', 20),
  found: solid('check-circle', 'green', 20),

  'icon-mall-close': line('close-circle', 'grey'),
  'icon-guanbi': line('close-circle', 'grey'),
  'common/close-o': line('close-circle', 'white', 32),
  'common/toast-warn': line('danger-circle', 'white', 36),
  loading: drawing(
    28,
    28,
    '<path d="M14 1.5A12.5 12.5 0 1 1 1.5 14" fill="none" stroke="var(--red)" stroke-width="2" stroke-linecap="round"/>',
  ),

  'icon-selected': chosen,
  'common/cart/select_int': unchosen,
  'icon-select': unchosen,
  'shop-seletce-checked': chosen,

  '400': disc('white', 44, line('headphones-round')),
  'kefu/kefu-headimg': disc('red-tint', 40, solid('headphones-round', 'red', 24)),
  'kefu/picture': entry('gallery'),
  'kefu/order': entry('clipboard-list'),
  'common/user-default': disc('line', 60, solid('user', 'off', 36)),

  'states/empty': empty('inbox'),
  'icon/nodata': empty('inbox'),
  'common/order/nodata': empty('inbox'),
  'states/failed': empty('plug-circle'),
  'states/search': empty('magnifier'),
  'states/message': empty('letter'),
  'states/comment': empty('chat-round-dots'),
  'states/team': empty('users-group-rounded'),
  'states/money': empty('wallet'),
} satisfies Record<string, Picture>
