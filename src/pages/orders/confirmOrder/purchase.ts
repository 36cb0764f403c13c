import type { Code } from '@/App'
import type { Query } from '@/kit/address'

/** Who is ordered for: 0 the member, 1 a customer, 2 and 3 the same with a placement. */
export type OrderMode = 0 | 1 | 2 | 3

/** What is bought, as the selling page handed it over. Several kinds of purchase can hold at once. */
export interface CheckoutQuery {
  /** One article, or lists in the same order. */
  goodsId: Code | Code[]
  skuId: Code | Code[]
  amount: Code | Code[]
  /** The cart's lines, as the JSON text that came. */
  cartId: string
  actId: number
  actType: number
  groupBuyId: string
  group_id: string
  topicId: string
  zhiboId: string
  spId: string
  isBaodi: boolean
  isTihuo: boolean
  isLpAppoint: boolean
  hasYuyue: boolean
  yuyueCount: number
  lianpinTime: number
  isLianpinStop: number
  fahuoType: number
  isQingjiPkg: boolean
  packages: unknown[]
  fixPackageAmount: number
  packageType: number
  packageActId: string
  isEggs: boolean
  areaIndex: OrderMode
  friendPhone: string
}

const customerModes: OrderMode[] = [1, 2, 3]
const toNumber = (text: string) => Number(text) || 0

/** What can't be read goes to the server as it came, and its quote says what is wrong. */
function parse<T>(text: string): T {
  try {
    return JSON.parse(text) as T
  } catch {
    return text as T
  }
}

export function readPurchase(query: Query): CheckoutQuery {
  const text = (name: string) => (query[name] === 'undefined' ? '' : (query[name] ?? ''))
  const isEggs = text('isEggs') === '1'
  return {
    goodsId: parse(text('goodsId')),
    skuId: isEggs ? '' : parse(text('skuId')),
    amount: isEggs ? 0 : parse(text('amount')),
    cartId: isEggs ? '' : text('cartId'),
    actId: toNumber(text('actId')),
    actType: toNumber(text('actType')),
    groupBuyId: text('groupBuyId'),
    group_id: text('group_id'),
    topicId: text('topicId'),
    zhiboId: text('zhiboId'),
    spId: text('spId'),
    isBaodi: text('baodi') === '1',
    isTihuo: text('isTihuo') === '1',
    isLpAppoint: text('isLpAppoint') === 'true',
    hasYuyue: text('isYuyue') === '1',
    yuyueCount: toNumber(text('yuyueCount')),
    lianpinTime: toNumber(text('lianpinTime')),
    isLianpinStop: toNumber(text('isLianpinStop')),
    fahuoType: toNumber(text('fahuoType')),
    isQingjiPkg: text('isQingjiPkg') === '1',
    packages: parse(text('packages') || '[]'),
    fixPackageAmount: toNumber(text('fixPackageAmount')),
    packageType: toNumber(text('packageType')),
    packageActId: text('packageActId'),
    isEggs,
    areaIndex: (!isEggs && customerModes.find((mode) => text('areaIndex') === String(mode))) || 0,
    friendPhone: '', // in no address: those are kept, and seen by others
  }
}
