/*
 * Lets members bid gold or points to become the lord of some goods. The 24 lordships live in
 * memory, each with a map from member to the sum bid so far; ranks, head counts and a member's own
 * bid are worked out from that map on each request. A bid is checked, booked against the balance
 * and then added to the map, and a timer later puts a rival on top. Dates follow from the state,
 * not the other way round.
 */
import { book, type Currency } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { today, type Member, type Shop } from '../shop'

interface Lordship {
  id: number
  goodsId: number
  /** 0 not begun, 1 open to bids, 2 over. */
  jj_state: 0 | 1 | 2
  /** 1 gold, 2 points. */
  currency_type: 1 | 2
  /**
   * The least that one bid can add, whether it is the first or a later one.
   */
  step: number
  /**
   * Sums of all bids by member, keyed by the member object itself, so look-ups need that same
   * object.
   */
  bids: Map<Member, number>
}
const currencies: Record<Lordship['currency_type'], Currency> = { 1: 'gold', 2: 'jifen' }

/** Goods whose lord is found by bidding. */
export function lordships({ get, post, pack }: Desk, shop: Shop) {
  const goods = shop.goods.filter(({ goods_type }) => goods_type === 0)
  // Even indexes take gold in steps of 10, odd ones points in steps of 100. Index 3 starts with
  // three bidders at 200, 300 and 400, index 4 with none.
  const all = Array.from({ length: 24 }, (_, index): Lordship => ({
    id: 601 + index,
    goodsId: goods[(index * 3 + 1) % goods.length]!.id,
    jj_state: index % 6 === 4 ? 0 : index % 6 === 5 ? 2 : 1,
    currency_type: index % 2 ? 2 : 1,
    step: index % 2 ? 100 : 10,
    bids: new Map(
      shop.members.slice(1, 1 + (index % 4)).map((member, place) => [member, (place + 2) * (index % 2 ? 100 : 10)]),
    ),
  }))

  // Counts from today on each call, so the dates move along while the state stays. An open one
  // began 2 days ago, ends in 7, and its `fl` period runs from day 8 to day 38.
  const times = ({ jj_state }: Lordship) => {
    const begin = { 0: 3, 1: -2, 2: -20 }[jj_state]
    return { jj_begin: today(begin), jj_end: today(begin + 9), fl_begin: today(begin + 10), fl_end: today(begin + 40) }
  }
  // Spreading the map makes a new array, so sorting leaves `bids` in its order. Equal sums keep
  // the order in which the members first bid, and still get different ranks.
  const ranksOf = ({ bids }: Lordship) =>
    [...bids]
      .sort(([, a], [, b]) => b - a)
      .map(([{ headimgurl, nickname }, vojing], index) => ({ rank: index + 1, headimgurl, nickname, vojing }))
  const find = (id: string | undefined) => {
    const lordship = all.find((one) => String(one.id) === id)
    if (!lordship) throw new Refusal('活动不存在')
    return lordship
  }
  const goodsOf = ({ goodsId }: Lordship) => shop.goods.find(({ id }) => id === goodsId)!

  // Category '0' means both currencies; otherwise the category id is the currency type.
  get('/openapi/renling/renlingList', ({ fields, page }) => ({
    categoryList: [
      { category_id: 1, name: '金豆竞选' },
      { category_id: 2, name: '积分竞选' },
    ],
    gList: pageOf(
      all.filter(({ currency_type }) => fields.category_id === '0' || String(currency_type) === fields.category_id),
      page,
    ).map((one) => ({
      ...{ id: one.id, jj_state: one.jj_state, ...times(one) },
      image_url: goodsOf(one).picture,
      goods_name: goodsOf(one).name,
      user_list: ranksOf(one)
        .slice(0, 2)
        .map(({ headimgurl }) => ({ headimgurl })),
      user_count: one.bids.size,
    })),
  }))
  get('/openapi/renling/goodsDetail', ({ visitor, fields }) => {
    const one = find(fields.rl_id)
    const { id, name, picture, price } = goodsOf(one)
    return {
      ...{ name, goodsId: id, imageUrl: picture, imageUrls: [picture, '/shop/cover-gift.webp'] },
      ...{ salePrice: price, market_price: (Number(price) * 1.3).toFixed(2) },
      goodsDetail: `<p>${name}</p><p>当选领主后，创富期内每卖出一件，领主得到一份分红。</p>`,
      user_count: one.bids.size,
      ...times(one),
      ...{ jj_state: one.jj_state, currency_type: one.currency_type, vojing: one.step },
      my_jj: (visitor && one.bids.get(visitor)) ?? 0,
      rank_list: ranksOf(one).slice(0, 5),
    }
  })
  get('/openapi/renling/rankList', ({ visitor, fields }) => {
    const one = find(fields.rl_id)
    const rankList = ranksOf(one)
    const myRank = rankList.find(({ nickname }) => nickname === visitor?.nickname)
    // A visitor without a rank gets an empty object.
    return { rankList, myRank: myRank ?? {}, currency_type: one.currency_type }
  })
  post('/openapi/renling/bidPrice', ({ member, fields }) => {
    const one = find(fields.rl_id)
    const amount = Number(fields.vojing)
    if (one.jj_state !== 1) throw new Refusal('不在竞选时间内')
    // Written as a negation so that text that isn't a number is refused too: NaN >= 10 is false,
    // and so is NaN < 10.
    if (!(amount >= one.step)) throw new Refusal(`最少出价 ${one.step}`)
    // Booked before the map is touched, so a booking that throws leaves the ranks as they were.
    book(member, currencies[one.currency_type], -amount, '竞选领主')
    // Adds to earlier bids: 50 after 30 makes 80.
    one.bids.set(member, (one.bids.get(member) ?? 0) + amount)
    // Somebody wants it more.
    const rival = shop.members.find((other) => other !== member && other.phone)!
    // The member's sum is read when the timer fires, so bids made in the meantime count: at 80
    // with a step of 10 the rival is set to 90. `unref` keeps the timer from holding the process
    // open, and is skipped where timers don't have it.
    setTimeout(() => one.bids.set(rival, one.bids.get(member)! + one.step), 20_000).unref?.()
  })
  get('/openapi/renling/myRenling', ({ member, page }) => ({
    renlingList: pageOf(
      all.filter(({ bids }) => bids.has(member)),
      page,
    ).map((one) => ({
      ...{ id: one.id, rl_id: one.id, currency_type: one.currency_type, end_time: times(one).fl_end },
      goods_name: goodsOf(one).name,
      image_url: goodsOf(one).picture,
      vojing: one.bids.get(member),
    })),
  }))

  pack('lingzhu', {
    jingxuan_time: ['竞选时间：', '경선 기간: '],
    chuangfu_time: ['创富时间：', '배당 기간: '],
    ren_yijingxuan: ['人已竞选', '명 참여'],
    jingxuan_lingzhu: ['竞选领主', '경선 중'],
    yiguoqi: ['已过期', '종료'],
  })
}
