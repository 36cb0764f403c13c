/*
 * Holds back three answers of one record and gives them out of order, to see which of them may
 * still change it.
 */
import { expect, test, vi } from 'vitest'
import { serverRecord } from './useRecord'

test('a late answer replaces neither a newer one nor what the member has changed', async () => {
  const answers: ((count: number) => void)[] = []
  const answer = () =>
    new Promise((resolve) => answers.push((count) => resolve(Response.json({ code: 0, result: { count } }))))
  vi.stubGlobal('fetch', answer)
  const [cards, load] = serverRecord<{ count: number }>('/cards')
  const questions = [load(), load(), load()]
  const hear = async (question: number, count: number) => {
    answers[question]!(count)
    await questions[question]
    return cards.value?.count
  }
  expect([await hear(1, 2), await hear(0, 1)]).toEqual([2, 2])
  // Writing to the record counts as settling the three questions asked so far, so the third answer
  // is dropped.
  cards.value!.count = 5
  expect(await hear(2, 3)).toBe(5)
})
