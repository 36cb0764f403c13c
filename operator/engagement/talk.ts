/*
 * Keeps comments and likes in memory for one kind of thing, under a path, id name and texts that
 * the caller chooses. The first look at a thing's comments invents them, and from then on the same
 * array is paged, extended by members and returned. Likes of comments and of the things themselves
 * share one set of strings. Beside the handlers, the caller gets functions to put comments and
 * likes into its own answers.
 */
import { timeText } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { newId, type Member } from '../shop'
import { strangers } from '../strangers'

interface Comment {
  id: number
  headimgurl: string
  nickname: string
  create_time: string
  score: number
  comment_content: string
  imgList: string[]
}

/** Name and face of somebody beside the shop's members. */
export const faceOf = (index: number) => {
  // Wraps around the list, so an index past its end still finds somebody.
  const { headimgurl, nickname } = strangers[index % strangers.length]!
  return { headimgurl, nickname }
}

interface Settings {
  path: string
  /** What the id is called there. */
  id: string
  texts: string[]
  size: number
  /**
   * How many comments are invented when a thing is first asked for.
   */
  countOf(id: number): number
}

/** Comments on one kind of thing, and who likes these and that. */
export function openTalk({ get, post }: Desk, { path, id: name, texts, size, countOf }: Settings) {
  const comments = new Map<string, Comment[]>()
  const likes = new Set<string>()
  // Without a visitor the key begins with "undefined", which matches no member's like.
  const isLiked = (member: Member | undefined, what: string) => likes.has(`${member?.id} ${what}`)

  const commentsOn = (id = '') => {
    const known = comments.get(id)
    if (known) return known
    const rows = Array.from({ length: countOf(Number(id)) }, (_, index) => ({
      id: newId(),
      ...faceOf(index * 3 + Number(id)),
      create_time: timeText(-600 - index * 1890).slice(0, 16),
      score: index % 5 === 3 ? 3 : 5,
      comment_content: texts[index % texts.length]!,
      imgList: index % 6 === 1 ? ['/shop/cover-tea.webp', '/shop/cover-gift.webp'] : [],
    }))
    // Kept because each row has a new id: inventing them again would detach the likes given to the
    // old ids.
    comments.set(id, rows)
    return rows
  }
  const commentPage = (id: string | undefined, page: number, visitor?: Member) => {
    const rows = commentsOn(id)
    // Each row is copied to add the visitor's own isSupport; the stored rows are shared by all
    // visitors.
    return {
      data: pageOf(rows, page, size).map((row) => ({
        ...row,
        isSupport: isLiked(visitor, `comment ${row.id}`) ? 1 : 0,
      })),
      total_num: rows.length,
    }
  }

  get(`${path}/moreComment`, ({ fields, page, visitor }) => ({
    commentList: commentPage(fields[name], page, visitor),
  }))
  post(`${path}/doComment`, ({ fields, member }) => {
    if (!fields.comment?.trim()) throw new Refusal('请填写评价内容')
    // Going through commentsOn invents the earlier comments first, so a new one joins them at the
    // top.
    commentsOn(fields[name]).unshift({
      id: newId(),
      headimgurl: member.headimgurl,
      nickname: member.nickname,
      create_time: timeText().slice(0, 16),
      score: 5,
      comment_content: fields.comment,
      imgList: [],
    })
  })
  // The word "comment" in the key keeps a like of comment 12 apart from a like of thing 12. A
  // repeated like changes nothing in a set.
  post(`${path}/doLikeComment`, ({ fields, member }) => void likes.add(`${member.id} comment ${fields.comment_id}`))
  post(`${path}/doLikeVideo`, ({ fields, member }) => void likes.add(`${member.id} ${fields[name]}`))
  post(`${path}/delLikeVideo`, ({ fields, member }) => void likes.delete(`${member.id} ${fields[name]}`))

  return {
    commentPage,
    isLikedBy: (member: Member | undefined, id: number) => isLiked(member, String(id)),
    // The space before the id keeps thing 112 out of the count for 12, and the second test leaves
    // out likes of comment 12.
    likesOf: (id: number) => [...likes].filter((like) => like.endsWith(` ${id}`) && !like.includes('comment')).length,
  }
}
