/*
 * Checks when `request` takes an answer fetched ahead of it and when it goes to the stubbed
 * `fetch`; the body tells which of the two replied.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { request } from './request'

const ask = (url: string) => request({ url, method: 'GET', fields: { sid: 7 } })
beforeEach(() => {
  vi.stubGlobal('fetch', async () => new Response('"asked"'))
  window.earlyAnswers = { '/start': { url: '/start?sid=7', answer: Promise.resolve(new Response('"ahead"')) } }
})
afterEach(() => void vi.useRealTimers())

test('the answer that came ahead waits for its own request, and serves it once', async () => {
  expect([await ask('/words'), await ask('/start'), await ask('/start')]).toEqual(['asked', 'ahead', 'asked'])
})

test('a page that is first looked at after a minute asks anew', async () => {
  // Only `Date` is moved: `performance.timeOrigin` stays real, so the page counts as at least 61 s
  // old, past the limit of 60 s.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 61_000 })
  expect(await ask('/start')).toBe('asked')
})
