import { globalData, type Code } from '@/App'
import { openSocket, type Socket } from '@/kit/socket'
import { setSessionSid } from './common/session'

/** A frame of the live-room server; the fields that are there depend on its action. */
export interface LiveRoomFrame {
  action: string
  uid?: Code
  nickname?: string
  headimg?: string
  msg?: string
  type?: Code
  amount?: Code
  userCount?: number
  praiseCount?: number
  roomInfo?: { userCount: number; startTime: number }
  sid?: string
}

/** What the client itself tells its room. */
type Turn = '$onopen' | '$onclose' | '$reconnecting' | '$reconnected' | '$reconnectfail'
type Handler = (frame: LiveRoomFrame) => void

const silence = 15_000
const answerTime = 3_000
const openTime = 8_000
const attempts = 10

/**
 * A room's connection to the live-room server. It notices when the line has gone dead, comes back by itself, and tells
 * the room of each turn. Rooms register their handlers once: these outlive every loss.
 */
export class LiveRoomSocket {
  private ws?: Socket
  private isConnected = false
  private isLogin = false
  private isEnded = false
  private reLoginTime = 0
  private readonly handlers = new Map<string, Handler[]>()
  private heartTimer?: ReturnType<typeof setTimeout>
  private reLoginTimer?: ReturnType<typeof setTimeout>
  private heard?: (isAlive: boolean) => void

  addEvt(name: string, handler: Handler) {
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), handler])
  }
  removeEvt(name: string, handler?: Handler) {
    this.handlers.set(name, handler ? (this.handlers.get(name) ?? []).filter((known) => known !== handler) : [])
  }
  removeAllEvt() {
    this.handlers.clear()
  }

  connect(onReady: () => void) {
    if (this.isConnected) return onReady()
    this.isEnded = false
    const former = this.ws
    this.ws = undefined
    former?.close()
    // Events of an earlier connection say nothing about this one.
    const opened: Socket = openSocket(
      globalData.zbWsApiUrl,
      {
        open: () => {
          if (this.ws !== opened) return
          this.isConnected = true
          this.listenForLife()
          this.tell('$onopen')
          onReady()
        },
        message: (text) => this.ws === opened && this.receive(text),
        close: () => this.ws === opened && this.lose(),
      },
      openTime,
    )
    this.ws = opened
  }

  isReady() {
    return this.isLogin
  }
  login(suc: () => void) {
    this.enter('login', suc)
  }
  /** Takes the place of a connection that was lost. */
  relogin(suc: () => void) {
    this.enter('relogin', suc)
  }
  private enter(action: 'login' | 'relogin', suc: () => void) {
    this.connect(() => {
      if (this.isLogin) return suc()
      const data = { uid: String(globalData.user_id) }
      this.send({
        action,
        data,
        success: () => {
          this.isLogin = true
          this.reLoginTime = 0
          suc()
        },
      })
    })
  }

  /** False when the frame could not be sent. `success` becomes the only handler of the action's answers. */
  send({ action, data, success }: { action: string; data?: Record<string, unknown>; success?: Handler }): boolean {
    const { alias, user_id, userInfo } = globalData
    if (success) {
      this.removeEvt(action)
      this.addEvt(action, success)
    }
    const frame = { alias, uid: String(user_id), nickname: userInfo?.nickName ?? '', ...data, action }
    return this.ws?.send(JSON.stringify(frame)) ?? false
  }

  /** Asks for a sign of life: whether what was sent before has a server that listens. */
  isHeard(): Promise<boolean> {
    return new Promise((resolve) => {
      this.heard = resolve
      setTimeout(() => resolve(false), answerTime)
      if (!this.send({ action: 'ping' })) resolve(false)
    })
  }

  close() {
    this.isEnded = true
    clearTimeout(this.reLoginTimer)
    this.ws?.close()
  }

  private receive(text: string) {
    this.listenForLife()
    this.heard?.(true)
    if (text === 'ping') return void this.ws?.send('pong')
    try {
      const frame = JSON.parse(text) as LiveRoomFrame
      // Other frames repeat what members have sent: none of those may change who is signed in here.
      if (frame.sid && ['login', 'relogin'].includes(frame.action)) setSessionSid(frame.sid)
      this.dispatch(frame)
    } catch (error) {
      console.error(error) // one frame that can't be read or shown; the next ones can
    }
  }
  private dispatch(frame: LiveRoomFrame) {
    for (const handler of this.handlers.get(frame.action) ?? []) handler(frame)
  }
  private tell(action: Turn) {
    this.dispatch({ action })
  }

  /** A silent line is asked once, and given up when it doesn't answer. */
  private listenForLife() {
    clearTimeout(this.heartTimer)
    this.heartTimer = setTimeout(() => {
      this.send({ action: 'ping' })
      this.heartTimer = setTimeout(() => this.ws?.close(), answerTime)
    }, silence)
  }

  private lose() {
    this.ws = undefined
    this.isConnected = false
    this.isLogin = false
    this.heard?.(false)
    clearTimeout(this.heartTimer)
    this.tell('$onclose')
    if (this.isEnded) return
    if (++this.reLoginTime > attempts) return this.tell('$reconnectfail')
    this.tell('$reconnecting')
    const again = () => this.relogin(() => this.tell('$reconnected'))
    this.reLoginTimer = setTimeout(again, this.reLoginTime === 1 ? 500 : 3000)
  }
}
