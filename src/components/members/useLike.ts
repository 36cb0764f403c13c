import type { Code } from '@/App'
import { P, type Fields } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import { useAction } from '@/components/actions/useAction'

export interface Liked {
  id?: Code
  praise_count?: Code
  /** 1: this member likes it. Comments have a name of their own for it. */
  is_zan?: Code | boolean
  isSupport?: Code | boolean
}
interface LikeOptions {
  mark?: 'is_zan' | 'isSupport'
  /** Asks who may like. */
  check?: () => boolean | Promise<boolean>
}

/** Likes something, or takes the like back. The answer belongs to what was tapped, whatever is in view by then. */
export const useLike = (
  path: (way: 'do' | 'del') => string,
  fields: (row: Liked) => Fields,
  { mark = 'is_zan', check = loginByStep.check }: LikeOptions = {},
) =>
  useAction(
    async (row: Liked) => {
      const isLiked = Number(row[mark]) > 0
      if (!isLiked && !(await check())) return undefined
      return P(path(isLiked ? 'del' : 'do'), fields(row), () => {
        row.praise_count = (Number(row.praise_count) || 0) + (isLiked ? -1 : 1)
        row[mark] = isLiked ? 0 : 1
      })
    },
    ({ id }) => id,
  )
