import { afterEach, expect, vi } from 'vitest'
import type { Operator } from '../core'
import { newId } from '../shop'
import { openApp } from './stage'

export const honey = '/pages/confirmOrder/confirmOrder?goodsId=149&skuId=14900&amount=1'
export const create = '/openapi/home/quickOrder'

/** WeChat on the member's phone; a test answers for it. */
export const wx = {
  answer: (() => undefined) as (isPaid: boolean) => void,
  isInstalled: vi.fn(() => Promise.resolve(true)),
  payWx: vi.fn(
    () =>
      new Promise((resolve, reject) => {
        wx.answer = (isPaid) => (isPaid ? resolve('') : reject({ code: -2, errMsg: '' }))
      }),
  ),
  launchMiniProgram: vi.fn(() => Promise.resolve()),
}
window.phoneShell = wx
afterEach(() => {
  wx.answer(false) // no payment outlasts its test
  vi.useRealTimers()
  vi.clearAllMocks()
})

interface CheckoutOptions {
  as?: string
  prepare?: (operator: Operator) => void
}

/** Opens the checkout, or another screen on the way there. */
export async function openCheckout(address = honey, { as = '13805716620', prepare }: CheckoutOptions = {}) {
  let known = 0
  const app = await openApp(address, {
    as,
    prepare: (operator) => {
      known = operator.shop.orders.length
      prepare?.(operator)
    },
  })
  const { shop } = app.operator
  return {
    ...app,
    countOrders: () => shop.orders.length - known,
    countPaid: () => shop.payments.filter(({ state }) => state === 'paid').length,
    /** The member pays in the other app. */
    payThere: () => app.operator.app.request(`/stand-in/pay?payment=${shop.payments.at(-1)!.id}`, { method: 'POST' }),
    /** Taps the pay button as soon as it takes a tap; returns the sum beside it. */
    async press() {
      await app.see('需付')
      const button = () => app.top().querySelector<HTMLButtonElement>('.footer-bar button')!
      await vi.waitFor(() => expect(button().disabled).toBe(false))
      button().click()
      return Number(/￥([\d.]+)/.exec(button().parentElement!.textContent)![1])
    },
    /** What the operator is asked to create at a tap on the pay button; it refuses. */
    async order() {
      const known = app.received(create).length
      app.spoil(create, { code: 1 })
      await this.press()
      await vi.waitFor(() => expect(app.received(create).length).toBeGreaterThan(known))
      return app.received(create).at(-1)!
    },
    isMasked: () => document.querySelector('.mask') !== null,
    route: () => app.top().dataset.route!.split('/')[1],
  }
}

/** A second address, far away: its postage is 18.00. */
export function addGuli({ shop }: Operator) {
  const { addresses } = shop.members[0]!
  addresses.push({ ...addresses[0]!, id: newId(), provinceName: '新疆维吾尔自治区', reName: '古丽', isDefault: 0 })
}
