/*
 * Turns catalogue goods into the detail object that the goods pages receive, at the usual price or
 * at that of an activity. toDetail builds the common part and lays presale and per-goods extras
 * over it; discounted lowers the SKU prices first and then goes through toDetail, and toFlashSale
 * adds the state and times of a sale to that. Countdowns are measured from the moment this module
 * was loaded.
 */
import type { Goods, Sku } from '../catalogue'
import { coursesOf } from '../engagement/courses'
import { timeText } from '../book'
import { money } from '../orderBook'
import type { FlashSale } from '../promotions'

/**
 * Set once, so countdowns go on falling between requests; a restart begins them anew.
 */
const opened = Date.now()
/** Whole seconds from now until so many hours after the shop has opened. */
export const until = (hours: number) => Math.max(0, Math.round((opened + hours * 36e5 - Date.now()) / 1000))

/**
 * The special prices are shares of the SKU's own price: from 100 come price1 90, experiencePrice
 * 70 and discount_price 95. Commission is 5, or 0 where goods_type is 0. payAgainSalePrice is
 * worked out only for goods that have one, and otherwise passes through empty.
 */
const toSku = (goods: Goods, { skuId, values, price, amount }: Sku) => ({
  skuId,
  skuValue: JSON.stringify(values),
  price,
  price1: money(Number(price) * 0.9),
  amount,
  jifen: goods.jifen,
  gold: goods.gold,
  fuquan: goods.fuquan,
  mili: goods.mili,
  voxin: goods.voxin,
  commission: goods.goods_type === 0 ? 0 : money(Number(price) * 0.05),
  payAgainSalePrice: goods.payAgainSalePrice && money(Number(price) * 0.9),
  experiencePrice: money(Number(price) * 0.7),
  discount_price: money(Number(price) * 0.95),
})

/** What only some goods tell of themselves. */
const ownDetails: Record<number, () => object> = {
  101: () => ({
    gold_commission: 12,
    pay_commission: '6.40',
    first_commission: '12.80',
    imageUrls: ['/shop/tea-large.webp', '', '/shop/tea.webp'],
    giftList: [{ goods_id: 131, goods_name: '青瓷品茗杯一只，随罐附送', amount: 1 }],
    give_first_coupon: 1,
    give_first_coupon_prize: 20,
  }),
  // Being functions, these entries call until at each request; plain objects would freeze the
  // seconds left at loading.
  105: () => ({ experienceShareMoney: '8.80', experienceShareTime: until(30), zan_state: 1, zan_amount: 214 }),
  111: () => ({ experienceLeftTime: until(52) }),
  118: () => ({ majia_team_tips: '战队成员专享，凑单立减', majia_team_left_time: until(26) }),
  125: () => ({ lunbo_type: 1, video_url: '/shop/nuts.webm', minBuy: 2 }),
  130: () => ({ package_apply: 1, package_region_type: 3 }),
  131: () => ({ state: 1 }),
  145: () => ({
    presale_type: 1,
    presale_content: '本品为预售商品，付定金后请在尾款时间内付清余款，逾期定金不退。\n预计付清尾款后 7 天内发货。',
  }),
  149: () => ({
    supplier: { id: 4, title: '秦岭南麓蜂农合作社', image_url: '/shop/honey-icon.webp' },
    actInfo: { image_url: '/shop/banner.webp', act_id: 4 },
  }),
  153: () => ({ discount_price: '43.70' }),
}

/**
 * Only a picture with "/tea." in its path is swapped for the large one: /shop/tea.webp becomes
 * /shop/tea-large.webp, others stay as they are.
 */
const detailHtml = ({ name, picture }: Goods) => `
  <p><strong>${name}</strong></p>
  <p>产地直采，到仓后逐批抽检，合格才上架。每一件都附有批次号，扫码可以看到产地和检验日期。</p>
  <img src="${picture.replace('.webp', picture.includes('/tea.') ? '-large.webp' : '.webp')}">
  <p>收到后请放在阴凉干燥处。开封后尽快用完，风味更好。</p>`

export function toDetail(goods: Goods) {
  // For goods without presale this is a falsy value, and spreading it below adds nothing.
  const presale = goods.isPresale && {
    is_presale: 1,
    presaleInfo: {
      presale_dj: 10,
      presale_endtime: timeText(50 * 60, opened),
      order_exp: 3,
      lastTimeSec: until(50),
    },
  }
  // Later spreads win, so the extras must stay last: goods 125 turn lunbo_type from 0 to 1, and
  // 101 replace the null giftList.
  return {
    goodsId: goods.id,
    name: goods.name,
    imageUrl: goods.picture,
    imageUrls: goods.pictures ?? [goods.picture],
    lunbo_type: 0,
    goodsDetail: goods.detail ?? detailHtml(goods),
    goods_type: goods.goods_type,
    salePrice: goods.price,
    market_price: goods.marketPrice,
    sold_amount: goods.sold,
    total_amount: goods.skus.reduce((sum, { amount }) => sum + amount, 0),
    gold: goods.gold,
    mili: goods.mili,
    voxin: goods.voxin,
    goodsSku: goods.specs,
    skuJson: JSON.stringify(goods.skus.map((sku) => toSku(goods, sku))),
    payAgainSalePrice: goods.payAgainSalePrice,
    experiencePrice: goods.experiencePrice,
    addCart: 1,
    giftList: null,
    video_list: coursesOf(goods.id),
    ...presale,
    ...ownDetails[goods.id]?.(),
  }
}

/** The same goods at the price of an activity. */
export function discounted(goods: Goods, price: string, act_info: object) {
  // Every SKU falls by the same proportion: with goods at 100 and an activity at 80, a SKU of 150
  // costs 120. The rows are copies, so the catalogue keeps its prices.
  const skus = goods.skus.map((sku) => ({
    ...sku,
    price: money((Number(sku.price) * Number(price)) / Number(goods.price)),
  }))
  // salePrice still shows the usual price, as only the SKUs were replaced; the activity's price is
  // in defaultSku.
  return { ...toDetail({ ...goods, skus }), defaultSku: { sale_price: price, commission: 0 }, act_info }
}

export function toFlashSale(goods: Goods, sale: FlashSale) {
  const isRunning = sale.slot === 1
  // Slots last two hours: slot 1 runs from hour 0 to 2 after opening, slot 2 from 2 to 4. In the
  // answer, state is 0 outside slot 1, 1 while some are left and 2 once sold reaches amount.
  const start = sale.slot * 2 - 2
  return discounted(goods, sale.price, {
    type: 0,
    state: !isRunning ? 0 : sale.sold >= sale.amount ? 2 : 1,
    begin_time: timeText(start * 60, opened).slice(5, 16),
    begin_left_time: isRunning ? 0 : until(start),
    left_time: until(start + 2),
    limit_num: 2,
  })
}
