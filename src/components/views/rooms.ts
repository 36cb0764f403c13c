import { zhiboStateMap, type Code } from '@/App'
import { formatTime } from '@/common/utils/util'

/** The record of one live show in every list. */
export interface RoomCard {
  id: Code
  /** What the host tells of the show. */
  title: string
  image_url: string
  state: Code
  view_num: Code
  /** The planned start, in seconds. */
  begin_time: Code
  /** The host. */
  user_id?: Code
}

export const stateText = (state: Code | undefined) => zhiboStateMap[Number(state) as keyof typeof zhiboStateMap] ?? ''

/** Month, day and time: "03-07 09:05". */
export const startText = (seconds: Code) => formatTime(new Date(Number(seconds) * 1000), '-', ':', true).slice(0, 11)
