/*
 * Checks the list of open payments through browser storage: what is read back, what replaces an
 * entry and when one drops out.
 */
import { beforeEach, expect, test } from 'vitest'
import { getStored, setStored, type OpenPayment } from '@/kit/storage'
import { enter, getOpenPayments, takeOff } from './book'

const payment = (orderId: string, changes: Partial<OpenPayment> = {}): OpenPayment => ({
  orderId,
  orderType: 1,
  member: '7',
  landing: '',
  orderPage: '',
  place: 1,
  since: Date.now(),
  ...changes,
})
const getNumbers = () => getOpenPayments().map(({ orderId }) => orderId)
beforeEach(() => localStorage.clear())

test('the one payment of an earlier build is read as a list of one', () => {
  // A bare object, not an array; enter then rewrites it as a list.
  setStored('payment', payment('A'))
  expect(getNumbers()).toEqual(['A'])
  enter(payment('B'))
  expect(getNumbers()).toEqual(['A', 'B'])
})

test('an order stands there once, from whichever list it is paid, and one window alone may tell of it', () => {
  enter(payment('A'))
  enter(payment('A', { orderType: 2 }))
  // Types 1 and 2 count as the same order, so the second entry replaced the first; type 10 is
  // added.
  enter(payment('A', { orderType: 10 })) // numbers of another kind
  expect(getNumbers()).toEqual(['A', 'A'])
  expect([takeOff(payment('A')), takeOff(payment('A')), takeOff(payment('A', { orderType: 10 }))]).toEqual([
    true,
    false,
    true,
  ])
  expect(getStored('payment')).toBeUndefined()
})

test('after two hours nobody pays any more', () => {
  // Exactly two hours is already too old, as the age must be below that limit.
  enter(payment('A', { since: Date.now() - 2 * 3600_000 }))
  enter(payment('B', { since: Date.now() - 3600_000 }))
  expect(getNumbers()).toEqual(['B'])
})
