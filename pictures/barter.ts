/*
 * Maps picture names to drawings for shop pages and the buttons of a text editor. They are drawn
 * while the module loads, and `getIcon` throws for a name its set doesn't have, so one misspelt
 * icon stops the whole module and not just its own picture.
 */
import { head } from './art'
import { at, drawing, entry, icon, line, solid, words, type Picture } from './draw'

/**
 * Goes to `icon` directly, because `line` and `solid` append the endings of Solar's families. The
 * prefix sends `getIcon` to the other set, where names are used as written: 'h-1' is looked up as
 * 'ri:h-1'.
 */
const tool = (name: string) => icon(`ri:${name}`, 'ink', 20)

/**
 * `satisfies` checks each value as a `Picture` and still keeps the exact keys in the type. Places
 * in composed pictures are worked out by hand: in yiwu/img-yizhu an icon of 56 at y 8 leaves 8
 * below it in a height of 72. In yiwu/sfz the card comes after the person, so it is painted on top
 * where the two overlap.
 */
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

  'editor/undo': tool('arrow-go-back-line'),
  'editor/redo': tool('arrow-go-forward-line'),
  'editor/heading': tool('h-1'),
  'editor/font': tool('font-family'),
  'editor/size': tool('font-size'),
  'editor/color': tool('font-color'),
  'editor/highlight': tool('mark-pen-line'),
  'editor/plain': tool('format-clear'),
  'editor/bold': tool('bold'),
  'editor/italic': tool('italic'),
  'editor/underline': tool('underline'),
  'editor/strike': tool('strikethrough'),
  'editor/subscript': tool('subscript'),
  'editor/superscript': tool('superscript'),
  'editor/letter-spacing': tool('text-spacing'),
  'editor/line-height': tool('line-height'),
  'editor/left': tool('align-left'),
  'editor/center': tool('align-center'),
  'editor/right': tool('align-right'),
  'editor/justify': tool('align-justify'),
  'editor/outdent': tool('indent-decrease'),
  'editor/indent': tool('indent-increase'),
  'editor/space-above': tool('insert-row-top'),
  'editor/space-below': tool('insert-row-bottom'),
  'editor/bullets': tool('list-unordered'),
  'editor/numbers': tool('list-ordered'),
  'editor/boxes': tool('list-check-3'),
  'editor/picture': tool('image-line'),
  'editor/divider': tool('separator'),
  'editor/date': tool('calendar-line'),
  'editor/right-to-left': tool('text-direction-r'),
  'editor/clear': tool('delete-bin-line'),
} satisfies Record<string, Picture>
