import { amountText, book, timeText, type Currency } from './book'
import type { Goods } from './catalogue'
import { pageOf, type Call } from './core'
import { newId, type Member, type Shop } from './shop'
import { strangers } from './strangers'

/** The lists in which awards stand: each belongs to a programme and settles into a currency. */
const currencies = {
  commission: 'cash',
  mili: 'mili',
  voxin: 'voxin',
  jifen: 'jifen',
  gold: 'gold',
  lucky: 'cash',
  seller: 'cash',
  service: 'mili',
  supplier: 'cash',
  region: 'cash',
  team: 'cash',
  star: 'cash',
} satisfies Record<string, Currency>
export type AwardList = keyof typeof currencies

/** Lists that are searched under one address, by the `type` that names them there. */
const searched: Record<string, AwardList> = {
  7: 'region',
  18: 'lucky',
  15: 'commission',
  16: 'seller',
  17: 'service',
  '': 'supplier',
}

/** What a member earns from another one's order: pending at first, then settled into a balance, or cancelled. */
export interface Award {
  id: number
  list: AwardList
  amount: number
  /** What kind of award it is: a name, and a number where a list can be narrowed to it. */
  remark: string
  type?: number
  /** 0 pending, 1 settled, 2 cancelled. */
  state: 0 | 1 | 2
  create_time: string
  order_id: string
  buyer: Pick<Member, 'headimgurl' | 'nickname' | 'phone'>
  goods?: Goods
}

export function addAward(member: Member, award: Omit<Award, 'id' | 'state' | 'create_time'>) {
  const added: Award = { id: newId(), state: 0, create_time: timeText(), ...award }
  member.awards.unshift(added)
  return added
}

export function settleAward(member: Member, award: Award) {
  if (award.state) return
  award.state = 1
  book(member, currencies[award.list], award.amount, award.remark)
}

/** What a list's awards in one state come to. */
export const getSum = ({ awards }: Member, list: AwardList, state: Award['state']) => {
  const found = awards.filter((award) => award.list === list && award.state === state)
  return amountText(
    currencies[list],
    found.reduce((sum, { amount }) => sum + amount, 0),
  )
}
export const getPending = (member: Member, list: AwardList) => getSum(member, list, 0)

const stateWords = ['待结算', '已结算', '已取消']

/** One page of a list, as the app reads it: a tab of it, or what a search finds. `name` is the amount's field. */
export function awardsOf({ member, page, fields }: Call, list: AwardList, name = 'award_money') {
  const { state, key = '', type = '-1' } = fields
  const found = member.awards.filter(
    ({ buyer, ...award }) =>
      award.list === list &&
      (state === undefined || String(award.state) === state) &&
      (buyer.nickname.includes(key) || buyer.phone.includes(key)) &&
      (type === '-1' || String(award.type) === type),
  )
  return pageOf(found, page).map(({ id, create_time, order_id, remark, buyer, goods, ...award }) => ({
    ...{ id, create_time, order_id, remark },
    stateMsg: stateWords[award.state],
    headimgurl: buyer.headimgurl,
    nickname: buyer.nickname,
    goodsImg: goods?.picture,
    goodsName: goods?.name,
    [name]: name === 'award_money' ? award.amount.toFixed(2) : award.amount,
  }))
}

export function searchAwards(call: Call) {
  const { type = '', ...fields } = call.fields
  const list = searched[type]
  return list ? awardsOf({ ...call, member: call.member, fields }, list) : []
}

/** Awards in every state, from friends' orders of the last weeks. */
export function addSampleAwards(shop: Shop, member: Member, list: AwardList, remarks: string[], count: number) {
  const buyers = [...shop.members.filter(({ phone }) => phone && phone !== member.phone), strangers[0]!]
  for (let index = 0; index < count; index++)
    member.awards.push({
      id: newId(),
      list,
      amount: list === 'gold' || list === 'jifen' ? 5 + ((index * 7) % 40) : 2.5 + ((index * 37) % 240) / 10,
      remark: remarks[index % remarks.length]!,
      state: index % 7 === 6 ? 2 : index % 2 ? 1 : 0,
      create_time: timeText(-90 - index * 1019),
      order_id: `2406${18101236 - index * 7919}${6204 + index}`,
      buyer: buyers[index % buyers.length]!,
      goods: shop.goods[(index * 17) % shop.goods.length]!,
    })
}
