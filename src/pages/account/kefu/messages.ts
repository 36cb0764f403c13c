import { globalData, type Code } from '@/App'
import type { KefuFrame, OfferedGoods } from '@/common/utils/kfWs'
import { same } from '@/common/utils/util'

export interface OrderRow {
  orderId: Code
  create_time: string
  showImageUrl: string
  showGoodsName: string
  orderAmount: Code
  jifen?: Code
  mili?: Code
  gold?: Code
  currentState: string
}

export interface ChatItem {
  key: number
  /** The last one is this page's own: it offers to send the goods that were in view before. */
  action: 'ask' | 'answer' | 'goodsBeforeSend'
  type: string
  msg: string
  order?: OrderRow
  goods?: OfferedGoods
  headimg: string
  nickname: string
  uid?: Code
  /** Seconds since 1970. */
  create_time: number
}

/** What the member has written and the service side hasn't confirmed yet. */
export interface OutgoingMessage {
  type: string
  msg: string
  create_time: number
  /** The newest message known then, in the server's time: a phone's clock may be wrong. */
  after: number
  isLost: boolean
}

export interface HistoryRow {
  user_type: Code
  msg_type: string
  kefu_name: string
  msg: string
  user_id: Code
  create_time: number
}

let lastKey = 0
const agentPicture = '/static/imgs/kefu/kefu-headimg.png'

/** The record inside a card's message; a card that can't be read shows its time alone. */
function readCard<T>(type: string, wanted: string, msg: string): T | undefined {
  if (type !== wanted) return undefined
  try {
    return JSON.parse(msg) as T
  } catch {
    return undefined
  }
}
const cardsOf = (type: string, msg: string) => ({
  order: readCard<OrderRow>(type, 'order', msg),
  goods: readCard<OfferedGoods>(type, 'goods', msg),
})

export function fromHistory(row: HistoryRow): ChatItem {
  const { user_type, msg_type: type, kefu_name, msg, user_id: uid, create_time } = row
  const isAgent = same(user_type, 2)
  const { avatarUrl = '', nickName = '' } = globalData.userInfo ?? {}
  return {
    key: ++lastKey,
    action: isAgent ? 'answer' : 'ask',
    type,
    msg,
    ...cardsOf(type, msg),
    headimg: isAgent ? agentPicture : avatarUrl,
    nickname: isAgent ? kefu_name : nickName,
    uid,
    create_time,
  }
}

export function fromFrame({ type = '', msg = '', uid, headimg, nickname, create_time, action }: KefuFrame): ChatItem {
  const isAgent = action === 'answer'
  return {
    key: ++lastKey,
    action: isAgent ? 'answer' : 'ask',
    type,
    msg,
    ...cardsOf(type, msg),
    headimg: isAgent ? agentPicture : (headimg ?? ''),
    nickname: nickname ?? '',
    uid,
    create_time: create_time ?? Math.floor(Date.now() / 1000),
  }
}

export const createOffer = (): ChatItem => ({ ...fromFrame({ action: 'ask' }), action: 'goodsBeforeSend' })

/** The same message, told once by the socket and once by the history. */
export const isSameMessage = (a: ChatItem, b: ChatItem) =>
  a.action === b.action && a.type === b.type && a.msg === b.msg && Math.abs(a.create_time - b.create_time) <= 2
