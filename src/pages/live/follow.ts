import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { showOk } from '@/common/utils/util'

/** Follows a host, or no longer. `done` learns how it stands now. */
export const followHost = (anchor_id: Code, isFollowing: boolean, done: (isFollowing: boolean) => void) =>
  P(`/openapi/Zhibo/${isFollowing ? 'unfollow' : 'follow'}`, { anchor_id }, () => {
    done(!isFollowing)
    void showOk(isFollowing ? '已取消关注' : '关注成功')
  })
