import type { Code } from '@/App'
import { addMoney, multiplyMoney, subtractMoney } from '@/common/utils/money'
import { same } from '@/common/utils/util'

export interface PackageGoods {
  /** The article's variant. */
  id: Code
  goods_id: Code
  name: string
  image_url: string
  sale_price: Code
  /** Name and value of each specification. */
  sku_value?: Record<string, string>
  /** Pieces in one copy of a fixed package. */
  activity_num: Code
}
export interface DevicePackage {
  id: Code
  /** 0 fixed: so many copies; 1 any choice: so many pieces of each article. */
  package_type: Code
  package_name: string
  package_price: Code
  goodsList?: PackageGoods[]
}

/** A package with what the member has chosen of it. */
export interface Choice {
  goods: DevicePackage
  copies: number
  /** In the order of the articles; an any-choice package alone has them. */
  pieces: number[]
}

export const isFixed = ({ package_type }: DevicePackage) => same(package_type, 0)
export const choose = (goods: DevicePackage): Choice => ({
  goods,
  copies: 1,
  pieces: goods.goodsList?.map(() => 0) ?? [],
})

export interface ChosenGoods {
  row: PackageGoods
  amount: number
}
/** What is in it now: all of a fixed package, and of any other one what has a number. */
export const getChosen = ({ goods, copies, pieces }: Choice): ChosenGoods[] =>
  (goods.goodsList ?? [])
    .map((row, index) => ({ row, amount: isFixed(goods) ? Number(row.activity_num) * copies : (pieces[index] ?? 0) }))
    .filter(({ amount }) => isFixed(goods) || amount > 0)

export const getMoney = (choice: Choice) =>
  isFixed(choice.goods)
    ? multiplyMoney(choice.goods.package_price, choice.copies)
    : addMoney(...getChosen(choice).map(({ row, amount }) => multiplyMoney(row.sale_price, amount)))

/** The sum of the packages, and what it lacks of the least one; nothing where it is reached. */
export function getTotals(choices: Choice[], minBuy: Code) {
  const total = addMoney(...choices.map(getMoney))
  const missing = subtractMoney(minBuy, total)
  return { total, missing: Number(missing) ? missing : undefined }
}

/** The packages as the server wants them. One that nothing was chosen of isn't sent. */
export const toPackages = (choices: Choice[]) =>
  choices.flatMap((choice) => {
    const { id } = choice.goods
    if (isFixed(choice.goods)) return { id, fixPackageAmount: choice.copies }
    const chosen = getChosen(choice)
    const join = (read: (one: ChosenGoods) => Code) => chosen.map(read).join(',')
    if (!chosen.length) return []
    return {
      id,
      goodsId: join(({ row }) => row.goods_id),
      skuIds: join(({ row }) => row.id),
      amounts: join(({ amount }) => amount),
    }
  })
