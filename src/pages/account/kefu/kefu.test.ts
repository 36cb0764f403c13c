/*
 * Talks to customer service through the chat page and checks that messages are shown once, or are
 * marked as undelivered and can be sent again. The tests drive the page by form submits and taps,
 * and cause trouble at the operator's side: by words on which it hangs up, by a wrapped `/kefu`
 * handler, or by ended sessions. `KefuSocket` is shared by the screens, so a test closes the open
 * connection first where its next message has to make a new one.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { KefuSocket } from '@/common/utils/kfWs'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

const open = async () => {
  const app = await openApp('/pages/kefu/kefu', { as: '13805716620' })
  await app.see('猜你想问')
  return app
}
type App = Awaited<ReturnType<typeof open>>

async function say(app: App, words: string) {
  await app.type('请输入您的问题', words)
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
}
/**
 * The whole text must match: a message shown twice gives two bubbles, and markup taken for HTML
 * would lose its tags in `textContent` and give none.
 */
const bubbles = (app: App, words: string) =>
  [...app.top().querySelectorAll('p.bubble')].filter((bubble) => bubble.textContent === words)

test('a message counts as sent when it comes back, and is answered', async () => {
  const app = await open()
  await say(app, '茶叶 <b>受潮</b>了')
  await app.see('这个问题我还不会')
  expect(bubbles(app, '茶叶 <b>受潮</b>了')).toHaveLength(1)
  await app.miss('发送中')
  await app.tap('人工客服')
  await app.see('客服小禾为您服务')
  expect(app.top().querySelector('.agent')).toBeNull()
})

test('words that a broken connection swallowed stay in sight and can be sent again', async () => {
  const app = await open()
  await say(app, '断线') // the operator hangs up without an echo
  await app.see('未送达，点击重发')

  await say(app, '还在吗') // opens a new connection
  await app.see('这个问题我还不会')
  expect(bubbles(app, '还在吗')).toHaveLength(1)
  expect(bubbles(app, '断线')).toHaveLength(1)

  await app.back()
  const again = await openApp('/pages/kefu/kefu', { as: '15988123047' })
  await again.see('猜你想问')
  expect(bubbles(again, '断线')).toHaveLength(0) // another member's
})

test('what was said while the connection was down is read from the history, once', async () => {
  const app = await open()
  const before = app.top().querySelectorAll('.message').length
  await say(app, '断线')
  await app.see('未送达，点击重发')
  await say(app, '第一句')
  await say(app, '第二句')
  await expect.poll(() => bubbles(app, '第二句').length).toBe(1)
  await app.miss('发送中')
  expect(bubbles(app, '第一句')).toHaveLength(1)
  expect(app.top().querySelectorAll('.message').length).toBeGreaterThan(before)
})

test('a connection that only swallows is given up; words that did arrive are not sent twice', async () => {
  const app = await open()
  const { sockets } = app.operator
  const connect = sockets.get('/kefu')!
  let heard = 0
  let isDeaf = true
  sockets.set('/kefu', (peer) => {
    // While deaf, the echo of a question (`ask`) is dropped here and other frames pass; the
    // question itself still reaches the operator's handler.
    const send = (frame: { action: string }) => (isDeaf && frame.action === 'ask') || peer.send(frame)
    const handlers = connect({ ...peer, send: (frame) => void send(frame as { action: string }) })
    // Counts arrivals, not echoes: `Number(true)` adds 1 for these words, then the frame goes on
    // to the operator's own handler.
    return { ...handlers, message: (frame) => ((heard += Number(frame.msg === '在吗')), handlers.message(frame)) }
  })
  // The open connection still has the former handler; it must go before the wrapped one can serve.
  KefuSocket.close()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  vi.advanceTimersByTime(5000)
  await say(app, '在吗')
  await expect.poll(() => heard).toBe(1)
  // Without an echo in this time the words turn to undelivered.
  vi.advanceTimersByTime(15_000)
  await app.see('未送达，点击重发')
  isDeaf = false
  await app.tap('未送达，点击重发')
  await app.miss('未送达')
  await app.miss('发送中')
  expect(bubbles(app, '在吗')).toHaveLength(1)
  // Still 1 after the tap: the words had arrived the first time and weren't repeated.
  expect(heard).toBe(1)
})

test('a message that arrived is not sent again, however soon it followed another one', async () => {
  // Only `Date` is faked and stands still at the next full second (12.4 s becomes 13 s), so both
  // messages get the same time while timers run on.
  vi.useFakeTimers({ toFake: ['Date'], now: Math.ceil(Date.now() / 1000) * 1000 }) // both within one second
  onTestFinished(() => void vi.useRealTimers())
  const app = await open()
  const { sockets } = app.operator
  const connect = sockets.get('/kefu')!
  let heard = 0
  sockets.set('/kefu', (peer) => {
    const isSecond = ({ action, msg }: { action?: string; msg?: string }) => action === 'ask' && msg === '第二句'
    // `heard` rises only for the second message. Its first echo makes it 1 and closes the
    // connection instead; a further one would make it 2 and be sent.
    const send = (frame: object) => (isSecond(frame) && ++heard === 1 ? peer.close() : peer.send(frame))
    return connect({ ...peer, send })
  })
  KefuSocket.close()
  await say(app, '第一句')
  await app.miss('发送中')
  await say(app, '第二句') // the operator hangs up in place of the echo
  await app.tap('未送达，点击重发')
  await app.miss('未送达')
  await app.miss('发送中')
  expect(heard).toBe(1)
})

test('goods that were in view are offered in their place, and sent as a card', async () => {
  const app = await openApp('/pages/goods/goods?goodsId=101', { as: '13805716620' })
  await app.see('立即购买')
  await navigateTo('/pages/kefu/kefu')
  await app.tap('发送客服')
  await app.see('这款有现货')
  const { textContent } = app.top()
  expect(textContent.indexOf('发送客服')).toBeLessThan(textContent.indexOf('猜你想问'))
})

test('a second chat, opened from a page above, leaves the first one able to talk', async () => {
  const app = await open()
  await navigateTo('/pages/goods/goods?goodsId=101')
  await app.see('立即购买')
  // Lies over the first chat, whose screen stays alive two entries below; each step back closes
  // one screen.
  await navigateTo('/pages/kefu/kefu')
  await app.see('人工客服')
  await app.back()
  await app.back()
  await say(app, '还在吗')
  await app.see('这个问题我还不会')
  expect(bubbles(app, '还在吗')).toHaveLength(1)
})

test('the connection ends with the login', async () => {
  const app = await open()
  // The app isn't told: it finds out on opening the next page, which ends at the login.
  app.operator.shop.sessions.clear()
  await navigateTo('/pages/notice/notice')
  await app.see('密码登录')
  expect(KefuSocket.isReady()).toBe(false)
})

test('what was said after the session had run out waits for the member, to be sent again', async () => {
  const app = await open()
  KefuSocket.close() // the phone slept
  app.operator.shop.sessions.clear()
  await say(app, '茶叶受潮了')
  await app.signIn()
  // Signing in alone doesn't send the words; it takes this tap.
  await app.tap('未送达，点击重发')
  await app.see('这个问题我还不会')
  expect(bubbles(app, '茶叶受潮了')).toHaveLength(1)
})
