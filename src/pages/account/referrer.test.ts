/*
 * Follows a referral code from the link a newcomer opened, through registering, to their first
 * order.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { honey, openCheckout } from '../../../operator/testing/checkout'
import { enterCodes, enterPhone } from '../../../operator/testing/codes'

test('whoever shared the link that a newcomer came by is their referrer, and named in their orders', async () => {
  // The code has to be in the address before the app starts.
  history.replaceState(null, '', '/?recommend=8621')
  const app = await openCheckout('/pages/loginByRegister/loginByRegister', { as: '' })
  await enterPhone(app, '13900001111')
  await enterCodes(app)
  await app.type('登录密码', 'secret-99')
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  await expect.poll(() => app.route()).toBe('mall')

  const { members } = app.operator.shop
  const newcomer = members.at(-1)!
  expect(newcomer).toMatchObject({ phone: '13900001111', recommend_id: 8621 })
  // Registering also credits a key to the second member's balances.
  expect(members[1]!.balances.angelKey).toBe(1)
  // The newcomer has just registered, so they borrow the first member's addresses for the
  // checkout.
  newcomer.addresses = members[0]!.addresses
  await navigateTo(honey)
  expect((await app.order()).recommend).toBe('8621')
})
