/*
 * Holds what differs between the ways to buy in a group: endpoints, payment type, icon, query key
 * and pages. Code shared by them can take one record and read these values from it instead of
 * branching on the kind, and `findGroupKind` gets that record from an `actType`.
 */
import { pay_order_types, type Code } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import { same } from '@/common/utils/util'
import type { Route } from '@/pages/table'
import type { PictureName } from '../../../pictures/table'

const { tuangou, haipintuan, xngyuntuan } = pay_order_types

export interface GroupKind {
  /** `actType` of its purchases. */
  actType: typeof actTypes.groupBuy | typeof actTypes.haipin | typeof actTypes.lucky
  /** Its endpoints begin so; `join`, `getMyGroupBuyList` and `doPayAgain` are there for each kind. */
  path: string
  /**
   * Comes from `pay_order_types`, a table apart from `actTypes`, so neither number may stand in
   * for the other.
   */
  payOrderType: number
  icon: PictureName
  /** The query value that names a group. */
  groupKey: 'groupBuyId' | 'group_id'
  list: Route
  goods: Route
  group: Route
  orders: Route
  rules: Route
}

/**
 * The one kind whose group travels as `groupBuyId`; the other two use `group_id`. Links should
 * therefore take the name from `groupKey`.
 */
const ordinary: GroupKind = {
  actType: actTypes.groupBuy,
  path: '/openapi/activity',
  payOrderType: tuangou,
  icon: 'pintuan',
  groupKey: 'groupBuyId',
  list: 'pages/groupList/groupList',
  goods: 'pages/goods/goods',
  group: 'pages/groupBuyInfo/groupBuyInfo',
  orders: 'pages/groupOrderList/groupOrderList',
  rules: 'pages/groupRule/groupRule',
}
const haipin: GroupKind = {
  actType: actTypes.haipin,
  path: '/openapi/Haipin',
  payOrderType: haipintuan,
  icon: 'haipintuan',
  groupKey: 'group_id',
  list: 'pages/haipinList/haipinList',
  goods: 'pages/haipinGoods/haipinGoods',
  group: 'pages/haipinBuylnfo/haipinBuylnfo',
  orders: 'pages/haipinOrderList/haipinOrderList',
  rules: 'pages/haipinRule/haipinRule',
}
const lucky: GroupKind = {
  actType: actTypes.lucky,
  path: '/openapi/luckyGroupBuy',
  payOrderType: xngyuntuan,
  icon: 'xingyuntuan',
  groupKey: 'group_id',
  list: 'pages/xingyunList/xingyunList',
  goods: 'pages/xingyunGoods/xingyunGoods',
  group: 'pages/xingyunBuylnfo/xingyunBuylnfo',
  orders: 'pages/xingyunOrderList/xingyunOrderList',
  rules: 'pages/xingyunRule/xingyunRule',
}

/** The ways to buy in a group. */
export const groupKinds = { ordinary, haipin, lucky }

/**
 * An `actType` that belongs to no group purchase, or none at all, gives undefined, so callers need
 * a path for ordinary orders.
 */
export const findGroupKind = (actType: Code | undefined): GroupKind | undefined =>
  Object.values(groupKinds).find((kind) => same(kind.actType, actType))
