/*
 * Answers the goods pages and hands the comments, words and sets to their own modules. Each detail
 * request looks up the goods, and an activity if there is one, lets the builders make the object
 * and adds whether the visitor has it as a favourite. find and order do the lookups and refusals
 * for the cart, and the sets receive the same two functions, so both judge an article alike.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import { pageOf, Refusal, type Area } from '../core'
import { newId, type Member } from '../shop'
import { findActivity, toGroupGoods } from '../groups/activities'
import { currentGroup } from '../groups/tasks'
import { seatOf } from '../groups/book'
import { comments } from './comments'
import { toDetail, toFlashSale } from './details'
import { setSelections } from './sets'
import { words } from './words'

/** The goods pages: details of every kind, comments, favourites, the way into the cart, the first quote. */
export const goods: Area = (desk, shop) => {
  const { get, post } = desk
  comments(desk, shop)
  words(desk)

  // Ids come as numbers from the shop's own data and as text from requests, so both sides are
  // compared as text.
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
    // Made a number here because callers add it to amounts they hold; text would be joined on, 2
    // and '3' giving '23'.
    return { goods, sku, amount: Number(amount) }
  }
  // The type belongs to the key: goods are stored under 0, flash sales under 1 and group
  // activities under 2, 8 and 9, each with ids of its own. Without a visitor or a match both
  // values are 0.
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
  const groupGoods = (path: string, actType: number, favouriteType: number) =>
    get(path, ({ fields, visitor }) => {
      // The kind has to fit as well as the id, so a haipin activity asked for on the groupBuy path
      // counts as ended.
      const activity = findActivity(fields.act_id, actType)
      if (!activity) throw new Refusal('活动已结束')
      const goods = {
        ...toGroupGoods(find(activity.goodsId), activity),
        ...favouriteOf(visitor, favouriteType, activity.id),
      }
      // The other kinds also name a current group and tell whether the visitor has a seat in it,
      // which takes an order of theirs there.
      if (actType === actTypes.groupBuy) return goods
      const group = currentGroup(shop, activity, visitor)
      return { ...goods, groupId: group.id, isJoin: Boolean(seatOf(group, visitor)) }
    })
  groupGoods('/openapi/activity/groupBuyActInfo', actTypes.groupBuy, 2)
  groupGoods('/openapi/Haipin/haipinActInfo', actTypes.haipin, 8)
  groupGoods('/openapi/luckyGroupBuy/actInfo', actTypes.lucky, 9)

  // The minutes run from 59 down to 15 over the 23 rows; from 31 rows on they would turn negative.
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

  // find throws for missing goods, so taking one of these six out of the catalogue makes the whole
  // list a refusal.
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
    // Without a type the favourite is filed under 8, the number that the haipin page looks for.
    const favourite = { id: newId(), type: Number(fields.type ?? 8), connect_id: Number(fields.id) }
    member.favourites.unshift(favourite)
    return { id: favourite.id }
  })

  post('/openapi/cart/add', ({ fields, member }) => {
    const { goods, sku, amount } = order(fields)
    // A SKU has one line in the cart: adding 2 and then 3 leaves a line of 5, at its old place.
    const line = member.cart.find(({ skuId }) => skuId === sku.skuId)
    if (line) line.amount += amount
    else member.cart.unshift({ id: newId(), goodsId: goods.id, skuId: sku.skuId, amount })
  })
  post('/openapi/cart/getCartAmount', ({ member }) => ({
    number: member.cart.reduce((sum, { amount }) => sum + amount, 0),
  }))

  setSelections(desk, shop, { find, order })
}
