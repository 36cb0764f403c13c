/*
 * Makes up the comments on goods afresh for each request, from the goods id and the position in
 * the list. Nothing but the likes is stored, so ids and texts have to come out the same each time
 * for a like to find its comment again.
 */
import { pageOf, type Area } from '../core'

const writers = ['山里的阿禾', '小满', '西湖边的周周', '老陈', '糯米团子', '林间一叶', '阿楠', '新来的小周']
/**
 * The order matters: picturesOf adds photos to the texts at positions 1 and 3.
 */
const texts = [
  '拿在手里很有分量，和图片上一样，细节也讲究。给爸妈又下了一单。',
  '包装很扎实，一点没磕碰，客服提醒我避光存放，细心。',
  '第二次回购了，和上次一样稳定。',
  '送长辈的，他很喜欢，说比以前买的都好。就是发货等了两天，其他都满意。',
  '分量足，价格也合适，活动的时候囤了几件。',
  '还没用完，先给个好评，用完再来追评。',
  '颜色和图片一致，细节处理得不错。',
]
/** Some members add photos of what has arrived. */
const picturesOf = (goods: string, text: number) =>
  text === 1 ? [goods, '/shop/cover-gift.webp'] : text === 3 ? [goods] : []

/** What members say of the goods; the tea of the shop window has the most. */
export const comments: Area = ({ get, post }, shop) => {
  const liked = new Set<string>()
  // Goods 104 divides by 4 and has none; 105 has 105 % 45 = 15. An id that is no number gives NaN
  // and so none.
  const countOf = (goodsId: number) => (goodsId === 101 ? 326 : goodsId % 4 ? goodsId % 45 : 0)

  get('/openapi/goods/moreComment', ({ fields, page, visitor }) => {
    const goodsId = Number(fields.goodsId)
    const picture = shop.goods.find(({ id }) => id === goodsId)?.picture ?? ''
    const rows = Array.from({ length: countOf(goodsId) }, (_, index) => {
      // The third comment on goods 101 is 101002. Ids of neighbouring goods stay apart while a
      // list has at most 1000 rows; the longest here has 326.
      const id = goodsId * 1000 + index
      return {
        id,
        headimgurl: `/shop/member-${1 + (index % 8)}.webp`,
        nickname: writers[index % writers.length],
        create_time: new Date(Date.UTC(2024, 4, 28) - index * 7e7).toISOString().slice(0, 10),
        score: index % 6 === 4 ? 3 : 5,
        comment_content: texts[index % texts.length],
        imgList: picturesOf(picture, index % texts.length),
        isSupport: liked.has(`${visitor?.id} ${id}`) ? 1 : 0,
        comment_praise_num: String(index % 9),
      }
    })
    return { commentlist: { data: pageOf(rows, page, Number(fields.limit) || 10), total_num: rows.length } }
  })

  post('/openapi/goods/likeComment', ({ fields, member }) => {
    liked.add(`${member.id} ${fields.commentId}`)
  })
}
