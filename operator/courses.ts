/*
 * Serves a paged list of sample videos together with the four categories they belong to.
 * Sixty-four videos are built once, when the area is set up, by going round the fourteen lessons;
 * a request then filters them, perhaps sorts them and cuts out its page.
 */
import { pageOf, type Area } from './core'

/** The courses of the discover tab. */
export const courses: Area = ({ get }) => {
  const categories = ['茶事', '厨房', '护肤', '手作'].map((cate_name, index) => ({ id: index + 1, cate_name }))
  /** By cover; each in its category. */
  const lessons: [cate_id: number, title: string, cover: string][] = [
    [1, '三分钟学会盖碗泡茶', 'cover-tea'],
    [2, '竹蒸笼蒸馒头：水开再上屉，还是冷水就上', 'cover-breakfast'],
    [3, '换季护肤的四个步骤', 'cover-care'],
    [4, '旧毛巾别扔，裁三刀就是收纳篮', 'cover-bath'],
    [1, '春茶怎么选：从干茶、汤色到叶底，一次讲清楚绿茶的好坏', 'video-tea'],
    [2, '铸铁锅第一次开锅怎么养', 'cover-cooking'],
    [3, '氨基酸洗发水适合谁', 'showcase-3'],
    [4, '三分钟系好一个礼盒蝴蝶结', 'cover-gift'],
    [1, '青瓷茶具的日常养护', 'teapot'],
    [2, '鲜果上桌前怎么洗最干净', 'cover-fruit'],
    [3, '面膜敷多久才够', 'face-mask'],
    [4, '给自己布置一个读书角', 'cover-reading'],
    [1, '蜂蜜结晶是坏了吗？', 'honey'],
    [2, '十分钟的工作日早餐', 'video-breakfast'],
  ]
  const videos = Array.from({ length: 64 }, (_, index) => {
    const [cate_id, title, cover] = lessons[index % lessons.length]!
    return {
      id: 700 - index,
      cate_id,
      cate_name: categories[cate_id - 1]!.cate_name,
      title,
      image_url: index === 18 ? '/shop/missing.webp' : `/shop/${cover}.webp`,
      praise_count: (index * 187) % 500,
    }
  })
  get('/openapi/video/cateList', ({ fields, page }) => {
    // A cate_id of '0' keeps all categories; a request without the field matches nothing.
    const list = videos.filter(({ cate_id }) => fields.cate_id === '0' || String(cate_id) === fields.cate_id)
    // The filter has made a new array, so sorting in place leaves the shared order, by falling id,
    // intact for other requests.
    if (fields.sort_type === '0') list.sort((a, b) => b.praise_count - a.praise_count)
    return { cateList: categories, videoList: pageOf(list, page) }
  })
}
