import { computed, type Ref } from 'vue'
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import type { LiveRoom } from './records'

/** Follows a host, or no longer. `done` learns how it stands now. */
export const followHost = (anchor_id: Code, isFollowing: boolean, done: (isFollowing: boolean) => void) =>
  P(`/openapi/Zhibo/${isFollowing ? 'unfollow' : 'follow'}`, { anchor_id }, () => {
    done(!isFollowing)
    void showOk(isFollowing ? '已取消关注' : '关注成功')
  })

/** The button beside the host of a show. */
export function useFollow(show: Ref<LiveRoom | undefined>) {
  const isFollowing = computed(() => same(show.value?.follow_anchor, 1))
  const follow = useAction(() =>
    followHost(show.value!.anchor!.id, isFollowing.value, (now) => (show.value!.follow_anchor = now ? 1 : 0)),
  )
  return { isFollowing, follow }
}
