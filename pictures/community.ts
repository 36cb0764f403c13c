/*
 * Names the small pictures for posts and articles, built from line and solid icons.
 */
import { at, disc, drawing, line, solid, type Picture } from './draw'

/**
 * The tile for adding an image is centred by hand, 26 + 28 + 26 = 80, while `disc` centres the
 * closing cross itself.
 */
export const community = {
  'post/discuss': line('chat-round-dots', 'grey', 20),
  'post/share': line('share', 'grey', 20),
  'post/locked': solid('lock', 'red', 16),
  'post/save': line('download-minimalistic', 'grey', 20),
  'post/write': line('pen-new-square', 'red'),
  'post/found': line('add-circle', 'red'),
  'familyArticle/icon-addImg': drawing(
    80,
    80,
    `<rect width="80" height="80" rx="8" fill="var(--well)"/>${at(26, 26, line('camera-add', 'off', 28))}`,
  ),
  'familyArticle/icon-protocol-closeImg': disc('shade', 20, line('close', 'white', 14)),
} satisfies Record<string, Picture>
