/*
 * Works out what a member still has in the shop's keeping by adding up shop.orders on each
 * request; no balance is stored, so the orders are the only state. Orders that buy into the stock
 * add pieces and pick-up orders take them off. toPickUp checks that sum and prices the sending,
 * while the endpoints list the stock, show one of the goods with its amount, or browse what can be
 * bought. Setting up the area also places finished stock orders for two members.
 */
import { categories, toCard } from './catalogue'
import type { Bought } from './checkout/quote'
import { pageOf, Refusal, type Area } from './core'
import { toDetail } from './goods/details'
import { timeText } from './book'
import { createOrder, toLine } from './orderBook'
import type { Member, Shop } from './shop'

const toStock = 7
const pickUp = 6

/** How many pieces of each of their goods the shop keeps for a member: what was bought into the stock and not yet picked up. */
function getStock(shop: Shop, member: Member | undefined): Map<number, number> {
  const stock = new Map<number, number>()
  for (const { buyer, lines, order_type, pay_order_type, state } of shop.orders) {
    if (buyer !== member || state === 'cancelled') continue
    // Pick-up is tested first and counts even while unpaid, so its pieces are held back at once; a
    // purchase counts only when paid. 14 bought and 4 in an unpaid pick-up leave 10. Other orders
    // add 0 but still leave an entry.
    const sign = pay_order_type === pickUp ? -1 : order_type === toStock && state !== 'toPay' ? 1 : 0
    for (const { goods_id, amount } of lines) stock.set(goods_id, (stock.get(goods_id) ?? 0) + sign * amount)
  }
  return stock
}

/** They have been paid for; only the sending costs something. */
export function toPickUp(shop: Shop, member: Member, { goods, sku, amount }: Bought): Bought {
  if (amount > (getStock(shop, member).get(goods.id) ?? 0)) throw new Refusal('云仓库存不足')
  // Spread last, these values override the goods' own on a copy, leaving the shop's goods
  // untouched.
  const free = { jifen: 0, gold: 0, fuquan: 0, mili: 0, voxin: 0, isPresale: false }
  return { goods: { ...goods, ...free }, sku: { ...sku, price: '8.00' }, amount }
}

/** The members' own goods in the shop's keeping, and the market that fills them up. */
export const cloudWarehouse: Area = ({ get }, shop) => {
  const longAgo = timeText(-480 * 1440)
  const fill = (phone: string, amounts: Record<number, number>) =>
    createOrder(
      shop,
      shop.members.find((member) => member.phone === phone)!,
      {
        lines: Object.entries(amounts).map(([id, amount]) =>
          toLine(
            shop.goods.find((goods) => goods.id === Number(id))!,
            amount,
          ),
        ),
        create_time: longAgo,
        order_type: toStock,
        state: 'finished',
      },
    )
  fill('13805716620', { 101: 14, 149: 6, 145: 24, 105: 3 })
  fill('13900000002', Object.fromEntries(shop.goods.slice(0, 34).map(({ id }) => [id, id * 7])))

  get('/openapi/cloudWarehouse/cloudGoodsList', ({ member, page }) => {
    // Drops goods that sum to nothing before paging, so pages stay full.
    const stock = [...getStock(shop, member)].filter(([, amount]) => amount > 0)
    return {
      list: pageOf(stock, page).map(([id, amount]) => {
        const { name, picture } = shop.goods.find((goods) => goods.id === id)!
        return { goods_id: id, goods_name: name, image_url: picture, amount }
      }),
    }
  })
  get('/openapi/cloudWarehouse/goods_detail', ({ fields, visitor }) => {
    const goods = shop.goods.find(({ id }) => String(id) === fields.goodsId)
    if (!goods) throw new Refusal('商品已下架')
    return { ...toDetail(goods), warehouseAmount: getStock(shop, visitor).get(goods.id) ?? 0 }
  })
  get('/openapi/cloudWarehouse/goodsList', ({ fields, page }) => {
    // A missing or zero catId lets every category through.
    const goods = shop.goods.filter(({ category_id }) => !Number(fields.catId) || category_id === Number(fields.catId))
    return {
      image_url: '/shop/store-tea.webp',
      catList: categories.map(({ id, name }) => ({ category_id: id, name })),
      goodsList: pageOf(goods, page).map(toCard),
    }
  })
}
