/*
 * Takes a member's barter goods from the saved form through review to the shop's shelf and off it
 * again. Everything is kept in shop.barterGoods, while goods on the shelf also have a copy among
 * shop.goods, made and removed by place. A listing is paid for and saved by addGoods, sent in by
 * applyGoodsAudit, and then waits in shop.cases until approve or reject is called. Handlers that
 * change existing goods fetch them through own, which checks the owner first.
 */
import { book } from '../book'
import { findShelf } from '../browse'
import { pageOf, Refusal, type Area } from '../core'
import { newId, type Member } from '../shop'
import { addSampleSales, isPaid } from './sales'

/**
 * One offer, owned by `by`. Its object is shared with the case under review, so it has to be
 * changed in place rather than replaced.
 */
export interface BarterGoods {
  id: number
  by: Member
  /** 0 saved, 1 in review, 2 rejected, 3 on sale, 4 off the shelf, 5 deleted. */
  state: 0 | 1 | 2 | 3 | 4 | 5
  /**
   * Why the goods were rejected; emptied again by an edit or an approval.
   */
  remark: string
  /**
   * The form as it was sent, all of it text. Prices and the amount become numbers only in place,
   * image_urls is a list parted by commas, and pid points to an entry of `freight`.
   */
  fields: Record<string, string>
}
const freight = [
  {
    pid: 1,
    title: '江浙沪包邮',
    detail: [
      { area: '浙江、江苏、上海', postage: 0 },
      { area: '其他省份', postage: 10 },
    ],
  },
  { pid: 2, title: '大件物流', detail: [{ area: '全国', postage: 38 }] },
]
/**
 * Charged by addGoods and quoted by the page for new goods, which both read it from here.
 */
export const listingFee = 20

/** What members offer for barter, from the form to the shelf. */
export const barterGoods: Area = ({ get, post }, shop) => {
  const things = [
    ['lamp', '九成新黄铜阅读台灯', '188.00', '88.00', '灯臂能弯到书页上方，底座有一道细划痕。'],
    ['blanket', '只铺过一次的羊毛毯，搬家转让，附原包装与购买凭证', '469.00', '260.00', '150 × 200 厘米，已干洗。'],
    ['teapot', '青瓷茶壶', '128.00', '66.00', '容量 300 毫升，壶盖严密，没有磕碰。'],
    ['pan', '铸铁锅', '239.00', '120.00', '养好的锅，煎蛋不粘。分量重，建议同城自取。'],
    ['umbrella', '长柄雨伞', '79.00', '25.00', '伞骨完好，大风天也用过。'],
  ] as const
  // The same array as the shop's, not a copy: getSeller and the sample sales see what is added
  // here, so it must never be reassigned.
  const all = shop.barterGoods
  const samples = shop.members.slice(0, 6).flatMap((by) =>
    Array.from({ length: 14 }, (_, index) => {
      const state = (index % 5) as BarterGoods['state']
      // The shift by one after every five keeps a state from always showing the same thing: state
      // 0 gets the lamp at index 0, the blanket at 5 and the teapot at 10.
      const [picture, goods_name, market_price, sale_price, text] = things[(index + Math.floor(index / 5)) % 5]!
      return {
        ...{ id: newId(), by, state, remark: state === 2 ? '图片与描述不符，请重新拍摄' : '' },
        fields: {
          ...{ goods_name, image_urls: `/shop/${picture}.webp`, category_id: '1102' },
          ...{ detail: `<p>${text}</p>`, market_price, sale_price, amount: '1', pid: '1' },
        },
      }
    }),
  )
  all.push(...samples)
  const own = (member: Member, id: string | undefined) => {
    // Deleted goods and those of other members are refused with the same message as an unknown id.
    const goods = all.find((one) => one.by === member && String(one.id) === id && one.state < 5)
    if (!goods) throw new Refusal('宝贝不存在')
    return goods
  }
  /** What is on sale stands among the shop's goods, where everybody can buy it. */
  function place(goods: BarterGoods, state: BarterGoods['state']) {
    goods.state = state
    // The old copy goes first whatever the new state is. That takes goods off the shelf for every
    // state but 3, and keeps a second listing from standing there twice.
    const known = shop.goods.findIndex(({ id }) => id === goods.id)
    if (known >= 0) shop.goods.splice(known, 1)
    if (state !== 3) return
    // Goods without a type or specs lend the fields that the form doesn't have. The shop must hold
    // at least one such piece, or reading its skus fails.
    const plain = shop.goods.find(({ goods_type, specs }) => !goods_type && !Object.keys(specs).length)!
    const { goods_name = '', image_urls = '', sale_price = '', market_price = '', amount, detail } = goods.fields
    const pictures = image_urls.split(',')
    const price = Number(sale_price).toFixed(2)
    // The copy keeps the id of the offer, by which getSeller and getSold find their way back from
    // an order line. Category 1102 is filed under 11. `sold` is a count taken now; it doesn't grow
    // with later orders.
    shop.goods.push({
      ...plain,
      ...{ id: goods.id, name: goods_name, picture: pictures[0]!, pictures, price, sold: getSold(goods), detail },
      category_id: Math.floor(Number(goods.fields.category_id) / 100),
      marketPrice: Number(market_price).toFixed(2),
      skus: plain.skus.map((sku) => ({ ...sku, skuId: goods.id, price, amount: Number(amount) })),
    })
  }
  const getSold = ({ id }: BarterGoods) =>
    shop.orders
      .filter(isPaid)
      .flatMap(({ lines }) => lines)
      .reduce((sum, { goods_id, amount }) => (goods_id === id ? sum + amount : sum), 0)
  // Has to follow the push above, as it takes the first five goods of each seller from
  // shop.barterGoods. It also creates orders, which barterSales treats as samples if they exist
  // when that area is set up.
  addSampleSales(shop)
  // The case copies name, price and pictures as they are now, but its two answers act on the goods
  // themselves.
  function review(goods: BarterGoods) {
    goods.state = 1
    shop.cases.push({
      title: `易物宝贝：${goods.fields.goods_name}`,
      lines: [goods.by.nickname, `易物价 ${goods.fields.sale_price}`],
      pictures: (goods.fields.image_urls ?? '').split(','),
      approve() {
        goods.remark = ''
        place(goods, 3)
      },
      reject: (remark) => Object.assign(goods, { state: 2, remark }),
    })
  }
  get('/openapi/yiwu/goodsStateCount', ({ member }) => {
    const count = (state: number) => all.filter((one) => one.by === member && one.state === state).length
    return { applyAudit: count(0), examine: count(1), auditRefuse: count(2), sale: count(3), offShelf: count(4) }
  })
  get('/openapi/yiwu/getGoodsState', ({ member, fields, page }) => ({
    goodsDetail: pageOf(
      all.filter((one) => one.by === member && String(one.state) === fields.type),
      page,
    ).map((goods) => {
      const { goods_name, image_urls = '', sale_price } = goods.fields
      const [image_url] = image_urls.split(',')
      return { goodsId: goods.id, goods_name, sale_price, sold_amount: getSold(goods), image_url }
    }),
  }))
  get('/openapi/yiwu/editGoodsPage', ({ member, fields }) => {
    const { fields: goods, remark } = own(member, fields.goods_id)
    const shelf = findShelf(Number(goods.category_id))
    return {
      goods: {
        ...{ name: goods.goods_name, image_urls: (goods.image_urls ?? '').split(',').filter(Boolean), remark },
        ...{ category_id: goods.category_id, category_parent_name: shelf.parent, category_son_name: shelf.name },
        ...{ detail: goods.detail, market_price: goods.market_price, sale_price: goods.sale_price },
        ...{ amount: goods.amount, postage_id: goods.pid },
        postage_name: freight.find(({ pid }) => String(pid) === goods.pid)?.title ?? '',
      },
    }
  })
  // The fee comes from commission first and from cash for the rest: with 12.50 in commission,
  // 12.50 is taken there and 7.50 from cash. Checking the sum beforehand keeps the second booking
  // from being refused after the first has gone through.
  post('/openapi/yiwu/addGoods', ({ member, fields }) => {
    if (member.balances.commiss + member.balances.cash < listingFee) throw new Refusal('余额不足')
    const fromCommission = Math.min(member.balances.commiss, listingFee)
    if (fromCommission) book(member, 'commiss', -fromCommission, '宝贝发布费')
    if (listingFee > fromCommission) book(member, 'cash', fromCommission - listingFee, '宝贝发布费')
    all.unshift({ id: newId(), by: member, state: 0, remark: '', fields })
  })
  post('/openapi/yiwu/editGoods', ({ member, fields }) => {
    const goods = own(member, fields.goods_id)
    // The new form replaces the old one as a whole, so a field that isn't sent is gone. State 0
    // then takes the goods off the shelf until they are put there again.
    Object.assign(goods, { fields, remark: '' })
    place(goods, 0)
  })
  post('/openapi/yiwu/applyGoodsAudit', ({ member, fields }) => review(own(member, fields.goods_id)))
  post('/openapi/yiwu/goodsState', ({ member, fields }) => {
    place(own(member, fields.goods_id), fields.state === '2' ? 3 : 4)
  })
  post('/openapi/yiwu/delGoods', ({ member, fields }) => {
    // The goods stay in the list with state 5, so that orders for them still lead to their seller.
    place(own(member, fields.goods_id), 5)
  })
  get('/openapi/yiwu/postageList', () => ({ postageAll: freight }))
}
