/** Their ids are their places, from 1. Nobody has filmed anything for the last one yet. */
export const categories = ['茶饮', '厨房', '居家', '美妆', '亲子', '旅行']

/** Category, caption, cover, and the pictures of what is sold with it. */
export const captions: [category: number, title: string, cover: string, ...goods: string[]][] = [
  [2, '清晨六点的包子：面醒足四十分钟，水开了再上笼，大火十二分钟。蒸笼就是这一只，蘸料配原酿酱油，孩子一口气吃了四个，爷爷也说好', 'video-breakfast', 'steamer', 'soy-sauce'], // prettier-ignore
  [1, '高山茶第一泡别急着倒掉', 'video-tea', 'tea', 'teapot'],
  [3, '三平米的小浴室，也能装下一家人的毛巾', 'cover-bath', 'towel'],
  [4, '换季脸干，先把水温调低两度', 'cover-care', 'cream', 'serum'],
  [2, '十分钟一道菜，下班回来刚刚好', 'cover-cooking', 'pan', 'oil'],
  [5, '陪孩子读的第一百本书', 'cover-reading'],
  [1, '送长辈的茶礼，这样包才体面', 'cover-gift', 'gift-box'],
  [2, '挑橙子就看这三处', 'cover-fruit', 'orange'],
  [3, '一张毯子，客厅就暖了', 'live-home', 'blanket', 'pillow', 'lamp'],
  [5, '早餐不重样的第七天，小朋友自己装盘', 'cover-breakfast', 'millet', 'honey'],
]

export const remarks = [
  '照着做了，一次就成功',
  '请问用的是哪一款？链接在哪里',
  '画面真舒服',
  '我家也是这样，老人特别喜欢。上周又买了两份寄回老家，他们说比镇上店里的还要新鲜，包装也结实，一点都没有压坏',
  '水温多少合适呢',
  '收藏了，周末试试',
  '终于有人把这个讲明白了',
]
