/*
 * Lets a member earn eggs by watching videos, up to five a day, and books the price when eggs are
 * spent. No counter is kept here: the day's number comes from the booked entries.
 */
import { book, countToday } from './book'
import { answer, Refusal, type Area } from './core'
import type { Member } from './shop'

const videosPerDay = 5
const reward = '观看视频奖励'
/** What the one article costs that eggs buy. */
const price = 10

export const takeEggs = (member: Member) => book(member, 'egg', -price, '领蛋到家')

/** Eggs: earned by watching videos, and ordered home. */
export const eggs: Area = ({ get }, shop) => {
  const goods = shop.goods.find(({ picture }) => picture === '/shop/biscuits.webp')!

  get('/openapi/user/userEggInfo', ({ member }) => ({
    myEgg: member.balances.egg,
    eggGoodsId: goods.id,
    lookNum: countToday(member, 'egg', reward),
    totalNum: videosPerDay,
  }))
  get('/openapi/user/lookAfterVideo', ({ member }) => {
    // The count looks for the same reward text that the booking below writes, so both must go on
    // using the one constant.
    if (countToday(member, 'egg', reward) >= videosPerDay) throw new Refusal('今天领取次数已用完，明天再来哦~')
    book(member, 'egg', 1, reward)
    return answer('恭喜您获得 1 个禾蛋')
  })
}
