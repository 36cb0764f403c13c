/*
 * Covers the course list: its two columns, and the race between categories chosen quickly one
 * after another. An answer is held back, a newer category is chosen, and the old answer is then
 * let go to prove that it changes nothing. A category can come from a tap or from a link followed
 * on another page.
 */
import { expect, test } from 'vitest'
import { jumpByType } from '@/common/utils/common'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'

const path = '/openapi/video/cateList'
/**
 * Goes down one column and then the other, not in the order in which the cards arrived.
 */
const cards = (app: Awaited<ReturnType<typeof openApp>>) =>
  [...app.top().querySelectorAll('.waterfall button')].map((card) => card.textContent)

test('cards stand in two columns and keep their place while more arrive', async () => {
  const app = await openApp('/pages/courseIndex/courseIndex')
  await app.see('三分钟学会盖碗泡茶')
  const column = () =>
    [...app.top().querySelectorAll('.waterfall > div')].map((side) => side.querySelectorAll('button').length)
  expect(column()).toEqual([5, 5])
  const first = cards(app)[0]
  app.scrollDown()
  await app.see('到底了')
  // Still evenly spread at 64 cards, with the first card where it was.
  expect(column()).toEqual([32, 32])
  expect(cards(app)[0]).toBe(first)
})

test('only the newest category fills the list, also when a link names it', async () => {
  const app = await openApp('/pages/courseIndex/courseIndex')
  await app.see('茶事')
  // Holds the request for the first category tapped; the one for the second gets through.
  const goOn = app.hold(path)
  await app.tap('护肤')
  await app.tap('厨房')
  await expect.poll(() => cards(app).every((card) => card!.includes('厨房'))).toBe(true)
  goOn()
  await app.settle()
  expect(cards(app).every((card) => card!.includes('厨房'))).toBe(true)

  // The list stays open beneath, so the link has to change the category of a page that was already
  // filled.
  await navigateTo('/pages/mall/mall')
  await jumpByType({ link_type: 33, link_value: 4 })
  await expect.poll(() => cards(app).every((card) => card!.includes('手作'))).toBe(true)
  expect(app.received(path).at(-1)).toMatchObject({ cate_id: '4', page: '1', sort_type: '0' })
})

test('a category that a link names while the first list is on its way takes its place', async () => {
  const app = await openApp('/pages/mall/mall')
  const goOn = app.hold(path)
  await navigateTo('/pages/courseIndex/courseIndex')
  // Makes sure that the first list was really asked for before the page is left.
  await expect.poll(() => app.received(path)).toHaveLength(1)
  await navigateTo('/pages/mall/mall')
  await jumpByType({ link_type: 33, link_value: 4 })
  await app.see('手作')
  // The overdue first answer arrives last and must not push out the category from the link.
  goOn()
  await app.settle()
  expect(cards(app).every((card) => card!.includes('手作'))).toBe(true)
})
