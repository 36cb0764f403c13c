import { pageOf, type Area } from './core'

/** The courses of the discover tab. */
export const courses: Area = ({ get }) => {
  const categories = ['茶事', '厨房', '护肤', '手作'].map((cate_name, index) => ({ id: index + 1, cate_name }))
  const titles = [
    '三分钟学会盖碗泡茶',
    '春茶怎么选：从干茶、汤色到叶底，一次讲清楚绿茶的好坏',
    '电饭煲焖饭不夹生的水米比',
    '换季护肤的四个步骤',
    '旧毛巾改造收纳篮',
    '蜂蜜结晶是坏了吗？',
  ]
  const covers = ['showcase-1', 'tea-large', 'rice', 'showcase-2', 'towel', 'honey', 'showcase-3', 'banner']
  const videos = Array.from({ length: 64 }, (_, index) => ({
    id: 700 - index,
    cate_id: (index % 4) + 1,
    cate_name: categories[index % 4]!.cate_name,
    title: titles[index % titles.length],
    image_url: index % 9 === 4 ? '/shop/missing.webp' : `/shop/${covers[index % covers.length]}.webp`,
    praise_count: (index * 37) % 500,
  }))
  get('/openapi/video/cateList', ({ fields, page }) => {
    const list = videos.filter(({ cate_id }) => fields.cate_id === '0' || String(cate_id) === fields.cate_id)
    if (fields.sort_type === '0') list.sort((a, b) => b.praise_count - a.praise_count)
    return { cateList: categories, videoList: pageOf(list, page) }
  })
}
