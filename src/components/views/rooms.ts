import { zhiboStateMap, type Code } from '@/App'
import { address, jump } from '@/common/utils/common'
import { formatTime, same } from '@/common/utils/util'
import { layers, navigateBack, top } from '@/kit/stack'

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

/** Opens a show to watch. One that is open below is gone back to: its server admits a member once. */
export function openPlayer(query: { id?: Code; isDianboZhuboye?: number }) {
  const player = 'pages/zhiboPlayer/zhiboPlayer'
  const open = layers.find((layer) => layer.route === player && same(layer.query.id, query.id))
  return open ? navigateBack(top.value!.place - open.place) : jump(address(player, query))
}
