import { reactive, ref } from 'vue'
import { globalData, type Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { loginByStep } from '@/common/utils/common'
import { alert, same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { useSafeAction } from '@/components/actions/useSafeAction'
import { followUp } from '@/kit/errand'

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
export interface FamilyPost extends Post {
  user_id: Code
  nickname: string
  headimgurl: string
  title: string
  /** 1: a film. */
  type: Code
  video_url?: string
  price: Code
  can_read: Code
  is_top: Code
}

const batch = 5
const base = { family: '/openapi/family', material: '/openapi/material' }
export type PostKind = keyof typeof base

/** What the page shows, and how it asks for it again. */
interface ShownPosts {
  rows: Post[]
  renew: (ok?: () => void) => unknown
}
const countOf = (count: Code) => parseInt(String(count)) || 0

/**
 * Likes and comments on posts. An answer belongs to its post and its text, whatever the member has turned to meanwhile.
 * `sent` says what follows a comment, where it isn't shown at once.
 */
export function usePosts(kind: PostKind, page: ShownPosts, sent?: (msg: string) => unknown) {
  const path = base[kind]
  /** A reload puts a new record in the place of the one that was tapped. */
  const find = (post: Post) => page.rows.find(({ id }) => same(id, post.id)) ?? post

  const like = useAction(
    (post: Post) => {
      if (!loginByStep.check()) return undefined
      const isLiked = same(post.is_zan, 1)
      return P(`${path}/${isLiked ? 'del' : 'do'}LikeTieba`, { tieba_id: post.id }, () => {
        const shown = find(post)
        if (same(shown.is_zan, 1) !== isLiked) return
        shown.like_count = countOf(shown.like_count) + (isLiked ? -1 : 1)
        shown.is_zan = isLiked ? 0 : 1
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

  const getBatch = ({ id: tieba_id }: Post, page: number, take: (comments: PostComment[]) => void) =>
    G<{ commentList?: PostComment[] }>(`${path}/moreComment`, { tieba_id, page }, ({ result }) =>
      take(result.commentList ?? []),
    )
  function add(post: Post, comment_content: string, toUser?: string) {
    post.comment_count = countOf(post.comment_count) + 1
    const comments = (post.commentList ??= [])
    if (!post.pingLunListNoMore && comments.length >= batch) return // it comes with a later batch
    const { userInfo, user_id } = globalData
    comments.push({ user_id, nickname: userInfo?.nickName ?? '', toUser, comment_content })
    post.pingLunListNoMore = true
  }
  /** A comment whose answer got lost, and how many stood there before. */
  interface Unheard {
    post: Post
    text: string
    before: number
  }
  const unheard = new Map<Code, Unheard>()
  const forget = (text: string) => words.value === text && (words.value = '')
  /** The newest comments come last: of many, in the last batch. */
  function lookFor({ post, text, before }: Unheard, known: (id: Code) => void) {
    const { comment_count, commentList = [] } = find(post)
    const count = countOf(comment_count)
    function read(last: PostComment[]) {
      known(post.id)
      unheard.delete(post.id)
      const added = last.slice(Math.max(0, last.length + before - count))
      if (!added.some((one) => isOwn(one) && one.comment_content === text)) return
      forget(text)
      void showOk('评论成功')
    }
    return count > batch ? getBatch(post, Math.ceil(count / batch), read) : read(commentList)
  }

  const send = useSafeAction(
    (safe) => {
      const { post, answered } = target.value!
      const text = words.value
      if (!text) return alert('评论内容不能为空', undefined, { title: '提示' })
      const shown = find(post)
      const before = countOf(shown.comment_count)
      const comment = { tieba_id: post.id, comment: text, comment_id: answered?.id }
      return safe.P(
        `${path}/doComment`,
        comment,
        ({ msg }) => {
          unheard.delete(post.id) // an earlier try, without a network
          forget(text)
          if (sent) {
            if (target.value?.post === post) close()
            return sent(msg)
          }
          if (find(post) === shown) add(shown, text, answered?.nickname)
          else void page.renew() // a list that came meanwhile may hold the comment already
          return showOk('评论成功')
        },
        ({ code }) => code === undefined && unheard.set(post.id, { post, text, before }),
      )
    },
    {
      renew(known) {
        let isNew = false
        const renewal = page.renew(() => (isNew = true))
        return followUp(renewal, () => isNew && Promise.all(Array.from(unheard.values(), (one) => lookFor(one, known))))
      },
      keyOf: () => target.value?.post.id,
    },
  )

  const getMore = useAction(
    (post: Post) => {
      const page = (post.pingLunListPage ??= 2)
      return getBatch(post, page, (more) => {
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
