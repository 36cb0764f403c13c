import { expect, test } from 'vitest'
import { describePayment, isSamePurchase, type Purchase } from './purchase'

const path = '/openapi/device/cardOrder'
const card = (fields: object): Purchase => ({ path, fields: { goodsId: 5, pay_type: 2, ...fields } })
const order = (orderId: string | number, orderType?: number): Purchase => ({ orderId, orderType })

test.each<[string, Purchase, Purchase, boolean]>([
  ['paid otherwise, and typed as a text', card({}), card({ goodsId: '5', pay_type: 0, is_cash: 1 }), true],
  ['signed in anew', card({ userSid: 'a', sid: 'a' }), card({}), true],
  ['with another phone number', card({ information: '{"1":"138"}' }), card({ information: '{"1":"139"}' }), true],
  ['ordered once more', card({}), { ...card({}), orderId: 'A2' }, true],
  ['another card', card({}), card({ goodsId: 6 }), false],
  ['the same number elsewhere', card({}), { ...card({}), path: '/openapi/blackCard/pay' }, false],
  ['an order from another list of goods', order('A1', 2), order('A1'), true],
  ['a haipin order from another list of goods', order('A1', 8), order('A1'), true],
  ['a lucky order from another list of goods', order('A1', 11), order('A1'), true],
  ['an order of another kind with the same number', order(7, 5), order(7, 10), false],
  ['two orders without a number', order(''), order(''), false],
  ['a checkout that has created nothing yet', order('A1'), {}, false],
])('%s', (_, paid, next, isSame) => {
  const screen = { route: '', query: {} } as never
  const open = describePayment({ ...paid, member: 7 }, { landing: '' }, screen)
  expect(isSamePurchase(open, next)).toBe(isSame)
})
