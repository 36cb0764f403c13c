import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@/App'
import { LiveRoomSocket } from './ws'

/** A server's end of every connection that the client opens. */
class Line {
  static readonly OPEN = 1
  static all: Line[] = []
  readyState = 0
  sent: string[] = []
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  onclose?: () => void
  constructor() {
    Line.all.push(this)
  }
  open() {
    this.readyState = 1
    this.onopen?.()
  }
  tell(data: unknown) {
    this.onmessage?.({ data: typeof data === 'string' ? data : JSON.stringify(data) })
  }
  send(text: string) {
    this.sent.push(text)
  }
  close() {
    this.readyState = 3
    this.onclose?.()
  }
  get actions() {
    return this.sent.map((text) => (text.startsWith('{') ? (JSON.parse(text) as { action: string }).action : text))
  }
}
const newest = () => Line.all.at(-1)!

let turns: string[]
let client: LiveRoomSocket
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Line)
  Line.all = []
  turns = []
  client = new LiveRoomSocket()
  for (const turn of ['$reconnecting', '$reconnected', '$reconnectfail']) client.addEvt(turn, () => turns.push(turn))
  client.login(() => turns.push('in'))
})
afterEach(() => {
  client.close()
  vi.useRealTimers()
})
function enter() {
  newest().open()
  newest().tell({ action: 'login' })
}

test('a line that has gone dead is asked once, given up and opened anew', () => {
  enter()
  newest().tell('ping')
  vi.advanceTimersByTime(14_999)
  expect(newest().actions).toEqual(['login', 'pong'])
  vi.advanceTimersByTime(1)
  newest().tell({ action: 'say' }) // any word will do
  vi.advanceTimersByTime(17_999)
  expect(turns).toEqual(['in'])
  vi.advanceTimersByTime(1)
  expect(turns).toEqual(['in', '$reconnecting'])
  vi.advanceTimersByTime(500)
  newest().open()
  newest().tell({ action: 'relogin' })
  expect(turns.at(-1)).toBe('$reconnected')
  expect(client.send({ action: 'say' })).toBe(true)
})

test('ten connections that open and never answer are enough', () => {
  enter()
  newest().close()
  expect(client.send({ action: 'say' })).toBe(false)
  for (let second = 0; second < 300; second++) {
    vi.advanceTimersByTime(1000)
    if (newest().readyState === 0) newest().open()
  }
  expect(turns.filter((turn) => turn === '$reconnecting')).toHaveLength(10)
  expect(turns.at(-1)).toBe('$reconnectfail')
  expect(Line.all).toHaveLength(11)
})

test('a close that was wanted stays one, also while an attempt is waiting', () => {
  enter()
  newest().close()
  client.close()
  vi.advanceTimersByTime(60_000)
  expect(Line.all).toHaveLength(1)
})

test('what members say changes no session', () => {
  globalData.userSid = 'own'
  newest().open()
  newest().tell({ action: 'say', sid: 'stolen' })
  expect(globalData.userSid).toBe('own')
  newest().tell({ action: 'login', sid: 'renewed' })
  expect(globalData.userSid).toBe('renewed')
})
