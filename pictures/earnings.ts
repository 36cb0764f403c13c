import { packet } from './art'
import type { Picture } from './draw'

export const earnings = {
  xiaohongbao1: packet(24),
  xiaohongbao2: packet(24),
  xiaohongbao4: packet(24, true),
  'icon-serve-redPacket': packet(20),
} satisfies Record<string, Picture>
