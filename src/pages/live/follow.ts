import { computed, type Ref } from 'vue'
import type { Code } from '@/App'
import { same, showOk } from '@/common/utils/util'
import { useSafeAction, type Safe } from '@/components/actions/useSafeAction'
import type { LiveRoom } from './records'

/** Follows a host, or no longer. `done` learns how it stands now. */
export const followHost = ({ P }: Safe, anchor_id: Code, isFollowing: boolean, done: (isFollowing: boolean) => void) =>
  P(`/openapi/Zhibo/${isFollowing ? 'unfollow' : 'follow'}`, { anchor_id }, () => {
    done(!isFollowing)
    void showOk(isFollowing ? '已取消关注' : '关注成功')
  })

/** The button beside the host of a show. `renew` asks for its record. */
export function useFollow(show: Ref<LiveRoom | undefined>, renew: (known: () => void) => unknown) {
  const isFollowing = computed(() => same(show.value?.follow_anchor, 1))
  const follow = useSafeAction(
    (safe) =>
      followHost(safe, show.value!.anchor!.id, isFollowing.value, (now) => (show.value!.follow_anchor = now ? 1 : 0)),
    { renew },
  )
  return { isFollowing, follow }
}
