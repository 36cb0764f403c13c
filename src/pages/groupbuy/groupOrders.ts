import type { Code } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import { address } from '@/common/utils/common'
import type { LangPack } from '@/common/utils/common/lang'
import { same } from '@/common/utils/util'
import type { DirectPayment } from '@/components/actions/useDirectPayment'
import { groupKinds, type GroupKind } from '@/components/shop/groupKinds'

/** One of the member's own purchases in a group. */
export interface GroupOrder {
  /** 0 to pay, 1 grouping, 2 done, 3 failed; of lucky groups 0 grouping, 1 won, 2 not won, 3 to be drawn. */
  type: Code
  title: string
  group_buy_id: Code
  group_id?: Code
  activity_id: Code
  /** 1: with a draw. */
  group_type?: Code
  goods: { image_url: string; goods_name: string; sku_value?: string; price: Code; amount: Code }
  order_info: { order_id: Code; order_amount: Code; left_time?: Code }
  left_time?: Code
  group_lmt?: Code
  joined_people_num?: Code
  /** 1: won goods are sent. */
  fahuo_type?: Code
}

export type Offer = 'pay' | 'group' | 'invite' | 'order'

/** By the state of the row. */
const offers = new Map<GroupKind, Offer[][]>([
  [groupKinds.ordinary, [['pay'], ['group', 'invite'], ['group', 'order'], ['group', 'order']]],
  [groupKinds.haipin, [['pay'], ['group', 'invite'], ['group', 'order'], ['group']]],
  [groupKinds.lucky, [['group', 'invite'], ['group', 'order'], ['group'], ['group']]],
])

export function getOffers(kind: GroupKind, { type, group_lmt, joined_people_num, fahuo_type }: GroupOrder): Offer[] {
  const isLucky = kind === groupKinds.lucky
  const holds: Record<Offer, boolean> = {
    pay: true,
    group: true,
    invite: isLucky || Number(group_lmt) > Number(joined_people_num),
    order: !isLucky || same(fahuo_type, 1),
  }
  return offers.get(kind)![Number(type)]?.filter((offer) => holds[offer]) ?? []
}

/** Seconds until the order must be paid, or the group closes; of lucky ones, until something changes. */
export const getRowSeconds = ({ type, order_info, left_time }: GroupOrder): number =>
  Number(same(type, 0) ? order_info.left_time : same(type, 1) ? left_time : 0) || 0

export const getGroupPage = (kind: GroupKind, row: GroupOrder): string =>
  address(
    kind.group,
    {
      [actTypes.groupBuy]: { groupBuyId: row.group_buy_id },
      [actTypes.haipin]: { group_id: row.group_id, actId: row.activity_id },
      [actTypes.lucky]: { orderId: row.order_info.order_id, actId: row.activity_id },
    }[kind.actType],
  )

/** Pays an order of a group once more. */
export const payAgain = (
  { actType, path, payOrderType }: GroupKind,
  orderId: Code,
  more: Pick<DirectPayment, 'landing' | 'refused' | 'waiting'>,
): DirectPayment => ({
  path: `${path}/doPayAgain`,
  fields: { orderId, openId: '' },
  orderId,
  orderType: payOrderType,
  orderPage: address('pages/orderDetail/orderDetail', { orderId, actType }),
  ...more,
})

/** For lists without a language pack of their own. */
export const fixedWords: LangPack = {
  sheng: '剩',
  xiaoshi: '小时',
  fen: '分',
  miao: '秒',
  total: '合计',
  btn_nowpay: '立即支付',
  btn_groupDetails: '拼团详情',
  btn_inviteGruop: '邀请参团',
  btn_orderDetails: '订单详情',
  more_Loading: '加载中...',
  tip_patient: '请耐心等待',
}
