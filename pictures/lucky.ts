import { entry, type Picture } from './draw'

export const lucky = {
  'lucky/angel': entry('gift', 112),
  'lucky/key': entry('key', 48),
} satisfies Record<string, Picture>
