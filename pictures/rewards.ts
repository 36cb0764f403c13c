/*
 * Describes the pictures of the territory and squad screens, keyed by the path of their PNG. Wide
 * backgrounds come from `land`, which is given a width and height; the rest are icons, some on
 * discs.
 */
import { emblem, land, own } from './art'
import { disc, entry, line, solid, type Picture } from './draw'

/**
 * A '-chosen' key is the filled form of the outlined grey icon before it, so both must keep the
 * same icon name.
 */
export const rewards = {
  my__img: own,
  gengduo: disc('well', 32, solid('menu-dots', 'grey', 20)),

  // Territories.
  claimlndex: land(390, 150),
  'renling-bg': land(390, 150),
  claim: land(366, 96, 12),
  vip: entry('crown-star', 48),
  fenxiang: entry('user-plus-rounded', 48),
  yirenling: line('flag', 'red'),
  'renling/goods': line('bag-4', 'grey'),
  'renling/goods-chosen': solid('bag-4'),
  'renling/mine': line('flag', 'grey'),
  'renling/mine-chosen': solid('flag'),
  'yrl-icon': solid('verified-check', 'green', 20),

  // Squads.
  'zhandui/zhandui-majia': solid('t-shirt'),
  'zhandui/icon-majia': solid('t-shirt', 'off'),
  'zhandui/zongguan-icon': disc('cream', 40, solid('crown', 'gold', 20)),
  'zhandui/icon-jihuo': emblem('shield-up'),
  'zhandui/icon-zhaohui': emblem('user-hand-up'),
} satisfies Record<string, Picture>
