import type { LiveRoomFrame } from '@/common/utils/ws'

/** What a line of the chat tells; any other type is what someone has said. */
export const lineTypes = { left: 1, entered: 2, notice: 100 }

export interface ChatLine extends Pick<LiveRoomFrame, 'uid' | 'nickname' | 'headimg' | 'msg' | 'type'> {
  id: number
  isZhubo?: boolean
}

export interface Bubble {
  id: number
  /** Number of its picture. */
  type: number
  /** How far it swings to the side, and how high it rises until it is all there. */
  x: number
  y: number
}

export interface Tip extends Pick<LiveRoomFrame, 'nickname' | 'headimg' | 'amount'> {
  id: number
}
