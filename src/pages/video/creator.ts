import type { Code } from '@/App'
import { confirm, showOk } from '@/common/utils/util'
import type { Safe } from '@/components/actions/useSafeAction'

export interface Creator {
  headimgurl: string
  nickname: string
  intro: string
  zan_num: Code
  follow_num: Code
  fans_num: Code
  video_num: Code
  like_num: Code
}

/** Of a creator's page. */
export const views = { own: 0, liked: 1, live: 2 }

/** Follows a creator, or no longer, which is asked about first. `done` then lets the screen follow. */
export function followCreator({ P }: Safe, follow_user_id: Code, isFollowing: boolean, done: () => void) {
  const send = (path: string, notice: string) =>
    P(`/openapi/dianbo/${path}`, { follow_user_id }, () => {
      done()
      void showOk(notice)
    })
  if (!isFollowing) return send('doFollow', '关注成功')
  return confirm('确认取消关注吗？', () => send('delFollow', '取关成功'))
}
