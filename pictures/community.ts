import { at, disc, drawing, line, type Picture } from './draw'

export const community = {
  'familyArticle/icon-addImg': drawing(
    80,
    80,
    `<rect width="80" height="80" rx="8" fill="var(--well)"/>${at(26, 26, line('camera-add', 'off', 28))}`,
  ),
  'familyArticle/icon-protocol-closeImg': disc('shade', 20, line('close', 'white', 14)),
} satisfies Record<string, Picture>
