/*
 * Serves the home page of the shop, one record for each tab, together with the poster, the count
 * of unread messages and some texts. Banners, icons, pictures and showcases are put together once,
 * when the area is set up, from small helpers that join an image to a link target. A request then
 * only picks the record of its tab and lays it over a set of empty fields. The shop's settings are
 * read on each request, so areas, poster and the bare layout can be switched while it runs.
 */
import { categories, toCard, type Goods } from './catalogue'
import { answer, type Area } from './core'

/**
 * Every target on this page has this shape. Types that lead to a fixed place leave link_value at
 * its default; others carry an id, as 1 does with goods and 7 with a category.
 */
const link = (link_type: number, link_value: number | string = '') => ({ link_type, link_value })
let lastId = 0
/**
 * Pictures and showcases draw on one counter, so their ids never collide with each other.
 * Arguments are evaluated first, so a showcase gets a higher id than pictures made inside its
 * call. On the first set-up the three pictures below take 1 to 3, and the first showcase, made
 * after all the shared pictures, takes 18.
 */
const picture = (image_url: string, more: object = {}) => ({ id: ++lastId, image_url, ...more })
const showcase = (type: number, imgList: unknown[] | null, title = '') => ({ id: ++lastId, type, title, imgList })

/** The shop window: the first tab as the shop runs it, the others with every further layout. */
export const home: Area = ({ get, pack }, shop) => {
  const banner = (name: string, target: object) => ({ image_url: `/shop/${name}.webp`, ...target })
  // The name must match a category exactly; a misspelt one throws during set-up, before a request
  // is served.
  const toCategory = (name: string) => link(7, categories.find((category) => category.name === name)!.id)
  const tea = banner('banner', link(1, 101))
  const textiles = banner('banner-home', toCategory('居家布艺'))
  const kitchen = banner('banner-kitchen', link(37, 41))
  const care = banner('banner-care', toCategory('美妆护肤'))
  const [large, upper, lower] = [
    picture('/shop/showcase-1.webp', toCategory('滋补蜂蜜')),
    picture('/shop/showcase-2.webp', toCategory('居家布艺')),
    picture('/shop/showcase-3.webp', toCategory('个护清洁')),
  ]
  // Goods are found by the file name of their picture, not by name or id, so renaming a picture
  // means changing the names here as well. The result keeps the order of the names given.
  const goodsOf = (...names: string[]) =>
    names.map((name) => shop.goods.find((goods) => goods.picture === `/shop/${name}.webp`)!)
  // Leads to the goods themselves and shows their name, where cards gives the fuller form used in
  // the goods modules.
  const toPicture = (goods: Goods) => picture(goods.picture, { ...link(1, goods.id), description: goods.name })
  const cards = (...names: string[]) => goodsOf(...names).map(toCard)

  const tabs = [
    { id: 1, name: '推荐' },
    { id: 2, name: '粮油生鲜' },
    { id: 3, name: '茶饮滋补' },
    { id: 4, name: '美妆个护' },
    { id: 5, name: '居家生活' },
  ]
  // Added behind the five tabs when the setting asks for them. No record below has their ids, so
  // opening one returns only the empty fields.
  const areas = [
    { id: 6, title: '家族', type: 1 },
    { id: 7, title: '认领大厅', type: 2 },
    { id: 8, title: '领主大厅', type: 3 },
  ]
  // The icon takes its category's id as its own, and cat_name is both the label shown and the key
  // of the lookup, so the label can't be reworded alone.
  const icon = (name: string, cat_name: string) => {
    const target = toCategory(cat_name)
    return { id: target.link_value, img_url: `/shop/${name}-icon.webp`, cat_name, ...target }
  }
  // The order matters: the third tab takes the first four of these, and the bare layout takes
  // those from the seventh on.
  const icons = [
    icon('rice', '粮油米面'),
    icon('teapot', '茗茶茶具'),
    icon('honey', '滋补蜂蜜'),
    icon('orange', '当季鲜果'),
    icon('serum', '美妆护肤'),
    icon('shampoo', '个护清洁'),
    icon('towel', '居家布艺'),
    icon('nuts', '坚果零食'),
  ]

  // These lists are made ahead of the records and each is used in one showcase. The numbers in
  // link choose the page that a picture opens, so description and number have to be changed
  // together.
  const groupBuying = [
    picture('/shop/honey.webp', { ...link(5), description: '好友拼团' }),
    picture('/shop/tea.webp', { ...link(41), description: '嗨拼购' }),
    picture('/shop/cup.webp', { ...link(43), description: '幸运拼团' }),
  ]
  const onAir = [
    picture('/shop/live-tea.webp', { ...link(36), description: '新茶现场泡' }),
    picture('/shop/live-kitchen.webp', { ...link(36), description: '灶台边' }),
    picture('/shop/live-care.webp', { ...link(36), description: '沐浴之后' }),
    picture('/shop/live-home.webp', { ...link(36), description: '慢慢布置' }),
  ]
  const doings = [
    picture('/shop/cover-gift.webp', { ...link(29), description: '线下活动' }),
    picture('/shop/gift-box.webp', { ...link(40), description: '积分瓜分' }),
    picture('/shop/plant.webp', { ...link(53), description: '活跃度奖励' }),
    picture('/shop/candle.webp', { ...link(49), description: '爱心竞拍' }),
    picture('/shop/cover-tea.webp', { ...link(50), description: '邀请排名' }),
  ]
  const devicePackages = [
    picture('/shop/machine.webp', { ...link(45, 7), description: '富氢礼包' }),
    picture('/shop/gift-box.webp', { ...link(48, 7), description: '任选礼包' }),
  ]
  // Keyed by the id of the tab. A tab names only the parts it has; what it leaves out is filled in
  // by the route. The objects are built once and shared by all requests, so nothing may change
  // them while answering.
  const records: Record<string, object> = {
    1: {
      bannerList: [tea, textiles, kitchen, care],
      HomeCat: icons,
      chuchuang: [
        showcase(2, [large, upper, lower]),
        showcase(4, groupBuying, '一起拼，更便宜'),
        showcase(4, onAir, '正在直播'),
        showcase(4, doings, '活动与奖励'),
      ],
      goodsModuleList: [
        { title: '新人尝鲜', goodsList: cards('orange', 'cup', 'honey', 'cream', 'tea', 'teapot', 'rice', 'nuts') },
        { title: '居家好物', goodsList: cards('towel', 'lamp', 'flask-green', 'candle', 'pan', 'canvas-bag') },
      ],
    },
    2: {
      bannerList: [kitchen],
      goodsModuleList: [
        { title: '当季鲜果', goodsList: cards('strawberries', 'apples', 'grapes', 'orange') },
        { title: '米面粮油', goodsList: cards('rice', 'millet', 'oil', 'soy-sauce', 'oil-sesame', 'biscuits') },
      ],
    },
    3: {
      bannerList: [tea, { ...tea, image_url: '/shop/cover-tea.webp' }],
      HomeCat: icons.slice(0, 4),
      chuchuang: [
        showcase(3, goodsOf('honey', 'teapot', 'tea', 'dates').map(toPicture)),
        showcase(4, goodsOf('tea', 'tea-white', 'tea-black', 'tea-oolong', 'gift-box').map(toPicture), '春茶专场'),
      ],
      goodsModuleList: [{ title: '滋补蜜枣', goodsList: cards('honey', 'honey-osmanthus', 'dates', 'nuts') }],
    },
    4: {
      bannerList: [care],
      chuchuang: [
        showcase(
          5,
          [
            picture('/shop/cover-care.webp', { ...link(10, 3), is_haibao: 1 }),
            ...goodsOf('cream', 'face-mask', 'serum', 'lipstick', 'shampoo').map(toPicture),
          ],
          '换季护肤',
        ),
        showcase(6, null),
        showcase(7, null),
      ],
      goodsModuleList: [{ title: '净澈个护', goodsList: cards('soap', 'toothbrush-cups', 'hair-brush', 'face-mask') }],
    },
    5: {
      bannerList: [textiles],
      HomeCat: [
        icon('towel', '居家布艺'),
        icon('cup', '杯壶餐厨'),
        icon('shampoo', '个护清洁'),
        icon('plant', '家居小物'),
      ],
      adList: [banner('banner', link(25, 3))],
      chuchuang: [
        showcase(4, goodsOf('towel', 'blanket', 'pillow', 'slippers', 'lamp').map(toPicture), '换上软的'),
        showcase(0, [picture('/shop/cover-bath.webp', toCategory('居家布艺'))]),
        showcase(1, goodsOf('candle', 'plant', 'notebook', 'umbrella').map(toPicture)),
        showcase(4, devicePackages, '富氢生活'),
      ],
      goodsModuleList: [
        {
          title: '搬进新家以后：沙发上、窗台边、玄关里，一件一件慢慢添',
          goodsList: cards('blanket', 'pillow', 'slippers', 'plant'),
        },
      ],
    },
  }
  /** In place of the last tab with `/stand-in/shop?bare=1`: whatever an operator may leave out. */
  const bare = {
    bannerList: [textiles],
    adList: null,
    HomeCat: [...icons.slice(6), { id: 99, img_url: '', cat_name: '居家收纳与清洁用品', ...link(0) }],
    chuchuang: [showcase(2, [large]), showcase(4, [], '没有图片的橱窗')],
    goodsModuleList: [
      {
        title: '搬进新家以后：沙发上、窗台边、玄关里，一件一件慢慢添',
        goodsList: [{ ...cards('blanket')[0], imageUrl: '' }, ...cards('pillow', 'slippers', 'plant')],
      },
      { title: '即将上新', goodsList: null },
    ],
  }

  // The empty fields come first and the record is spread over them, so a tab without showcases,
  // such as 2, still sends an empty list. A null in the record does replace the empty list, which
  // the bare layout uses for adList. Without an index_id the first tab is meant, and the bare
  // layout takes the place of tab 5 alone.
  get('/openapi/home/index', ({ fields }) => ({
    indexModuleList: shop.settings.areas ? [...tabs, ...areas] : tabs,
    bannerList: [],
    banner_bg: '',
    HomeCat: [],
    adList: [],
    chuchuang: [],
    goodsModuleList: [],
    ...(shop.settings.bare && fields.index_id === '5' ? bare : records[fields.index_id || 1]),
  }))
  // With the setting on, the poster links to the same goods as the tea banner; with it off, no
  // show field is sent from here.
  get('/openapi/home/indexPoster', () =>
    shop.settings.poster ? { show: 1, index_poster: '/shop/showcase-1.webp', ...link(1, 101) } : answer(''),
  )
  // Members always see 2 unread messages; for guests the value is undefined.
  get('/openapi/systemMsg/getUnRead', ({ member }) => ({ unRead: member && 2 }))

  // Each text is a pair, Chinese first and Korean second, and the order has to be kept.
  pack('homeHeader', {
    label_xiaoXi: ['消息', '메시지'],
    input_searchGoods: ['搜索商品', '상품 검색'],
    scan: ['扫一扫', '스캔'],
    fenlei: ['分类', '분류'],
  })
  pack('mNotice', { notice: ['公告', '공지'] })
}
