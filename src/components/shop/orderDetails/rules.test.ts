/*
 * Checks which actions an order page offers to the buyer and on the customer page, and where an
 * order is paid again. Each case becomes a scene through `getScene`; both rule sets are then asked
 * about that same scene, and the names of the rules that hold are joined into a string to compare.
 * A second table checks the endpoint and payment type from `getPayAgain`.
 */
import { expect, test } from 'vitest'
import { featureCodes, type Feature } from '@/common/utils/common/features'
import type { OrderDetail, OrderLine, OrderRecord } from './records'
import { customerRules, getPayAgain, getScene, ownerRules, type LineRules, type OrderRules } from './rules'

/**
 * States are written now as text, now as numbers, since `Code` admits both: `pay_state` is '1' in
 * `paid` but 1 in `finished`. Rules that compared strictly with one form would fail some cases.
 */
const unpaid = { pay_state: '0', order_state: 0 }
const paid = { pay_state: '1', order_state: 0, delivery_state: '0' }
const shipped = { ...paid, delivery_state: '1' }
const finished = { pay_state: 1, order_state: '4', delivery_state: 2 }
const line = { id: 1, state: 0, zan_state: 0 } as OrderLine
/**
 * Two lines matter for `refundLine`: a paid order with both offers it on the first line, while one
 * with a single line offers only the refund of the whole order.
 */
const two = [line, { ...line, id: 2 }]

interface Case {
  order: Partial<OrderDetail>
  modules?: Feature[]
  miniInfo?: OrderRecord['miniInfo']
  /** What the buyer's page offers, and what the customer page does, where it differs. */
  offers: string
  /**
   * Left out, it falls back to `offers`. An empty string is kept as an expectation of its own:
   * nothing offered.
   */
  customer?: string
  /** The same for the first line, and for a line in a package. */
  line?: string
  /**
   * Falls back to `line`, as `customerPacked` does to `packed`; these two in turn count as empty
   * when left out.
   */
  customerLine?: string
  packed?: string
  customerPacked?: string
}

/**
 * Several cases show one rule displacing another. An unpaid presale offers `payRest` instead of
 * `cancel pay`; a gift in a set is marked `gift`, not `setTitle`; a line in state '4' takes the
 * refund away from the whole order, yet a packed line in state 0 keeps its own.
 */
const cases: Record<string, Case> = {
  unpaid: { order: { ...unpaid, goodsList: two }, offers: 'cancel pay' },
  'without a pay state': { order: { order_state: 0, goodsList: two }, offers: '' },
  'an unpaid presale': { order: { ...unpaid, order_type: '6' }, offers: 'payRest' },
  cancelled: { order: { pay_state: '0', order_state: 3 }, offers: '' },
  paid: { order: { ...paid, goodsList: two }, offers: 'refund', line: 'refundLine', packed: 'refundLine' },
  'paid, with a single line': { order: { ...paid, goodsList: [line] }, offers: 'refund' },
  'shipped and ready for a review': {
    order: { ...shipped, comment: '1' },
    modules: ['comments'],
    offers: 'receive comment refund',
    packed: 'refundLine',
  },
  'a review without the feature': { order: { ...finished, comment: 1 }, offers: '', packed: 'refundLine' },
  'one line refunded': {
    order: { ...paid, goodsList: [{ ...line, state: '4' }, line] },
    offers: '',
    packed: 'refundLine',
  },
  'into the cloud stock': { order: { ...paid, order_type: 7 }, offers: '', packed: 'refundLine' },
  'a group buy': { order: { ...paid, actType: '1', goodsList: two }, offers: '' },
  'a haipin group': { order: { ...paid, actType: 8 }, offers: '', customer: 'refund', packed: 'refundLine' },
  'a lucky group': {
    order: { ...paid, actType: 9 },
    offers: 'refund askService',
    customer: 'refund',
    packed: 'refundLine',
  },
  'refunds through customer service': {
    order: { ...paid },
    modules: ['refundsByService'],
    offers: 'refund askService',
    packed: 'refundLine',
  },
  'a set above a least sum': {
    order: { ...paid, activity_type: '6', goodsList: two },
    miniInfo: { title: '满 199' },
    offers: 'refund',
    line: 'setTitle',
    packed: 'refundLine',
  },
  'a gift in such a set': {
    order: { ...paid, activity_type: '6', goodsList: [{ ...line, is_gift: 1 }, line] },
    miniInfo: { title: '满 199' },
    offers: 'refund',
    line: 'gift',
    packed: 'refundLine',
  },
  'a gift': {
    order: { ...paid, goodsList: [{ ...line, is_gift: 1, zan_state: 1 }, line] },
    offers: 'refund',
    line: 'gift',
    packed: 'refundLine',
  },
  'a device package': {
    order: { ...paid, activity_type: 11, goodsList: [{ ...line, zan_state: 1 }, line] },
    offers: 'packageDeal refund',
    customer: 'refund',
    customerLine: 'refundLine',
    customerPacked: 'refundLine',
  },
}

/**
 * Results are joined in the order of these lists, so expected strings must follow it too.
 * `appreciate` is expected nowhere, but its place in the list makes a case fail if it turns up, as
 * for the gift with `zan_state` 1.
 */
const order = ['packageDeal', 'payRest', 'cancel', 'pay', 'receive', 'comment', 'refund', 'askService'] as const
const ofLine = ['gift', 'setTitle', 'refundLine', 'appreciate'] as const

test.each(Object.entries(cases))('an order, %s', (_, expected) => {
  // Features are given by name in a case and translated here, because `getScene` takes their
  // codes.
  const scene = getScene(
    { order: expected.order as OrderDetail, miniInfo: expected.miniInfo ?? [] },
    (expected.modules ?? []).map((feature) => featureCodes[feature]),
  )
  const first = expected.order.goodsList?.[0]
  // A rule set may lack a rule; that counts as not offered. The last argument tells whether the
  // line is in a package, and the packed check uses the plain `line`, not the case's own first
  // line.
  const read = (rules: OrderRules & LineRules) => ({
    offers: order.filter((rule) => rules[rule]?.(scene)).join(' '),
    line: first ? ofLine.filter((rule) => rules[rule]?.(scene, first, false)).join(' ') : '',
    packed: ofLine.filter((rule) => rules[rule]?.(scene, line, true)).join(' '),
  })
  const { offers, line: own = '', packed = '' } = expected
  expect(read(ownerRules)).toEqual({ offers, line: own, packed })
  expect(read(customerRules)).toEqual({
    offers: expected.customer ?? offers,
    line: expected.customerLine ?? own,
    packed: expected.customerPacked ?? packed,
  })
})

// The kind the page was opened with decides, not the order's own `actType`: with 1 in the order
// but no kind given, the path stays `home/doPayAgain`. For order type 6, kind '1' still leads to
// the group endpoint, whereas kind '8' yields to the presale one.
test.each([
  [{ order_type: 3 }, undefined, 'home/doPayAgain', 1],
  [{ order_type: 3, actType: 1 }, undefined, 'home/doPayAgain', 1],
  [{ order_type: '6' }, '8', 'Home/doPayPreSaleOrder', 1],
  [{ order_type: 6 }, '1', 'activity/doPayAgain', 2],
  [{ order_type: 3 }, '8', 'Haipin/doPayAgain', 8],
  [{ order_type: 3 }, '9', 'luckyGroupBuy/doPayAgain', 11],
])('%o, opened with the kind %s, is paid again at %s', (details, actType, path, payOrderType) =>
  expect(getPayAgain(details as OrderDetail, actType)).toEqual([`/openapi/${path}`, payOrderType]),
)
