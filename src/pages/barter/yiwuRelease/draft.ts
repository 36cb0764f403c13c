import type { Code } from '@/App'

/** Goods that a member is about to release, as the form holds them. */
export interface GoodsDraft {
  image_urls: string[]
  title: string
  category_id: Code
  /** Category and subcategory, in words. */
  fenleiName: string
  detail: string
  market_price: string
  sale_price: string
  amount: string
  /** The freight template: its title and id. */
  brand: string
  pid: Code
}
export const emptyDraft = (): GoodsDraft => ({
  image_urls: [],
  title: '',
  category_id: '',
  fenleiName: '',
  detail: '',
  market_price: '',
  sale_price: '',
  amount: '',
  brand: '',
  pid: '',
})

/** Goods as the server has them. */
export interface StoredGoods {
  name: string
  image_urls?: string[]
  category_id: Code
  category_parent_name: string
  category_son_name: string
  detail?: string
  market_price: Code
  sale_price: Code
  amount: Code
  postage_id: Code
  postage_name: string
  /** What the platform says of them, such as why they were rejected. */
  remark?: string
}
export const readStored = (goods: StoredGoods): GoodsDraft => ({
  image_urls: goods.image_urls ?? [],
  title: goods.name,
  category_id: goods.category_id,
  fenleiName: `${goods.category_parent_name} > ${goods.category_son_name}`,
  detail: goods.detail ?? '',
  market_price: String(goods.market_price),
  sale_price: String(goods.sale_price),
  amount: String(goods.amount),
  brand: goods.postage_name,
  pid: goods.postage_id,
})

export const toFields = (draft: GoodsDraft) => {
  const { title: goods_name, category_id, detail, market_price, sale_price, amount, pid } = draft
  const image_urls = draft.image_urls.join()
  return { goods_name, image_urls, category_id, detail, market_price, sale_price, amount, pid }
}

export const checks: [isMissing: (draft: GoodsDraft) => boolean, message: string][] = [
  [({ title }) => !title, '请输入商品名称'],
  [({ category_id }) => !category_id, '请选择上架分类'],
  [({ pid }) => !pid, '请选择运费模板'],
  [({ market_price }) => !market_price, '请输入市场价'],
  [({ sale_price }) => !sale_price, '请输入易物价'],
  [({ amount }) => !amount, '请输入商品库存'],
  [({ image_urls }) => !image_urls.length, '请上传轮播图'],
]
