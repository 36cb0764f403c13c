/*
 * Describes the pictures of the video screens, keyed by PNG path. White icons, bar icons and
 * status drawings come from the shared helpers.
 */
import { bar, empty, solid, type Picture } from './draw'

/**
 * A bare white icon in the default size. The helper of the same name in pictures/live.ts differs:
 * it puts its icon on a disc.
 */
const tool = (name: string) => solid(name, 'white')

/**
 * 'video/live' needs a size of its own, 20, and therefore calls `solid` rather than `tool`.
 */
export const video = {
  'video/discuss': tool('chat-round-dots'),
  'video/record': tool('videocamera-add'),
  'video/delete': tool('trash-bin-minimalistic'),
  'video/live': solid('videocamera-record', 'white', 20),
  'video/album': bar('gallery'),
  'video/sent': solid('check-circle', 'green', 56),
  'video/on-its-way': empty('upload'),
  'video/heart': solid('heart', 'white', 14),
  'video/news': solid('chat-round-dots', 'grey'),
  dianbo: solid('play-stream', 'red'),
} satisfies Record<string, Picture>
