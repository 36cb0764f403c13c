/*
 * Checks how a choice of specifications finds its SKU, which values stay selectable beside it, and
 * how it changes with a tap. One small assortment of tea serves most cases: three SKUs for six
 * possible combinations, so that some values and pairs have nothing behind them. The last table
 * turns to goods that have nothing to choose.
 */
import { describe, expect, test } from 'vitest'
import { choose, findSku, getAssortment, getFirstChoice, getSkuList, isOffered, type Choice } from './specification'

/**
 * No SKU below has 500克, so it must stay disabled whatever is chosen. The comma inside the last
 * value would break a comparison that splits or joins values by commas.
 */
const specs = { 规格: ['125克', '250克', '500克'], 采摘: ['明前', '雨前, 一级'] }
/**
 * A text is passed on as it stands, so that a case can give escaped, empty or unusual JSON.
 */
const sku = (skuId: number, price: string, values: object | string) => ({
  skuId,
  price,
  amount: '9',
  skuValue: typeof values === 'string' ? values : JSON.stringify(values),
})
const tea = getAssortment({
  goodsSku: specs,
  skuJson: JSON.stringify([
    sku(1, '128.00', { 规格: '250克', 采摘: '明前' }),
    sku(2, '98.5', { 采摘: '雨前, 一级', 规格: '250克' }), // its names in another order
    sku(3, '98.50', '{"\\u89c4\\u683c":"125\\u514b","\\u91c7\\u6458":"\\u660e\\u524d"}'), // with escaped letters
  ]),
})

/**
 * Lists the texts that can still be tapped, group by group.
 */
const open = (choice: Choice) =>
  getSkuList(tea, choice).map(({ skuArr }) => skuArr.filter(({ disabled }) => !disabled).map(({ text }) => text))

describe('a choice of specifications', () => {
  test('begins with the cheapest SKU, compared as numbers, the first of equal ones', () => {
    // SKUs 2 and 3 cost the same as numbers, 98.5 and 98.50, and SKU 2 comes first. Compared as
    // text, 128.00 would win.
    expect(getFirstChoice(tea)).toEqual({ 规格: '250克', 采摘: '雨前, 一级' })
  })

  test.each<[string, Choice, string[][], number | undefined]>([
    [
      'nothing chosen',
      {},
      [
        ['125克', '250克'],
        ['明前', '雨前, 一级'],
      ],
      undefined,
    ],
    ['one group chosen', { 规格: '125克' }, [['125克', '250克'], ['明前']], undefined],
    ['a value with a comma', { 采摘: '雨前, 一级' }, [['250克'], ['明前', '雨前, 一级']], undefined],
    [
      'both groups',
      { 规格: '250克', 采摘: '明前' },
      [
        ['125克', '250克'],
        ['明前', '雨前, 一级'],
      ],
      1,
    ],
    ['names in another order', { 规格: '250克', 采摘: '雨前, 一级' }, [['250克'], ['明前', '雨前, 一级']], 2],
    ['escaped letters', { 规格: '125克', 采摘: '明前' }, [['125克', '250克'], ['明前']], 3],
    ['a choice that no SKU has', { 规格: '125克', 采摘: '雨前, 一级' }, [['250克'], ['明前']], undefined],
  ])('%s', (_, choice, selectable, skuId) => {
    // A group is narrowed by what is chosen in the other group, not by its own value: with 125克
    // chosen, 250克 stays open, while only 明前 is left beside it.
    expect(open(choice)).toEqual(selectable)
    expect(findSku(tea, choice)?.skuId).toBe(skuId)
  })

  test('moves within its group, and is given up by a second tap', () => {
    expect(choose({ 规格: '125克', 采摘: '明前' }, '规格', '250克')).toEqual({ 规格: '250克', 采摘: '明前' })
    expect(choose({ 规格: '125克', 采摘: '明前' }, '规格', '125克')).toEqual({ 采摘: '明前' })
  })

  test('is over when its SKU is gone', () => {
    expect(isOffered(tea, { 规格: '125克', 采摘: '明前' })).toBe(true)
    // The first two SKUs are both 250克, so cutting off the third takes away the one for 125克.
    expect(isOffered({ ...tea, skus: tea.skus.slice(0, 2) }, { 规格: '125克', 采摘: '明前' })).toBe(false)
  })

  test.each([
    ['no values', { goodsSku: {}, skuJson: JSON.stringify([sku(7, '9', {})]) }, 7],
    ['lists in place of records', { goodsSku: [] as never, skuJson: JSON.stringify([sku(7, '9', '[]')]) }, 7],
    ['an empty text', { skuJson: JSON.stringify([sku(7, '9', '')]) }, 7],
    ['a value that nobody can choose', { skuJson: JSON.stringify([sku(7, '9', { 规格: '默认' })]) }, 7],
    ['no SKU at all', { goodsSku: {}, skuJson: '' }, undefined],
  ])('goods without specifications are bought without a choice: %s', (_, record, skuId) => {
    const goods = getAssortment(record)
    // The first choice must lead straight to the SKU, as the buyer has no group to tap. Without
    // any SKU the result is undefined, not an error.
    expect(findSku(goods, getFirstChoice(goods))?.skuId).toBe(skuId)
  })
})
