import { useTimeoutFn } from '@vueuse/core'
import { onScopeDispose, reactive, ref } from 'vue'
import { G } from '@/common/utils/ajax'
import { KefuSocket, type KefuFrame } from '@/common/utils/kfWs'
import type { Ok, Refuse } from '@/components/screen/useStartUp'
import { listenEvent } from '@/kit/events'
import { onShow } from '@/kit/screen'
import { fromFrame, fromHistory, isSameMessage, type ChatItem, type HistoryRow, type OutgoingMessage } from './messages'

// Unsent words outlive the screen: they are there when the member comes back to the chat.
const outgoing = reactive<OutgoingMessage[]>([])
listenEvent('memberChanged', () => outgoing.splice(0))

const fullPage = 10
const echoTime = 15_000

/** The conversation: its history, what arrives live, and what is still on its way. */
export function useChat(onNewest: () => void) {
  const sayList = ref<ChatItem[]>([])
  const page = ref(1)
  const pageLoaded = ref(false)
  const pageLoading = ref(false)
  const isRobot = ref(false)
  const guess = ref<string[]>([])
  let kefuid = ''
  let newestTime = 0
  let wantsAgent = false
  let isLeft = false

  const getHisList = (number: number, done: (items: ChatItem[]) => void, fail?: Refuse) =>
    G<{ msgList?: HistoryRow[] } | undefined>(
      '/openapi/kefu/msgList',
      { page: number },
      ({ result }) => done((result?.msgList ?? []).map(fromHistory).reverse()),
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
    if (!missing.length) return
    for (const item of missing) confirmSent(item, ({ after }) => item.create_time >= after)
    sayList.value = [...sayList.value, ...missing].sort((a, b) => a.create_time - b.create_time)
    newestTime = Math.max(newestTime, missing.at(-1)!.create_time)
    onNewest()
  }

  /** Counts as sent once the service side has told it back. In the history the same words may be older ones. */
  function confirmSent({ action, type, msg }: ChatItem, mayBe: (own: OutgoingMessage) => boolean = () => true) {
    if (action !== 'ask') return
    const sent = outgoing.findIndex((own) => own.type === type && own.msg === msg && mayBe(own))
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

  /** The login under way, until the history behind it has come. */
  let joining: object | undefined
  /** Nothing is sent before the newest history is here: it knows what arrived before the last connection broke. */
  function login() {
    if (joining || KefuSocket.isReady()) return
    const mine = (joining = {})
    KefuSocket.login(async (reply) => {
      isRobot.value = Boolean(Number(reply?.isRobot))
      await getHisList(1, merge)
      if (joining !== mine) return // lost again meanwhile
      joining = undefined
      if (wantsAgent) askForAgent()
      for (const message of outgoing) if (!message.isLost) deliver(message)
    })
  }

  // A connection can be dead without having closed. One that tells nothing back is given up.
  const giveUp = () => outgoing.some(({ isLost }) => !isLost) && KefuSocket.close()
  const { start: awaitEcho } = useTimeoutFn(giveUp, echoTime, { immediate: false })

  function deliver(message: OutgoingMessage) {
    message.isLost = false
    awaitEcho()
    if (joining || !KefuSocket.isReady()) return login()
    const { type, msg } = message
    message.isLost = !KefuSocket.send('ask', { type, msg, touid: kefuid || 0 })
  }

  function send(type: string, msg: string) {
    if (isLeft) return // whoever leaves during an upload has given it up
    outgoing.push({ type, msg, create_time: Math.floor(Date.now() / 1000), after: newestTime, isLost: false })
    onNewest()
    deliver(outgoing.at(-1)!)
  }

  /** Asks for a person in the robot's place; nothing to show, so nothing to send again. */
  function askForAgent() {
    wantsAgent = Boolean(joining) || !KefuSocket.isReady()
    if (wantsAgent) login()
    else KefuSocket.send('ask', { type: 'artificial', msg: '', touid: kefuid || 0 })
  }

  function add(frame: KefuFrame) {
    const item = fromFrame(frame)
    confirmSent(item)
    if (item.type === 'artificial') return
    sayList.value.push(item)
    newestTime = Math.max(newestTime, item.create_time)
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

  function lose() {
    joining = undefined
    for (const message of outgoing) message.isLost = true
  }

  const handlers = { ask: add, answer, $onclose: lose }
  const forget = () => Object.keys(handlers).forEach(KefuSocket.removeEvt)
  /** One chat listens: the goods and orders in it lead to pages from which a second one can be opened. */
  function listen() {
    forget()
    for (const [action, handler] of Object.entries(handlers)) KefuSocket.addEvt(action, handler)
  }
  KefuSocket.close()
  listen()
  onShow((first) => {
    if (first) return
    listen()
    if (page.value > 1) login()
  })
  onScopeDispose(() => {
    isLeft = true
    KefuSocket.close()
    forget()
  })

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
    deliver,
    askForAgent,
  }
}
