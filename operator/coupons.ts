/*
 * Hands out coupons and lists them by state. Offers are built once when the area is set up;
 * collecting, exchanging points and entering a code each put a coupon with a fresh id at the front
 * of the member's own list, leaving the offer in place for others. holds bars a second one of the
 * same name for the first two ways. The award list is made up from the shop's goods, and the card
 * list reads member.cardKeys.
 */
import { book } from './book'
import { pageOf, Refusal, type Area } from './core'
import { couponState, newId, today, type Coupon, type Member } from './shop'

/**
 * from is the spending needed, 0 for none; days counts from today to the end, so a negative number
 * makes a coupon that has already run out.
 */
type Offer = [name: string, amount: string, from: number, days: number]

const given: Offer[] = [
  ['满减券', '20.00', 199, 20],
  ['新人券', '5.00', 0, 6],
  ['会员日券', '50.00', 599, 20],
  ['茶饮尝鲜券', '10.00', 0, -3],
]
const offered: Offer[] = [
  ['端午礼盒券', '30.00', 299, 15],
  ['粮油米面专享券', '8.80', 88, 30],
  ['茶饮滋补券', '15.00', 128, 30],
  ['居家焕新券 长绒棉毛巾、盖毯、靠枕都能用', '100.00', 999, 7],
]

/** For points: what each costs. */
const exchangeable: [...Offer, jifen: number][] = [
  ['居家好物专区券', '10.00', 99, 30, 600],
  ['茶饮滋补券', '25.50', 199, 30, 1500],
  ['无门槛券', '8.00', 0, 15, 900],
  ['年中大礼 全场通用 与会员价同享', '1000.00', 4999, 60, 88000],
]

/**
 * The start lies 30 days before the end but never after today: days 20 starts 10 days ago, days 60
 * starts today.
 */
const toCoupon = ([coupon_name, coupon_amount, from, days]: Offer): Coupon => ({
  id: newId(),
  coupon_name,
  coupon_amount,
  remark: from ? `满 ${from} 元可用` : '无门槛',
  from,
  begin_time: today(Math.min(0, days - 30)),
  end_time: today(days),
  isUsed: false,
})
const toRecord = (coupon: Coupon) => ({
  ...coupon,
  format_begin_time: coupon.begin_time.replaceAll('-', '.'),
  format_end_time: coupon.end_time.replaceAll('-', '.'),
})

/** Coupons to collect, to exchange and to earn; cards bought with points. */
export const coupons: Area = ({ get, post, pack }, shop) => {
  const offers = offered.map(toCoupon)
  const { coupons: own } = shop.members[0] as Member
  // own is the first member's live list, so pushing here changes the member.
  own.push(...given.map(toCoupon), { ...toCoupon(['生鲜券', '12.00', 0, 9]), isUsed: true })

  post('/openapi/coupon/getMyCoupon', ({ member, page, fields }) => ({
    couponList: pageOf(
      member.coupons.filter((coupon) => couponState(coupon) === Number(fields.type)),
      page,
    ).map(toRecord),
  }))
  post('/openapi/coupon/getCouponList', ({ page }) => ({ couponList: pageOf(offers, page).map(toRecord) }))
  post('/openapi/coupon/activeCoupon', ({ member, fields }) => {
    const offer = offers.find(({ id }) => id === Number(fields.coupon_cfg_id))
    if (!offer) throw new Refusal('优惠券已领完')
    if (holds(member, offer)) throw new Refusal('您已领取过该优惠券')
    member.coupons.unshift({ ...offer, id: newId() })
  })

  const forPoints = exchangeable.map(([name, amount, from, days, jifen]) => ({
    ...toCoupon([name, amount, from, days]),
    jifen,
  }))
  // Compares names, since each copy gets an id of its own. Used and expired coupons count too.
  const holds = (member: Member, { coupon_name }: Coupon) =>
    member.coupons.some((coupon) => coupon.coupon_name === coupon_name)
  post('/openapi/coupon/getGoldCouponList', ({ visitor, page }) => ({
    couponList: pageOf(forPoints, page).map((offer) => ({
      ...toRecord(offer),
      is_active: visitor && holds(visitor, offer) ? 1 : 0,
    })),
  }))
  post('/openapi/coupon/jifenExchangeCoupon', ({ member, fields }) => {
    const offer = forPoints.find(({ id }) => id === Number(fields.coupon_cfg_id))
    if (!offer || holds(member, offer)) throw new Refusal('您已兑换过该优惠券')
    // Splits off the price in points, so that it does not end up in the member's coupon.
    const { jifen, ...coupon } = offer
    // Booked first: should this throw, no coupon is handed out.
    book(member, 'jifen', -jifen, '兑换优惠券')
    member.coupons.unshift({ ...coupon, id: newId() })
  })

  const codes = new Set(['HC2406', 'HC2407', 'HC2408'])
  post('/openapi/user/exchangeExpressnum', ({ member, fields }) => {
    // delete tests and uses up the code in one step, so each works once for the whole shop.
    if (!codes.delete(fields.express_num ?? '')) throw new Refusal('串码不存在或已被使用')
    member.coupons.unshift(toCoupon(['活动代金券', '25.00', 0, 30]))
  })

  const awards = (state: number) =>
    Array.from({ length: [3, 13, 0][state] ?? 0 }, (_, index) => {
      // The ! relies on goods being there at each index: for state 1 the last is 12 * 5 + 1 = 61,
      // so the shop needs at least 62.
      const { picture, name } = shop.goods[index * 5 + state]!
      return {
        create_time: 1718676840 - index * 93000,
        image_url: picture,
        goods_name: name,
        user_name: ['山里的阿禾', '周若彤', '陈立冬'][index % 3],
        coupon_amount: index % 4 ? '20' : '10',
      }
    })
  post('/openapi/coupon/getCouponAward', ({ member, page, fields }) => ({
    couponAwardList: member && pageOf(awards(Number(fields.state)), page),
  }))

  get('/openapi/goods/exchangeOrderList', ({ member, page }) => ({ list: pageOf(member.cardKeys, page) }))

  pack('coupon', {
    title: ['优惠券', '쿠폰'],
    weiUse: ['未使用', '미사용'],
    yiUse: ['已使用', '사용 완료'],
    yiguoqi: ['已过期', '만료'],
    yuan: ['元', '위안'],
    lijiUse: ['去使用', '사용하기'],
    noCoupon: ['暂无可用的优惠券', '사용 가능한 쿠폰이 없습니다'],
    zanwuyicoupon: ['暂无已使用的优惠券', '사용한 쿠폰이 없습니다'],
    zanwuyiguiqicoupon: ['暂无已过期的优惠券', '만료된 쿠폰이 없습니다'],
  })
}
