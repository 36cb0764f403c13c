/*
 * Lets members claim goods for a number of days and shows what those claims bring in. A claim is
 * formal, on trial or quick, and the claims of one member sit in one list, newest first. Formal
 * claims also go into a map shared by all members, which is how a second member is refused. The
 * posts find the goods first, then check for refusals and only then write; the lists read the same
 * two stores and page the result. The dividend rows are worked out from their index, not from
 * orders.
 */
import { book, timeText } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { perMember } from '../perMember'
import { today, type Member, type Shop } from '../shop'

interface Claim {
  /**
   * Counts within one member's list, so two members can both have a claim 1.
   */
  id: number
  goodsId: number
  /** 1 formal, 2 on trial, 3 a quick claim. */
  kind: 1 | 2 | 3
  /**
   * Days as YYYY-MM-DD in UTC, the form that `today` gives.
   */
  begin_time: string
  end_time: string
}

const categories = [
  { category_id: 1, name: '茶饮' },
  { category_id: 2, name: '粮油' },
  { category_id: 3, name: '鲜果' },
]
/**
 * The category comes from the position in `claimable`, not from the goods: position 0 is in
 * category 1, position 4 in category 2. Whoever filters by it has to walk the whole list before
 * paging, or the positions shift.
 */
const categoryOf = (index: number) => 1 + (index % 3)
/**
 * `xiaofei` is charged in gold and `nengliang` in points. The object is also spread into the rows,
 * so its keys are field names of the answer.
 */
const cost = { xiaofei: 10, nengliang: 60 }
/** Under which kind the pending commissions list what claims bring in. */
const awardType = 2

/** Goods that members claim for a time, and what the claims bring in. */
export function claims({ get, post, pack }: Desk, shop: Shop) {
  const claimable = shop.goods.filter(({ goods_type }) => goods_type === 0).slice(0, 46)
  const claimsOf = perMember((): Claim[] => [])
  /** Formal claims are held by one member at a time. */
  const holders = new Map<number, { member: Member; end_time: string }>()
  // Positions 3, 8, 13 and so on start out as taken by the shop's second member, so members have
  // to exist before this runs.
  for (const { id } of claimable.filter((_, index) => index % 5 === 3))
    holders.set(id, { member: shop.members[1]!, end_time: today(12) })

  // Puts the claim at the front. The id is read before the list grows, so the first claim gets 1;
  // ids stay unique because claims are not removed.
  const add = (member: Member, goodsId: number, kind: Claim['kind'], days: number) =>
    claimsOf(member).unshift({
      id: claimsOf(member).length + 1,
      goodsId,
      kind,
      begin_time: today(),
      end_time: today(days),
    })
  // Both balances are compared before either is booked, so a member short of points doesn't lose
  // the gold. Exactly 10 gold and 60 points is enough.
  const pay = (member: Member) => {
    if (member.balances.gold < cost.xiaofei || member.balances.jifen < cost.nengliang)
      throw new Refusal('金豆或积分不足')
    book(member, 'gold', -cost.xiaofei, '认领商品')
    book(member, 'jifen', -cost.nengliang, '认领商品')
  }
  // Compares as text because the field arrives as a string. A missing id matches nothing and is
  // refused like an unknown one.
  const find = (id: string | undefined) => {
    const goods = claimable.find((one) => String(one.id) === id)
    if (!goods) throw new Refusal('该商品不参加认领')
    return goods
  }

  // One handler serves both lists. Trial rows tell whether the visitor has tried the goods, 0 for
  // somebody not signed in; formal rows name the holder, with user id 0 when there is none.
  for (const [path, isTrial] of [
    ['/openapi/goods/renlingList', false],
    ['/openapi/goods/TempRenlingList', true],
  ] as const)
    get(path, ({ visitor, fields, page }) => ({
      categoryList: categories,
      need_people: 3,
      gList: pageOf(
        claimable.filter((_, index) => !fields.category_id || String(categoryOf(index)) === fields.category_id),
        page,
      ).map(({ id, name, picture }) => ({
        ...{ id, goods_id: id, goods_name: name, image_url: picture, ...cost, effective_days: isTrial ? 3 : 30 },
        ...(isTrial
          ? {
              hasTempRenling: visitor && claimsOf(visitor).some((one) => one.kind === 2 && one.goodsId === id) ? 1 : 0,
              stock_state: id % 7 === 0 ? 1 : 0,
            }
          : { user_id: holders.get(id)?.member.id ?? 0, end_time: holders.get(id)?.end_time }),
      })),
    }))
  post('/openapi/goods/applyMark', ({ member, fields }) => {
    const { id } = find(fields.goods_id)
    if (holders.has(id)) throw new Refusal('手慢了，该商品已被认领')
    // Throws when the member can't pay, so it stands before the two writes: a refused member
    // leaves the goods free for others.
    pay(member)
    holders.set(id, { member, end_time: today(30) })
    add(member, id, 1, 30)
  })
  post('/openapi/goods/getTempRenling', ({ member, fields }) => {
    const { id } = find(fields.goods_id)
    // One trial of each goods per member. The old claim stays in the list after its last day, so
    // it still counts here. Trials cost nothing and leave `holders` alone.
    if (claimsOf(member).some((one) => one.kind === 2 && one.goodsId === id)) throw new Refusal('您已体验过该商品')
    add(member, id, 2, 3)
  })

  // The lookup relies on claims being added only with ids that `find` took from `claimable`.
  const toHolding = ({ id, goodsId, end_time }: Claim) => {
    const goods = claimable.find((one) => one.id === goodsId)!
    return { id, goods_id: goodsId, goods_name: goods.name, image_url: goods.picture, ...cost, end_time }
  }
  // Quick claims, kind 3, are left out here; `myRenlingGoods` lists them.
  for (const [path, kind] of [
    ['/openapi/user/myRenling', 1],
    ['/openapi/user/myTempRenling', 2],
  ] as const)
    get(path, ({ member, page }) =>
      pageOf(
        claimsOf(member).filter((one) => one.kind === kind),
        page,
      ).map(toHolding),
    )
  // Makes rows that are the same on each call, apart from their times. Row index 9 brings 2.6 + 9
  // % 8 = 3.60. The first three have state 0 and stay out of the total below. Names start again
  // when the goods run out, so `claimable` mustn't be empty.
  const dividends = (count: number) =>
    Array.from({ length: count }, (_, index) => ({
      id: index + 1,
      goods_name: claimable[index % claimable.length]!.name,
      create_time: timeText(-1440 * index - 60),
      award_money: (2.6 + (index % 8)).toFixed(2),
      state: index < 3 ? 0 : 1,
    }))
  // Members at commission level 0 get no rows, and so a total of 0.00.
  const billOf = ({ commission_level }: Member, count: number) => dividends(commission_level ? count : 0)
  // Adds up the rows with state 1. Of 24 rows 21 remain, which makes 21 × 2.6 + 81 = 135.60. The
  // amounts are strings, hence `Number` before adding.
  get('/openapi/user/renlinglirun', ({ member }) => ({
    lirun: billOf(member, 24)
      .filter(({ state }) => state)
      .reduce((sum, { award_money }) => sum + Number(award_money), 0)
      .toFixed(2),
    vodou: member.balances.jifen,
    vojin: member.balances.gold,
  }))
  // Has to use the same count as `renlinglirun`, or the rows no longer add up to the total shown
  // there.
  get('/openapi/user/lirunList', ({ member, page }) => ({ lirun: pageOf(billOf(member, 24), page) }))
  get('/openapi/renling/lirunList', ({ member, page }) => ({ lirun: pageOf(billOf(member, 13), page) }))

  // The activity: one tap claims, and the shop pays by the order.
  get('/openapi/goods/renlingGoodsList', ({ member, fields, page }) => ({
    cate_list: categories.map(({ category_id: cate_id, name: cate_name }) => ({ cate_id, cate_name })),
    list: pageOf(
      claimable.filter((_, index) => !fields.category_id || String(categoryOf(index)) === fields.category_id),
      page,
      20,
    ).map(({ id, name, picture }) => {
      const isMine = claimsOf(member).some((one) => one.kind === 3 && one.goodsId === id)
      // Being claimed by the member goes before the level: goods 12 give 2 at first and 1 once
      // claimed. The number is also the index into the three texts of `stateMsg`.
      const state = isMine ? 1 : id % 6 === 0 ? 2 : 0
      return {
        ...{ goods_id: id, goods_name: name, goods_img: picture, valid_time: '30 天', state },
        level: id % 6 === 0 ? '钻石会员' : '普通会员',
        expect_money_order: '1.20',
        rule_value: '每卖出一件，认领人得 1%',
        expect_money: id % 4 ? (12 + (id % 30)).toFixed(2) : 0,
        stateMsg: ['立即认领', '已认领', '等级不足'][state],
      }
    }),
  }))
  post('/openapi/goods/quickRenling', ({ member, fields }) => {
    const { id } = find(fields.goods_id)
    // Looks only at the member's own quick claims, so several members can have one on the same
    // goods.
    if (claimsOf(member).some((one) => one.kind === 3 && one.goodsId === id)) throw new Refusal('您已认领过该商品')
    add(member, id, 3, 30)
  })
  // `wait_money` sums the member's awards of this type whose state is still 0.
  get('/openapi/goods/myRenlingGoods', ({ member, page }) => ({
    total_money: member.commission_level ? '36.40' : '0.00',
    wait_money: member.awards
      .filter(({ type, state }) => type === awardType && !state)
      .reduce((sum, { amount }) => sum + amount, 0)
      .toFixed(2),
    award_type: awardType,
    list: pageOf(
      claimsOf(member).filter(({ kind }) => kind === 3),
      page,
      20,
    ).map((one) => {
      // Borrows the name and picture from `toHolding`; the picture goes out as `goods_img` here.
      const { goods_id, goods_name, image_url } = toHolding(one)
      const { begin_time, end_time } = one
      return {
        goods_id,
        goods_name,
        goods_img: image_url,
        begin_time,
        end_time,
        total_money: '0.00',
        state: 0,
        stateMsg: '进行中',
      }
    }),
  }))
  get('/openapi/goods/renlingRule', () => ({
    rule: '<p>每件商品同一时间只有一位正式认领人，体验认领不限人数。</p><p>认领期间，商品每卖出一件，认领人得到一份分红，次日存入余额。</p>',
  }))

  // Each key has its Chinese text, then the Korean. Outer spaces, as in `share`, belong to the
  // text.
  pack('renling', {
    manzu_text: ['满足任一条件即可认领', '조건 하나만 충족하면 됩니다'],
    chengwei_vip: ['成为会员', '회원 되기'],
    buy: ['购买', ''],
    goods: ['专区商品', ' 전용관 상품 구매'],
    lijikaitong: ['立即开通', '바로 시작'],
    invite_firend: ['邀请好友', '친구 초대'],
    share: ['分享给', '친구 '],
    firend_num: ['位好友', '명에게 공유'],
    now_invite: ['立即邀请', '바로 초대'],
    zhengshi_renling: ['正式认领', '정식 분양'],
    tiyan_renling: ['体验认领', '체험 분양'],
    all: ['全部', '전체'],
    xiaohao: ['消耗', '소모 '],
    youxiaoqi: ['有效期', '유효기간 '],
    day: ['天', '일'],
    now_renling: ['立即认领', '분양받기'],
    shifang: ['释放时间', '해제 시간'],
    yirenling: ['已被认领', '분양됨'],
    yirenling2: ['已认领', '분양받음'],
    yiiangwan: ['已抢完', '마감'],
  })
}
