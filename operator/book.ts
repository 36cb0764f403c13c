import { pageOf, Refusal, type Call } from './core'
import type { Member } from './shop'

/** All that a member can hold; each area adds the counters that it keeps. */
export const nothing = {
  cash: 0,
  commiss: 0,
  gold: 0,
  jifen: 0,
  /** The points of the common pack's `integral`. */
  integral: 0,
  mili: 0,
  voxin: 0,
  egg: 0,
  zhengquan: 0,
  fuquan: 0,
  /** Points for what a member does every day. */
  active: 0,
  /** Love tokens of the lucky programme. */
  aixin: 0,
  /** Further counters of the lucky programme. */
  luckyToken: 0,
  badge: 0,
  angelKey: 0,
  giftPack: 0,
  bounty: 0,
}
export type Currency = keyof typeof nothing

export interface Entry {
  id: number
  currency: Currency
  /** Below 0 for what was spent. */
  amount: number
  title: string
  create_time: string
  /** Who gave it or received it. */
  other?: Member
}

/** The moment as the server writes it; `minutes` from now, or from another time. */
export const timeText = (minutes = 0, from = Date.now()) =>
  new Date(from + minutes * 60_000 - new Date().getTimezoneOffset() * 60_000)
    .toISOString()
    .slice(0, 19)
    .replace('T', ' ')

/**
 * Whatever moves a balance goes through here, so that its ledger tells of it. What the member doesn't have is refused.
 */
export function book(member: Member, currency: Currency, amount: number, title: string, more: Partial<Entry> = {}) {
  if (!amount) return
  const balance = Math.round((member.balances[currency] + amount) * 100) / 100
  if (balance < 0) throw new Refusal('余额不足')
  member.balances[currency] = balance
  member.entries.unshift({ id: member.entries.length + 1, currency, amount, title, create_time: timeText(), ...more })
}

/** The rows of one ledger, newest first; `sign` 1 keeps the income alone, -1 what was spent. */
export const entriesOf = (member: Member, currency: Currency, sign = 0) =>
  member.entries.filter((entry) => entry.currency === currency && (!sign || Math.sign(entry.amount) === sign))

/** How often something was booked today: for what can be had so many times a day. */
export const countToday = (member: Member, currency: Currency, title: string) =>
  entriesOf(member, currency).filter(
    (entry) => entry.title === title && entry.create_time.slice(0, 10) === timeText().slice(0, 10),
  ).length

const inMoney: Currency[] = ['cash', 'commiss']
/** An amount as the server writes it: money with its cents, everything else as a number. */
export const amountText = (currency: Currency, amount: number) =>
  inMoney.includes(currency) ? amount.toFixed(2) : Math.round(amount * 100) / 100

/** One page of a ledger, as the app reads its rows; `name` is the field that holds the amount. */
export const billsOf = ({ member, page }: Call, currency: Currency, name = 'amount', sign = 0) =>
  pageOf(entriesOf(member, currency, sign), page).map(({ id, title, create_time, amount }) => ({
    id,
    remark: title,
    create_time,
    bill_type: amount > 0 ? 1 : 2,
    [name]: amountText(currency, Math.abs(amount)),
  }))
