/*
 * Checks the pages of the barter roles against the operator of the test stage: what an application
 * offers in each state, which type each ledger and ranking asks for, and that confirming the month
 * in view loads it again. The tests set the operator's data before a page opens, or read the
 * requests it received afterwards.
 */
import { expect, test, vi } from 'vitest'
import { formatDate } from '@/common/utils/util'
import { openApp } from '../../../operator/testing/stage'
import { sellerOf } from '../../../operator/barter/roles'

test.each([
  [-1, '确认开通'],
  [0, '审核中'],
  [2, '审核拒绝，重新申请'],
  [1, ''],
])('an application in state %i offers "%s"', async (state, button) => {
  const app = await openApp('/pages/yiwuRoleRights/yiwuRoleRights', {
    as: '15988123047',
    prepare: ({ shop }) => Object.assign(sellerOf(shop.members[1]!), { state, msg: '照片不清晰' }),
  })
  await app.see('易主入驻协议')
  // A missing button counts as '', which is what state 1 expects.
  expect(app.top().querySelector('.footer-bar button')?.textContent ?? '').toBe(button)
  // The stage sets this message in all four states, but only state 2 may show it.
  expect(app.top().textContent!.includes('照片不清晰')).toBe(state === 2)
})

test('each role asks for its own ledger and ranking', async () => {
  for (const [screen, path, type] of [
    ['yiwuYikeDetailed', 'accountBill', '1'],
    ['yiwuFuwuDetailed', 'accountBill', '3'],
    ['yiwuYikeSalesRanking', 'getRank', '0'],
    ['yiwuFuwuSalesRanking', 'getRank', '2'],
  ]) {
    const app = await openApp(`/pages/${screen}/${screen}`, { as: '13900000068' })
    await app.see(String(new Date().getFullYear()))
    const call = app.operator.received.find((one) => one.path.endsWith(path!))!
    expect(call.fields.type).toBe(type)
    expect(call.fields.year_month).toMatch(/^\d{6}$/)
  }
})

test('the month in view can be chosen once more, to see what is new', async () => {
  const app = await openApp('/pages/yiwuYikeDetailed/yiwuYikeDetailed', { as: '13900000068' })
  // Counts first pages only, so that a further page of the same month isn't taken for a new
  // request.
  const asked = () => app.received('/openapi/yiwu/accountBill').filter(({ page }) => page === '1').length
  await app.tap(formatDate().slice(0, 7))
  expect(asked()).toBe(1)
  await app.tap('确认')
  await vi.waitFor(() => expect(asked()).toBe(2))
})
