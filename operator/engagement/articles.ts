/*
 * Builds a fixed list of articles from a few samples and serves it as a filtered list, as short
 * notices and as single articles. Comments and likes are left to the talk opened on the same desk,
 * whose figures are merged into the article's answer. The list is made once, when the module
 * loads, and the handlers only read it.
 */
import { pageOf, Refusal, type Area } from '../core'
import { hasEarned } from './points'
import { openTalk } from './talk'

const categories = ['公告', '茶事', '生活'].map((name, index) => ({ id: index + 1, name }))
const samples: [title: string, cate: number, cover: string][] = [
  ['端午假期发货安排：6 月 10 日起恢复发货，生鲜类商品顺延一天', 1, 'cover-fruit'],
  ['会员日满 199 元减 30 元', 1, 'cover-gift'],
  ['新版会员等级上线', 1, 'cover-care'],
  ['一杯好茶从水开始', 2, 'cover-tea'],
  ['厨房里最该换掉的三样东西', 3, 'cover-cooking'],
  ['睡前半小时，把手机放在客厅', 3, 'cover-reading'],
  ['茶农老周的一天：凌晨四点上山，中午前下锅，傍晚还要再走一遍茶园', 2, 'tea-large'],
]
/** The newest stand behind the home page's notices. */
export const articles = Array.from({ length: 31 }, (_, index) => {
  // Seven samples are repeated to fill 31 places. From the second round on, the title gets the
  // round's number, so index 7 repeats the first title with a 2. Ids fall by one and dates by two
  // days per step, which keeps the newest first.
  const [title, cate_id, cover] = samples[index % samples.length]!
  return {
    id: 31 - index,
    title: index < samples.length ? title : `${title}（${Math.floor(index / samples.length) + 1}）`,
    cate_id,
    category_name: categories[cate_id - 1]!.name,
    image_url: `/shop/${cover}.webp`,
    create_time: new Date(Date.UTC(2024, 5, 18) - index * 2 * 864e5).toISOString().slice(0, 10),
  }
})

export const articleArea: Area = (desk) => {
  const { get } = desk
  const talk = openTalk(desk, {
    path: '/openapi/article',
    id: 'article_id',
    texts: [
      '写得实在，收藏了。',
      '原来一直都做错了……',
      '请问哪里可以买到文中的这款？',
      '给爸妈也转了一份，他们说早该有人讲讲这些。',
    ],
    size: 10,
    // Gives 0, 9, 18 or 27 depending on the id: 27 for article 31, 0 for article 28.
    countOf: (id) => (id % 4) * 9,
  })

  get('/openapi/article/getList', ({ fields, page }) => ({
    cateList: categories,
    list: pageOf(
      articles.filter(({ cate_id }) => !Number(fields.cid) || String(cate_id) === fields.cid),
      page,
    ),
  }))
  get('/openapi/article/noticeList', () => ({ list: articles.slice(0, 3).map(({ id, title }) => ({ id, title })) }))
  get('/openapi/article/info', ({ fields, visitor }) => {
    const article = articles.find(({ id }) => String(id) === fields.artId)
    if (!article) throw new Refusal('文章已下架')
    const { id, title, create_time, image_url } = article
    return {
      title,
      create_time,
      video_url: id % 7 === 0 ? '/shop/lesson.webm?article' : '',
      activeNum_state: visitor && !hasEarned(visitor, 7, String(id)) ? 0 : 1,
      is_zan: talk.isLikedBy(visitor, id) ? 1 : 0,
      praise_count: String(((id * 17) % 90) + talk.likesOf(id)),
      commentList: { total_num: talk.commentPage(String(id), 1).total_num },
      content: `<p>${title}。</p><img src="${image_url}">
        <p>水的软硬，比水温更早决定一杯茶的味道。山泉和纯净水泡绿茶清甜，硬水会让汤色发暗，香气也闷在杯里。</p>
        <p>如果家里只有自来水，先烧开，开盖再滚两分钟，放到不烫手背的时候再冲。茶叶不必多，三克就够一个人慢慢喝一个上午。</p>
        <p>喝完的茶底别急着倒，晾干可以除味，也可以拌进花盆的土里。</p>`,
    }
  })
}
