import { ref } from 'vue'
import type { Code } from '@/App'
import type { ChatLine } from './chat'
import type { Room } from './useRoom'
import { useRoomGoods } from './useRoomGoods'

/** The panels over the picture. What stands in `tips` is each room's own. */
type RoomPanel = '' | 'goods' | 'search' | 'member' | 'mutes' | 'tips'

/** The room's goods and mutes, and which panel is open. */
export function useRoomTools(roomid: Code, room: Room) {
  const panel = ref<RoomPanel>('')
  /** The member whose words were tapped. */
  const chosenMember = ref<Code>()
  const goods = useRoomGoods(roomid, () => room.send('changeGoods'))

  return {
    roomid,
    panel,
    chosenMember,
    goods,
    openGoodsPop() {
      panel.value = 'goods'
      void goods.list.start()
    },
    openSetUserPop({ uid }: ChatLine) {
      chosenMember.value = uid
      panel.value = 'member'
    },
  }
}

export type RoomTools = ReturnType<typeof useRoomTools>
