/*
 * Describes the pictures of group purchases and of the lucky screens, keyed by the path of their
 * PNG. Entries call shared helpers with an icon name, and often a colour and size, so the look of
 * a whole family is changed in the helper and a single picture here.
 */
import { badge, emblem, head, packet } from './art'
import { at, disc, drawing, entry, icon, line, solid, type Picture } from './draw'

/**
 * The 'lucky/' prefix is shared with pictures/lucky.ts, which is merged after this table: a key
 * that stood in both would take its picture from there. In 'groups/free' the dashed ring has
 * radius 23.5 and a stroke of 1, so it reaches 24, the edge of its canvas, without being cut; an
 * icon of 24 placed at 12 12 sits in its middle.
 */
export const groupbuy = {
  pintuan: badge('users-group-rounded'),
  choujiangtuan: badge('gift'),
  haipintuan: badge('cart-large-2'),
  xingyuntuan: badge('crown'),

  'lucky/badge': entry('medal-ribbon-star', 24),
  'lucky/warehouse': entry('box', 24),
  'lucky/gift': entry('gift', 24),
  'lucky/heart': entry('heart-angle', 24),
  'lucky/token': entry('star-circle', 24),
  'lucky/groups': entry('users-group-rounded', 24),
  'lucky/tasks': entry('refresh-circle', 24),
  'lucky/team': entry('users-group-two-rounded', 24),
  'lucky/rules': entry('document-text', 24),
  'lucky/present': icon('gift-bold-duotone', 'champagne', 88),
  'lucky/agency': emblem('map-point'),
  'lucky/packet': packet(40),

  'groups/list': line('shop-2', 'grey'),
  'groups/mine': line('user-circle', 'grey'),
  'groups/draw': head('gift', 160),
  'groups/prize': entry('cup-star', 56),
  'groups/picture': entry('gallery', 40),
  'groups/home': line('home-smile'),
  'groups/current': entry('users-group-rounded', 20),
  'groups/free': drawing(
    48,
    48,
    `<circle cx="24" cy="24" r="23.5" fill="none" stroke="var(--off)" stroke-dasharray="3 2.5"/>${at(12, 12, line('user-plus-rounded', 'off'))}`,
  ),
  'groups/others': disc('well', 48, solid('menu-dots', 'grey')),
  'groups/more': disc('well', 32, solid('menu-dots', 'grey', 16)),
} satisfies Record<string, Picture>
