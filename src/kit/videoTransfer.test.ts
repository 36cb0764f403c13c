/*
 * Drives `transferVideo` against a replaced `fetch` that adds up the bytes it has taken. The list
 * given to `openService` is used up one entry per request, and requests beyond its end go through
 * untroubled. The tests then compare the bytes kept, or the number of requests, with what the
 * retry rules allow.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { transferVideo } from './videoTransfer'

const credential = { VideoId: 'film1', UploadAddress: 'https://films.example/1', UploadAuth: 'secret' }
const settings = { account: '', retries: 2, interval: 0.01, params: '{"Vod":{}}' }
const film = new File([new Uint8Array(1_300_000)], 'film.mp4')

/** A service that keeps what reaches it; `trouble` tells what becomes of each request. */
function openService(trouble: ('lost' | 'unheard' | 'refused' | undefined)[]) {
  let kept = 0
  let requests = 0
  vi.stubGlobal('fetch', async (_: string, { headers, body }: { headers: Record<string, string>; body: Blob }) => {
    const what = trouble[requests++]
    if (what === 'lost') throw new TypeError('no connection')
    if (what === 'refused') return new Response('', { status: 403 })
    // A piece counts only when it starts where the kept part ends: one sent again after an unheard
    // answer adds nothing, yet learns the true total.
    if (Number(headers['x-from']) === kept) kept += body.size
    if (what === 'unheard') throw new TypeError('no answer')
    return new Response(String(kept))
  })
  return { kept: () => kept, requests: () => requests }
}
afterEach(() => vi.unstubAllGlobals())

test('a film arrives whole over lost pieces and lost answers, and each progress gives the retries back', async () => {
  // Two losses use up both retries each time. The third request brings 524288 bytes, the sixth
  // only learns that the fourth had arrived (1048576), the ninth ends the film.
  const service = openService(['lost', 'lost', undefined, 'unheard', 'lost', undefined, 'lost', 'lost'])
  await transferVideo(film, credential, settings)
  expect(service.kept()).toBe(film.size)
})

test('what stays refused fails after its retries', async () => {
  const service = openService(['refused', 'refused', 'refused', 'refused'])
  await expect(transferVideo(film, credential, settings)).rejects.toThrow()
  expect(service.requests()).toBe(3)
})

test('being offline costs no retry', async () => {
  const service = openService(['lost', 'lost', 'lost', 'lost', 'lost'])
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const isDone = transferVideo(film, credential, settings)
  for (let turn = 0; turn < 5; turn++) {
    await vi.waitFor(() => expect(service.requests()).toBe(turn + 1))
    // The request is counted before its failure is caught; without this pause the `online` event
    // could come before anybody listens.
    await new Promise((resolve) => setTimeout(resolve, 5))
    dispatchEvent(new Event('online'))
  }
  onLine.mockRestore()
  await isDone
  expect(service.kept()).toBe(film.size)
})
