import { pageOf, Refusal, type Area } from '../core'
import { newId, type Member } from '../shop'
import { comments } from './comments'
import { groupBuys, toDetail, toFlashSale, toGroupBuy } from './details'
import { setSelections } from './sets'
import { words } from './words'

/** The goods pages: details of every kind, comments, favourites, the way into the cart, the first quote. */
export const goods: Area = (desk, shop) => {
  const { get, post } = desk
  comments(desk, shop)
  words(desk)

  const find = (id: unknown) => {
    const found = shop.goods.find((goods) => String(goods.id) === String(id))
    if (!found) throw new Refusal('商品已下架')
    return found
  }
  /** The article that someone wants to buy, if there is enough of it. */
  const order = ({ goodsId, skuId, amount }: Record<string, unknown>) => {
    const goods = find(goodsId)
    const sku = goods.skus.find((sku) => String(sku.skuId) === String(skuId))
    if (!sku) throw new Refusal('请选择商品规格')
    if (Number(amount) > sku.amount) throw new Refusal('库存不足')
    return { goods, sku, amount: Number(amount) }
  }
  const favouriteOf = (member: Member | undefined, type: number, id: number) => {
    const found = member?.favourites.find((row) => row.type === type && row.connect_id === id)
    return { isCollect: found ? 1 : 0, collectId: found?.id ?? 0 }
  }

  get('/openapi/home/goods_detail', ({ fields, visitor }) => {
    const goods = find(fields.goodsId)
    return { ...toDetail(goods), ...favouriteOf(visitor, 0, goods.id) }
  })
  get('/openapi/activity/actInfo', ({ fields, visitor }) => {
    const sale = shop.flashSales.find(({ id }) => String(id) === fields.act_id)
    if (!sale) throw new Refusal('活动已结束')
    return { ...toFlashSale(find(sale.goodsId), sale), ...favouriteOf(visitor, 1, sale.id) }
  })
  get('/openapi/activity/groupBuyActInfo', ({ fields, visitor }) => {
    const groupBuy = groupBuys.find(({ id }) => String(id) === fields.act_id)
    if (!groupBuy) throw new Refusal('活动已结束')
    return { ...toGroupBuy(find(groupBuy.goodsId), groupBuy), ...favouriteOf(visitor, 2, groupBuy.id) }
  })

  get('/openapi/activity/flashSuccList', ({ page }) => ({
    data: pageOf(
      Array.from({ length: 23 }, (_, index) => ({
        headimgurl: `/shop/member-${1 + (index % 8)}.webp`,
        nickname: ['小满', '老陈', '阿楠', '糯米团子'][index % 4],
        create_time: `2024-06-18 10:${String(59 - index * 2).padStart(2, '0')}:16`,
      })),
      page,
    ),
  }))
  get('/openapi/activity/groupBuyIng', ({ fields, page }) => {
    const groups = Array.from({ length: 13 }, (_, index) => ({
      group_buy_id: Number(fields.act_id) * 100 + index,
      headimgurl: `/shop/member-${2 + (index % 7)}.webp`,
      nickname: ['山里的阿禾', '西湖边的周周', '林间一叶'][index % 3],
      need_user: 1 + (index % 2),
      left_time: 3600 * (30 - index * 2) + 754,
    }))
    return { list: fields.page ? pageOf(groups, page) : groups.slice(0, 2), userCount: 27 }
  })

  get('/openapi/goods/recommend', () => ({
    list: [129, 149, 150, 125, 113, 133]
      .map(find)
      .map(({ id, picture, name, price }) => ({ id, imageUrl: picture, name, salePrice: price })),
  }))
  get('/openapi/home/getPostageDetail', () => ({
    title: '全国包邮',
    remark: '新疆、西藏除外',
    detail: [
      { area: '江浙沪皖', postage: '0.00' },
      { area: '其他省份', postage: '0.00' },
      { area: '新疆、西藏', postage: '18.00' },
    ],
  }))

  post('/openapi/user/doCollect', ({ fields, member }) => {
    const favourite = { id: newId(), type: Number(fields.type), connect_id: Number(fields.id) }
    member.favourites.unshift(favourite)
    return { id: favourite.id }
  })

  post('/openapi/cart/add', ({ fields, member }) => {
    const { goods, sku, amount } = order(fields)
    const line = member.cart.find(({ skuId }) => skuId === sku.skuId)
    if (line) line.amount += amount
    else member.cart.unshift({ id: newId(), goodsId: goods.id, skuId: sku.skuId, amount })
  })
  post('/openapi/cart/getCartAmount', ({ member }) => ({
    number: member.cart.reduce((sum, { amount }) => sum + amount, 0),
  }))

  setSelections(desk, shop, { find, order })
}
