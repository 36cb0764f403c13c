import type { Code } from '@/App'
import { same } from '@/common/utils/util'
import type { PictureName } from '../../../../pictures/table'

interface Mark {
  text: string
  icon: PictureName
  /** A tap shows the packet. */
  canShow?: true
}

/** How a packet stands: `state` tells whether it is settled (1) or cancelled (2), `get_state` whether it was claimed. */
export function getMark({ state, get_state }: { state: Code; get_state: Code }): Mark | undefined {
  if (same(state, 0)) return { text: '待结算', icon: 'xiaohongbao2', canShow: true }
  if (same(state, 2)) return { text: '已取消', icon: 'xiaohongbao4' }
  if (!same(state, 1)) return undefined
  return same(get_state, 0)
    ? { text: '待领取', icon: 'xiaohongbao1', canShow: true }
    : { text: '已领取', icon: 'xiaohongbao4' }
}
