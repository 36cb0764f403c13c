import { reactive } from 'vue'
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { useAction } from '@/components/actions/useAction'
import { subjects } from '@/components/members/comments/comments'

/** Likes of a course or an article, and the member's own, which can be taken back. `check` asks who may like. */
export function usePraise(
  subject: 'course' | 'article',
  subjectId: Code | undefined,
  check: () => boolean | Promise<boolean>,
) {
  const { path, id } = subjects[subject]
  const state = reactive({ count: 0, isMine: false })

  function take({ praise_count, is_zan }: { praise_count?: Code; is_zan?: Code | boolean }) {
    state.count = Number(praise_count) || 0
    state.isMine = Number(is_zan) > 0
  }
  const toggle = useAction(async () => {
    const { isMine } = state
    if (!isMine && !(await check())) return undefined
    return P(`${path}/${isMine ? 'delLikeVideo' : 'doLikeVideo'}`, { [id]: subjectId }, () => {
      state.isMine = !isMine
      state.count += isMine ? -1 : 1
    })
  })
  return { state, take, toggle }
}
export type Praise = ReturnType<typeof usePraise>
