/*
 * Decides which blocks a member's centre shows and supplies the figures for them. getLayout picks
 * one of three fixed layouts from the member's modules, and the same choice later switches the
 * extra fields of userHome on or off. The balance blocks and getBalances are tied by their type
 * numbers: the client asks for types and gets the matching amounts back. Other areas add to
 * userHome through shop.homeFields.
 */
import { getPending } from './awards'
import { toCard } from './catalogue'
import type { Area } from './core'
import { couponState, type Member } from './shop'

/**
 * A type number has its meaning within one kind of block. In a balance block 7 is commission,
 * while in a barList it is a group-buying entry.
 */
type Item = [type: number, label: string]
interface Block {
  type: string
  style?: Record<string, string | number>
  data?: unknown
}

const toItems = (items: Item[]) => items.map(([type, label]) => ({ type, label, icon: '' }))
/**
 * Without items the block has no data key at all, rather than one that is undefined.
 */
const block = (type: string, items?: Item[]): Block => ({ type, ...(items && { data: toItems(items) }) })
/**
 * One object shared by the three layouts, so a change made to it in one place would show in all of
 * them.
 */
const head: Block = { type: 'userinfo', style: { paddingTop: 8 } }

/** What most members see. */
const everyday: Block[] = [
  head,
  block('balance', [
    [13, '现金'],
    [1, '积分'],
    [4, '金豆'],
    [7, '佣金'],
  ]),
  block('barItem'),
  block('barList', [
    [1, '签到'],
    [11, '优惠券'],
    [8, '我的收藏'],
    [7, '我的拼团'],
    [24, '嗨拼订单'],
    [29, '幸运拼团'],
    [13, '我的云仓'],
    [14, '服务中心'],
    [18, '邀请海报'],
    [3, '填写推荐码'],
    [26, '我的空间'],
    [30, '氢机'],
    [20, '商家入驻'],
    [17, '设置'],
  ]),
  block('guessSection'),
]

/** Everything that a member centre can hold. */
const complete: Block[] = [
  head,
  block('balance', [
    [13, '现金'],
    [1, '积分'],
    [4, '金豆'],
    [7, '佣金'],
    [8, '待结算佣金'],
    [9, '订单奖励'],
    [10, '米粒'],
    [11, '待结算米粒'],
    [12, '冻结米粒'],
    [14, '可提现余额'],
    [15, '待结算余额'],
    [16, '累计收入'],
    [17, '正券'],
    [18, '负券'],
    [19, '行息积分'],
    [20, '禾心'],
    [21, '禾蛋'],
  ]),
  block('luckyGroup'),
  block('barItem'),
  { type: 'imgs', style: { paddingTop: 4, paddingLeft: 12 }, data: [{ imgUrl: '/shop/banner-home.webp', type: 1 }] },
  {
    type: 'barList',
    data: [
      ...toItems([
        [1, '签到'],
        [2, '活跃度'],
        [3, '填写推荐码'],
        [4, '我的领地'],
        [5, '我是领主'],
        [6, '我的课程'],
        [7, '我的团购'],
        [8, '我的收藏'],
        [9, '我的卡密'],
        [10, '兑换代金券'],
        [11, '优惠券'],
        [12, '我的活动'],
        [13, '我的云仓'],
        [14, '服务中心'],
        [15, '我的家族'],
        [16, '家族互动'],
        [17, '设置'],
        [18, '邀请海报'],
        [19, '我的团队'],
        [20, '商家入驻'],
        [21, '正负券'],
        [22, '素材中心'],
        [23, '购物车'],
        [24, '嗨拼订单'],
        [25, '区域代理'],
        [26, '我的空间'],
        [27, '我是供货商'],
        [28, '变更服务商'],
        [29, '幸运拼团'],
        [30, '氢机'],
        [31, '我的分红'],
        [32, '天使钥匙'],
        [33, '我的战队'],
        [34, '七星联创'],
        [35, '体验店'],
        [36, '线下门店卡'],
      ]),
      {
        type: 100,
        label: '线下提货',
        icon: '/static/imgs/mine/icon-task.png',
        tips: '凭订单号到门店前台提货，营业时间 9:00 至 20:00。',
      },
    ],
  },
  block('zhiboList', [
    [1, '发起直播'],
    [2, '我的主页'],
    [3, '我的关注'],
    [4, '家族管理'],
    [5, '房管'],
  ]),
  block('guessSection'),
  {
    type: 'text',
    style: { paddingTop: 12, paddingLeft: 12, fontSize: 12, textAlign: 'center', color: '#686868', lineHeight: 1.5 },
    data: { label: '禾川良选 · 好物来自田间' },
  },
]

/** On the barter platform. */
const barter: Block[] = [
  head,
  block('balance', [
    [7, '易客'],
    [14, '易主'],
    [11, '易服务'],
  ]),
  block('barItem'),
  block('barList', [
    [8, '我的收藏'],
    [28, '变更服务商'],
    [18, '邀请海报'],
    [17, '设置'],
  ]),
]

/**
 * Barter wins over other modules, any other module brings the complete layout, and none at all the
 * everyday one. The defaults let it be called with no member, who then sees the everyday layout
 * too.
 */
const getLayout = ({ modules = [] }: Partial<Member> = {}) =>
  modules.includes('barter') ? barter : modules.length ? complete : everyday

/**
 * The id is the place in the list, and a member's commission_level refers to it, so inserting a
 * title in the middle would shift everybody's level.
 */
export const levels = ['普通会员', '白银会员', '黄金会员', '钻石会员'].map((title, id) => ({ id, title }))

/** The member centre, as the operator puts it together for each member. */
export const memberCentre: Area = ({ get, post, pack }, shop) => {
  // The layout goes out as a JSON text, not as an object.
  get('/openapi/page/myPageData', ({ visitor }) => JSON.stringify({ list: getLayout(visitor) }))

  // The keys are the type numbers of the balance blocks above. A new item there needs an entry
  // here, or userHome will drop it from its answer. Note that jifen and integral are separate
  // balances, under 1 and 19.
  const getBalances = (member: Member): Record<string, unknown> => {
    const { cash, commiss, gold, jifen, integral, mili, voxin, egg, zhengquan, fuquan } = member.balances
    // Both are turned into text with two decimals, while the counters below stay plain numbers.
    const [cashText, commissText] = [cash, commiss].map((amount) => amount.toFixed(2))
    return {
      ...{ 1: jifen, 4: gold, 7: commissText, 8: '32.10', 9: '18.00', 10: mili, 11: 120, 12: 0 },
      ...{ 13: cashText, 14: cashText, 15: getPending(member, 'commission'), 16: '18640.00' },
      ...{ 17: zhengquan, 18: fuquan, 19: integral },
      ...{ 20: voxin, 21: egg },
    }
  }
  post('/openapi/user/userHome', ({ member, fields }) => {
    // Compares by identity, so getLayout has to return the constant itself; a copy with the same
    // blocks would turn these extras off.
    const isEverywhere = getLayout(member) === complete
    const yes = isEverywhere ? 1 : 0
    const { balances } = member
    const all = getBalances(member)
    // Keeps the types that have a balance: '13,99' leaves 13. A missing field splits into one
    // empty entry, which is dropped as well, so the list comes out empty.
    const asked = (fields.balance_types ?? '').split(',').filter((type) => type in all)
    // The fields of other areas are spread last and so replace any of the same name here. They are
    // asked for at each request, which lets areas register theirs after this one. The recommender
    // may be changed by members who have none and by those with the complete layout.
    return {
      code: member.userCode,
      balanceList: Object.fromEntries(asked.map((type) => [type, all[type]])),
      cashAmount: balances.cash.toFixed(2),
      commission: balances.commiss.toFixed(2),
      jifen: balances.jifen,
      gold: balances.gold,
      mili: balances.mili,
      region_type: isEverywhere ? '市级合伙人' : '',
      region_type1: member.id === 8620 ? '杭州市西湖区' : isEverywhere ? '内蒙古自治区锡林郭勒盟西乌珠穆沁旗' : '',
      is_team_user: yes,
      modify_recommend: isEverywhere || !member.recommend_id ? 1 : 0,
      consume_level: { title: '优享会员', total_order_amount: '3260.00', max_order_amount: '5000.00' },
      consume_level_state: yes,
      consume_level_tip: isEverywhere ? '再消费 1740 元即可升级为尊享会员，享全场 95 折。' : '',
      is_supplier: yes,
      is_experience_store: yes,
      is_service_user: member.isServiceUser ? 1 : 0,
      ...Object.assign({}, ...shop.homeFields.map((getFields) => getFields(member))),
    }
  })
  // The member's level goes out as text, although the ids in the list are numbers.
  get('/openapi/user/memberLevel', ({ member }) => ({
    commission_level: levels,
    commission_level_id: String(member.commission_level),
  }))
  // The state is worked out for each coupon at the time of the call, so the count follows it
  // without being stored.
  post('/openapi/coupon/getCouponAmount', ({ member }) => ({
    couponAmount: member.coupons.filter((coupon) => couponState(coupon) === 0).length,
  }))
  // The index is the place in the whole catalogue, not among the goods that pass the type test. A
  // seventh product of another type is therefore left out without a replacement, and fewer than
  // ten may come back.
  get('/openapi/goods/guessYouLike', () => ({
    list: shop.goods
      .filter(({ goods_type }, index) => goods_type === 0 && index % 7 === 0)
      .slice(0, 10)
      .map(toCard),
  }))
  // The score is the voxin balance itself, the same figure that userHome gives under type 20.
  post('/openapi/zarvo/scoreQuery', ({ member }) => ({ score: member.balances.voxin }))
  post('/openapi/user1/rechargeSucCheckFirstOrder', () => ({}))

  // Each key holds the Chinese text first, then the Korean.
  pack('mine', {
    denglu: ['登录/注册', '로그인/회원가입'],
    wanshanheadname: ['完善头像昵称', '프로필 사진과 닉네임 등록'],
    wanshanziliao: ['完善资料', '프로필 완성'],
    fuzhi: ['复制', '복사'],
    wodedingdan: ['我的订单', '내 주문'],
    chakanquanbu: ['查看全部', '전체 보기'],
    daizhifu: ['待付款', '결제 대기'],
    daifahuo: ['待发货', '배송 준비'],
    daishouhuo: ['待收货', '배송 중'],
    yiwancheng: ['已完成', '완료'],
    wodeyingyong: ['我的应用', '내 서비스'],
  })
  pack('luckyGroup', {
    luck_seckill: ['幸运拼团', '럭키 공동구매'],
    details: ['查看详情', '자세히'],
    xingyunpin_dailingqu: ['待领取', '받기 대기'],
    get_money: ['累计收益', '누적 수익'],
    wealth_shangjin: ['贡献赏金', '기여 보상'],
  })
}
