import { kinds, type Kind } from './articles'

/** The sample shop's goods: some 250 of every price kind, each with its specifications and stock. */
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
  /** The page's own text, where a member wrote it. */
  detail?: string
  /** All of its pictures, where there are more than one. */
  pictures?: string[]
}

export interface Category {
  id: number
  name: string
}

const labels = ['', '家庭装', '产地直发', '会员专享', '礼盒', '尝鲜装']

export const categories: Category[] = [...new Set(kinds.map(({ category }) => category))].map((name, index) => ({
  id: index + 1,
  name,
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

function makeGoods(kind: Kind, picture: string, label: string, id: number): Goods {
  const name = kind.articles[picture]!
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
    picture: `/shop/${picture}.webp`,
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
      Object.keys(kind.articles).map((picture, index) =>
        makeGoods(kind, picture, label, 101 + round * 100 + place * 4 + index),
      ),
    ),
  )

/** A category's goods that cost nothing but cash. */
export const cashGoodsOf = (goods: Goods[], category: string) =>
  goods.filter(({ goods_type, category_id }) => !goods_type && categories[category_id - 1]!.name === category)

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
  voxin: goods.voxin,
  jifen: goods.jifen,
  salePrice1: goods.jifen ? money(Number(goods.price) * 0.9) : '',
  sold_amount: goods.sold,
  commission: goods.commission,
  experiencePrice: goods.experiencePrice,
  payAgainSalePrice: goods.payAgainSalePrice,
  isPresale: goods.isPresale ? 1 : 0,
})
