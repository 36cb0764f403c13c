/*
 * Lets members gather goods into a set, shows what they have gathered and has the result quoted as
 * one order. Selections are kept per member and then by the set's id as text, and the handlers of
 * both kinds of set share the same helpers on them. Articles come in through the caller's order
 * function, which refuses missing goods, SKUs or stock before anything is stored.
 */
import type { Goods, Sku } from '../catalogue'
import { quoteOrder } from '../checkout/quote'
import { Refusal, type Desk } from '../core'
import { money } from '../orderBook'
import { perMember } from '../perMember'
import type { Member, Shop } from '../shop'
import { toDetail } from './details'

interface Chosen {
  goods: Goods
  sku: Sku
  amount: number
}
interface Shelf {
  find(id: unknown): Goods
  order(fields: Record<string, unknown>): Chosen
}

/** What each member has put into which set. */
export const selectionsOf = perMember(() => new Map<string | undefined, Chosen[]>())

/** Goods that members put together: any N for one price, or any of them above a least sum. */
export function setSelections({ get, post }: Desk, shop: Shop, { find, order }: Shelf) {
  // For no visitor or no selection this is a new array that is stored nowhere, so whoever changes
  // it has to set it afterwards.
  const chosenBy = (member: Member | undefined, set: string | undefined) =>
    (member && selectionsOf(member).get(set)) || []
  // Counts pieces, not rows: 2 of one SKU and 3 of another make 5.
  const countOf = (rows: Chosen[]) => rows.reduce((sum, { amount }) => sum + amount, 0)
  const findSet = (id: string | undefined) => {
    const set = shop.sets.find((set) => String(set.id) === id)
    if (!set) throw new Refusal('活动已结束')
    return set
  }

  function add(member: Member, set: string | undefined, fields: Record<string, string>) {
    const { goods, sku, amount } = order(fields)
    const rows = chosenBy(member, set)
    // Compares the objects themselves. That works because order returns the SKU out of the
    // catalogue; a copy would begin a second row for the same article.
    const known = rows.find((row) => row.sku === sku)
    if (known) known.amount += amount
    else rows.push({ goods, sku, amount })
    // Needed for the first article, whose array came new from chosenBy; later it sets the same
    // array again.
    selectionsOf(member).set(set, rows)
    return { count: countOf(rows) }
  }
  const toRows = (rows: Chosen[]) => ({
    goodsList: rows.map(({ goods, sku, amount }) => ({
      goodsId: goods.id,
      sku_id: sku.skuId,
      amount,
      price: sku.price,
      name: goods.name,
      imageUrl: goods.picture,
      sku: Object.values(sku.values).join('；'),
    })),
  })
  const remove = (member: Member, set: string | undefined, goodsId: string | undefined) => {
    // Goes by goods and not by SKU, so all chosen variants of the goods leave together.
    const left = chosenBy(member, set).filter(({ goods }) => String(goods.id) !== goodsId)
    selectionsOf(member).set(set, left)
  }

  get('/openapi/SpecialPrice/spDetail', ({ fields, visitor }) => {
    const { title, price, goods_count } = findSet(fields.spId)
    const hasGoodsCount = countOf(chosenBy(visitor, fields.spId))
    return { ...toDetail(find(fields.goodsId)), spInfo: { title, price, goods_count }, hasGoodsCount }
  })
  get('/openapi/mininumCharge/miniDetail', ({ fields, visitor }) => {
    const { title, mini_charge } = findSet(fields.miniId)
    // In the answer below, total_amount must come after the spread: toDetail uses that name for
    // the stock, and here it is the money chosen so far. Two at 15 and one at 20 give 50, with
    // hasGoodsCount 3.
    const rows = chosenBy(visitor, fields.miniId)
    return {
      ...toDetail(find(fields.goodsId)),
      info: { title, mini_charge },
      total_amount: money(rows.reduce((sum, { sku, amount }) => sum + Number(sku.price) * amount, 0)),
      hasGoodsCount: countOf(rows),
    }
  })

  // The set's id arrives as spid, spId, miniId or mini_id depending on the path, and each handler
  // has to read the spelling of its own. The value is the key of the selection, so it must be the
  // same text everywhere.
  post('/openapi/Cart/addSpecialPriceCart', ({ member, fields }) => add(member, fields.spid, fields))
  post('/openapi/cart/addMiniChargeCart', ({ member, fields }) => add(member, fields.miniId, fields))
  get('/openapi/cart/specialPriceCartDetail', ({ member, fields }) => toRows(chosenBy(member, fields.spid)))
  get('/openapi/cart/miniChargeCartDetail', ({ member, fields }) => toRows(chosenBy(member, fields.mini_id)))
  post('/openapi/cart/delSpCartByGoodsId', ({ member, fields }) => remove(member, fields.spid, fields.goods_id))
  post('/openapi/cart/delMiniCartByGoodsId', ({ member, fields }) => remove(member, fields.mini_id, fields.goods_id))
  // void drops the boolean that delete returns, so the handler answers with nothing.
  post('/openapi/Cart/delSpecialPriceCart', ({ member, fields }) => void selectionsOf(member).delete(fields.spid))
  post('/openapi/cart/delMiniChargeCart', ({ member, fields }) => void selectionsOf(member).delete(fields.mini_id))

  post('/openapi/Order/spOrderReady', ({ member, fields }) => {
    const set = findSet(fields.spId)
    const rows = chosenBy(member, fields.spId)
    // Three pieces of one SKU fill a set of three. Sets without goods_count have no least number
    // here.
    if (countOf(rows) < (set.goods_count ?? 0)) throw new Refusal('已选商品数量不足')
    const list = (part: (row: Chosen) => number) => rows.map(part).join(',')
    // The lists run in step, one place per row: 2 of goods 104 and 1 of 118 become "104,118" and
    // "2,1". Sorting or filtering one of them alone would give goods the wrong amount.
    return quoteOrder(shop, member, {
      goodsId: list(({ goods }) => goods.id),
      skuId: list(({ sku }) => sku.skuId),
      amount: list(({ amount }) => amount),
      spId: fields.spId,
    }).quote
  })
}
