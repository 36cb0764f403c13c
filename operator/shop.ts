import type { Award } from './awards'
import { featureCodes, type Feature } from '../src/common/utils/common/features'
import type { BarterGoods } from './barter/goods'
import { nothing, type Currency, type Entry } from './book'
import { createCatalogue, type Goods } from './catalogue'
import type { Case } from './desk'
import type { Film } from './films'
import type { Room } from './live/rooms'
import type { Group } from './groups/book'
import type { Task } from './groups/tasks'
import { createFlashSales, createSets, type FlashSale, type GoodsSet } from './promotions'
import type { Order } from './orderBook'
import type { Payment } from './payments'
import type { PlacementCode } from './serviceCentre'

export interface CartLine {
  id: number
  goodsId: number
  /** 0 for goods that come in one form. */
  skuId: number
  amount: number
}

export interface Address {
  id: number
  reName: string
  rePhone: string
  provinceId: number
  provinceName: string
  cityId: number
  cityName: string
  districtId: number
  districtName: string
  detailAddr: string
  isDefault: 0 | 1
}

export interface Coupon {
  id: number
  coupon_name: string
  coupon_amount: string
  remark: string
  /** The smallest order that it can be used for. */
  from: number
  /** Days as YYYY-MM-DD, both included. */
  begin_time: string
  end_time: string
  isUsed: boolean
}

export interface Favourite {
  id: number
  /** 0 goods, 1 flash sale, 2 group buy. */
  type: number
  /** The goods or the activity. */
  connect_id: number
}

/** A card that was bought with points. */
export interface CardKey {
  id: number
  image_url: string
  name: string
  jifen: number
  account: string
  password: string
  create_time: string
}

/** What the areas of the sample shop share: who its members are and what they own. */
export interface Member {
  id: number
  phone: string
  password: string
  nickname: string
  headimgurl: string
  /** The member's own referral code. */
  userCode: string
  recommend_id: number
  commission_level: number
  payPassword: string
  /** Moved by `book` alone. */
  balances: Record<Currency, number>
  /** Every movement of a balance, newest first. */
  entries: Entry[]
  /** What others' orders bring the member, newest first. */
  awards: Award[]
  cart: CartLine[]
  addresses: Address[]
  coupons: Coupon[]
  favourites: Favourite[]
  cardKeys: CardKey[]
  /** Registers customers and finds them their place. */
  isServiceUser?: boolean
  /** Meets the shop as another tenant's members would, with these features in place of the shop's own. */
  modules?: Feature[]
}

export interface Shop {
  members: Member[]
  /** Session ids and who they belong to. */
  sessions: Map<string, Member>
  goods: Goods[]
  /** What members have offered for barter, taken back or not. */
  barterGoods: BarterGoods[]
  flashSales: FlashSale[]
  sets: GoodsSet[]
  /** Newest first. */
  orders: Order[]
  payments: Payment[]
  /** Newest first. */
  groups: Group[]
  groupTasks: Task[]
  placementCodes: PlacementCode[]
  /** What members have filmed, by the id of their cloud service. */
  films: Map<string, Film>
  /** Live shows. */
  rooms: Room[]
  /** What waits for the operator's staff. */
  cases: Case[]
  /** What others' doings have brought a member since they last asked for anything. */
  arrivals: ((member: Member) => void)[]
  /** What each area adds to the member centre's record. */
  homeFields: ((member: Member) => object)[]
  /** Features that the tenant has, by code. */
  modules: Feature[]
  /** Fields of the start-up record, and what else the shop shows, as set by hand or by a test. */
  settings: Record<string, string>
}

type MemberDetails = Partial<Omit<Member, 'balances'>> & { balances?: Partial<Member['balances']> }

export function addMember(shop: Shop, { balances, ...details }: MemberDetails): Member {
  const id = 8620 + shop.members.length
  const member: Member = {
    id,
    phone: '',
    password: '',
    nickname: `会员${id}`,
    headimgurl: `/shop/member-${1 + (shop.members.length % 8)}.webp`,
    userCode: `HC${id}`,
    recommend_id: 0,
    commission_level: 0,
    payPassword: '',
    balances: { ...nothing, ...balances },
    entries: [],
    awards: [],
    cart: [],
    addresses: [],
    coupons: [],
    favourites: [],
    cardKeys: [],
    ...details,
  }
  shop.members.push(member)
  return member
}

export function signIn(shop: Shop, member: Member): string {
  const sid = crypto.randomUUID()
  shop.sessions.set(sid, member)
  return sid
}

/** Ids of whatever the members make: lines, addresses, coupons, orders. */
let lastId = 52000
export const newId = () => ++lastId

export const fullAddress = ({ provinceName, cityName, districtName, detailAddr }: Address) =>
  provinceName + cityName + districtName + detailAddr

export const today = (days = 0) => new Date(Date.now() + days * 864e5).toISOString().slice(0, 10)

/** 0 can be used, 1 used, 2 expired. */
export const couponState = ({ isUsed, end_time }: Coupon) => (isUsed ? 1 : end_time < today() ? 2 : 0)

const everyFeature = (Object.keys(featureCodes) as Feature[]).filter((feature) => feature !== 'barter')

const barterFeatures: Feature[] = ['voyou', 'vobei', 'barter', 'balancePay', 'wxPay', 'alipay']

export function createShop(): Shop {
  const goods = createCatalogue()
  const shop: Shop = {
    members: [],
    sessions: new Map(),
    goods,
    barterGoods: [],
    flashSales: createFlashSales(goods),
    sets: createSets(goods),
    orders: [],
    payments: [],
    groups: [],
    groupTasks: [],
    placementCodes: [],
    films: new Map(),
    rooms: [],
    cases: [],
    arrivals: [],
    homeFields: [],
    modules: [
      'vodou',
      'vojin',
      'voyou',
      'vobei',
      'suppliers',
      'customerOrders',
      'payForMe',
      'courses',
      'films',
      'vobeiTransfer',
      'liveShows',
      'cloudWarehouse',
      'vojinTransfer',
      'voyouTransfer',
      'blackCard',
      'materials',
      'families',
      'haipin',
      'devices',
      'luckyGroups',
      'comments',
      'vomiTransfer',
      'balancePay',
      'wxPay',
      'alipay',
      'groupPackets',
      'couponSwitch',
    ],
    settings: {},
  }
  addMember(shop, {
    phone: '13805716620',
    password: 'hechuan88',
    nickname: '林晓梅',
    recommend_id: 8621,
    commission_level: 2,
    payPassword: '123456',
    balances: {
      ...{ cash: 1268.5, commiss: 86.4, gold: 186, jifen: 3420, integral: 88, mili: 960, voxin: 52, egg: 14 },
      ...{ zhengquan: 6, fuquan: 2, active: 268, aixin: 36 },
      ...{ luckyToken: 24, badge: 12, angelKey: 5, giftPack: 3, bounty: 52 },
    },
  })
  addMember(shop, { phone: '15988123047', password: 'hechuan88', nickname: '山里的阿禾', recommend_id: 8620 })
  addMember(shop, { phone: '13600000001', password: 'hechuan88', nickname: '新来的小周' }) // no referrer yet
  addMember(shop, { phone: '', nickname: '微信用户' }) // no phone yet
  addMember(shop, {
    phone: '13900000002',
    password: 'hechuan88',
    nickname: '锡林郭勒草原上的牧羊人巴特尔',
    recommend_id: 8620,
    commission_level: 3,
    balances: {
      ...{ cash: 12684250.75, commiss: 98640.2, gold: 1860000, jifen: 34200500, integral: 88000, mili: 96000 },
      ...{ voxin: 5200, egg: 14, zhengquan: 6, fuquan: 2, active: 26800, aixin: 360 },
      ...{ luckyToken: 2400, badge: 1200, angelKey: 4, giftPack: 18, bounty: 5200 },
    },
    isServiceUser: true,
    modules: everyFeature,
  })
  addMember(shop, {
    phone: '13900000068',
    password: 'hechuan88',
    nickname: '旧物新主老周',
    recommend_id: 8620,
    balances: { cash: 640, commiss: 215.5, gold: 0, jifen: 300, mili: 0, voxin: 0 },
    modules: barterFeatures,
  })
  // Serves other members, and hasn't sold anything yet.
  addMember(shop, {
    phone: '13900000069',
    password: 'hechuan88',
    nickname: '闲置驿站阿琴',
    balances: { jifen: 60 },
    isServiceUser: true,
    modules: barterFeatures,
  })
  return shop
}
