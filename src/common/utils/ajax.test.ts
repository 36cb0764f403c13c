/*
 * Checks how `G` treats answers that were requested before the app loaded and left in
 * window.earlyAnswers. Each case first makes normal requests to learn the exact URLs, then plants
 * failing answers under them and asks again.
 */
import { expect, test, vi } from 'vitest'
import { G } from './ajax'

/**
 * Two ways to fail: the network gives no response at all, or the server responds with a code other
 * than 0.
 */
const answers = {
  lost: () => Promise.reject<Response>(new TypeError('offline')),
  refused: async () => Response.json({ code: 1, msg: '系统繁忙' }),
}

test.each(Object.entries(answers))('after a start that was %s nothing that was asked ahead counts', async (_, fail) => {
  const asked: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url)
    return Response.json({ code: 0, result: 'asked' })
  })
  const ask = async (path: string) => {
    const heard = vi.fn()
    await G(path, {}, heard, undefined, 'quiet')
    return heard.mock.calls
  }
  await ask('/start')
  await ask('/home')
  // Keyed by the path without its query, so '/start?a=1' is stored under '/start', while `url`
  // keeps the full address.
  window.earlyAnswers = Object.fromEntries(
    asked.map((url) => {
      const answer = fail()
      // Marks the rejection as handled; otherwise one that nobody has awaited yet would fail the
      // test run by itself.
      answer.catch(() => undefined)
      return [url.split('?')[0]!, { url, answer }]
    }),
  )
  // The stubbed fetch would succeed, so silence here shows that the failed early answer was used.
  // The order matters: '/start' must fail first, and then '/home' gets its one result from a fresh
  // request.
  expect(await ask('/start')).toEqual([])
  expect(await ask('/home')).toHaveLength(1)
})
