import type { Code } from '@/App'
import { langReplace, same } from '@/common/utils/util'
import { groupKinds, type GroupKind } from '@/components/shop/groupKinds'

export interface GroupMember {
  id: Code
  headimgurl?: string
  /** 1: has begun the group. */
  isOriginUser?: Code
  /** 1: has paid. */
  payState?: Code
}

export interface GroupRecord {
  groupBuyId: Code
  /** 0 open, 1 full, 2 expired, 3 activity over; of lucky groups 1 won, 2 not won, 3 to be drawn, 4 over. */
  groupBuyState: Code
  leftTime?: Code
  actInfo: {
    id: Code
    /** 1: with a draw. */
    group_type?: Code
    /** 0: the member may still draw. */
    reward_open?: Code
    group_lmt?: Code
    leftPeopleNum?: Code
    joinedUsers?: GroupMember[]
  }
  goodsInfo: { goods_id: Code; goods_name: string; image_url: string; sale_price: Code; market_price?: Code }
  /** The member's own order. */
  orderInfo?: { order_id: Code; left_time?: Code }
  /** 1: drawn. */
  is_open?: Code
  group_reward_list?: { headimgurl?: string; nickname: string; remark: string; stateMsg?: string }[]
  luckyUser?: Code
  isJoin?: Code
  /** 1: had no turn in the draw. */
  notParticipate?: Code
}

export type GroupAction = 'start' | 'pay' | 'share' | 'order' | 'draw' | 'join'

/** How a group stands for the member, and what they can do now. A button without an action only says something. */
export interface Standing {
  text?: string
  result?: string
  tone?: 'good' | 'bad' | 'wait'
  button?: { text?: string; action?: GroupAction }
}

/** Lucky groups count a member by a mark of their own. */
function getMembership({ actInfo, isJoin }: GroupRecord, userId: Code, kind: GroupKind) {
  const own = actInfo.joinedUsers?.find(({ id }) => same(id, userId))
  const isLucky = kind === groupKinds.lucky
  return { isJoined: isLucky ? same(isJoin, 1) : own !== undefined, isPaid: isLucky || same(own?.payState, 1) }
}

export function getStanding(record: GroupRecord, userId: Code, kind: GroupKind): Standing {
  if (kind === groupKinds.lucky) return getLuckyStanding(record)
  const state = Number(record.groupBuyState)
  const failed: Standing = { result: '拼团失败', tone: 'bad' }
  if (state > 3) return failed
  if (state === 3) return { ...failed, text: '拼团活动已结束，', button: { text: '拼团活动已结束' } }
  if (state === 2) return { ...failed, text: '本次拼团已过期，', button: { text: '去开团', action: 'start' } }

  const isOrdinary = kind === groupKinds.ordinary
  const { group_type, reward_open, group_lmt, leftPeopleNum } = record.actInfo
  const [hasDraw, isDrawn] = [same(group_type, 1), same(record.is_open, 1)]
  const { isJoined, isPaid } = getMembership(record, userId, kind)
  const freePlaces = Number(leftPeopleNum) || 0
  const isFree = freePlaces > 0
  const isWinner = same(record.luckyUser, userId)

  function getLine(): Standing {
    if (state === 1) {
      const hasLost = !isOrdinary && isJoined && Number(record.luckyUser) > 0 && !isWinner && (!hasDraw || isDrawn)
      const draw = hasDraw ? (isDrawn ? '，已开奖' : '，待开奖') : ''
      const result = `${hasLost ? '很遗憾未中奖' : '拼团成功'}${draw}`
      return { text: langReplace(group_lmt, '已有$1人参团，'), result, tone: 'good' }
    }
    if (isJoined && !isPaid) return { text: '请尽快支付' }
    return isFree ? { text: `仅剩${freePlaces}人` } : { result: '等待团员完成付款', tone: 'bad' }
  }
  function getButton(): Standing['button'] {
    if (!isJoined) {
      if (isFree) return { text: '我要参团', action: 'join' }
      return { text: isOrdinary ? '团已满，我也开团' : '团已满，参与其他团', action: 'start' }
    }
    if (!isPaid) return { text: '支付', action: 'pay' }
    if (isFree) return { text: '分享给微信好友', action: 'share' }
    if (isOrdinary ? !hasDraw || isDrawn : isWinner) return { text: '查看拼团订单', action: 'order' }
    const canDraw = isOrdinary && state === 1 && same(reward_open, 0)
    return canDraw ? { text: '立即抽奖', action: 'draw' } : undefined
  }
  return { ...getLine(), button: getButton() }
}

/** Who isn't in it yet joins under the word of the language pack. */
function getLuckyStanding({ groupBuyState, isJoin, notParticipate }: GroupRecord): Standing {
  const state = Number(groupBuyState)
  const lines: Record<number, Standing> = {
    1: { result: '恭喜你中奖了', tone: 'good' },
    2: { result: same(notParticipate, 1) ? '很遗憾你轮空了' : '很遗憾你未中奖', tone: 'bad' },
    3: { result: '等待开奖中', tone: 'wait' },
    4: { text: '活动已结束', button: { text: '活动已结束' } },
  }
  const share: Standing['button'] = state ? undefined : { text: '分享给微信好友', action: 'share' }
  const button = same(isJoin, 1) ? share : { action: 'join' as const }
  return { button, ...(lines[state] ?? { result: '活动火热进行中', tone: 'good' }) }
}

/** Seconds until something changes: the order is to be paid, or the group closes. */
export function getSecondsLeft(record: GroupRecord, userId: Code, kind: GroupKind): number {
  const { isJoined, isPaid } = getMembership(record, userId, kind)
  const countsOrder = isJoined && (kind === groupKinds.lucky || !isPaid)
  return Number(countsOrder ? record.orderInfo?.left_time : record.leftTime) || 0
}
