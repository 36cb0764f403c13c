/*
 * Reads goods comments page by page and lets a member like one. The like is written into the
 * comment object that was passed in, so that has to be the one on display.
 */
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { useAction } from '../useAction'
import type { Refuse } from '../useStartUp'

export interface GoodsComment {
  id: Code
  headimgurl: string
  nickname: string
  create_time: string
  /** 1 to 5. */
  score: Code
  comment_content: string
  imgList?: string[]
  /** 1: this member likes it. */
  isSupport: Code
}

interface CommentPage {
  data?: GoodsComment[]
  total_num?: Code
}

/**
 * An answer without `commentlist` reaches `done` as an empty object, so `data` and `total_num` may
 * both be missing.
 */
export const getComments = (
  { goodsId, page, limit }: { goodsId: Code | undefined; page: number; limit: number },
  done: (comments: CommentPage) => void,
  fail?: Refuse,
) =>
  G<{ commentlist?: CommentPage }>(
    '/openapi/goods/moreComment',
    { type: 0, page, goodsId, limit },
    ({ result }) => done(result.commentlist ?? {}),
    fail,
  )

/** A like stays: nothing takes it back. */
export const useLikeComment = () =>
  useAction(
    (comment: GoodsComment) => {
      if (!loginByStep.check() || same(comment.isSupport, 1)) return undefined
      // The mark is set on success only; after a refusal the comment can still be liked.
      return P('/openapi/goods/likeComment', { commentId: comment.id }, () => (comment.isSupport = 1))
    },
    ({ id }) => id,
  )
