/*
 * Invents past movements for a sample member's balance and appends them to the member's entries,
 * the newest first. The balance itself isn't changed; the movements are made to add up to it.
 */
import { timeText, type Currency } from './book'
import type { Member } from './shop'

type Titles = [income: string[], expense: string[]]
const titles: Record<Currency, Titles> = {
  cash: [
    ['订单佣金结算', '山里的阿禾 转入', '红包领取', '退款返还 订单 2406150805127719'],
    ['购物消费', '提现到银行卡', '转给 新来的小周'],
  ],
  commiss: [['好友下单佣金', '团队推广佣金'], ['购物抵扣']],
  gold: [
    ['每日签到', '购买云雾绿茶赠送', '推广奖励：好友周若彤首次下单购买五常稻花香大米', '晒单评价奖励'],
    ['购物消费', '兑换居家好物专区优惠券'],
  ],
  jifen: [
    ['购物赠送', '好友下单奖励', '会员日多倍积分'],
    ['兑换卡密', '每日激活'],
  ],
  integral: [['连续签到奖励', '完善资料奖励'], ['抽奖消耗']],
  mili: [['幸运拼团奖励', '好友拼团奖励'], ['购物消费']],
  voxin: [['爱心令牌兑换', '净饮机使用奖励'], ['购物消费']],
  egg: [['观看视频奖励'], ['领蛋到家']],
  zhengquan: [['观看直播满 10 分钟'], ['挂单出售']],
  fuquan: [['购买负券'], ['购物消费']],
  active: [
    ['每日签到', '阅读文章满 1 分钟', '分享商品'],
    ['兑换', '竞拍分佣'],
  ],
  aixin: [['幸运拼团奖励'], ['竞拍分佣']],
  luckyToken: [['幸运拼团奖励'], ['兑换米粒']],
  badge: [['团队达标奖励'], ['兑换活跃度']],
  angelKey: [['邀请好友奖励'], ['拆开礼包']],
  giftPack: [['云仓商品打包'], ['拆开礼包']],
  bounty: [['贡献赏金'], ['兑换余额']],
}

/**
 * Tells how a sample member came by a balance: so many movements, whose sum is what they hold. The oldest one
 * brings whatever the others leave open.
 */
export function writeHistory(member: Member, currency: Currency, count: number) {
  const isWhole = !['cash', 'commiss'].includes(currency)
  const round = (amount: number) => (isWhole ? Math.round(amount) : Math.round(amount * 100) / 100)
  const [income, expense] = titles[currency]
  let rest = member.balances[currency]
  if (!rest) return
  for (let index = 0; index < count; index++) {
    const isSpent = index % 3 === 1
    // Sizes vary between 0.3 and 0.89 of an even share, the same on each run. For 100 in cash and
    // a count of 4 the movements are 7.5, -16.75 and 11, and the last one brings the remaining
    // 98.25.
    const part = round((member.balances[currency] / count) * (0.3 + ((index * 37) % 60) / 100))
    const amount = index === count - 1 ? round(rest) : isSpent ? -part : part
    rest -= amount
    // A small whole balance can round to 0; such a movement is dropped, so there may be fewer than
    // count.
    if (!amount) continue
    // The sign decides, not isSpent, as the last movement may be income at a spending index.
    // Spending falls on 1, 4, 7, which this turns into 0, 1, 2.
    const title = amount < 0 ? expense[((index - 1) / 3) % expense.length]! : income[index % income.length]!
    const create_time = timeText(-60 - index * 1327)
    member.entries.push({ id: member.entries.length + 1, currency, amount, title, create_time })
  }
}
