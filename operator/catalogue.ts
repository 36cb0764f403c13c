/** The sample shop's goods: some 200 of every price kind, each with its specifications and stock. */
export interface Sku {
  skuId: number
  /** Specification name and chosen value, in the order of the goods' groups. */
  values: Record<string, string>
  price: string
  amount: number
}

export interface Goods {
  id: number
  name: string
  category_id: number
  picture: string
  /** 0 cash (perhaps with a member price), 1 + gold, 2 + coupons and gold, 3 + mili, 4 and 6 cash, 5 + voxin. */
  goods_type: number
  price: string
  marketPrice: string
  jifen: number
  gold: number
  fuquan: number
  mili: number
  voxin: number
  commission: string
  /** Coupon goods (type 2) are cheaper for a newcomer, or for whoever buys them again. */
  experiencePrice: string
  payAgainSalePrice: string
  sold: number
  /** Specification groups; empty for goods that come in one form. */
  specs: Record<string, string[]>
  skus: Sku[]
  isPresale: boolean
}

export interface Category {
  id: number
  name: string
  picture: string
}

interface Kind {
  category: string
  picture: string
  names: string[]
  price: number
  specs: Record<string, string[]>
  /** What can't be had together. */
  missing?: Record<string, string>[]
}

const kinds: Kind[] = [
  {
    category: '茶饮滋补',
    picture: 'tea',
    names: [
      '云雾绿茶 明前特级 高山头采嫩芽 铁罐装 自饮送礼',
      '武夷岩茶 炭焙足火 肉桂',
      '正山小种红茶 蜜香型',
      '福鼎白茶 三年陈',
    ],
    price: 128,
    specs: {
      规格: ['125克 × 1 罐', '250克 × 1 罐', '250克 × 2 罐礼盒装', '500克家庭装'],
      采摘: ['明前特级', '雨前一级', '谷雨口粮茶'],
    },
    missing: [{ 规格: '500克家庭装' }, { 规格: '250克 × 2 罐礼盒装', 采摘: '谷雨口粮茶' }],
  },
  {
    category: '粮油米面',
    picture: 'rice',
    names: ['五常稻花香大米 当季新米真空装', '盘锦蟹田大米 粒粒饱满', '有机小米 月子米'],
    price: 88,
    specs: { 规格: ['2.5kg', '5kg', '10kg'] },
  },
  {
    category: '粮油米面',
    picture: 'oil',
    names: ['物理压榨菜籽油 非转基因', '冷榨山茶油 适合凉拌', '小磨芝麻香油'],
    price: 79,
    specs: { 规格: ['1L', '5L'] },
  },
  {
    category: '当季鲜果',
    picture: 'orange',
    names: ['赣南脐橙 现摘现发 单果 180 克以上', '爱媛果冻橙 皮薄多汁', '武鸣沃柑 坏果包赔'],
    price: 39.9,
    specs: { 净重: ['5斤装', '10斤装'] },
  },
  {
    category: '居家布艺',
    picture: 'cup',
    names: ['316 不锈钢保温杯 480ml 一键开盖 长效保温 12 小时', '轻量随行杯 单手开合'],
    price: 129,
    specs: { 颜色: ['雾蓝', '奶白', '墨绿'] },
  },
  {
    category: '个护清洁',
    picture: 'shampoo',
    names: ['氨基酸洗发水 温和控油 无硅油', '生姜防脱洗发水 滋养发根', '海盐头皮磨砂膏'],
    price: 59,
    specs: { 容量: ['300ml', '500ml'] },
  },
  {
    category: '坚果零食',
    picture: 'nuts',
    names: ['每日坚果 混合果仁 独立小包', '手剥巴旦木 奶油味', '原味夏威夷果'],
    price: 99,
    specs: { 规格: ['7 包', '30 包礼盒'] },
  },
  {
    category: '茗茶茶具',
    picture: 'teapot',
    names: ['青瓷茶具一壶三杯 礼盒装', '手作粗陶茶壶', '龙泉青瓷公道杯'],
    price: 268,
    specs: {},
  },
  {
    category: '美妆护肤',
    picture: 'cream',
    names: ['山茶花护手霜 75g 滋润不黏腻', '燕麦舒缓身体乳', '乳木果护足霜'],
    price: 36,
    specs: { 香型: ['山茶花', '无香'] },
  },
  {
    category: '美妆护肤',
    picture: 'serum',
    names: ['烟酰胺精华液 30ml 提亮肤色', '玻尿酸原液 深层补水'],
    price: 159,
    specs: { 规格: ['30ml', '30ml × 2'] },
  },
  {
    category: '居家布艺',
    picture: 'towel',
    names: ['长绒棉毛巾 3 条装 柔软吸水', '竹纤维浴巾', '纯棉洗脸巾'],
    price: 79,
    specs: { 颜色: ['暖杏', '陶粉', '青灰'] },
  },
  {
    category: '滋补蜂蜜',
    picture: 'dates',
    names: ['若羌灰枣 500 克 肉厚核小', '和田大枣 夹核桃', '宁夏枸杞王'],
    price: 36.8,
    specs: {},
  },
  {
    category: '滋补蜂蜜',
    picture: 'honey',
    names: ['秦岭土蜂蜜 500 克 农家自产', '洋槐蜜 结晶细腻', '枇杷蜜 冬季限定'],
    price: 69,
    specs: { 规格: ['500克', '1000克'] },
  },
  {
    category: '居家布艺',
    picture: 'towel',
    names: ['长绒棉浴室织物 六色可选 可绣名字 送礼自用'],
    price: 29,
    specs: {
      颜色: ['暖杏', '陶粉', '青灰', '燕麦', '雾蓝', '墨绿'],
      规格: ['方巾', '面巾', '浴巾', '三件套礼盒'],
      工艺: ['素面', '绣名字'],
    },
    missing: [
      { 规格: '方巾', 工艺: '绣名字' },
      { 颜色: '墨绿', 规格: '三件套礼盒' },
    ],
  },
]
const labels = ['', '家庭装', '产地直发', '会员专享', '礼盒', '尝鲜装']

export const categories: Category[] = [...new Set(kinds.map(({ category }) => category))].map((name, index) => ({
  id: index + 1,
  name,
  picture: `/shop/${kinds.find(({ category }) => category === name)!.picture}-icon.webp`,
}))

const combine = (specs: Record<string, string[]>) =>
  Object.entries(specs).reduce<Record<string, string>[]>(
    (choices, [name, values]) => choices.flatMap((choice) => values.map((value) => ({ ...choice, [name]: value }))),
    [{}],
  )

const money = (amount: number) => amount.toFixed(2)

/** What the shop window shows in its own way. */
const showpieces: Record<number, Partial<Goods>> = {
  101: {
    name: '云雾绿茶 明前特级 高山头采嫩芽 250 克铁罐装 自饮送礼',
    marketPrice: '168.00',
    jifen: 0,
    sold: 2386,
  },
  113: { name: '赣南脐橙 现摘现发 净重 5 斤装 单果 180 克以上', marketPrice: '59.90', jifen: 0 },
  117: { goods_type: 0, jifen: 90 },
}

function makeGoods(kind: Kind, name: string, label: string, id: number): Goods {
  const goods_type = id % 3 === 0 ? (id / 3) % 7 : 0
  const price = kind.price + (showpieces[id] ? 0 : Math.floor((id % 7) * kind.price * 0.1))
  const isMissing = (values: Record<string, string>) =>
    kind.missing?.some((pair) => Object.entries(pair).every(([spec, value]) => values[spec] === value))
  const skus = combine(kind.specs)
    .filter((values) => !isMissing(values))
    .map((values, index) => ({
      skuId: id * 100 + index,
      values,
      price: money(price * (1 + index * 0.5)),
      amount: (id + index) % 11 === 0 ? 0 : 20 + ((id * 7 + index * 13) % 180),
    }))
  return {
    id,
    name: label ? `${name} ${label}` : name,
    category_id: categories.find(({ name }) => name === kind.category)!.id,
    picture: `/shop/${kind.picture}.webp`,
    goods_type,
    price: money(price),
    marketPrice: money(price * 1.3),
    jifen: goods_type === 0 && id % 4 === 1 ? 90 : 0,
    gold: [1, 2].includes(goods_type) ? 12 : 0,
    fuquan: goods_type === 2 ? 5 : 0,
    mili: goods_type === 3 ? 30 : 0,
    voxin: goods_type === 5 ? 8 : 0,
    commission: money(price * 0.1),
    experiencePrice: goods_type === 2 && id % 2 ? money(price * 0.7) : '',
    payAgainSalePrice: goods_type === 2 ? money(price * 0.9) : '',
    sold: (id * 37) % 2400,
    specs: kind.specs,
    skus,
    isPresale: id % 29 === 0,
    ...showpieces[id],
  }
}

export const createCatalogue = (): Goods[] =>
  labels.flatMap((label, round) =>
    kinds.flatMap((kind, place) =>
      kind.names.map((name, index) => makeGoods(kind, name, label, 101 + round * 60 + place * 4 + index)),
    ),
  )

/** The goods card of every list. */
export const toCard = (goods: Goods) => ({
  goodsId: goods.id,
  id: goods.id,
  name: goods.name,
  imageUrl: goods.picture,
  goods_type: goods.goods_type,
  salePrice: goods.price,
  marketPrice: goods.marketPrice,
  gold: goods.gold,
  fuquan: goods.fuquan,
  mili: goods.mili,
  jifen: goods.jifen,
  salePrice1: goods.jifen ? money(Number(goods.price) * 0.9) : '',
  sold_amount: goods.sold,
  commission: goods.commission,
  experiencePrice: goods.experiencePrice,
  payAgainSalePrice: goods.payAgainSalePrice,
  isPresale: goods.isPresale ? 1 : 0,
})
