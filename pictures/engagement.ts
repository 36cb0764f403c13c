/*
 * Describes the pictures for auctions, courses, articles, comments and exercises as SVG parts,
 * keyed by the path of their PNG. Most entries are a single icon from the shared helpers; a few
 * are composed here, by writing a background and placing an icon on it with `at`. Nothing is
 * rendered on import beyond building these values: pictures/table.ts merges the table and
 * scripts/pictures.ts draws it.
 */
import { head, own, play } from './art'
import { at, drawing, empty, line, solid, type Picture } from './draw'

/**
 * A fading line, a diamond and a dot, 32 wide. Mirroring sends each x to 32 - x: the scale alone
 * would flip the drawing to negative x, outside the canvas, and the translate brings it back. The
 * dot at 30 thus lands at 2, and the diamond's tip at 27.5 lands at 4.5.
 */
const ornament = (isMirrored = false) =>
  drawing(
    32,
    12,
    `<g transform="${isMirrored ? 'translate(32) scale(-1 1)' : ''}" fill="var(--red)">
    <rect y="5.25" width="16" height="1.5" rx=".75" opacity=".4"/><path d="M23 1.5 27.5 6 23 10.5 18.5 6Z"/><circle cx="30" cy="6" r="1.5" opacity=".4"/></g>`,
  )

/**
 * Placed icons depend on the canvas size. In 'exercise/add-video' an icon of 28 on a canvas of 80
 * starts at (80 - 28) / 2 = 26 to be centred. In 'signin/signed' the check of 15 starts at 25, so
 * it ends at 40, flush with the lower right corner. Change a size and its offset must follow.
 */
export const engagement = {
  beijing: head('fire', 160),
  'signin/signed': drawing(
    40,
    40,
    `<circle cx="20" cy="20" r="19" fill="var(--red)" opacity=".1"/>${at(25, 25, solid('check-circle', 'red', 15))}`,
  ),

  'auction/bg': head('cup-star', 260),
  'auction/bg-aixin': head('hearts', 260),
  'auction/bg-invite-rank': head('users-group-rounded', 260),
  'auction/icon-left': ornament(),
  'auction/icon-right': ornament(true),
  'auction/icon-min': own,
  'auction/icon-leiji': line('money-bag', 'red', 20),

  // Courses and articles.
  hot1: line('fire'),
  hot2: line('clock-circle'),
  shouye2: line('home-smile'),
  bofang: play(56),
  'course/icon-play': solid('play-circle', 'red', 20),
  'course/icon-false': solid('pause-circle', 'red', 20),
  'course/icon-cate': line('widget', 'grey', 14),
  icon__xiaozan: line('like', 'grey', 14),
  icon__weizhan: line('like', 'grey'),
  icon__yizhan: solid('like'),
  icon__pinglun: line('chat-round-dots', 'grey'),
  'comment/write': line('pen', 'grey', 20),
  'course/mine': line('square-academic-cap', 'grey'),
  'course/locked': solid('play-circle', 'off', 20),
  'exercise/add-video': drawing(
    80,
    80,
    `<rect width="80" height="80" rx="8" fill="var(--well)"/>${at(26, 26, line('videocamera-add', 'off', 28))}`,
  ),
  'exercise/time': line('clock-circle', 'grey', 14),
  'exercise/mine': line('calendar', 'grey'),
  'states/course': empty('square-academic-cap'),
  'states/event': empty('calendar'),
  'states/article': empty('document-text'),
} satisfies Record<string, Picture>
