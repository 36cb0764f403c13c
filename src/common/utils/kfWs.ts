import { globalData, type Code } from '@/App'
import { listenEvent } from '@/kit/events'
import { openSocket, type Socket } from '@/kit/socket'

/** A frame of the service side; the fields that are there depend on its action. */
export interface KefuFrame {
  action: string
  type?: string
  msg?: string
  uid?: Code
  headimg?: string
  nickname?: string
  create_time?: number
  isRobot?: boolean | Code
}

/** Goods as a member sends them to customer service. */
export interface OfferedGoods {
  goodsId: Code
  name: string
  salePrice: Code
  imageUrl?: string
  goods_type?: Code
  gold?: Code
  gold_commission?: Code
  jifen?: Code
  mili?: Code
}

type Handler = (frame: KefuFrame) => void
const handlers = new Map<string, Set<Handler>>()

let socket: Socket | undefined
let isConnected = false
let isLogin = false

const dispatch = (frame: KefuFrame) => {
  for (const handler of [...(handlers.get(frame.action) ?? [])]) handler(frame)
}

/**
 * The one connection to customer service. It sends no keep-alive and doesn't come back by itself: whoever
 * needs it asks for a login, which opens a new one where the old one has closed.
 */
export const KefuSocket = {
  addEvt(action: string, handler: Handler) {
    handlers.set(action, (handlers.get(action) ?? new Set()).add(handler))
  },
  removeEvt(action: string) {
    handlers.delete(action)
  },

  connect(onReady: () => void) {
    if (isConnected) return onReady()
    socket?.close()
    // Events of an earlier connection say nothing about this one.
    const opened: Socket = openSocket(globalData.kfWsApiUrl, {
      open() {
        if (socket !== opened) return
        isConnected = true
        onReady()
      },
      message(text) {
        if (socket !== opened) return
        try {
          dispatch(JSON.parse(text) as KefuFrame)
        } catch (error) {
          console.error(error) // one frame that can't be read or shown; the next ones can
        }
      },
      close() {
        if (socket === opened) reset()
      },
    })
    socket = opened
  },

  /** Answers with the reply's frame, or without one when this connection is logged in already. */
  login(suc: (frame?: KefuFrame) => void) {
    KefuSocket.connect(() => {
      if (isLogin) return suc()
      KefuSocket.removeEvt('login')
      KefuSocket.addEvt('login', (frame) => {
        isLogin = true
        suc(frame)
      })
      KefuSocket.send('login', { type: 'user', uid: String(globalData.user_id) })
    })
  },

  /** False when the frame could not be sent. */
  send(action: string, data: Record<string, unknown>): boolean {
    const { alias, user_id, userInfo } = globalData
    const member = { uid: String(user_id), nickname: userInfo?.nickName ?? '', headimg: userInfo?.avatarUrl ?? '' }
    return socket?.send(JSON.stringify({ kfVersion: 2, alias, ...member, ...data, action })) ?? false
  },

  isReady: () => isLogin,

  close() {
    const former = socket
    reset()
    former?.close()
  },
}

// The next person must not speak, or be answered, in the former member's name.
listenEvent('loginEnded', () => KefuSocket.close())

function reset() {
  const wasOpen = socket !== undefined
  socket = undefined
  isConnected = false
  isLogin = false
  if (wasOpen) dispatch({ action: '$onclose' })
}
