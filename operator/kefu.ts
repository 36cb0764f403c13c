/*
 * Runs the customer service chat: pages of history over a GET route, and the conversation itself
 * over a socket. Both use one map of conversations, keyed by the member's id as text. What a
 * member writes is kept, echoed as 'ask' and answered after a delay by a reply that is kept too.
 * Whether robot or person answers is remembered per connection, while the history outlives it.
 */
import { pageOf, type Area, type Peer } from './core'

interface Said {
  user_type: 1 | 2
  msg_type: string
  kefu_name: string
  msg: string
  user_id: number
  create_time: number
}

const questions = ['什么时候发货？', '怎么申请退款？', '优惠券怎么用？']
const answers: Record<string, string> = {
  '什么时候发货？': '付款后 48 小时内发出，预售商品以商品页所写的时间为准。',
  '怎么申请退款？': '在“我的订单”里打开订单，点“申请退款”，填写原因就可以了。',
  '优惠券怎么用？': '下单时在确认页选择优惠券，系统会自动扣减。',
}
const agent = { uid: 77, nickname: '客服小禾' }

/** Customer service: first a robot, then a person. Who writes "断线" loses the connection, and the words in it. */
export const kefu: Area = ({ get, socket }, shop) => {
  const said = new Map<string, Said[]>()
  const now = () => Math.floor(Date.now() / 1000)
  // The first access stores the 24 sample lines, oldest first. Without the set, keep would push
  // into an array that is then lost.
  const historyOf = (uid: string) => {
    const known = said.get(uid) ?? greet(uid)
    said.set(uid, known)
    return known
  }
  const greet = (uid: string): Said[] =>
    Array.from({ length: 24 }, (_, index) => ({
      user_type: index % 2 ? 2 : 1,
      msg_type: 'words',
      kefu_name: agent.nickname,
      msg: index % 2 ? Object.values(answers)[index % 3]! : questions[index % 3]!,
      user_id: index % 2 ? agent.uid : Number(uid),
      create_time: now() - (24 - index) * 3600,
    }))

  // Copied before reversing, because reverse works in place and would turn the stored conversation
  // round on each request.
  get('/openapi/kefu/msgList', ({ member, page }) => ({
    msgList: pageOf([...historyOf(String(member.id))].reverse(), page),
  }))

  socket('/kefu', (peer) => {
    let isRobot = true
    let isOpen = true
    // Looks at isOpen when the timer fires, so a reply still due when the connection closes is
    // neither kept nor sent.
    const later = (delay: number, act: () => void) => setTimeout(() => isOpen && act(), delay)
    return {
      message(frame) {
        const uid = String(frame.uid)
        const { type = '', msg = '' } = frame as { type?: string; msg?: string }
        if (!shop.members.some(({ id }) => String(id) === uid)) return peer.close()
        if (frame.action === 'login') {
          peer.send({ action: 'login', isRobot: isRobot ? 1 : 0 })
          peer.send({ action: 'answer', type: 'problem', msg: JSON.stringify(questions), ...agent, create_time: now() })
          return undefined
        }
        if (msg === '断线') return peer.close()
        if (type !== 'artificial') {
          keep(uid, { user_type: 1, msg_type: type, msg, user_id: Number(uid) })
          peer.send({ ...frame, action: 'ask', create_time: now() })
        }
        // The delay is chosen now, the wording when the timer fires. A question sent 600 ms after
        // asking for a person waits the robot's 300 ms, but is answered at 900 ms in the person's
        // words, who took over at 800.
        if (type === 'artificial') {
          later(800, () => {
            isRobot = false
            peer.send({
              action: 'answer',
              type: 'link',
              msg: `${agent.nickname}为您服务`,
              ...agent,
              create_time: now(),
            })
            answer(peer, uid, '您好，请问有什么可以帮您？')
          })
        } else later(isRobot ? 300 : 2500, () => answer(peer, uid, getAnswer(type, msg, isRobot)))
        return undefined
      },
      close: () => (isOpen = false),
    }
  })

  // The type decides before the text; a text must equal a known question exactly, or the fallback
  // answers.
  function getAnswer(type: string, msg: string, isRobot: boolean): string {
    if (type === 'order') return '看到您的订单了，我帮您查一下物流。'
    if (type === 'goods') return '这款有现货，今天下单明天发出。'
    if (type === 'img') return '图片收到了，我看一下。'
    return answers[msg] ?? (isRobot ? '这个问题我还不会，可以点“人工客服”。' : '好的，马上为您处理。')
  }
  function answer(peer: Peer, uid: string, msg: string) {
    keep(uid, { user_type: 2, msg_type: 'words', msg, user_id: agent.uid })
    peer.send({ action: 'answer', type: 'words', msg, ...agent, create_time: now() })
  }
  const keep = (uid: string, words: Pick<Said, 'user_type' | 'msg_type' | 'msg' | 'user_id'>) =>
    historyOf(uid).push({ ...words, kefu_name: agent.nickname, create_time: now() })
}
