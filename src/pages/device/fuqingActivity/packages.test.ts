/*
 * Checks the sums and the request data of package choices against a least sum of 220.10. Each case
 * runs the same choices through `getTotals` and `toPackages`.
 */
import { expect, test } from 'vitest'
import { choose, getTotals, toPackages, type Choice, type DevicePackage } from './packages'

/**
 * `goods_id` is ten times `id`, so swapped lists would show: 3 and 4 give `30,40` and `3,4`.
 */
const row = (id: number, sale_price: string) => ({
  id,
  goods_id: id * 10,
  name: '',
  image_url: '',
  sale_price,
  activity_num: 2,
})
const fixed: DevicePackage = {
  id: 1,
  package_type: '0',
  package_name: '',
  package_price: '99.90',
  goodsList: [row(1, '60')],
}
const free: DevicePackage = {
  id: 2,
  package_type: 1,
  package_name: '',
  package_price: 0,
  goodsList: [row(3, '0.10'), row(4, '20')],
}
const twice: Choice = { ...choose(fixed), copies: 2 }
const some: Choice = { ...choose(free), pieces: [3, 1] }
const one = { id: 1, fixPackageAmount: 1 }

// The third case adds 2 × 99.90, 3 × 0.10 and 1 × 20 to exactly 220.10, so nothing is missing.
test.each([
  ['a fixed package and nothing of the other', [choose(fixed), choose(free)], '99.90', '120.20', [one]],
  ['two copies', [twice, choose(free)], '199.80', '20.30', [{ id: 1, fixPackageAmount: 2 }]],
  [
    'exactly the least sum, in whole cents',
    [twice, some],
    '220.10',
    undefined,
    [
      { id: 1, fixPackageAmount: 2 },
      { id: 2, goodsId: '30,40', skuIds: '3,4', amounts: '3,1' },
    ],
  ],
  ['one package alone', [choose(fixed)], '99.90', '120.20', [one]],
])('%s', (_, choices, total, missing, packages) => {
  expect(getTotals(choices, '220.10')).toEqual({ total, missing })
  expect(toPackages(choices)).toEqual(packages)
})
