/*
 * Sets up a listing route for each entry of `holdings`, and beside them the routes by which a
 * member reads and accepts the distributor agreement. A zone's goods and categories are picked
 * once, when `zones` runs; a request then only narrows them by category and cuts out a page. Goods
 * whose type or prices change later would therefore stay in the zone they were in.
 */
import { categories, toCard, type Goods } from './catalogue'
import { pageOf, type Area } from './core'

/**
 * Zones may overlap: goods of type 4 pass both of the first two tests.
 */
const holdings: Record<string, (goods: Goods) => boolean> = {
  'goods/mallVobei': ({ goods_type }) => [2, 4, 6].includes(goods_type),
  'shop/goodsList': ({ goods_type }) => goods_type === 4,
  'goods/exchange': ({ gold, fuquan }) => gold > 0 && !fuquan,
  'goods/mili': ({ mili }) => mili > 0,
  'goods/voxin': ({ voxin }) => voxin > 0,
}

/**
 * Lines stand 90 apart from 190 on, which puts the seventh at 730 in a height of 900.
 */
const agreement = `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="900" font-family="sans-serif" font-size="30">
  <rect width="750" height="900" fill="#fff"/><text x="375" y="90" font-size="44" text-anchor="middle">分销商协议</text>
  ${[
    '一、分销商自愿推荐禾川良选的商品，',
    '　　不夸大功效，不承诺收益。',
    '二、好友下单并确认收货后，',
    '　　佣金计入分销商的余额。',
    '三、订单退款时，相应佣金一并取消。',
    '四、不得以加盟、入会等名义收取费用。',
    '五、任何一方可提前 15 天通知对方终止协议。',
  ]
    .map((text, line) => `<text x="70" y="${190 + line * 90}" fill="#686868">${text}</text>`)
    .join('')}</svg>`

/** Goods zones: what is sold for cash, and for cash with one of the currencies. */
export const zones: Area = ({ get, post }, shop) => {
  for (const [path, holds] of Object.entries(holdings)) {
    const goods = shop.goods.filter(holds)
    const own = categories
      .filter(({ id }) => goods.some(({ category_id }) => category_id === id))
      .map(({ id, name }) => ({ id, category_id: id, name }))
    // Counts up from 900 in the order of `holdings`: goods/exchange, the third, gets 902. Moving
    // an entry changes the ids.
    const parentCatId = 900 + Object.keys(holdings).indexOf(path)
    const zone = { category_id: parentCatId, name: '专区', sub_category_list: own }
    get(`/openapi/${path}`, ({ fields, page }) => {
      // A missing or unknown `catId` finds nothing, and then the whole zone is listed.
      const chosen = own.find(({ id }) => String(id) === fields.catId)
      const found = goods.filter(({ category_id }) => !chosen || category_id === chosen.id)
      return {
        goodsList: pageOf(found, page).map(toCard),
        ...{ catList: [zone], parentCatId, parentCatIdTitle: zone.name, catId: chosen?.id ?? parentCatId },
        ...(path === 'goods/mallVobei' && { fenxiao_entimage: '/shop/banner-home.webp' }),
      }
    })
  }

  get('/stand-in/distributor', () => new Response(agreement, { headers: { 'content-type': 'image/svg+xml' } }))
  get('/openapi/user/showFenxiaoProtocol', ({ member }) => ({
    is_fenxiao: member.recommend_id ? 1 : 0,
    protocol_img: '/stand-in/distributor',
  }))
  post('/openapi/user/agreeProtocol', ({ member }) => {
    // Lifts only an unset or zero level, so agreeing again doesn't pull a higher one down to 1.
    member.commission_level ||= 1
    return { commission_level: member.commission_level }
  })
}
