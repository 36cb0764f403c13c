/*
 * Works out what a purchase costs a member. The request's fields become goods with specification
 * and amount, activity discounts and points lower the prices, and postage, coupons and limits are
 * added. The result has two parts: a quote in the shape the page shows, and the lines that
 * creation stores in the order. Since both come from one calculation, a change in pricing reaches
 * the page and the order alike.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import * as orderTypes from '../../src/common/utils/orderTypes'
import type { Goods, Sku } from '../catalogue'
import { toPickUp } from '../cloudWarehouse'
import { Refusal } from '../core'
import { readPackages } from '../device/packages'
import { findActivity } from '../groups/activities'
import { money, toLine } from '../orderBook'
import { couponState, fullAddress, type Address, type Member, type Shop } from '../shop'

/**
 * The specification may be a copy with its own price, so stock has to be reduced in the
 * catalogue's record, not here.
 */
export interface Bought {
  goods: Goods
  sku: Sku
  amount: number
}

/** What is bought, by the fields of a quote or of a creation: single values, or lists joined by commas. */
export interface Purchase {
  goodsId: string
  skuId: string
  amount: string
  act_id?: string
  act_type?: string
  spId?: string
  packages?: string
  egg_goods_id?: string
  friendPhone?: string
  /** The member's own goods leave the cloud stock. */
  isPickUp?: boolean
}

/**
 * Ids arrive as text, hence the comparison as strings.
 */
const find = (shop: Shop, id: string | undefined) => {
  const goods = shop.goods.find((goods) => String(goods.id) === id)
  if (!goods) throw new Refusal('商品已下架')
  return goods
}

function readBought(shop: Shop, { goodsId, skuId, amount, egg_goods_id }: Purchase): Bought[] {
  // An egg prize sets the other goods fields aside: one piece of the first specification for 0.00.
  // The copy keeps the catalogue's price unchanged.
  if (egg_goods_id) {
    const goods = find(shop, egg_goods_id)
    return [{ goods, sku: { ...goods.skus[0]!, price: '0.00' }, amount: 1 }]
  }
  // The three lists belong together by position: goods "101,105", specifications "10101,10501" and
  // amounts "1,2" mean two pieces of 10501. A list that is too short fails the checks below, as
  // does an amount that isn't a number.
  const [skuIds, amounts] = [skuId, amount].map((text) => text.split(','))
  return goodsId.split(',').map((id, index) => {
    const goods = find(shop, id)
    const sku = goods.skus.find((sku) => String(sku.skuId) === skuIds![index])
    const wanted = Number(amounts![index])
    if (!sku) throw new Refusal('请选择商品规格')
    if (!(wanted > 0)) throw new Refusal('购买数量有误')
    if (wanted > sku.amount) throw new Refusal(`“${goods.name.slice(0, 12)}”库存不足`)
    return { goods, sku, amount: wanted }
  })
}

/** How much of the usual price an activity leaves. */
function getDiscount(shop: Shop, { goods }: Bought, { act_id, act_type }: Purchase): number {
  const sale = shop.flashSales.find(({ id }) => act_type === String(actTypes.flashSale) && String(id) === act_id)
  // The sale price is turned into a share of the goods' base price, so dearer specifications fall
  // in proportion: 30.00 instead of 40.00 leaves 0.75, and a specification at 60.00 then costs
  // 45.00.
  if (sale) return Number(sale.price) / Number(goods.price)
  return findActivity(act_id, act_type)?.share ?? 1
}

/** Far away costs more. */
export const getPostage = (address: Address | undefined) =>
  address?.provinceName.startsWith('新疆') ? '18.00' : '0.00'

/**
 * The same number is assumed for each member. Goods that ask for 5 are therefore 3 short, and at 2
 * for each the surcharge is 6.00.
 */
const heldFuquan = 2

/** What a purchase costs this member, and what may be taken off. */
export function quoteOrder(shop: Shop, member: Member, purchase: Purchase) {
  const { packages, lines: packed } = readPackages(shop, purchase.packages)
  // Packages take the place of single goods; when there are any, the goods fields aren't read.
  const wanted = packages.length ? [] : readBought(shop, purchase)
  const bought = purchase.isPickUp ? wanted.map((row) => toPickUp(shop, member, row)) : wanted
  // Only a set with a price of its own counts here; for others the goods keep their separate
  // prices.
  const set = shop.sets.find(({ id, price }) => price && String(id) === purchase.spId)
  const total = (part: (row: Bought) => number) => bought.reduce((sum, row) => sum + part(row) * row.amount, 0)

  const points = total(({ goods }) => goods.jifen)
  // Points are all or nothing: two pieces at 90 need 180, and with 179 no line is reduced.
  const hasPoints = points > 0 && points <= member.balances.jifen
  const lines = bought.map((row) => {
    const price = Number(row.sku.price) * getDiscount(shop, row, purchase)
    const usesPoints = hasPoints && row.goods.jifen > 0
    // The activity's share comes first, then a tenth off for points: 100.00 at 0.75 becomes 67.50.
    // Rounding each piece before multiplying keeps the total in step with the prices shown.
    const cash = money(usesPoints ? price * 0.9 : price)
    return { ...toLine(row.goods, row.amount, row.sku), price: cash, jifen: usesPoints ? row.goods.jifen : 0 }
  })
  // A set's price replaces the whole sum of lines and packages, not just the lines.
  const goodsAmount =
    set?.price ??
    lines.reduce((sum, { price, amount }) => sum + Number(price) * amount, 0) +
      packages.reduce((sum, { price, amount }) => sum + Number(price) * amount, 0)

  // Without a default address the first one is used. With none at all, postage is 0.00 and the
  // quote sends an empty list as address.
  const address = member.addresses.find(({ isDefault }) => isDefault) ?? member.addresses[0]
  const postage = getPostage(address)
  const orderAmount = money(Number(goodsAmount) + Number(postage))
  const fuquan = total(({ goods }) => goods.fuquan)
  const fuquanDiff = Math.max(0, fuquan - heldFuquan)
  const coupons = getUsableCoupons(member, orderAmount)
  const customer = shop.members.find(({ phone }) => phone && phone === purchase.friendPhone)
  const isPresale = bought.some(({ goods }) => goods.isPresale)

  // Lines and bought goods have the same order, which lets the goods type be read by index. Where
  // there is no address, set or coupon, an empty list is sent. Commission may cover at most 5 % of
  // the order, so 10.00 of 200.00, and a presale deposit is 10 for each piece bought.
  const quote = {
    address: address
      ? {
          id: address.id,
          re_name: address.reName,
          re_phone: address.rePhone,
          fullAddr: fullAddress(address),
          is_default: address.isDefault,
        }
      : [],
    goodsList: lines.map((line, index) => ({
      goodsId: line.goods_id,
      skuId: line.sku_id,
      amount: line.amount,
      imageUrl: line.img,
      name: line.goods_name,
      sku: line.sku,
      goodsType: bought[index]!.goods.goods_type,
      salePrice: line.price,
      salePrice1: line.price,
      jifen: line.jifen,
      gold: line.gold,
      mili: line.mili,
      voxin: line.voxin,
      fuquan: line.fuquan,
    })),
    giftList: bought.some(({ goods }) => goods.id === 101) ? { 0: [{ goods_name: '青瓷品茗杯', amount: 1 }] } : {},
    package: packages,
    couponMoney: '0.00',
    spInfo: set ? { price: set.price, goods_count: set.goods_count } : [],
    orderAmount,
    toPayAmount: orderAmount,
    postage,
    orderType: orderTypes.delivered,
    actType: purchase.act_type ?? 0,
    cash: money(member.balances.cash),
    jifen: hasPoints ? points : 0,
    gold: total(({ goods }) => goods.gold),
    mili: total(({ goods }) => goods.mili),
    voxin: total(({ goods }) => goods.voxin),
    fuquan,
    fuquanDiff,
    fuquanAmount: money(fuquanDiff * 2),
    coupon: coupons[0] ?? [],
    couponCode: orderAmount,
    commission: money(member.balances.commiss),
    use_commission: money(Math.min(member.balances.commiss, Number(orderAmount) * 0.05)),
    totalGoodsCommission: 0,
    cloudwareHouse: bought.length === 1 && /honey|dates/.test(bought[0]!.goods.picture) ? 1 : 0,
    isPresale: isPresale ? 1 : 0,
    preSalePrice: isPresale ? total(() => 10) : 0,
    friendUser: customer && { headimgurl: customer.headimgurl, nickname: customer.nickname, phone: customer.phone },
  }
  // Goods from packages join the lines only here, so the order contains them while the page sees
  // them under package.
  return { quote, lines: [...lines, ...packed] }
}

/**
 * The largest coupon comes first, which is why the quote can offer the first entry. Filtering
 * makes a new array, so sorting leaves the member's own list as it was. An amount equal to the
 * coupon's minimum qualifies.
 */
export const getUsableCoupons = (member: Member, orderAmount: string) =>
  member.coupons
    .filter((coupon) => couponState(coupon) === 0 && Number(orderAmount) > 0 && coupon.from <= Number(orderAmount))
    .sort((a, b) => Number(b.coupon_amount) - Number(a.coupon_amount))
