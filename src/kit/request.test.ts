import { expect, test, vi } from 'vitest'
import { request } from './request'

test('the answer that came ahead waits for its own request, and serves it once', async () => {
  vi.stubGlobal('fetch', async () => new Response('"asked"'))
  window.earlyAnswers = { '/start': { url: '/start?sid=7', answer: Promise.resolve(new Response('"ahead"')) } }
  const ask = (url: string) => request({ url, method: 'GET', fields: { sid: 7 } })
  expect([await ask('/words'), await ask('/start'), await ask('/start')]).toEqual(['asked', 'ahead', 'asked'])
})
