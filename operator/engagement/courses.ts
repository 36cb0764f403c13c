/*
 * Builds one list of courses from themes and chapters, and serves it by category, by purchase and
 * as single courses. Whether a member owns a course is not stored: it is read from the shop's
 * orders by way of the goods that the course belongs to. Likes and comments come from the talk
 * opened beside the routes, and likes are added to a base number in the course. The course objects
 * are shared by all requests, so a change to one is seen everywhere.
 */
import { pageOf, Refusal, type Area } from '../core'
import type { Member, Shop } from '../shop'
import { openTalk } from './talk'

/** The goods are those whose buyers may watch everything. */
type Theme = [cate_name: string, goods_id: number, cover: string, title: string, intro: string]
/**
 * Several themes may name the same goods, as 129 does twice; buying these opens the courses of
 * both.
 */
const themes: Theme[] = [
  ['茶事', 129, 'cover-tea', '三分钟学会盖碗泡茶', '水温、投茶量和出汤时间，一次讲清楚，跟着做就不会苦。'],
  ['厨房', 105, 'rice', '电饭煲焖饭不夹生的水米比', '新米陈米各加多少水，泡不泡，焖多久，照着量杯来。'],
  ['护肤', 133, 'cover-care', '换季护肤的四个步骤', '清洁、补水、修护、防晒，每一步用多少、等多久。'],
  ['手作', 141, 'cover-bath', '旧毛巾别扔，裁三刀就是收纳篮', '不用缝纫机，一把剪刀一根针，两个晚上就能做好。'],
  [
    '茶事',
    104,
    'video-tea',
    '春茶怎么选：从干茶、汤色到叶底，一次讲清楚好坏',
    '看芽头、闻干香、试水，店里的茶师教您三步辨好坏。',
  ],
  ['厨房', 157, 'cover-cooking', '铸铁锅第一次开锅怎么养', '开锅、热锅、收锅，三件事做对，十年不粘。'],
  ['护肤', 137, 'serum', '精华液用对了才有用', '先后次序、用量和搭配，敏感肌也有自己的办法。'],
  ['手作', 166, 'cover-gift', '三分钟系好一个礼盒蝴蝶结', '包装纸、丝带和卡片，三种包法送长辈、朋友和孩子。'],
  ['茶事', 102, 'tea-oolong', '乌龙茶怎样泡出七泡余香', '温杯、醒茶和出汤的节奏，一只盖碗就够。'],
  ['厨房', 149, 'honey', '蜂蜜结晶是坏了吗？', '怎样存、怎样化开、怎样分辨真假，养蜂人自己来说。'],
  ['护肤', 121, 'shampoo', '氨基酸洗发水适合谁', '洗头的水温、手法和次数，油头和干头各有一套。'],
  ['手作', 161, 'cover-reading', '给自己布置一个读书角', '灯光、坐垫和书架的高度，三平方米也放得下。'],
  ['茶事', 129, 'teapot', '青瓷茶具的日常养护', '开壶、清洗和收纳，用得越久越润。'],
  ['厨房', 113, 'cover-fruit', '鲜果上桌前怎么洗最干净', '哪些泡，哪些搓，哪些吃之前才洗。'],
  ['护肤', 134, 'face-mask', '面膜敷多久才够', '片状、泥状和睡眠面膜，各有各的时间。'],
  ['手作', 126, 'cover-breakfast', '十分钟的工作日早餐摆盘', '不花哨，孩子愿意坐下来吃完。'],
]
/**
 * One ending for each round through the 16 themes, which makes 64 courses. A longer list of
 * courses needs more endings here, or titles would end in undefined.
 */
const series = ['', '（进阶篇）', '（实操篇）', '（答疑篇）']

const chapters: Record<string, string[]> = {
  茶事: [
    '认识六大茶类与挑茶要点',
    '水温、投茶量和出汤时间',
    '绿茶：玻璃杯与盖碗两种泡法',
    '乌龙茶：怎样泡出七泡余香，冲泡节奏与闻香品饮',
    '家里怎么存茶，开封后能放多久',
  ],
  厨房: [
    '先认识手边的材料',
    '量和比例：记住三个数就够',
    '火候：什么时候开，什么时候关',
    '常见的四种失败，各是哪一步出的错',
  ],
  护肤: [
    '先看清自己的肤质',
    '早晚各做什么',
    '用量和手法',
    '换季时怎样慢慢过渡，哪些产品不要同一天开始用',
    '出门在外的简化版',
  ],
  手作: ['备好工具和材料', '裁剪与定型', '收边和装饰'],
}
/**
 * Ids follow the order of the keys in chapters. The category added at the end has no theme, so its
 * list is empty.
 */
const categories = [...Object.keys(chapters), '亲子'].map((cate_name, index) => ({ id: index + 1, cate_name }))

/** The one set of courses: the discover tab, the goods pages and paid orders know the same. */
export const courses = Array.from({ length: 64 }, (_, index) => {
  const [cate_name, goods_id, cover, title, intro] = themes[index % themes.length]!
  // Ids fall from 700 to 637. A chapter's id is the course's id times ten plus its position, so
  // 700 has 7000, 7001 and so on; this stays unique with up to ten chapters.
  const id = 700 - index
  return {
    id,
    cate_name,
    cate_id: categories.find((category) => category.cate_name === cate_name)!.id,
    goods_id,
    title: title + series[Math.floor(index / themes.length)]!,
    intro,
    image_url: index === 22 ? '/shop/missing.webp' : `/shop/${cover}.webp`,
    praise_count: (499 + index * 137) % 500,
    learn_num: 12680 - index * 173,
    /** Which chapters can be watched without buying; in some courses none, in others not the first. */
    free: [[0, 1], [0], [1], []][index < 4 ? 0 : index % 4]!,
    chapters: chapters[cate_name]!.map((title, at) => ({
      id: id * 10 + at,
      title: `第 ${at + 1} 课 ${title}`,
      video_url: `/shop/lesson.webm?chapter=${id * 10 + at}`,
    })),
  }
})
type Course = (typeof courses)[number]

export const toCourseCard = ({ id, image_url, title, intro }: Course) => ({ id, image_url, title, intro })
/** The courses that come with goods. */
export const coursesOf = (...goodsIds: number[]) =>
  courses
    .filter(({ goods_id }) => goodsIds.includes(goods_id))
    .slice(0, 2)
    .map(toCourseCard)

/**
 * Buyers are compared as objects, not by id, so callers must pass the very member object that the
 * orders hold. Orders that are unpaid or cancelled do not count, nor do lines in state 5; one
 * remaining line is enough.
 */
const hasBought = (shop: Shop, member: Member | undefined, { goods_id }: Course) =>
  shop.orders.some(
    ({ buyer, state, lines }) =>
      buyer === member &&
      !['toPay', 'cancelled'].includes(state) &&
      lines.some((line) => line.goods_id === goods_id && line.state !== 5),
  )

const comments = [
  '讲得很清楚，跟着做了两遍就会了。',
  '老师说话不急不慢，手机上看刚好。',
  '第三课最有用，建议先看。',
  '买了茶具送的课，没想到这么认真。要是能再讲讲怎么挑水就更好了，家里的自来水总有一股味道。',
]

export const courseArea: Area = (desk, shop) => {
  const { get, post } = desk
  const talk = openTalk(desk, {
    path: '/openapi/video',
    id: 'video_id',
    texts: comments,
    size: 10,
    // Ids divisible by 3 give 0, the others 7 to 35: course 699 gets 0, and course 700 gets 36 -
    // 10 = 26.
    countOf: (id) => (id % 3 ? 36 - (id % 30) : 0),
  })
  // The base number in the course stays as it is; likes given through the talk are added each time
  // the number is shown.
  const likesOf = (course: Course) => course.praise_count + talk.likesOf(course.id)

  get('/openapi/video/cateList', ({ fields, page }) => {
    // filter returns a new array, and the sort below depends on that: sorting courses itself would
    // change the order for every later request and for coursesOf. Sort types other than 0 keep the
    // list's order.
    const list = courses.filter(({ cate_id }) => fields.cate_id === '0' || String(cate_id) === fields.cate_id)
    if (fields.sort_type === '0') list.sort((a, b) => b.praise_count - a.praise_count)
    return {
      cateList: categories,
      videoList: pageOf(list, page).map((course) => ({
        ...toCourseCard(course),
        cate_name: course.cate_name,
        praise_count: likesOf(course),
      })),
    }
  })
  get('/openapi/video/myVideoList', ({ member, page }) => ({
    list: pageOf(
      courses.filter((course) => hasBought(shop, member, course)),
      page,
    ).map((course) => ({ ...toCourseCard(course), cate_name: course.cate_name })),
  }))
  get('/openapi/video/info', ({ fields, visitor }) => {
    const course = courses.find(({ id }) => String(id) === fields.video_id)
    if (!course) throw new Refusal('课程已下架')
    // The goods of every theme must exist in the shop; without them, reading goods.id below
    // throws.
    const goods = shop.goods.find(({ id }) => id === course.goods_id)!
    return {
      info: {
        ...toCourseCard(course),
        cate_name: course.cate_name,
        learn_num: course.learn_num,
        goods_id: goods.id,
        praise_count: likesOf(course),
        content: `<p><strong>${course.title}</strong></p><p>${course.intro}</p><img src="${course.image_url}">
          <p>每课三到八分钟，手机上随时能看，买过的商品送达前就可以开始学。有不明白的，在评论里留言，老师每周五回复。</p>`,
      },
      detail: course.chapters.map((chapter, index) => ({ ...chapter, is_free: course.free.includes(index) ? 1 : 0 })),
      goodsList: [
        { id: goods.id, image_url: goods.picture, name: goods.name, sale_price: goods.price, sold_amount: goods.sold },
      ],
      salePrice: goods.price,
      isPay: hasBought(shop, visitor, course) ? 1 : 0,
      is_zan: talk.isLikedBy(visitor, course.id) ? 1 : 0,
      commentList: { total_num: talk.commentPage(String(course.id), 1).total_num },
    }
  })
  post('/openapi/video/playEnd', ({ fields }) => {
    const course = courses.find(({ id }) => String(id) === fields.video_id)
    // Counts up the shared course, so the next visitor sees the higher number. An unknown id is
    // passed over without a refusal.
    if (course) course.learn_num++
  })
}
