import { amountText, book, timeText, type Currency } from './book'
import type { Goods } from './catalogue'
import { pageOf, type Call } from './core'
import { newId, type Member, type Shop } from './shop'

/** What a member earns from another one's order: pending at first, then settled into a balance, or cancelled. */
export interface Award {
  id: number
  currency: Currency
  amount: number
  /** What kind of award it is: a name, and a number where lists can be narrowed to it. */
  remark: string
  type?: number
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
  book(member, award.currency, award.amount, award.remark)
}

export const getPending = ({ awards }: Member, currency: Currency) =>
  amountText(
    currency,
    awards.reduce((sum, award) => sum + (award.currency === currency && !award.state ? award.amount : 0), 0),
  )

const stateWords = ['待结算', '已结算', '已取消']

/** One page of awards, as the app reads them: those of a tab, or those that a search finds. */
export function awardsOf(call: Call, currency: Currency, name = 'award_money') {
  const { member, page, fields } = call
  const { state, key = '', type = '-1' } = fields
  const found = member.awards.filter(
    (award) =>
      award.currency === currency &&
      (state === undefined || String(award.state) === state) &&
      (award.buyer.nickname.includes(key) || award.buyer.phone.includes(key)) &&
      (type === '-1' || String(award.type) === type),
  )
  return pageOf(found, page).map(({ id, create_time, order_id, remark, buyer, goods, ...award }) => ({
    ...{ id, create_time, order_id, remark },
    stateMsg: stateWords[award.state],
    headimgurl: buyer.headimgurl,
    nickname: buyer.nickname,
    goodsImg: goods?.picture,
    goodsName: goods?.name,
    [name]: amountText(currency, award.amount),
  }))
}

/** Awards in every state, from friends' orders of the last weeks. */
export function addSampleAwards(shop: Shop, member: Member, currency: Currency, remarks: string[], count: number) {
  const buyers = [
    ...shop.members.filter(({ phone }) => phone && phone !== member.phone),
    { headimgurl: '/shop/member-2.webp', nickname: '周若彤', phone: '13700001002' },
  ]
  for (let index = 0; index < count; index++) {
    const goods = shop.goods[(index * 17) % shop.goods.length]!
    member.awards.push({
      id: newId(),
      currency,
      amount: currency === 'gold' || currency === 'jifen' ? 5 + ((index * 7) % 40) : 2.5 + ((index * 37) % 240) / 10,
      remark: remarks[index % remarks.length]!,
      state: index % 7 === 6 ? 2 : index % 2 ? 1 : 0,
      create_time: timeText(-90 - index * 1019),
      order_id: `2406${String(18101236 - index * 7919)}${6204 + index}`,
      buyer: buyers[index % buyers.length]!,
      goods,
    })
  }
}
