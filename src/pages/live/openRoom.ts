import { globalData } from '@/App'
import { address, jump, loginByStep } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { openPlayer, type RoomCard } from '@/components/views/rooms'

const toWatch = [101, 108]

/** Where a tap on a show leads. The lobby alone opens the member's own shows as their host. */
export function openRoom({ id, state, user_id }: RoomCard, { asHost = false } = {}) {
  if (!loginByStep.check()) return undefined
  if (!toWatch.some((code) => same(code, state))) return jump(address('pages/zhiboInfo/zhiboInfo', { id }))
  const isOwn = asHost && same(user_id, globalData.user_id)
  return isOwn ? jump(address('pages/zhiboLivePusher/zhiboLivePusher', { id })) : openPlayer({ id })
}
