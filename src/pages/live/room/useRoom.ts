/*
 * Ties a live room's socket to reactive state. Frames pass through `on` to the handlers, which
 * update counts, faces, chat lines and tips and call the page's events. A page calls `open` with
 * the room's record, which makes the host known, before `enter` logs in and frames arrive. After a
 * loss, or a new login of the same member, `goOn` hands over to `events.back`. When the scope is
 * disposed, the pending timer, the listeners and the socket go with it.
 */
import { onScopeDispose, reactive, ref, shallowReactive, watch } from 'vue'
import { globalData, type Code } from '@/App'
import { LiveRoomSocket, type LiveRoomFrame } from '@/common/utils/ws'
import { alert, same, showOk } from '@/common/utils/util'
import { runAs } from '@/kit/errand'
import { onEvent } from '@/kit/events'
import { useScreen } from '@/kit/screen'
import type { LiveRoom, Viewer } from '../records'
import { lineTypes, type Bubble, type ChatLine, type Tip } from './chat'

const mostLines = 50
const mostFaces = 4
/**
 * In milliseconds, like tipTime.
 */
const bubbleTime = 3000
const tipTime = 5500

interface RoomEvents {
  /** Back on the line, after a loss or a new login. */
  back(): void
  /** How long after a loss the room says so and goes on. */
  settleTime?: number
  hostEntered?(): void
  hostLeft?(): void
  liked?(): void
}

/** What goes on in a live room, as its host and its viewers see it: who is there, the chat, likes and tips. */
export function useRoom(roomid: Code, events: RoomEvents) {
  const screen = useScreen()
  const socket = new LiveRoomSocket()
  const figures = reactive({ userCount: 0, likes: 0 })
  const rankList = ref<Viewer[]>([])
  const lines = shallowReactive<ChatLine[]>([])
  const bubbles = shallowReactive<Bubble[]>([])
  const givenTips = shallowReactive<Tip[]>([])
  const isReconnecting = ref(false)
  let anchorId: Code | undefined
  // One counter serves lines, bubbles and tips, so no id occurs twice in a room.
  let lastId = 0

  /** Dialogs that a frame leads to wait until the room is in view. */
  const on = (name: string, handler: (frame: LiveRoomFrame) => void) =>
    socket.addEvt(name, (frame) => runAs({ screen: screen.layer }, () => handler(frame)))
  const leaveAfter = (message: string) => void alert(message, screen.close)

  function addSay(line: Omit<ChatLine, 'id'>) {
    // The oldest line goes before the new one comes, so the chat never holds more than 50.
    if (lines.length >= mostLines) lines.shift()
    lines.push({ ...line, id: ++lastId })
  }
  const isHost = ({ uid }: LiveRoomFrame) => same(uid, anchorId)
  const addTurn = (type: number, frame: LiveRoomFrame) => {
    const { uid, nickname, headimg } = frame
    addSay({ type, uid, nickname, headimg, isZhubo: isHost(frame) })
  }

  function addPaopao() {
    // The picture is 1 to 8; `|| 1` catches a random 0, which Math.ceil would leave at 0. The
    // height lies between -50 and -120.
    const bubble = {
      id: ++lastId,
      type: Math.ceil(Math.random() * 8) || 1,
      x: Math.random() < 0.5 ? -16 : 16,
      y: -50 - Math.ceil(Math.random() * 70),
    }
    bubbles.push(bubble)
    setTimeout(() => bubbles.splice(bubbles.indexOf(bubble), 1), bubbleTime)
  }
  // Works off the queue one tip at a time: the first stays 5.5 seconds, is dropped, and the next
  // gets its own turn. It may start only when a tip enters an empty queue, since a second chain of
  // timers would drop tips too early.
  function playDaShangAni() {
    setTimeout(() => {
      givenTips.shift()
      if (givenTips.length) playDaShangAni()
    }, tipTime)
  }

  const handlers: Record<string, (frame: LiveRoomFrame) => void> = {
    joinRoom(frame) {
      addTurn(lineTypes.entered, frame)
      const { uid = '', headimg = '', userCount = 0, praiseCount = 0 } = frame
      Object.assign(figures, { userCount, likes: praiseCount })
      // The host never joins the faces, and a viewer already among them is not moved. With four
      // faces there, a newcomer goes first and the last one drops out.
      if (isHost(frame)) events.hostEntered?.()
      else if (!rankList.value.some(({ id }) => same(id, uid)))
        rankList.value = [{ id: uid, headimgurl: headimg }, ...rankList.value].slice(0, mostFaces)
    },
    leaveRoom(frame) {
      addTurn(lineTypes.left, frame)
      figures.userCount = frame.userCount ?? 0
      if (isHost(frame)) events.hostLeft?.()
    },
    say: addSay,
    likeZhibo({ praiseCount = 0 }) {
      figures.likes = praiseCount
      events.liked?.()
    },
    daShang(frame) {
      givenTips.push({ ...frame, id: ++lastId })
      if (givenTips.length === 1) playDaShangAni()
    },
    errlogin: () =>
      void alert('请确保已在其它客户端退出房间，否则无法重复进入房间', screen.close, {
        title: '重复进入房间',
        confirmText: '我知道了',
      }),
    $reconnecting() {
      // A new loss within the settle time cancels the pending goOn, which would otherwise report a
      // connection that is gone again.
      clearTimeout(settling)
      isReconnecting.value = true
    },
    $reconnected() {
      settling = setTimeout(() => {
        if (screen.isShown.value) void showOk('网络已连接')
        goOn()
      }, events.settleTime ?? 0)
    },
    $reconnectfail() {
      isReconnecting.value = false
      leaveAfter('网络连接失败，请检查网络')
    },
  }
  // The handlers above use this, but they are registered below it, so none can run before it
  // exists.
  let settling: ReturnType<typeof setTimeout>
  function goOn() {
    isReconnecting.value = false
    events.back()
  }
  for (const [name, handler] of Object.entries(handlers)) on(name, handler)

  /** False when the frame could not be sent: before the login the server hears nothing. */
  const send = (action: string, data?: Record<string, unknown>) =>
    socket.isReady() && socket.send({ action, data: { roomid, ...data } })
  const sendAsMember = (action: string, data?: Record<string, unknown>) => {
    const { nickName = '', avatarUrl = '' } = globalData.userInfo ?? {}
    return send(action, { ...data, nickname: nickName, headimg: avatarUrl })
  }

  // The listeners go first, so that closing stirs no handler. When a login ends, the socket alone
  // is closed, because the handlers are needed again if the same member returns.
  function close() {
    socket.removeAllEvt()
    socket.close()
  }

  let member: Code | undefined
  /** The member comes in, once. */
  function enter(entered: () => void) {
    if (same(member, globalData.user_id)) return
    member = globalData.user_id
    socket.login(entered)
  }
  // The next person must not speak in the former member's name; the same one goes on.
  onEvent('loginEnded', () => socket.close())
  watch(
    () => globalData.user_id,
    (id) => same(id, member) && socket.login(goOn),
  )
  onScopeDispose(() => {
    clearTimeout(settling)
    close()
  })

  /** Takes what the room's record tells at the beginning. */
  function open({ anchor, praise_count, rankList: viewers = [], zhibo_sys_tips }: LiveRoom) {
    anchorId = anchor?.id
    figures.likes = Number(praise_count) || 0
    // The host is filtered out before the cut, so five people with the host among them still give
    // four faces.
    rankList.value = viewers.filter(({ id }) => !same(id, anchorId)).slice(0, mostFaces)
    if (zhibo_sys_tips && !lines.length) addSay({ type: lineTypes.notice, msg: zhibo_sys_tips })
  }

  return {
    socket,
    figures,
    rankList,
    lines,
    bubbles,
    givenTips,
    isReconnecting,
    on,
    addPaopao,
    send,
    sendAsMember,
    leaveAfter,
    open,
    enter,
    // Stays false while the settle time runs after a reconnection, even if the socket is ready by
    // then.
    isOnLine: () => socket.isReady() && !isReconnecting.value,
  }
}

export type Room = ReturnType<typeof useRoom>
