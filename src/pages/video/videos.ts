import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'

export interface ShortVideo {
  id: Code
  video_url: string
  title: string
  /** The creator. */
  user_id: Code
  headimgurl: string
  is_zan: Code
  praise_count: Code
  comment_num: Code
  has_goods: Code
}

export interface VideoComment {
  id: Code
  headimgurl: string
  nickname: string
  comment_content: string
  create_time: string
  /** 1: this member likes it. */
  isSupport: Code
  praise_count: Code
}

export interface VideoCategory {
  id: Code
  cate_name: string
}

type Liked = { id: Code; praise_count: Code }

/** Likes something, or takes the like back; the answer belongs to what was tapped, whatever is in view by then. */
const useLike = <Row extends Liked, Mark extends keyof Row>(thing: 'Video' | 'Comment', mark: Mark) =>
  useAction((row: Row) => {
    if (!loginByStep.check()) return undefined
    const isLiked = same(row[mark] as Code, 1)
    const path = `/openapi/dianbo/${isLiked ? 'del' : 'do'}Like${thing}`
    return P(path, { [`${thing.toLowerCase()}_id`]: row.id }, () => {
      row.praise_count = Number(row.praise_count) + (isLiked ? -1 : 1)
      row[mark] = (isLiked ? 0 : 1) as Row[Mark]
    })
  })

export const useLikeVideo = () => useLike<ShortVideo, 'is_zan'>('Video', 'is_zan')
export const useLikeVideoComment = () => useLike<VideoComment, 'isSupport'>('Comment', 'isSupport')
