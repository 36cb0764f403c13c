import type { Goods } from './catalogue'

/** Goods of one time slot at a lower price, as many as there are. */
export interface FlashSale {
  id: number
  goodsId: number
  /** Number of its slot: 1 is running, the others are still to come. */
  slot: number
  price: string
  amount: number
  sold: number
}

/** Goods that are bought together: any N of them for one price, or any of them above a least sum. */
export interface GoodsSet {
  id: number
  title: string
  image_url: string
  goodsIds: number[]
  /** Any N for one price. */
  price?: string
  goods_count?: number
  baoyou?: 0 | 1
  /** Above a least sum. */
  mini_charge?: string
}

export const flashSlots = ['抢购中', '即将开始', '即将开始', '即将开始']

const soldOf100 = [7, 100, 95, 12, 62, 99, 34, 81]

export const createFlashSales = (goods: Goods[]): FlashSale[] =>
  goods
    .filter(({ goods_type, jifen }) => goods_type === 0 && !jifen)
    .slice(0, 32)
    .map(({ id, price }, index) => {
      const slot = 1 + Math.floor(index / 8)
      const sold = slot === 1 ? soldOf100[index]! : 0
      return { id: 7001 + index, goodsId: id, slot, price: (Number(price) * 0.7).toFixed(2), amount: 100, sold }
    })

/** Sets by id: 31 and 32 any N for one price, 41 above a least sum. */
export function createSets(goods: Goods[]): GoodsSet[] {
  const idsOf = (...pictures: string[]) =>
    goods.filter(({ picture }) => pictures.some((name) => picture === `/shop/${name}.webp`)).map(({ id }) => id)
  return [
    {
      id: 31,
      title: '零食任选',
      image_url: '/shop/cover-breakfast.webp',
      goodsIds: idsOf('nuts', 'dates', 'biscuits'),
      price: '99',
      goods_count: 3,
      baoyou: 1,
    },
    {
      id: 32,
      title: '个护任选',
      image_url: '',
      goodsIds: idsOf('shampoo', 'cream', 'face-mask'),
      price: '69',
      goods_count: 2,
    },
    {
      id: 41,
      title: '厨房焕新 满 199 元起购',
      image_url: '/shop/banner-kitchen.webp',
      goodsIds: idsOf('rice', 'oil', 'soy-sauce', 'honey', 'tea', 'pan'),
      mini_charge: '199.00',
    },
  ]
}
