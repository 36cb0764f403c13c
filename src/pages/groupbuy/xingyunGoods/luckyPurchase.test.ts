/*
 * Runs getLuckyPurchase through a table of activities and settings, and checks the quote's
 * endpoint and fields as well as the query for the checkout. `settings` and `once` are the base
 * that the rows vary, so a row shows what differs.
 */
import { expect, test } from 'vitest'
import type { ActivityRecord, GoodsDetail } from '@/components/shop/goodsCore/records'
import { getLuckyPurchase, shipping, type LuckySettings } from './luckyPurchase'

const settings: LuckySettings = {
  isLianpinOn: false,
  lianpinTime: 5,
  isLianpinStop: true,
  yuyueCount: 3,
  fahuoType: shipping.send,
}
const lucky = { ...settings, isLianpinOn: true }
/**
 * lianpinTime is 0 although the settings say 5, because isLianpinOn is false there. isLpAppoint
 * travels as a string, isYuyue as a number.
 */
const once = { lianpinTime: 0, isLpAppoint: 'false', isYuyue: 0 }

test.each<[string, Partial<ActivityRecord>, LuckySettings, string, object]>([
  ['one group', { begin_left_time: 0 }, settings, 'home/showQuickBuy', once],
  ['several groups', {}, lucky, 'home/showQuickBuy', { ...once, lianpinTime: 5 }],
  [
    'an appointment',
    { begin_left_time: 1 },
    lucky,
    'luckyGroupBuy/showQuickBuyForLianpin',
    { lianpinTime: 5, isLpAppoint: 'true', isYuyue: 0 },
  ],
  ['a reservation', { is_yuyue: '1' }, settings, 'luckyGroupBuy/showQuickBuyForYuyue', { ...once, isYuyue: 1 }],
  [
    'a reservation before its start',
    { is_yuyue: 1, begin_left_time: 60 },
    lucky,
    'luckyGroupBuy/showQuickBuyForYuyue',
    { lianpinTime: 5, isLpAppoint: 'true', isYuyue: 1 },
  ],
])('%s', (_, activity, chosen, path, told) => {
  const { quote, query } = getLuckyPurchase({ groupId: 70, act_info: { type: 9, ...activity } } as GoodsDetail, chosen)
  expect(quote.path).toBe(`/openapi/${path}`)
  // yuyueCount belongs in the quote of a reservation alone; without is_yuyue the spread adds
  // nothing.
  expect(quote.fields).toEqual({ group_id: 70, ...(activity.is_yuyue && { yuyueCount: 3 }) })
  expect(query).toEqual({ group_id: 70, isLianpinStop: 1, fahuoType: 1, yuyueCount: 3, ...told })
})
