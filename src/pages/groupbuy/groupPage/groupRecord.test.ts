/*
 * Checks the pure functions of the group page without a screen: what is said and offered, and
 * which clock runs. A row of a table names just what differs from a default group; `record` fills
 * in the rest, and `read` flattens the resulting standing into one string that can be compared.
 * The first table runs its rows through the ordinary and the haipin kind, the second covers lucky
 * groups, whose states carry other meanings.
 */
import { expect, test } from 'vitest'
import { groupKinds } from '@/components/shop/groupKinds'
import { getSecondsLeft, getStanding, type GroupRecord } from './groupRecord'

/**
 * The member who looks at the group. User 1 is somebody else, so `luckyUser: 1` means that another
 * has won, and the default 0 that nobody has.
 */
const me = 7
type Details = Partial<Omit<GroupRecord, 'actInfo'>> & {
  actInfo?: Partial<GroupRecord['actInfo']>
  /** How the member belongs to the group. */
  own?: 'unpaid' | 'paid'
}

/**
 * By default the group is open, has no free places, and holds one paid member who isn't `me`.
 * `actInfo` is taken out of `more` and merged field by field; spread whole, it would drop defaults
 * such as `joinedUsers`.
 */
const record = ({ actInfo, own, ...more }: Details): GroupRecord => ({
  groupBuyId: 70,
  groupBuyState: 0,
  leftTime: 90_000,
  goodsInfo: { goods_id: 1, goods_name: '茶', image_url: '', sale_price: '9.90' },
  orderInfo: { order_id: 'A1', left_time: 60 },
  is_open: 0,
  luckyUser: 0,
  ...more,
  actInfo: {
    id: 8,
    group_type: 0,
    reward_open: 0,
    group_lmt: 3,
    leftPeopleNum: 0,
    joinedUsers: [{ id: 1, payState: 1 }, ...(own ? [{ id: me, payState: own === 'paid' ? 1 : 0 }] : [])],
    ...actInfo,
  },
})
/**
 * Gives "text+result | label:action". Nothing follows the bar when there is no button, and a
 * button that only says something ends in a bare colon. The tone isn't compared.
 */
const read = (kind: keyof typeof groupKinds, details: Details) => {
  const { text = '', result = '', button } = getStanding(record(details), me, groupKinds[kind])
  return `${text}${result} | ${button ? `${button.text ?? ''}:${button.action ?? ''}` : ''}`
}
const free = { leftPeopleNum: 2 }
const draw = { group_type: 1 }

// The fourth column is filled in where haipin differs; otherwise the ordinary text is expected of
// both kinds.
test.each<[string, Details, ordinary: string, haipin?: string]>([
  ['expired', { groupBuyState: 2 }, '本次拼团已过期，拼团失败 | 去开团:start'],
  ['activity over', { groupBuyState: 3 }, '拼团活动已结束，拼团失败 | 拼团活动已结束:'],
  ['unknown', { groupBuyState: 4 }, '拼团失败 | '],
  ['to pay', { own: 'unpaid', actInfo: free }, '请尽快支付 | 支付:pay'],
  ['paid, places free', { own: 'paid', actInfo: free }, '仅剩2人 | 分享给微信好友:share'],
  ['paid, others are to pay', { own: 'paid' }, '等待团员完成付款 | 查看拼团订单:order', '等待团员完成付款 | '],
  ['visitor, places free', { actInfo: free }, '仅剩2人 | 我要参团:join'],
  [
    'visitor, full',
    { groupBuyState: 1, luckyUser: 1 },
    '已有3人参团，拼团成功 | 团已满，我也开团:start',
    '已有3人参团，拼团成功 | 团已满，参与其他团:start',
  ],
  [
    'full, won by the member',
    { groupBuyState: 1, own: 'paid', luckyUser: me },
    '已有3人参团，拼团成功 | 查看拼团订单:order',
  ],
  [
    'full, won by another',
    { groupBuyState: 1, own: 'paid', luckyUser: 1 },
    '已有3人参团，拼团成功 | 查看拼团订单:order',
    '已有3人参团，很遗憾未中奖 | ',
  ],
  [
    'full, to be drawn',
    { groupBuyState: 1, own: 'paid', actInfo: draw },
    '已有3人参团，拼团成功，待开奖 | 立即抽奖:draw',
    '已有3人参团，拼团成功，待开奖 | ',
  ],
  [
    'full, the member has drawn',
    { groupBuyState: 1, own: 'paid', actInfo: { ...draw, reward_open: 1 } },
    '已有3人参团，拼团成功，待开奖 | ',
  ],
  [
    'drawn, won by another',
    { groupBuyState: 1, own: 'paid', is_open: 1, luckyUser: 1, actInfo: draw },
    '已有3人参团，拼团成功，已开奖 | 查看拼团订单:order',
    '已有3人参团，很遗憾未中奖，已开奖 | ',
  ],
])('%s', (_, details, ordinary, haipin = ordinary) => {
  expect([read('ordinary', details), read('haipin', details)]).toEqual([ordinary, haipin])
})

// Membership comes from `isJoin` here, not from `joinedUsers`. A visitor of an open group gets a
// button without a label, hence ":join". In state 4 the button of the line replaces the join
// button, so even a visitor can't join.
test.each<[Details, string]>([
  [{ groupBuyState: 0, isJoin: 1 }, '活动火热进行中 | 分享给微信好友:share'],
  [{ groupBuyState: 0, isJoin: 0 }, '活动火热进行中 | :join'],
  [{ groupBuyState: 1, isJoin: 1 }, '恭喜你中奖了 | '],
  [{ groupBuyState: 2, isJoin: 1 }, '很遗憾你未中奖 | '],
  [{ groupBuyState: 2, isJoin: 1, notParticipate: 1 }, '很遗憾你轮空了 | '],
  [{ groupBuyState: 3, isJoin: 1 }, '等待开奖中 | '],
  [{ groupBuyState: 4, isJoin: 0 }, '活动已结束 | 活动已结束:'],
])('lucky group %o', (details, expected) => expect(read('lucky', details)).toBe(expected))

test('time runs towards what comes next: the end of the payment, or of the group', () => {
  const secondsOf = (details: Details, kind = groupKinds.ordinary) => getSecondsLeft(record(details), me, kind)
  expect([{ own: 'unpaid' as const }, { own: 'paid' as const }, {}].map((one) => secondsOf(one))).toEqual([
    60, 90_000, 90_000,
  ])
  // `joinedUsers` doesn't hold the member here; `isJoin` alone makes the 60 seconds of the order
  // count instead of the 90,000 of the group.
  expect(secondsOf({ isJoin: 1 }, groupKinds.lucky)).toBe(60)
})
