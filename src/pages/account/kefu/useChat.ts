import { onScopeDispose, reactive, ref } from 'vue'
import { G } from '@/common/utils/ajax'
import { KefuSocket, type KefuFrame } from '@/common/utils/kfWs'
import type { Ok, Refuse } from '@/components/useStartUp'
import { listenEvent } from '@/kit/events'
import { onShow } from '@/kit/screen'
import { fromFrame, fromHistory, isSameMessage, type ChatItem, type HistoryRow, type OutgoingMessage } from './messages'

// Unsent words outlive the screen: they are there when the member comes back to the chat.
const outgoing = reactive<OutgoingMessage[]>([])
listenEvent('loginEnded', () => outgoing.splice(0))

const now = () => Math.floor(Date.now() / 1000)
const fullPage = 10

/** The conversation: its history, what arrives live, and what is still on its way. */
export function useChat(onNewest: () => void) {
  const sayList = ref<ChatItem[]>([])
  const page = ref(1)
  const pageLoaded = ref(false)
  const pageLoading = ref(false)
  const isRobot = ref(false)
  const guess = ref<string[]>([])
  let kefuid = ''

  const getHisList = (number: number, done: (items: ChatItem[]) => void, fail?: Refuse) =>
    G<{ msgList?: HistoryRow[] }>(
      '/openapi/kefu/msgList',
      { page: number },
      ({ result }) => done((result.msgList ?? []).map(fromHistory).reverse()),
      fail,
    )

  /** Each message of the list answers for one of a history page; the same words may have been sent twice. */
  function withoutKnown(items: ChatItem[]): ChatItem[] {
    const known = [...sayList.value]
    return items.filter((item) => {
      const at = known.findIndex((other) => isSameMessage(other, item))
      if (at >= 0) known.splice(at, 1)
      return at < 0
    })
  }

  /** Joins the newest history page with what is in view: a lost connection leaves no gap and repeats nothing. */
  function merge(items: ChatItem[]) {
    const missing = withoutKnown(items)
    for (const item of missing) confirmSent(item)
    if (!missing.length) return
    sayList.value = [...sayList.value, ...missing].sort((a, b) => a.create_time - b.create_time)
    onNewest()
  }

  /** Counts as sent once the service side has told it back. */
  function confirmSent({ action, type, msg, create_time }: ChatItem) {
    const sent = outgoing.findIndex(
      (own) => action === 'ask' && own.type === type && own.msg === msg && create_time >= own.create_time - 60,
    )
    if (sent >= 0) outgoing.splice(sent, 1)
  }

  function start(ok: Ok, fail: Refuse) {
    return getHisList(
      1,
      (items) => {
        merge(items)
        page.value = 2
        pageLoaded.value = items.length < fullPage - 1
        ok()
        onNewest()
        login()
      },
      fail,
    )
  }

  async function loadMoreSayList() {
    if (pageLoading.value || pageLoaded.value) return
    pageLoading.value = true
    await getHisList(page.value, (items) => {
      sayList.value = [...withoutKnown(items), ...sayList.value]
      page.value++
      pageLoaded.value = items.length < fullPage
    })
    pageLoading.value = false
  }

  let isLoggingIn = false
  function login() {
    if (isLoggingIn) return
    isLoggingIn = true
    KefuSocket.login((reply) => {
      isLoggingIn = false
      if (!reply) return
      isRobot.value = Boolean(Number(reply.isRobot))
      // What was sent before the last connection broke may have arrived: the history knows.
      const unsent = outgoing.filter(({ isLost }) => !isLost)
      void getHisList(1, merge).then(() => {
        for (const message of unsent) if (outgoing.includes(message)) deliver(message)
      })
    })
  }

  function deliver(message: OutgoingMessage) {
    const { type, msg } = message
    message.isLost = !KefuSocket.send('ask', { type, msg, touid: kefuid || 0 })
  }

  function send(type: string, msg: string) {
    outgoing.push({ type, msg, create_time: now(), isLost: false })
    onNewest()
    if (KefuSocket.isReady()) deliver(outgoing.at(-1)!)
    else login()
  }

  function sendAgain(message: OutgoingMessage) {
    message.isLost = false
    if (KefuSocket.isReady()) deliver(message)
    else login()
  }

  function add(frame: KefuFrame) {
    const item = fromFrame(frame)
    confirmSent(item)
    if (item.type === 'artificial') return
    sayList.value.push(item)
    onNewest()
  }

  function answer(frame: KefuFrame) {
    const { type, uid, msg = '' } = frame
    if (type === 'link' || type === 'relink') kefuid = String(uid ?? '')
    if (type === 'close') kefuid = ''
    if (type === 'link') isRobot.value = false
    if (type === 'problem') guess.value = JSON.parse(msg) as string[]
    if (type !== 'relink' && type !== 'close') add(frame)
  }

  KefuSocket.addEvt('ask', add)
  KefuSocket.addEvt('answer', answer)
  KefuSocket.addEvt('$onclose', () => {
    isLoggingIn = false
    for (const message of outgoing) message.isLost = true
  })
  onShow((first) => {
    if (!first && page.value > 1 && !KefuSocket.isReady()) login()
  })
  onScopeDispose(() => {
    KefuSocket.close()
    for (const action of ['ask', 'answer', '$onclose']) KefuSocket.removeEvt(action)
  })

  /** Asks for a person in the robot's place; nothing to show, so nothing to send again. */
  const askForAgent = () => KefuSocket.send('ask', { type: 'artificial', msg: '', touid: kefuid || 0 })

  return {
    sayList,
    outgoing,
    pageLoaded,
    pageLoading,
    isRobot,
    guess,
    start,
    loadMoreSayList,
    send,
    sendAgain,
    askForAgent,
  }
}
