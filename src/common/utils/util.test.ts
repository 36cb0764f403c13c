import { expect, test } from 'vitest'
import { formatTime, getTimeBySec, langReplace, parseOptions, same } from './util'

test.each([
  [90061, 'd' as const, '01:01:01', 1],
  [90061, undefined, '25:01:01', ''],
  [59, undefined, '00:00:59', ''],
])('%i seconds with the mode %s', (seconds, mode, str, d) => {
  expect(getTimeBySec(seconds, mode)).toMatchObject({ str, d })
})

test('dates in two digits', () => {
  const date = new Date(2024, 2, 5, 8, 7, 9)
  expect(formatTime(date)).toBe('2024/03/05 08:07:09')
  expect(formatTime(date, '-', ':', true)).toBe('03-05 08:07:09')
})

test('a scene unfolds into the values packed in it', () => {
  const scene = encodeURIComponent('id=12&t=3&odd&a=b=c')
  expect(parseOptions({ scene, id: '1' })).toEqual({ scene, id: '12', t: '3' })
})

test('texts of a pack take their value once, and literally', () => {
  expect(langReplace(5, '还差$1件，共$1件')).toBe('还差5件，共$1件')
  expect(langReplace('$&', '满$1元')).toBe('满$&元')
  expect([langReplace(0, '$1'), langReplace(undefined, '$1'), langReplace(7)]).toEqual(['', '', '7'])
})

test('codes compare by value, and an absent one is not 0', () => {
  expect([same('0', 0), same(1, '1'), same(undefined, 0), same('', 0), same(null, null)]).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
})
