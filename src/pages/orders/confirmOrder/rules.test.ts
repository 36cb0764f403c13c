/*
 * Checks the order rules as plain functions, without a page or a server. Query text goes through
 * readPurchase, and the purchase, together with settings, a quote and the member's choices, yields
 * the quote and create requests, the pay types and the pages that follow. The large table names
 * what sets a kind of purchase apart, and the shared test fills in the values of a plain order for
 * what a row leaves out. Two smaller tables cover a balance that is too low and the pay types
 * offered under isUnderReview.
 */
import { expect, test } from 'vitest'
import { featureCodes, type Feature } from '@/common/utils/common/features'
import type { Query } from '@/kit/address'
import { readPurchase } from './purchase'
import type { OrderQuote } from './quote'
import * as rules from './rules'

/**
 * Values are text, as they stand in an address. readPurchase parses the ids and the amount as
 * JSON, so '11' is expected as the number 11 in the requests.
 */
const plain: Query = { goodsId: '11', skuId: '1101', amount: '2' }
const lucky: Query = { ...plain, actId: '7', actType: '9', group_id: '70' }
/**
 * The lists parse to empty arrays, and packages to an array with one object. The requests are
 * expected to carry packages as JSON text again.
 */
const pack: Query = { ...plain, goodsId: '[]', skuId: '[]', amount: '[]', isQingjiPkg: '1', packages: '[{"id":3}]' }
const toCodes = (features: Feature[]) => features.map((feature) => featureCodes[feature])
/**
 * The pay types of the lucky rows shrink to the balance although wxPay is in this list. The device
 * package uses the same list and keeps the full set, so the limit comes from the lucky purchase.
 */
const barter: Feature[] = ['barter', 'payForMe', 'balancePay', 'wxPay']

/**
 * Optional fields that a row omits are still checked, against the defaults at the end of the
 * shared test. A new kind of purchase needs entries just where it departs from a plain order.
 */
interface Case {
  query: Query
  /**
   * Kept apart from the query because readPurchase leaves the phone empty whatever the address
   * says.
   */
  friendPhone?: string
  /**
   * Replaces the default features instead of adding to them.
   */
  modules?: Feature[]
  quoted?: Partial<OrderQuote>
  isBuyToCloud?: boolean
  /** Last part of each address, and the fields that tell the kinds apart. */
  quote: [path: string, fields?: object]
  /**
   * The fields are a selection, not the whole request. One listed as undefined must be absent or
   * undefined there, which is how a row states that orderDaike or friendPhone is not sent.
   */
  create: [path: string, fields?: object]
  again?: string
  payOrderType?: number
  /**
   * The order counts, since arrays are compared position by position.
   */
  payTypes?: number[]
  /**
   * When left out, the rule must give no final step at all.
   */
  final?: rules.FinalStep
  landing?: string
  /** Where an order is looked up whose answer got lost. */
  orders?: string
}

/**
 * Rows that fit several kinds at once fix which one wins. A reservation goes before an
 * appointment, a set's act_type 4 before the package's 10, a pick-up before the group buy, and an
 * egg exchange before a presale. The quoted orderType is 5 throughout, yet order_type becomes 3
 * for a plain order, 6 for a presale and 7 for the cloud stock. areaIndex '3' is sent as
 * orderDaike 2 with a phone, while '2' gives the same number without one.
 */
const cases: Record<string, Case> = {
  'a plain order': {
    query: { ...plain, actId: 'undefined', actType: 'undefined', groupBuyId: 'undefined' },
    quote: ['home/showQuickBuy', { goodsId: 11, skuId: 1101, amount: 2, act_id: 0, act_type: 0 }],
    create: ['home/quickOrder', { goods_id: 11, cartId: 0, act_id: 0, order_type: 3, orderDaike: undefined }],
  },
  'a flash sale': {
    query: { ...plain, actId: '5', actType: '0' },
    quote: ['home/showQuickBuy', { act_id: 5, act_type: 0 }],
    create: ['home/quickOrder', { act_id: 5, act_type: 0 }],
  },
  'a cart order for a customer': {
    query: {
      goodsId: '[11,12]',
      skuId: '[1101,1201]',
      amount: '[2,1]',
      cartId: '[8,9]',
      areaIndex: '1',
    },
    friendPhone: '136',
    quote: ['home/showQuickBuy', { goodsId: [11, 12], cartId: undefined, orderDaike: 1, friendPhone: '136' }],
    create: ['home/quickOrder', { cartId: '[8,9]', orderDaike: 1, friendPhone: '136', presetCode: undefined }],
    landing: '/pages/serviceDaikeOrderList/serviceDaikeOrderList',
  },
  'a placement order of the member': {
    query: { ...plain, areaIndex: '2' },
    quote: ['home/showQuickBuy', { orderDaike: 2, friendPhone: undefined }],
    create: ['home/quickOrder', { orderDaike: 2, presetCode: 'P1', friendPhone: undefined }],
    payTypes: [2, 1, 0],
    landing: '/pages/servicePresetOrderList/servicePresetOrderList?ty=0',
  },
  'a pick-N set': {
    query: { ...plain, spId: '31' },
    quote: ['Order/spOrderReady', { spId: '31', act_id: '31', act_type: 4 }],
    create: ['home/quickOrder', { spId: '31', act_id: '31', act_type: 4 }],
  },
  'a minimum-charge set': {
    query: { ...plain, baodi: '1', spId: '32', actId: '32', actType: '5', topicId: '4' },
    quote: ['home/showQuickBuy', { spId: '', topicId: '', act_id: 32, act_type: 5 }],
    create: ['home/quickOrder', { spId: '32', act_id: '32', act_type: 5 }],
  },
  'a group buy, placed for a customer': {
    query: { ...plain, actId: '6', actType: '1', groupBuyId: '66', areaIndex: '3' },
    friendPhone: '136',
    quote: ['home/showQuickBuy', { orderDaike: 2, friendPhone: '136' }],
    create: ['activity/groupBuyQuickOrder', { group_buy_id: '66', friendPhone: '136', presetCode: 'P1' }],
    again: 'activity/doPayAgain',
    payOrderType: 2,
    landing: '/pages/servicePresetOrderList/servicePresetOrderList?ty=1',
    orders: '/pages/groupOrderList/groupOrderList',
  },
  'a haipin group': {
    query: { ...plain, actId: '6', actType: '8', group_id: '60' },
    quote: ['home/showQuickBuy'],
    create: ['Haipin/haipinQuickOrder', { group_id: '60' }],
    again: 'Haipin/doPayAgain',
    payOrderType: 8,
    landing: '/pages/haipinGoods/haipinGoods?actId=6&actType=8&goodsId=11',
    orders: '/pages/haipinOrderList/haipinOrderList',
  },
  'lucky goods in barter mode': {
    query: { ...lucky, isLianpinStop: '1', lianpinTime: '3' },
    modules: barter,
    quote: ['yiwu/showQuickBuy'],
    create: ['yiwu/quickOrder', { group_id: '70', lianpinTime: 3, isLianpinZjStop: 1, fahuoType: 0 }],
    again: 'luckyGroupBuy/doPayAgain',
    payOrderType: 11,
    payTypes: [0],
    landing: '/pages/xingyunBuylnfo/xingyunBuylnfo?actId=7&group_id=900',
    orders: '/pages/xingyunOrderList/xingyunOrderList',
  },
  'a lucky appointment in barter mode': {
    query: { ...lucky, isLpAppoint: 'true', isYuyue: '0' },
    modules: barter,
    quote: ['luckyGroupBuy/showQuickBuyForLianpin'],
    create: ['LuckyGroupBuy/newLianpinTask', { group_id: '70' }],
    again: 'luckyGroupBuy/doPayAgain',
    payOrderType: 11,
    payTypes: [0],
    final: { notice: 'done', to: '/pages/xingyunLianpinList/xingyunLianpinList' },
    landing: '/pages/xingyunBuylnfo/xingyunBuylnfo?actId=7&group_id=900',
    orders: '/pages/xingyunLianpinList/xingyunLianpinList',
  },
  'a lucky reservation that is an appointment too': {
    query: { ...lucky, isLpAppoint: 'true', isYuyue: '1', yuyueCount: '4' },
    quoted: { isPresale: 1 },
    quote: ['luckyGroupBuy/showQuickBuyForYuyue', { yuyueCount: 4 }],
    create: ['LuckyGroupBuy/yuyueQuickOrder', { yuyueCount: 4, group_id: '70' }],
    again: 'luckyGroupBuy/doPayAgain',
    payOrderType: 11,
    payTypes: [0],
    final: { notice: 'done' },
    landing: '/pages/xingyunBuylnfo/xingyunBuylnfo?actId=7&group_id=900',
    orders: '/pages/xingyunOrderList/xingyunOrderList',
  },
  'a device package in barter mode': {
    query: pack,
    modules: barter,
    quote: ['device/showQuickBuy', { goodsId: [], packages: '[{"id":3}]', packageType: 0 }],
    create: ['yiwu/quickOrder', { act_type: 10, packages: '[{"id":3}]' }],
  },
  'a set in a device package': {
    query: { ...pack, spId: '31' },
    quote: ['device/showQuickBuy', { act_type: 4 }],
    create: ['device/quickOrder', { act_type: 4, act_id: '31' }],
  },
  'a cloud pick-up of group goods': {
    query: { ...plain, isTihuo: '1', actId: '6', actType: '1' },
    quote: ['cloudWarehouse/showQuickBuy'],
    create: ['cloudWarehouse/quickOrder', { group_buy_id: '' }],
    again: 'cloudWarehouse/doPayAgain',
    payOrderType: 6,
    payTypes: [2],
    landing: '/pages/cloudTiHuoList/cloudTiHuoList',
    orders: '/pages/cloudTiHuoList/cloudTiHuoList',
  },
  'a placement order into the cloud stock': {
    query: { ...plain, areaIndex: '3' },
    friendPhone: '136',
    isBuyToCloud: true,
    quote: ['home/showQuickBuy'],
    create: ['home/quickOrder', { order_type: 7, orderDaike: undefined, friendPhone: undefined }],
    landing: '/pages/cloudMine/cloudMine',
  },
  'a presale': {
    query: plain,
    quoted: { isPresale: '1', orderType: 5 },
    quote: ['home/showQuickBuy'],
    create: ['home/quickOrder', { order_type: 6 }],
    final: { notice: '支付成功', to: '/pages/orderList/orderList?ty=0' },
  },
  'an egg exchange of presale goods': {
    query: { isEggs: '1', goodsId: '11', areaIndex: '1' },
    quoted: { isPresale: 1 },
    quote: ['home/showQuickBuy', { skuId: '', amount: 0, order_from: 2, egg_goods_id: 11, orderDaike: undefined }],
    create: ['home/quickOrder', { order_from: 2, egg_goods_id: 11 }],
    final: { notice: '兑换成功', to: '/pages/paySuc/paySuc?orderId=A1' },
  },
}

test.each(Object.entries(cases))('%s', (_, expected) => {
  // The phone is added after reading, as the address cannot supply it.
  const purchase = { ...readPurchase(expected.query), friendPhone: expected.friendPhone ?? '' }
  const settings: rules.Settings = {
    module_list: toCodes(expected.modules ?? ['payForMe', 'placementCodes', 'balancePay', 'wxPay']),
    commission_level: 2,
    recommend: 0,
    platform: 'android',
  }
  // Quoted values of the row come last and override the defaults. Rows give isPresale both as 1
  // and as '1', so the rules have to accept either form.
  const quote = { orderType: 5, isPresale: 0, ...expected.quoted } as OrderQuote
  // The same choices serve the whole table. A preset code is always present here, so rows that
  // expect presetCode to be undefined show that the rule drops it outside placement orders.
  const choices: rules.Choices = {
    addressId: 3,
    payType: 2,
    isEnough: true,
    couponId: '',
    remark: '',
    usePoint: false,
    isBuyFuquan: false,
    isBuyToCloud: expected.isBuyToCloud ?? false,
    presetCodeValue: 'P1',
  }
  const asked = rules.getQuoteRequest(purchase, settings)
  const created = rules.getCreateRequest(purchase, settings, quote, choices)
  // Worked out first because the final step takes it as an argument. The made-up ids show where a
  // value comes from: the lucky landing ends in group_id=900, which is the order's answer, not the
  // 70 of the query.
  const landing = rules.getLanding(purchase, { orderId: 'A1', groupById: 900 }, choices.isBuyToCloud)

  expect([asked.path, created.path]).toEqual([expected.quote[0], expected.create[0]].map((path) => `/openapi/${path}`))
  // Lays the expected fields over the real ones and compares the result with the real ones. It is
  // equal just when the listed fields already had these values, so extra fields in the request do
  // no harm.
  expect({ ...asked.fields, ...expected.quote[1] }).toEqual(asked.fields)
  expect({ ...created.fields, ...expected.create[1] }).toEqual(created.fields)
  // Comparing one object shows the differences of a row together, instead of stopping at the
  // first.
  expect({
    again: rules.getPayAgainRequest(purchase, quote, choices, 'A1').path,
    payOrderType: rules.getPayOrderType(purchase),
    payTypes: rules.getPayTypes(purchase, settings, false),
    final: rules.getFinalStep(purchase, quote, 'done', landing),
    landing,
    orders: rules.getOrderList(purchase),
  }).toEqual({
    again: `/openapi/${expected.again ?? 'home/doPayAgain'}`,
    payOrderType: expected.payOrderType ?? 1,
    payTypes: expected.payTypes ?? [2, 1, 0, 8],
    final: expected.final,
    landing: expected.landing ?? '/pages/paySuc/paySuc?orderId=A1',
    orders: expected.orders ?? '/pages/orderList/orderList?ty=4',
  })
})

// The balance is chosen in the four rows, and is_cash stays 1 in them. If it is too low, pay_type
// names who pays the rest: 2 when WeChat is available, otherwise 1 for Alipay, and 0 when there is
// neither.
test.each<[string, Feature[], boolean, object]>([
  ['enough', ['wxPay', 'alipay'], true, { pay_type: 0, is_cash: 1 }],
  ['too little, WeChat pays the rest', ['wxPay', 'alipay'], false, { pay_type: 2, is_cash: 1 }],
  ['too little, Alipay pays the rest', ['alipay'], false, { pay_type: 1, is_cash: 1 }],
  ['too little, and nothing beside it', [], false, { pay_type: 0, is_cash: 1 }],
])('the balance is %s', (_, features, isEnough, expected) => {
  const settings = { module_list: toCodes(features), commission_level: 0, recommend: 0, platform: 'ios' as const }
  // The cast allows a partial object with the two choices that differ here; the quote is empty for
  // the same reason.
  const choices = { payType: 0, isEnough } as rules.Choices
  const { fields } = rules.getCreateRequest(readPurchase(plain), settings, {} as OrderQuote, choices)
  expect(fields).toMatchObject(expected)
})

// Alipay, 1, is expected although just wxPay is listed. With isUnderReview set, WeChat's 2 drops
// out and 1 stays.
test.each<[Feature[], boolean, number[]]>([
  [['wxPay'], false, [2, 1]],
  [['wxPay'], true, [1]],
])('features %o, under review: %s', (features, isUnderReview, expected) => {
  const settings = { module_list: toCodes(features), commission_level: 0, recommend: 0, platform: 'ios' as const }
  expect(rules.getPayTypes(readPurchase(plain), settings, isUnderReview)).toEqual(expected)
  // A pick-up offers WeChat alone, so taking that away leaves an empty list rather than a
  // substitute.
  expect(rules.getPayTypes(readPurchase({ ...plain, isTihuo: '1' }), settings, isUnderReview)).toEqual(
    isUnderReview ? [] : [2],
  )
})
