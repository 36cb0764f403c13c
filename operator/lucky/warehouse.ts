/*
 * Keeps the goods each member has left in the warehouse and lets them be shipped, exchanged for a
 * counter or packed into gift packs. The routes share one list per member, from storedOf. Before
 * it is shown or taken from, renew removes the goods whose time has run out and books their mili.
 * take then removes the chosen orders, and the exchanges book what they are worth.
 */
import { book } from '../book'
import { cashGoodsOf, type Goods } from '../catalogue'
import { answer, pageOf, Refusal, type Desk } from '../core'
import { perMember } from '../perMember'
import type { Member, Shop } from '../shop'

interface Stored {
  order_id: string
  goodsId: number
  /**
   * The id of one of the zones below.
   */
  category: number
  /** When it turns into mili by itself, in milliseconds. */
  until?: number
}
const zones = [
  { id: 1, name: '茶饮专区', category: '茶饮滋补' },
  { id: 2, name: '粮油专区', category: '粮油米面' },
]
/**
 * What one item brings. The names are those of the answer's fields; vomi is booked as mili and
 * lingpai as luckyToken.
 */
const worth = { vomi: 60, aixin: 4, lingpai: 3 }

/** Goods won in lucky groups that members have left with the shop. */
export function warehouse({ get, post }: Desk, shop: Shop) {
  // map loses the fixed length of zones, so the cast brings back the pair.
  const [tea, staples] = zones.map(({ category }) => cashGoodsOf(shop.goods, category)) as [Goods[], Goods[]]
  // The first four items are staples, the other 27 tea. The index steps through sixteen goods, so
  // each zone must have that many. Items 4 to 6 run out after 24, 36 and 48 seconds, those from 25
  // on after 25 hours, and the rest have no end.
  const storedOf = perMember(({ commission_level }): Stored[] =>
    Array.from({ length: commission_level ? 31 : 0 }, (_, index) => ({
      order_id: `2612${18101236 - index * 7919}`,
      goodsId: (index < 4 ? staples : tea)[(index * 5) % 16]!.id,
      category: index < 4 ? 2 : 1,
      until: index > 3 && index < 7 ? Date.now() + (index - 2) * 12_000 : index > 24 ? Date.now() + 9e7 : undefined,
    })),
  )
  /** Whose time is up has become mili. */
  const renew = (member: Member) => {
    const all = storedOf(member)
    // filter makes a list of its own, so removing from all inside the loop skips nothing. Items
    // without an end count as Infinity and stay.
    for (const stored of all.filter(({ until = Infinity }) => until <= Date.now())) {
      all.splice(all.indexOf(stored), 1)
      book(member, 'mili', worth.vomi, '云仓商品自动转化')
    }
    return all
  }
  const take = (member: Member, ids = '') =>
    ids.split(',').map((id) => {
      // Renewing first means an item that has just run out is refused here instead of being paid
      // for a second time.
      const all = renew(member)
      const index = all.findIndex(({ order_id }) => order_id === id)
      if (index < 0) throw new Refusal('该商品已不在云仓')
      return all.splice(index, 1)[0]!
    })

  get('/openapi/LuckyGroupBuy/warehouse', ({ member, fields, page }) => {
    const category = Number(fields.category_id) || 1
    const orders = renew(member).filter((stored) => stored.category === category)
    // With 23 orders there are 3 pages, and asking for page 7 gives page 3.
    const lastPage = Math.ceil(orders.length / 10)
    return {
      cateList: zones.map(({ id, name }) => ({ id, name })),
      // Past the end the last page comes again, as it does from some servers.
      orderList: pageOf(orders, Math.min(page, lastPage)).map(({ order_id, goodsId, until }) => {
        const { name, picture, price, skus } = shop.goods.find(({ id }) => id === goodsId)!
        // The time left is in seconds, rounded up so that a last fraction still shows as 1; items
        // without an end show 0.
        return {
          group_id: order_id,
          warehouse_left_time: until ? Math.ceil((until - Date.now()) / 1000) : 0,
          goods: { image_url: picture, goods_name: name, sku_value: skus.length ? '默认规格' : '', price },
          order_info: { order_id },
          exchange_vomi: worth.vomi,
          exchange_aixin: worth.aixin,
          exchange_lingpai: worth.lingpai,
        }
      }),
    }
  })
  post('/openapi/LuckyGroupBuy/warehouseToFahuo', ({ member, fields }) => {
    take(member, fields.orderId)
    return answer('已安排发货')
  })
  for (const [path, currency, amount] of [
    ['warehouseToVomi', 'mili', worth.vomi],
    ['warehouseToAixin', 'aixin', worth.aixin],
    ['warehouseToLingpai', 'luckyToken', worth.lingpai],
  ] as const)
    post(`/openapi/LuckyGroupBuy/${path}`, ({ member, fields }) => {
      // The item leaves the list before anything is booked, so an order that is no longer there
      // brings nothing.
      take(member, fields.orderId)
      book(member, currency, amount, '云仓商品换购')
    })
  post('/openapi/LuckyGroupBuy/warehouseTogift', ({ member, fields }) => {
    const count = fields.orderIds?.split(',').length ?? 0
    // Checked before take, so too small a choice leaves the goods where they are. Twelve items
    // make Math.floor(12 / 5) = 2 packs.
    if (count < 5) throw new Refusal('至少选择 5 件商品')
    take(member, fields.orderIds)
    book(member, 'giftPack', Math.floor(count / 5), '云仓商品打包')
    return answer(`打包成功，获得 ${Math.floor(count / 5)} 个天使礼包`)
  })
  get('/openapi/LuckyGroupBuy/warehouseDesc', () => ({
    desc: '<p>中奖后存入云仓的商品，可以随时申请发货，也可以换购为米粒、爱心令牌或幸运令牌。</p><p>带有倒计时的商品，到期后自动转化为米粒。</p>',
  }))
}
