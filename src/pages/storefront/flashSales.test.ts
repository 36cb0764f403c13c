/*
 * Checks how the sold share is rounded and worded: up to whole per cent, but no more than 99 while
 * a piece is left.
 */
import { expect, test } from 'vitest'
import { getSoldShare } from './flashSales'

// 905 of 1000 is 90.5, goes up to 91 and so passes the 90 that changes the wording; 9999 of 10000
// would round up to 100 and is held at 99.
test.each([
  [0, 100, 0, '已售0%'],
  [7, 100, 7, '已售7%'], // 7.000000000000001 in binary fractions
  ['121', '1000', 13, '已售13%'],
  [90, 100, 90, '已售90%'],
  [905, 1000, 91, '即将售罄'],
  [994, 1000, 99, '即将售罄'],
  [9999, 10000, 99, '即将售罄'],
  ['100', '100', 100, '已售罄'],
  [120, 100, 100, '已售罄'],
  [0, 0, 100, '已售罄'],
])('%s sold of %s fill the bar to %i: %s', (sold, amount, percent, percentText) => {
  expect(getSoldShare(sold, amount)).toEqual({ percent, percentText })
})
