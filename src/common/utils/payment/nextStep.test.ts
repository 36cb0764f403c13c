/*
 * Checks getNextStep as a table: each row gives a payment, an answer, the member's standing and
 * the count of questions, then the step expected.
 */
import { expect, test } from 'vitest'
import type { OpenPayment } from '@/kit/storage'
import { getNextStep, type Answer, type Standing, type Step } from './nextStep'

const order = {}
/**
 * The path itself doesn't matter: its presence is what makes askAgain possible.
 */
const recharge = { creditPath: '/credit' }
const told = { isTold: true }

// For a waiting member not yet told, an unpaid recharge is asked about while the count is below 4,
// so 3 gives askAgain and 4 tellUnpaid; otherwise the limit is 1. A lost answer at count 0 ends at
// once.
test.each<[Partial<OpenPayment>, Answer, Standing, number, Step]>([
  [order, 'paid', 'waiting', 0, 'leadOn'],
  [order, 'paid', 'there', 0, 'leadOn'],
  [order, 'paid', 'gone', 0, 'leadOn'],
  [told, 'paid', 'there', 0, 'leadOn'],
  [told, 'paid', 'gone', 0, 'tellInPassing'],
  [order, 'paid', 'payingElse', 0, 'tellInPassing'],

  [order, 'unpaid', 'waiting', 0, 'tellUnpaid'],
  [order, 'failed', 'waiting', 0, 'tellUnpaid'],
  [order, 'lost', 'waiting', 0, 'nothing'],
  [order, 'unpaid', 'there', 0, 'nothing'],
  [order, 'unpaid', 'gone', 0, 'nothing'],

  [recharge, 'unpaid', 'waiting', 0, 'askAgain'],
  [recharge, 'unpaid', 'waiting', 3, 'askAgain'],
  [recharge, 'lost', 'waiting', 3, 'askAgain'],
  [recharge, 'unpaid', 'waiting', 4, 'tellUnpaid'],
  [recharge, 'lost', 'waiting', 4, 'nothing'],
  [recharge, 'failed', 'waiting', 1, 'tellUnpaid'],
  [recharge, 'lost', 'waiting', 0, 'nothing'],
  [recharge, 'unpaid', 'gone', 0, 'askAgain'],
  [recharge, 'unpaid', 'gone', 1, 'nothing'],
  [{ ...recharge, ...told }, 'unpaid', 'waiting', 1, 'tellUnpaid'],
])('%o is %s, the member %s, asked %i times for its money: %s', (payment, answer, standing, asked, step) => {
  expect(getNextStep(payment as OpenPayment, answer, standing, asked)).toBe(step)
})
