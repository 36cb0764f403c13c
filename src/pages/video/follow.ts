import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { confirm, showOk } from '@/common/utils/util'

/** Follows a creator, or no longer, which is asked about first. `done` then lets the screen follow. */
export function followCreator(follow_user_id: Code, isFollowing: boolean, done: () => void) {
  const send = (path: string, notice: string) =>
    P(`/openapi/dianbo/${path}`, { follow_user_id }, () => {
      done()
      void showOk(notice)
    })
  if (!isFollowing) return send('doFollow', '关注成功')
  return confirm('确认取消关注吗？', () => send('delFollow', '取关成功'))
}
