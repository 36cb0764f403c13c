/*
 * Adds further 'lucky/' pictures to those in pictures/groupbuy.ts, keyed by PNG path.
 */
import { entry, line, type Picture } from './draw'

/**
 * Merged after groupbuy, so a key repeated here would replace the picture there.
 */
export const lucky = {
  'lucky/angel': entry('gift', 112),
  'lucky/key': entry('key', 48),
  'lucky/ranking': entry('ranking', 24),
  'lucky/exchange': entry('round-transfer-horizontal', 24),
  'lucky/notice': line('danger-circle', 'grey', 20),
} satisfies Record<string, Picture>
