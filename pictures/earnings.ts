/*
 * Describes a group of small pictures, mainly packets, icons and a tilted stamp, each keyed by the
 * path of the PNG it becomes: 'fenhong/time' is written as fenhong/time.png. The table is plain
 * data that pictures/table.ts merges with its siblings.
 */
import { packet } from './art'
import { drawing, entry, line, solid, type Picture } from './draw'

/** Lies over what has run its time. */
const ended = drawing(
  56,
  56,
  `<g transform="rotate(-18 28 28)" stroke="var(--off)" fill="none"><circle cx="28" cy="28" r="26" stroke-width="1.5"/>
  <circle cx="28" cy="28" r="22.5"/></g>
  <text x="28" y="33" transform="rotate(-18 28 28)" text-anchor="middle" font-family="Noto Sans CJK SC" font-weight="600"
  font-size="13" fill="var(--off)">已结束</text>`,
)

/**
 * `ended` is a 56-unit stamp whose rings and word turn by the same -18 degrees about the centre,
 * 28 28; change one angle and the word no longer sits straight within the rings.
 */
export const earnings = {
  xiaohongbao1: packet(24),
  xiaohongbao2: packet(24),
  xiaohongbao4: packet(24, true),
  'icon-serve-redPacket': packet(20),
  'hongbao/waiting': solid('hourglass-line', 'champagne', 40),
  'fenhong/ended': ended,
  'fenhong/programme': entry('pie-chart-2'),
  'fenhong/place': line('map-point', 'grey', 16),
  'fenhong/time': line('clock-circle', 'grey', 16),
} satisfies Record<string, Picture>
