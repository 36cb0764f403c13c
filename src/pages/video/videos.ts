/*
 * Describes videos, their comments and their categories as the server sends them, and fits the
 * shared `useLike` to videos. It supplies the path for each way of liking and sends the video's
 * `id` as `video_id`.
 */
import type { Code } from '@/App'
import { useLike } from '@/components/members/useLike'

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

export const useLikeVideo = () =>
  useLike(
    (way) => `/openapi/dianbo/${way}LikeVideo`,
    ({ id }) => ({ video_id: id }),
  )
