/*
 * Builds the package offers from the shop's goods and turns a member's choice into order lines and
 * a checkout summary. Both paths go through toPackageRecords, so names and prices come from the
 * shop's side and the request brings only ids and amounts.
 */
import { Refusal } from '../core'
import { money, toLine, type OrderLine } from '../orderBook'
import type { Shop } from '../shop'

/** The packages on offer: one as it is, once or twice, the other put together freely. */
const packages = [
  { id: 71, package_type: 0, package_name: '净澈家庭礼包', package_price: '268.00', pictures: ['tea', 'cup', 'honey'] },
  {
    ...{ id: 72, package_type: 1, package_name: '任选好物', package_price: '0.00' },
    pictures: ['rice', 'oil', 'towel', 'nuts', 'soap'],
  },
]
export const leastSum = '600.00'

/**
 * The ! holds only while each picture name belongs to one of the shop's goods; otherwise
 * toPackageRecords fails on reading skus.
 */
const goodsOf = (shop: Shop, pictures: string[]) =>
  pictures.map((name) => shop.goods.find(({ picture }) => picture === `/shop/${name}.webp`)!)

export const toPackageRecords = (shop: Shop) =>
  packages.map(({ pictures, ...one }) => ({
    ...one,
    goodsList: goodsOf(shop, pictures).map((goods, index) => ({
      id: goods.skus[0]?.skuId ?? 0,
      goods_id: goods.id,
      name: goods.name,
      image_url: goods.picture,
      sale_price: goods.price,
      sku_value: goods.skus[0]?.values,
      activity_num: 1 + (index % 2),
    })),
  }))

/**
 * goodsId and amounts are comma-separated lists that match by position: '11,12' with '2,1' means
 * two of goods 11 and one of goods 12.
 */
interface Chosen {
  id: number
  fixPackageAmount?: number
  goodsId?: string
  amounts?: string
}

/** What the member has put together: the packages as the checkout shows them, and the goods in them. */
export function readPackages(shop: Shop, text = '[]') {
  const offered = toPackageRecords(shop)
  const chosen = (JSON.parse(text) as Chosen[]).map(({ id, fixPackageAmount, goodsId = '', amounts = '' }) => {
    const offer = offered.find((one) => one.id === id)
    if (!offer) throw new Refusal('礼包已下架')
    const ids = goodsId.split(',')
    // A fixed package taken twice multiplies the preset amounts 1, 2, 1 into 2, 4, 2, while its
    // price stays that of one package and amount carries the 2. A count of 0 or none leads to the
    // free choice.
    const rows = fixPackageAmount
      ? offer.goodsList.map((row) => ({ row, amount: row.activity_num * fixPackageAmount }))
      : ids.map((one, index) => ({
          row: offer.goodsList.find(({ goods_id }) => String(goods_id) === one)!,
          amount: Number(amounts.split(',')[index]),
        }))
    const price = fixPackageAmount
      ? offer.package_price
      : money(rows.reduce((sum, { row, amount }) => sum + Number(row.sale_price) * amount, 0))
    return { title: offer.package_name, price, amount: fixPackageAmount ?? 1, rows }
  })
  const lines: OrderLine[] = chosen.flatMap(({ rows }) =>
    rows.map(({ row, amount }) =>
      toLine(
        shop.goods.find(({ id }) => id === row.goods_id)!,
        amount,
      ),
    ),
  )
  return {
    lines,
    packages: chosen.map(({ rows, ...one }) => ({
      ...one,
      goodsList: rows.map(({ row, amount }) => ({ name: row.name, amount })),
    })),
  }
}
