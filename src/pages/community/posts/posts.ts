import { reactive, ref } from 'vue'
import { globalData, type Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import { alert, same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'

export interface PostComment {
  id?: Code
  user_id: Code
  nickname: string
  /** Whom it answers. */
  toUser?: string
  comment_content: string
}

/** What the posts of families and of the material centre have in common. */
export interface Post {
  id: Code
  content: string
  imageurls?: string[]
  create_time: string
  is_zan: Code
  like_count: Code
  comment_count: Code
  commentList?: PostComment[]
  /** The next batch of comments; the first came with the post. */
  pingLunListPage?: number
  pingLunListNoMore?: boolean
}

const batch = 5
const base = { family: '/openapi/family', material: '/openapi/material' }
export type PostKind = keyof typeof base

/**
 * Likes and comments on posts. An answer belongs to its post and its text, whatever the member has turned to meanwhile.
 * `sent` says what follows a comment, where it isn't shown at once.
 */
export function usePosts(kind: PostKind, sent?: (msg: string) => unknown) {
  const path = base[kind]
  const like = useAction(
    (post: Post) => {
      if (!loginByStep.check()) return undefined
      const isLiked = same(post.is_zan, 1)
      return P(`${path}/${isLiked ? 'del' : 'do'}LikeTieba`, { tieba_id: post.id }, () => {
        post.like_count = (parseInt(String(post.like_count)) || 0) + (isLiked ? -1 : 1)
        post.is_zan = isLiked ? 0 : 1
      })
    },
    ({ id }) => id,
  )

  /** What is written about, and the comment that it answers. */
  const target = ref<{ post: Post; answered?: PostComment }>()
  const words = ref('')
  const isOwn = (comment: PostComment) => same(comment.user_id, globalData.user_id)
  function discuss(post: Post, answered?: PostComment) {
    if (!loginByStep.check() || (answered && isOwn(answered))) return
    target.value = { post, answered }
  }
  const close = () => (target.value = undefined)

  const send = useAction(() => {
    const { post, answered } = target.value!
    const text = words.value
    if (!text) return alert('评论内容不能为空', undefined, { title: '提示' })
    const comment = { tieba_id: post.id, comment: text, comment_id: answered?.id ?? '' }
    return P(`${path}/doComment`, comment, ({ msg }) => {
      if (words.value === text) words.value = ''
      if (sent) {
        if (target.value?.post === post) close()
        return sent(msg)
      }
      void showOk('评论成功')
      post.comment_count = (parseInt(String(post.comment_count)) || 0) + 1
      const comments = (post.commentList ??= [])
      if (!post.pingLunListNoMore && comments.length >= batch) return undefined // it comes with a later batch
      const { userInfo, user_id } = globalData
      comments.push({ user_id, nickname: userInfo?.nickName ?? '', toUser: answered?.nickname, comment_content: text })
      post.pingLunListNoMore = true
      return undefined
    })
  })

  const getMore = useAction(
    (post: Post) => {
      const page = (post.pingLunListPage ??= 2)
      return G<{ commentList?: PostComment[] }>(`${path}/moreComment`, { tieba_id: post.id, page }, ({ result }) => {
        const more = result.commentList ?? []
        post.commentList = (post.commentList ?? []).concat(more)
        post.pingLunListNoMore = more.length < batch
        post.pingLunListPage = page + 1
      })
    },
    ({ id }) => id,
  )
  return reactive({ like, target, words, discuss, close, send, getMore })
}
export type Posts = ReturnType<typeof usePosts>
