/*
 * Makes comments and appends them to whatever is Discussed, so family posts and materials share
 * one way of commenting.
 */
import { Refusal } from '../core'
import { timeText } from '../book'
import { newId, type Member } from '../shop'

/** What members like and talk about. */
export interface Discussed {
  id: number
  likedBy: Set<Member>
  comments: ReturnType<typeof toComment>[]
}

export const toComment = (by: Member, comment_content: string, toUser = '') => ({
  ...{ id: newId(), user_id: by.id, nickname: by.nickname, headimgurl: by.headimgurl },
  ...{ comment_content, toUser, create_time: timeText() },
})

/** A comment, or the answer to one. */
export function commentOn({ comments }: Discussed, by: Member, fields: Record<string, string>) {
  if (!fields.comment) throw new Refusal('评论内容不能为空')
  // Without a match, such as no comment_id, answered is undefined and toComment falls back to its
  // default for toUser.
  const answered = comments.find(({ id }) => String(id) === fields.comment_id)
  comments.push(toComment(by, fields.comment, answered?.nickname))
}
