/*
 * Fetches pages of comments on goods, courses, articles or events and sends likes for them. Both
 * functions read the address and the field names from one row of `subjects`, so what differs
 * between subjects lives mostly in that table. A like that succeeds is written onto the comment
 * record that was passed in, and that mark then stops a second one.
 */
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import type { Refuse } from '@/components/screen/useStartUp'

export interface CommentRecord {
  id: Code
  headimgurl: string
  nickname: string
  create_time: string
  /** 1 to 5. */
  score?: Code
  comment_content: string
  imgList?: string[]
  /** 1: this member likes it. Comments on events can't be liked. */
  isSupport?: Code
}

export interface CommentPage {
  data?: CommentRecord[]
  total_num?: Code
}

/** What members comment on: where it is kept, and what its id is called there. */
export const subjects = {
  goods: { path: '/openapi/goods', id: 'goodsId', like: 'likeComment', commentId: 'commentId' },
  course: { path: '/openapi/video', id: 'video_id', like: 'doLikeComment', commentId: 'comment_id' },
  article: { path: '/openapi/article', id: 'article_id', like: 'doLikeComment', commentId: 'comment_id' },
  event: { path: '/openapi/activityRecord', id: 'activity_id' },
} as const
export type Subject = keyof typeof subjects

export function getComments(
  subject: Subject,
  { id, page, limit }: { id: Code | undefined; page: number; limit?: number },
  done: (comments: CommentPage) => void,
  fail?: Refuse,
) {
  const { path, id: name } = subjects[subject]
  // Course 7 at page 2 sends `{ page: 2, video_id: 7 }`; `limit` goes out for goods only. With
  // neither spelling of the list in the answer, `done` gets `{}`, so callers must allow for
  // missing `data`.
  return G<{ commentlist?: CommentPage; commentList?: CommentPage }>(
    `${path}/moreComment`,
    { page, [name]: id, ...(subject === 'goods' && { type: 0, limit }) },
    ({ result }) => done(result.commentList ?? result.commentlist ?? {}),
    fail,
  )
}

/** A like stays: nothing takes it back. */
export function useLikeComment(subject: Exclude<Subject, 'event'>) {
  const { path, like, commentId } = subjects[subject]
  return useAction(
    (comment: CommentRecord) => {
      // Nothing is sent without a login or for a comment already liked.
      if (!loginByStep.check() || same(comment.isSupport, 1)) return undefined
      return P(`${path}/${like}`, { [commentId]: comment.id }, () => (comment.isSupport = 1))
    },
    ({ id }) => id,
  )
}
