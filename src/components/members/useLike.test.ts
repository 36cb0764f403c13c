/*
 * Checks that likes on different comments don't wait for each other.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

test('a like that is slow holds up none of the others', async () => {
  const app = await openApp('/pages/dianboPersonVideo/dianboPersonVideo?videoId=70999', { as: '13805716620' })
  await app.tap('评论')
  const likes = () => [...app.top().querySelectorAll<HTMLElement>('.note[aria-label="点赞"]')]
  await vi.waitFor(() => expect(likes().length).toBeGreaterThan(1))
  // The first like stays unanswered until `goOn` runs, so the second turning pressed before that
  // proves that it didn't queue.
  const goOn = app.hold('/openapi/dianbo/doLikeComment')
  const [first, second] = likes()
  first!.click()
  second!.click()
  await vi.waitFor(() => expect(second!.getAttribute('aria-pressed')).toBe('true'))
  goOn()
})
