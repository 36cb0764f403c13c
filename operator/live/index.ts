import { toCard } from '../catalogue'
import { pageOf, type Area } from '../core'

/** Live shows. */
export const live: Area = ({ get }, shop) => {
  get('/openapi/dianbo/goodsList', ({ fields: { key = '', category_id, order = '1' }, page }) => {
    const found = shop.goods.filter(
      (goods) => goods.name.includes(key) && (!category_id || goods.category_id === Number(category_id)),
    )
    // 1 and 2: by how much was sold; 3 and 4: as they came into the shop. The first of each pair falls.
    const rank = (goods: (typeof found)[number]) => (Number(order) > 2 ? goods.id : goods.sold)
    const sorted = found.toSorted((a, b) => (Number(order) % 2 ? rank(b) - rank(a) : rank(a) - rank(b)))
    return { goodsList: pageOf(sorted, page).map((goods) => ({ ...toCard(goods), checkType: 0 })) }
  })
}
