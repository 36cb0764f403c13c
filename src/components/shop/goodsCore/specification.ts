import type { GoodsDetail, SkuRecord } from './records'

/** Name of a specification → value: what the member has chosen, or what a SKU stands for. */
export type Choice = Record<string, string>

export interface Sku extends SkuRecord {
  values: Choice
}

export interface SpecGroup {
  text: string
  skuArr: { text: string; selected: boolean; disabled: boolean }[]
}

/** The specifications of goods and the SKUs that there are of them. */
export interface Assortment {
  specs: [name: string, values: string[]][]
  skus: Sku[]
}

function parse<T>(text: string | undefined, otherwise: T): T {
  try {
    return (JSON.parse(text ?? '') as T | null) ?? otherwise
  } catch {
    return otherwise
  }
}

export const getAssortment = ({ goodsSku, skuJson }: Pick<GoodsDetail, 'goodsSku' | 'skuJson'>): Assortment => ({
  specs: Object.entries(goodsSku ?? {}),
  skus: parse<SkuRecord[]>(skuJson, []).map((sku) => ({ ...sku, values: parse<Choice>(sku.skuValue, {}) })),
})

const fits = (sku: Sku, choice: Choice) => Object.entries(choice).every(([name, value]) => sku.values[name] === value)

const without = (choice: Choice, name: string): Choice =>
  Object.fromEntries(Object.entries(choice).filter(([other]) => other !== name))

/** The lowest price; among equal ones the first. */
export const getCheapest = ({ skus }: Assortment): Sku | undefined =>
  skus.reduce<Sku | undefined>((best, sku) => (best && Number(best.price) <= Number(sku.price) ? best : sku), undefined)

/** What a page shows as chosen when it opens: the cheapest SKU. */
export function getFirstChoice(goods: Assortment): Choice {
  const values = getCheapest(goods)?.values ?? {}
  const chosen = goods.specs.filter(([name, offered]) => offered.includes(values[name]!))
  return Object.fromEntries(chosen.map(([name]) => [name, values[name]!]))
}

/** Whether something can still be bought with this choice. */
export const isOffered = ({ skus }: Assortment, choice: Choice) => skus.some((sku) => fits(sku, choice))

/** A value can be chosen when some SKU joins it with the choices in the other groups. */
export const getSkuList = ({ specs, skus }: Assortment, choice: Choice): SpecGroup[] =>
  specs.map(([name, values]) => {
    const open = skus.filter((sku) => fits(sku, without(choice, name)))
    return {
      text: name,
      skuArr: values.map((value) => ({
        text: value,
        selected: choice[name] === value,
        disabled: !open.some((sku) => sku.values[name] === value),
      })),
    }
  })

/** A tap on a value. A chosen one is given up: some SKUs are within reach only that way. */
export const choose = (choice: Choice, name: string, value: string): Choice =>
  choice[name] === value ? without(choice, name) : { ...choice, [name]: value }

/** The SKU that a full choice stands for; goods without specifications need no choice. */
export const findSku = ({ specs, skus }: Assortment, choice: Choice): Sku | undefined =>
  specs.every(([name]) => choice[name] !== undefined) ? skus.find((sku) => fits(sku, choice)) : undefined
