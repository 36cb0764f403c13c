/*
 * Answers the requests through which a member finds goods: by category or shelf, search, ranking,
 * flash sale, favourites, sets and landing pages, and hands out card keys for points. The handlers
 * work on the shared shop arrays: they filter by the request's fields, cut out a page and turn
 * goods into cards or smaller rows. Shelves, card offers and the first member's sample favourites
 * and card keys are made once, when the area is set up, so goods, flash sales and activities must
 * be in place by then. Unknown cards and sets are refused, while unmatched filters give empty
 * lists.
 */
import { book, timeText } from './book'
import { categories, toCard, type Goods } from './catalogue'
import { pageOf, Refusal, type Area } from './core'
import { activities } from './groups/activities'
import { flashSlots, type GoodsSet } from './promotions'
import { newId, type Favourite, type Member } from './shop'

/** The shelves of each category: a name, and the word by which its goods are found. */
const shelfWords: Record<string, Record<string, string>> = {
  茶饮滋补: { 绿茶: '绿茶', 乌龙: '乌龙', 红茶: '红茶', 白茶: '白茶' },
  粮油米面: { 东北大米: '大米', 小米: '小米', 山茶油: '山茶油', 芝麻香油: '香油', 酱油: '酱油' },
  当季鲜果: { 脐橙: '脐橙', 草莓: '草莓', 苹果: '苹果', 葡萄: '葡萄' },
  杯壶餐厨: { 保温杯: '保温杯', 随行杯: '随行杯', 煎锅: '煎锅', 刀具砧板: '砧板', 蒸笼: '蒸笼' },
  个护清洁: { 洗发水: '洗发水', 手工皂: '手工皂', 口腔护理: '牙刷', 按摩梳: '按摩梳' },
  坚果零食: { 混合坚果: '坚果', 饼干: '曲奇' },
  茗茶茶具: { 整套茶具: '一壶三杯', 茶礼: '茶礼' },
  美妆护肤: { 护手霜: '护手霜', 面膜: '面膜', 精华: '精华', 口红: '口红' },
  居家布艺: { 毛巾: '毛巾', 盖毯: '盖毯', 靠枕: '靠枕', 拖鞋: '拖鞋' },
  滋补蜂蜜: { 土蜂蜜: '土蜂蜜', 桂花蜜: '桂花蜂蜜', 红枣: '枣' },
  家居小物: { 购物袋: '购物袋', 灯具: '台灯', 绿植: '盆栽', 香薰: '香薰', 雨伞: '雨伞', 手账: '手账' },
}

/** The names of a shelf and of its category; a shelf's id begins with its category's. */
export function findShelf(id: number) {
  // Takes the id apart the way the shelves are numbered below: 203 gives category 2 and, as 203 %
  // 100 - 1 = 2, the third key of its shelf table. An unknown category or position gives empty
  // names. Since the key order of the table decides the ids, a new shelf belongs at the end of its
  // category; put in the middle, it would renumber those after it.
  const parent = categories.find((category) => category.id === Math.floor(id / 100))?.name ?? ''
  return { parent, name: Object.keys(shelfWords[parent] ?? {})[(id % 100) - 1] ?? '' }
}

/**
 * Keyed by category name. A category that isn't listed, such as 当季鲜果, gets an empty banner address
 * on its page.
 */
const categoryBanners: Record<string, string> = {
  茶饮滋补: 'banner',
  茗茶茶具: 'banner',
  粮油米面: 'banner-kitchen',
  杯壶餐厨: 'banner-kitchen',
  个护清洁: 'banner-care',
  美妆护肤: 'banner-care',
  居家布艺: 'banner-home',
  家居小物: 'banner-home',
}

/**
 * Name, picture and price in points. The position matters: it gives the card its id, picks the one
 * offer with a blank picture list, and chooses which cards the first member already holds.
 */
const cardOffers = [
  ['赣南脐橙 5 斤装提货码', 'orange', 399],
  ['云雾绿茶尝鲜装提货码', 'tea', 880],
  ['每日坚果 7 包装提货码', 'nuts', 560],
  ['五常稻花香大米 2.5kg 提货码 凭码到就近门店自提 全国 320 家门店通用', 'rice', 620],
  ['青瓷茶具提货码', 'teapot', 2680],
  ['秦岭土蜂蜜提货码', 'honey', 690],
  ['洗衣到家 一次体验卡', 'towel', 300],
  ['山茶花护手霜提货码', 'cream', 360],
  ['下午茶双人券', 'cup', 980],
  ['若羌灰枣提货码', 'dates', 368],
  ['深层洁发护理券', 'shampoo', 1280],
  ['厨房油烟机清洗券', 'oil', 9800],
] as const

/** Categories, lists, searches, rankings, flash sales, favourites, card keys, sets and landing pages. */
export const browse: Area = ({ get, post, pack }, shop) => {
  // Built once, with the numbering that findShelf reverses. Each shelf borrows the picture of the
  // first goods in its category whose name holds its word, so every word in the table must match
  // at least one of them, or setup stops with an error.
  const shelves = categories.flatMap(({ id, name }) =>
    Object.entries(shelfWords[name] ?? {}).map(([shelf, word], index) => ({
      id: id * 100 + index + 1,
      category_id: id * 100 + index + 1,
      parent: id,
      name: shelf,
      word,
      image_url: shop.goods.find((goods) => goods.category_id === id && goods.name.includes(word))!.picture,
    })),
  )
  get('/openapi/category/getTopCategory', () => ({
    topCatList: categories.map(({ id, name }) => ({ id, category_id: id, name })),
  }))
  post('/openapi/category/getSubCategory', ({ fields }) => ({
    subCatList: shelves.filter(({ parent }) => parent === Number(fields.category_id)),
  }))

  get('/openapi/home/categoryPage', ({ fields, page }) => {
    // The same field carries either a shelf id or a category id. Shelf ids start at 101, so the
    // two stay apart as long as there are no more than a hundred categories.
    const id = Number(fields.catId)
    const shelf = shelves.find(({ category_id }) => category_id === id)
    // A shelf narrows its parent category by its word; otherwise the id itself is taken as the
    // category. An id that is neither finds nothing and gives an empty page.
    const found = shop.goods.filter(({ category_id, name }) =>
      shelf ? category_id === shelf.parent && name.includes(shelf.word) : category_id === id,
    )
    // Looked up by category id only, so a shelf's page comes without a banner.
    const banner = categoryBanners[categories.find((category) => category.id === id)?.name ?? '']
    return {
      goodsList: pageOf(found, page).map(toCard),
      catInfo: { detail_image_url: banner ? `/shop/${banner}.webp` : '' },
    }
  })
  get('/openapi/search/getList', ({ fields, page }) => {
    // Every word must occur in the name, in whatever order and regardless of case: "绿茶 礼盒" finds
    // only names with both. An empty key splits into one empty word, which each name contains, so
    // the search then returns the whole catalogue.
    const words = (fields.key ?? '').toLowerCase().split(/\s+/)
    const found = shop.goods.filter(({ name }) => words.every((word) => name.toLowerCase().includes(word)))
    return { goodsList: pageOf(found, page).map(toCard) }
  })
  // Sorting works in place, so it is done on a copy; otherwise the order of shop.goods, which
  // other endpoints slice and search, would change with the first ranking request.
  get('/openapi/goods/goodsRank', ({ page }) => ({
    goodsList: pageOf(
      [...shop.goods].sort((a, b) => b.sold - a.sold),
      page,
      20,
    ).map(toCard),
  }))

  get('/openapi/activity/flashActList', ({ fields }) => {
    // A missing, zero or non-numeric time falls back to the first slot.
    const chosen = Number(fields.time) || 1
    const hour = new Date().getHours()
    const sales = shop.flashSales.filter(({ slot }) => slot === chosen)
    // Joins each sale with its goods. Only slot 1 gets state 1, and sales with an even id show a
    // commission of 0.
    const rows = sales.map(({ id, goodsId, price, amount, sold, slot }) => {
      const { name, picture, marketPrice, commission } = findGoods(goodsId)
      return {
        id,
        goods_id: goodsId,
        goods_info: { image_url: picture, name, market_price: marketPrice },
        sale_amount: sold,
        goods_amount: amount,
        sale_price: price,
        commission: id % 2 ? commission : '0',
        state: slot === 1 ? 1 : 0,
      }
    })
    // Slot titles count from the server's current hour in steps of two and wrap at midnight: at 23
    // o'clock the second slot is (23 + 2) % 24, shown as 01:00. The rows are split into the first
    // five and the rest, so the second list is empty for five sales or fewer.
    return {
      actList: {
        times: flashSlots.map((desc, index) => ({
          title: `${String((hour + index * 2) % 24).padStart(2, '0')}:00`,
          desc,
          time: index + 1,
          active: index + 1 === chosen ? 1 : 0,
        })),
        list: [{ goodsList: rows.slice(0, 5) }, { goodsList: rows.slice(5) }],
      },
    }
  })

  // Callers read fields from the result straight away, so they must pass the id of existing goods.
  // The flash sale handler above may use it because its body runs only when called.
  const findGoods = (id: number) => shop.goods.find((goods) => goods.id === id)!
  // One specification in stock is enough.
  const isForSale = ({ skus }: Goods) => skus.some(({ amount }) => amount > 0)

  // The type says what connect_id points to: 0 goods, 1 a flash sale, 2 an activity. toRow depends
  // on the same numbering. Goods 105, 113, 121 and so on are picked by the remainder.
  shop.members[0]!.favourites = [
    ...shop.goods.filter(({ id }) => id % 8 === 1).map(({ id }) => ({ id: newId(), type: 0, connect_id: id })),
    ...shop.flashSales.slice(0, 3).map(({ id }) => ({ id: newId(), type: 1, connect_id: id })),
    { id: newId(), type: 2, connect_id: activities[0]!.id },
  ]
  const toRow = ({ id, type, connect_id }: Favourite) => {
    // The type is the index into this table, so it must be 0, 1 or 2. Plain goods search an empty
    // list and find no activity, which makes the next line use connect_id itself as the goods id.
    const activity = [[], shop.flashSales, activities][type]!.find(({ id }) => id === connect_id)
    const goods = findGoods(activity?.goodsId ?? connect_id)
    return {
      id,
      connect_id,
      type,
      state: isForSale(goods) ? 1 : 0,
      image_url: goods.picture,
      goodsname: goods.name,
      sale_price: goods.price,
      market_price: goods.marketPrice,
    }
  }
  get('/openapi/user/myCollections', ({ member, fields, page }) => {
    const ofType = member.favourites.filter(({ type }) => type === Number(fields.type))
    const rows = pageOf(ofType, page).map(toRow)
    // An empty page is sent as null, not as an empty list.
    return { collectList: rows.length ? rows : null }
  })
  post('/openapi/user/delCollections', ({ member, fields }) => {
    // The ids come joined by commas. Only the calling member's own list is filtered, so ids that
    // aren't in it have no effect.
    const ids = (fields.idStr ?? '').split(',').map(Number)
    member.favourites = member.favourites.filter(({ id }) => !ids.includes(id))
  })

  // Ids run from 301 to 312 by position. The picture lists contain empty strings, and the seventh
  // offer has nothing else, so a reader of image_urls must cope with blanks.
  const cardKeys = cardOffers.map(([name, picture, jifen], index) => ({
    id: 301 + index,
    name,
    jifen,
    image_url: `/shop/${picture}.webp`,
    image_urls: index === 6 ? [''] : [`/shop/${picture}.webp`, '', '/shop/showcase-2.webp'],
    detail: `<p>兑换后卡号与密码会出现在“我的卡密”中。</p><p>有效期 180 天，逾期作废；兑换后不退积分。</p>`,
  }))
  // A missing or non-numeric id becomes NaN, which equals no card, and is refused like an unknown
  // one.
  const findCard = (id: string | undefined) => {
    const card = cardKeys.find((card) => card.id === Number(id))
    if (!card) throw new Refusal('该卡密已下架')
    return card
  }
  get('/openapi/goods/exchangeAccount', ({ page }) => ({ list: pageOf(cardKeys, page) }))
  get('/openapi/goods/exchangeAccountInfo', ({ fields }) => ({ data: findCard(fields.exchange_id) }))
  // The newest card goes to the front of the member's list. The default time is worked out at each
  // call, not once at setup.
  function handOver(member: Member, { name, jifen, image_url }: (typeof cardKeys)[number], create_time = timeText()) {
    const id = newId()
    const [account, password] = [`HC${id}`, String(id * 7919).slice(-8)]
    member.cardKeys.unshift({ id, name, jifen, image_url, account, password, create_time })
  }
  // Hands over the second to fourth offers with the offsets -12060, -8060 and -4060. Going from
  // the earliest to the latest keeps the list newest first, as handOver puts each in front.
  for (const [index, card] of cardKeys.slice(1, 4).entries())
    handOver(shop.members[0]!, card, timeText(-60 - 4000 * (3 - index)))
  post('/openapi/goods/exchangeOrder', ({ member, fields }) => {
    const card = findCard(fields.exchange_id)
    // Checked before anything is booked, so a refusal costs no points. A balance exactly equal to
    // the price is enough.
    if (member.balances.jifen < card.jifen) throw new Refusal('积分不足')
    book(member, 'jifen', -card.jifen, '兑换卡密')
    handOver(member, card)
  })

  // Both set endpoints below search the same list, under the field names spId and miniId.
  const findSet = (id: string | undefined): GoodsSet => {
    const set = shop.sets.find((set) => set.id === Number(id))
    if (!set) throw new Refusal('活动已结束')
    return set
  }
  get('/openapi/SpecialPrice/getListBySpId', ({ fields }) => {
    const { id, goodsIds, price, goods_count, baoyou, image_url } = findSet(fields.spId)
    const goodsList = goodsIds.map((goodsId) => {
      const { name, picture } = findGoods(goodsId)
      return { id: goodsId, spid: id, name, image_url: picture }
    })
    return { spInfo: { price, goods_count, baoyou, image_url }, goodsList }
  })
  get('/openapi/mininumCharge/getListByMiniId', ({ fields }) => {
    const { id, title, image_url, goodsIds } = findSet(fields.miniId)
    return { info: { title, image_url }, mini_id: id, goodsList: goodsIds.map((id) => toCard(findGoods(id))) }
  })

  get('/openapi/activity/actModuleInfo', ({ fields }) => {
    // Activity 0 stands for an empty page; other ids get the same sample page.
    if (fields.act_id === '0') return { title: '', activity: [] }
    // Only goods of type 0 are shown. The first and last modules take separate ranges, 0 to 3 and
    // 20 to 27, so they share no goods.
    const plain = shop.goods.filter(({ goods_type }) => goods_type === 0)
    return {
      title: '春茶上新季',
      activity: [
        { bannerImg: '/shop/cover-tea.webp', layoutType: 1, goodsType: 0, goodsList: plain.slice(0, 4).map(toCard) },
        {
          bannerImg: '/shop/banner-home.webp',
          layoutType: 0,
          goodsType: 1,
          goodsList: shop.flashSales.slice(0, 5).map(({ id, goodsId, price }) => {
            const { name, picture } = findGoods(goodsId)
            return { actId: id, imageUrl: picture, title: name, salePrice: price }
          }),
        },
        { bannerImg: '', layoutType: 0, goodsType: 0, goodsList: plain.slice(20, 28).map(toCard) },
      ],
    }
  })
  get('/openapi/activity/customActivityPage', ({ fields }) => {
    if (fields.act_id === '0') return { title: '', layout: [] }
    // A picture given without a link gets type 0 and an empty value.
    const link = (picture: string, link_type = 0, link_value: number | string = '') => ({
      image_url: `/shop/${picture}.webp`,
      link_type,
      link_value,
    })
    if (fields.act_id === '900')
      return {
        title: '富氢礼包',
        layout: [
          { type: 0, imgList: [link('machine')] },
          { type: 1, imgList: [link('cover-gift', 46), link('cover-breakfast', 47)] },
        ],
      }
    return {
      title: '会员日',
      layout: [
        { type: 0, imgList: [link('banner-kitchen', 7, 1)] },
        { type: 1, imgList: [link('showcase-2', 6), link('showcase-3', 9, 31)] },
        { type: 0, imgList: [link('cover-tea', 1, 101), link('banner-home')] },
      ],
    }
  })

  // Each pair holds the Chinese text first and the Korean second.
  pack('goodsList1', {
    want_goods: ['输入你想搜索的商品', '찾으시는 상품을 입력하세요'],
    not_goods: ['没有找到相关商品', '검색 결과가 없습니다'],
    search_good: ['搜索商品', '상품 검색'],
    yus_hou: ['预售', '예약 판매'],
    new_price: ['新人价', '신규 회원가'],
    fugou_price: ['复购价', '재구매가'],
    daodile: ['到底了', '마지막입니다'],
  })
}
