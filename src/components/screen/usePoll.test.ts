/*
 * Runs the poll on fake timers inside an effect scope that stands for its screen, counting the
 * questions asked by then.
 */
import { effectScope } from 'vue'
import { expect, onTestFinished, test, vi } from 'vitest'
import { usePoll } from './usePoll'

test('a poll has one question on its way, and ends with its answer, a new start or its screen', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const ask = vi.fn((turn: number) => new Promise((resolve) => setTimeout(resolve, 3000, turn === 3)))
  const screen = effectScope()
  const poll = screen.run(() => usePoll(ask, 2000))!
  const askedAfter = async (time: number) => {
    await vi.advanceTimersByTimeAsync(time)
    return ask.mock.calls.length
  }

  poll.start()
  expect(await askedAfter(1999)).toBe(0)
  expect(await askedAfter(1)).toBe(1)
  expect(await askedAfter(4999)).toBe(1) // the answer takes longer than the pause
  // Asked at 2000, answered at 5000, so the second question falls due at 7000.
  expect(await askedAfter(1)).toBe(2)
  expect(await askedAfter(60_000)).toBe(3)

  poll.start(0)
  poll.start(0)
  // The second start outdates the first while both still wait, so one question goes out, not two.
  expect(await askedAfter(0)).toBe(4)
  screen.stop()
  expect(await askedAfter(60_000)).toBe(4)
})
