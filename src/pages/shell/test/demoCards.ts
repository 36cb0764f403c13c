import type { CourseCard } from '@/components/lists/Waterfall.vue'

const icons = ['tabs/index-sel', 'tabs/cate-sel', 'tabs/faxian-sel', 'tabs/cart-sel', 'tabs/mine-sel', '400', 'hot1']

/** Cards to try the two columns with: titles of every length. */
export const demoCards: CourseCard[] = Array.from({ length: 28 }, (_, index) => ({
  id: index + 1,
  image_url: `/static/imgs/${icons[index % icons.length]!}.png`,
  title: '卡片'.repeat(1 + ((index * 5) % 9)),
  cate_name: `作者 ${(index % 4) + 1}`,
  praise_count: (index * 17) % 100,
}))
