/*
 * Runs the black card from both sides: members buy it and draw codes for activities, merchants
 * open stores and have those codes redeemed. Stores and codes live in two lists that the routes
 * share, and a code points to the very store and activity it was drawn for. Redeeming takes the
 * activity's price from the store's balance and credits the staff member who did it. Purchases go
 * through askForPayment, whose paid callback makes the change, and a store's application passes
 * through shop.cases.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { pageOf, Refusal, type Area } from '../core'
import { timeText } from '../book'
import { askForPayment } from '../payments'
import { perMember } from '../perMember'
import { drawCode } from '../qrCode'
import { regionNames } from '../regions'
import { newId, today, type Member } from '../shop'
import { stock } from './stock'
import { experienceStores } from './experienceStores'

/**
 * price is text and may be empty, which counts as free. The days are text in the form that today
 * gives, so they can be compared as they are.
 */
interface Activity {
  id: number
  title: string
  price: string
  begin_time: string
  end_time: string
  content: string
}
/**
 * The amount is written without a sign; bill_type 1 is money in, 2 money out.
 */
interface Line {
  remark: string
  create_time: string
  bill_type: 1 | 2
  amount: string
}
interface Store {
  owner: Member
  /** 0 not submitted to the end, 1 in review, 2 open, 3 rejected. */
  state: 0 | 1 | 2 | 3
  /**
   * The application as it was submitted, replaced as a whole by the next one.
   */
  fields: Record<string, string>
  remark: string
  /**
   * The balance that redemptions are paid from; recharging raises it.
   */
  amount: number
  /** When a trial ends, in milliseconds; 0 without one. */
  trialEnd: number
  staff: { member: Member; profit: number; achievement: number; bill: Line[] }[]
  activities: Activity[]
  bill: Line[]
}
/**
 * activity and store are references, not copies. A changed price therefore applies to codes
 * already drawn, and a code outlives the deletion of its activity.
 */
interface Code {
  id: string
  member: Member
  activity: Activity
  store: Store
  isUsed: boolean
  use_time: string
}

const cardTypes = [
  { id: 1, name: '黑卡年卡', sale_price: '198.00', line_price: '398.00', type: 1, days: 365 },
  { id: 2, name: '黑卡季卡', sale_price: '68.00', line_price: '98.00', type: 2, days: 91 },
  { id: 3, name: '黑卡月卡', sale_price: '28.00', line_price: '38.00', type: 3, days: 30 },
]
const joinFee = 365
/** What the tea room offers beside its samples: more than one page. */
const tastings = [
  ...['乌龙三款对比品饮', '手工桂花糕一份', '盖碗泡茶入门课', '陈皮白茶煮饮一壶', '春茶新品试饮', '抹茶点心双拼'],
  ...['午后茶席两小时', '冷泡茶一瓶带走', '亲子做茶点体验', '老茶客回店礼', '山景露台座位', '茶具清洗保养一次'],
]

/** The black card: bought by members, taken by merchants, whose staff redeem the codes. */
export const merchants: Area = (desk, shop) => {
  const { get, post } = desk
  stock(desk, shop)
  experienceStores(desk, shop)

  // Kept in an object so that a payment can change the day later. An empty day means no card.
  const expiryOf = perMember((member) => ({ day: member.commission_level >= 2 ? today(180) : '' }))
  // The samples are opened first and nothing is taken out, so the first places match those of
  // samples, which nearbyActivity relies on for distances.
  const stores: Store[] = []
  const codes: Code[] = []
  // The sign chooses the direction and is then removed: -12 becomes type 2 with '12.00'.
  const line = (remark: string, amount: number): Line => ({
    ...{ remark, create_time: timeText(), bill_type: amount > 0 ? 1 : 2, amount: Math.abs(amount).toFixed(2) },
  })
  // details come after the defaults and replace them. The new store joins the shared list at once,
  // so the other routes can find it.
  function open(owner: Member, details: Partial<Store>): Store {
    const store: Store = {
      ...{ owner, state: 0, fields: {}, remark: '', amount: 0, trialEnd: 0, staff: [], activities: [], bill: [] },
      ...details,
    }
    stores.push(store)
    return store
  }
  const activity = (title: string, from: number, to: number): Activity => ({
    ...{ id: newId(), title, price: '12.00', begin_time: today(from), end_time: today(to) },
    content: '到店出示核销码即可使用，每人每天限一次。\n节假日请提前一小时预约。',
  })
  // The number in the fourth place is the distance in kilometres; nearbyActivity turns 12.3 into
  // 12300 metres.
  const samples = [
    ['巷口面包房', 'store-bakery', '现烤吐司第二条半价', 0.4, '开在老城区的小店，每天新鲜现做'],
    ['净澈美护', 'store-care', '肩颈舒缓体验一次', 1.3, '一客一室，来之前打个电话就好'],
    ['半山茶室', 'store-tea', '白茶品鉴双人位', 12.3, '山脚下的小院，茶和点心都是自家做的'],
  ] as const
  // The first two stores belong to the members at places 5 and 6, the third to the one at 4, who
  // also steps in where a place is empty. The balances come to 860, 740 and 620. The third store
  // has a trial that ends 55 seconds after the start and enough activities to fill more than a
  // page.
  samples.forEach(([title, picture, offer, , intro], index) =>
    open(shop.members[index === 2 ? 4 : 5 + index] ?? shop.members[4]!, {
      state: 2,
      fields: {
        ...{ title, intro, logo: `/shop/${picture}.webp` },
        ...{ image_url: `/shop/${picture}.webp`, province_id: '30000', city_id: '30100', district_id: '30103' },
        ...{ address_detail: '北山街 18 号', contacts: '周师傅', phone: index === 1 ? '' : '0571-8700021' + index },
      },
      ...{ amount: 860 - index * 120, bill: [line('充值', 1000), line('核销：' + offer, -12)] },
      trialEnd: index === 2 ? Date.now() + 55_000 : 0,
      activities: [
        activity(offer, -3, 60),
        ...(index === 2 ? tastings : ['会员日第二份半价']).map((title) => activity(title, -3, 30)),
        activity('下个月的新品试吃', 20, 50),
        activity('上个季度的老顾客回馈', -90, -20),
      ],
      staff: (index === 2 ? [5, 0] : [4]).map((place) => ({
        ...{ member: shop.members[place]!, profit: 36, achievement: 240, bill: [line('核销收益', 3)] },
      })),
    }),
  )

  // Gives undefined for members without a store; own is the variant that refuses them.
  const storeOf = (member: Member | undefined) => stores.find(({ owner }) => owner === member)
  const own = (member: Member) => {
    const store = storeOf(member)
    if (!store) throw new Refusal('你还没有店铺')
    return store
  }
  // Goes through the stores in order and stops at the first that has the member on its staff, so
  // that store is the one the staff routes work with.
  const staffed = (member: Member) => {
    for (const store of stores) {
      const found = store.staff.find((one) => one.member === member)
      if (found) return { store, expand: found }
    }
    throw new Refusal('你还不是核销员')
  }
  // The submitted fields are spread first, so a field that happens to be called amount or remark
  // cannot replace the store's own value. The time left is in seconds and stops at 0, which also
  // covers stores without a trial.
  function toStore({ fields, amount, trialEnd, staff, remark }: Store) {
    const { province_id, city_id, district_id } = fields
    const [province_name, city_name, district_name] = regionNames(province_id, city_id, district_id)
    return {
      ...{ ...fields, province_name, city_name, district_name, lat: '30.2592', lng: '120.1486', remark },
      ...{ amount: amount.toFixed(2), total_num: staff.length, experience_time: trialEnd ? 7 : 0 },
      remain_time: Math.max(0, Math.round((trialEnd - Date.now()) / 1000)),
    }
  }
  // Searches all stores and returns the pair, so the caller knows whose activity it is.
  // joinActivity spreads that pair straight into the new code.
  const findActivity = (id: string | undefined) => {
    for (const store of stores) {
      const found = store.activities.find((one) => String(one.id) === id)
      if (found) return { store, activity: found }
    }
    throw new Refusal('活动不存在或已结束')
  }
  // Worked out at each call of userHome. A state of 0 can mean no store or an unfinished one, and
  // hasBlackCardStore tells the two apart.
  shop.homeFields.push((member) => {
    const store = storeOf(member)
    return {
      ...{ hasBlackCard: expiryOf(member).day ? 1 : 0, blackCardExpireTime: expiryOf(member).day },
      ...{ hasBlackCardStore: store ? 1 : 0, blackCardStoreState: store?.state ?? 0 },
    }
  })

  // The card.
  get('/openapi/blackCard/blackCardIntro', () => ({
    black_card_intro: `<h3>黑卡会员</h3><p>在附近的合作商家参与专属活动，到店出示核销码即可使用。</p>
      <img src="/shop/store-tea.webp" alt=""><p>同一个活动可以多次参与，次数以商家说明为准。</p>`,
  }))
  get('/openapi/blackCard/blackCardList', () => ({ dataList: cardTypes }))
  post('/openapi/blackCard/pay', (call) => {
    const card = cardTypes.find(({ id }) => String(id) === call.fields.black_card_id)
    if (!card) throw new Refusal('请选择黑卡类型')
    const bill = { orderId: `B${newId()}`, orderType: 5, amount: card.sale_price, payType: payWays.wechat }
    // Nothing changes before this is called. The rest of a running card is kept: 10 days left and
    // a card of 30 give today(40).
    const paid = () => {
      const expiry = expiryOf(call.member)
      // An expired day gives a negative number, raised to 0. An empty day parses to NaN, which
      // passes through Math.max, so the || 0 at the end is needed.
      const left = Math.max(0, Math.round((Date.parse(expiry.day) - Date.parse(today())) / 864e5)) || 0
      expiry.day = today(left + card.days)
    }
    return askForPayment(shop, call, { ...bill, paid })
  })
  get('/openapi/blackCard/myBlackCardExpire', ({ member }) => ({
    ...{ headimgurl: member.headimgurl, nickname: member.nickname, expire_time: expiryOf(member).day },
  }))
  // result is itself a JSON text with another result inside, so the receiver has to parse twice.
  get('/openapi/address/getAddressByLocation', () =>
    Response.json({
      ...{ code: 0, msg: '' },
      result: JSON.stringify({
        result: { address_component: { province: '浙江省', city: '杭州市', district: '西湖区' } },
      }),
    }),
  )
  get('/openapi/blackCard/nearbyActivity', ({ page }) => {
    // The first and last day of an activity both count. Stores opened after the samples have no
    // distance there and are given 3 km.
    const rows = stores.flatMap((store, index) =>
      store.activities
        .filter(({ begin_time, end_time }) => begin_time <= today() && end_time >= today())
        .map(({ id, title, begin_time, end_time }) => ({
          ...{ id, title, begin_time, end_time, store_logo: store.fields.logo },
          distance: { meters: Math.round((samples[index]?.[3] ?? 3) * 1000) },
        })),
    )
    return { dataList: pageOf(rows, page) }
  })
  get('/openapi/blackCard/myJoinActivity', ({ member, page }) => ({
    dataList: pageOf(
      codes.filter((code) => code.isUsed && code.member === member),
      page,
    ).map(({ activity: { id, title }, store, use_time }) => ({
      ...{ activity_id: id, activity_title: title, use_time },
      ...{ store_logo: store.fields.logo, store_title: store.fields.title },
    })),
  }))

  // From a code to its redemption. Its text holds signs that an address must not take for its own.
  get('/openapi/blackCard/activityDetail', ({ fields }) => {
    const found = findActivity(fields.id)
    return { store: toStore(found.store), activity: found.activity }
  })
  post('/openapi/blackCard/joinActivity', async ({ member, fields }) => {
    if (!expiryOf(member).day) throw new Refusal('请先开通黑卡')
    const id = `HX&${newId()}#${member.id}`
    codes.unshift({ id, member, ...findActivity(fields.id), isUsed: false, use_time: '' })
    // The drawing is encoded because an SVG may hold signs such as #, which would cut a data
    // address short.
    return { id, url: `data:image/svg+xml,${encodeURIComponent(await drawCode(id))}` }
  })
  const findCode = (id: string | undefined) => {
    const code = codes.find((one) => one.id === id)
    if (!code) throw new Refusal('核销码无效')
    return code
  }
  get('/openapi/blackCard/getScanState', ({ fields }) => ({ state: findCode(fields.id).isUsed ? 1 : 0 }))
  get('/openapi/blackCard/scanDetail', ({ fields }) => {
    const { member, store, activity: found } = findCode(fields.id)
    // Earlier redemptions by the same member of the same activity, compared by identity. The code
    // being looked at is among them once it has been used.
    const uses = codes.filter((code) => code.isUsed && code.member === member && code.activity === found)
    return {
      ...{ store: toStore(store), activity: found },
      user: {
        ...{ headimgurl: member.headimgurl, nickname: member.nickname },
        useList: uses.map(({ use_time }) => use_time),
      },
    }
  })
  post('/openapi/blackCard/confirmScan', ({ member, fields }) => {
    const code = findCode(fields.id)
    const { store, activity: found } = code
    const staff = store.staff.find((one) => one.member === member)
    // The owner may redeem without being on the staff, and staff of other stores are refused.
    if (store.owner !== member && !staff) throw new Refusal('你不能核销这家店的码')
    if (code.isUsed) throw new Refusal('该码已核销')
    const price = Number(found.price) || 0
    // The checks up to here change nothing, so a refused code stays usable once the store has been
    // recharged.
    if (store.amount < price) throw new Refusal('店铺余额不足，请先充值')
    // The mark and the amounts are set in one go without waiting for anything, so a second call
    // finds the code used.
    Object.assign(code, { isUsed: true, use_time: timeText() })
    store.amount -= price
    if (price) store.bill.unshift(line(`核销：${found.title}`, -price))
    // An owner who is not on the staff earns no share. For staff, a price of 12 adds 12 to
    // achievement and a tenth, 1.20, to profit and bill.
    if (!staff) return
    staff.achievement += price
    staff.profit += price / 10
    staff.bill.unshift(line('核销收益', price / 10))
  })

  // Becoming a merchant.
  get('/openapi/blackCard/storeJoinDesc', () => ({
    store_join_desc: `<h3>成为黑卡商家</h3><p>发布到店活动，附近的黑卡会员都能看到。每核销一次，按活动单价从店铺余额扣费。</p>`,
  }))
  get('/openapi/blackCard/storeJoinRule', () => ({
    ...{ join_type: shop.settings.joinType ?? 2, join_price: joinFee, join_experience: 7 },
  }))
  get('/openapi/home/black_card_protocol', () => ({
    protocol: `<h3>开店协议</h3><p>商家保证活动真实有效，不得拒绝持码的会员。</p><p>店铺余额用于支付核销费用，可随时充值。</p>`,
  }))
  // Puts the store in review and leaves a case that holds the two outcomes. The texts are read
  // now, while approve and reject act on the store whenever they are called; a rejection keeps its
  // reason in remark, which toStore passes on.
  function review(store: Store) {
    store.state = 1
    shop.cases.push({
      title: `黑卡商家入驻：${store.fields.title}`,
      lines: [store.fields.intro ?? '', store.fields.address_detail ?? '', store.fields.phone ?? ''],
      pictures: [store.fields.logo ?? '', store.fields.image_url ?? ''],
      approve: () => (store.state = 2),
      reject: (reason) => Object.assign(store, { state: 3, remark: reason }),
    })
  }
  post('/openapi/blackCard/storeInfoSubmit', ({ member, fields }) => {
    // type steers the submission and is taken out so that it is not stored among the fields.
    const { type, ...submitted } = fields
    // The first submission opens the store; later ones rewrite the same store and set it back to
    // state 0.
    const store = storeOf(member) ?? open(member, {})
    store.fields = submitted
    store.state = 0
    // Seven days in milliseconds. toStore recognises a trial by this being other than 0.
    if (type === '1') store.trialEnd = Date.now() + 7 * 864e5
    if (type !== '2') review(store) // a paid one waits for its fee
  })
  post('/openapi/blackCard/payStore', (call) => {
    const store = own(call.member)
    const bill = { orderId: `S${newId()}`, orderType: 5, amount: joinFee.toFixed(2), payType: payWays.wechat }
    // Paying ends the trial. A store that is already open stays open, while any other goes to
    // review now, which is the step that a submission of type 2 left out.
    const paid = () => {
      store.trialEnd = 0
      if (store.state !== 2) review(store)
    }
    return askForPayment(shop, call, { ...bill, paid })
  })

  // The merchant's shop.
  get('/openapi/blackCard/myStoreInfo', ({ member }) => ({ store: toStore(own(member)) }))
  // 2 is over, 3 has not begun and 1 is running, with both the first and the last day counted as
  // running.
  const stateOf = ({ begin_time, end_time }: Activity) => (end_time < today() ? 2 : begin_time > today() ? 3 : 1)
  // type arrives as text, so the state is compared as text; a missing type matches no activity.
  const activityPage = (store: Store, type: string | undefined, page: number) => ({
    activityList: pageOf(
      store.activities.filter((one) => String(stateOf(one)) === type),
      page,
    ),
  })
  // Shared by the owner's and the staff's lists, so both see all of the store's redemptions,
  // whoever made them.
  const redemptions = (store: Store, page: number) => ({
    dataList: pageOf(
      codes.filter((code) => code.isUsed && code.store === store),
      page,
    ).map(({ id, member, activity: { title }, use_time }) => ({
      ...{ id, headimgurl: member.headimgurl, nickname: member.nickname, activity_title: title, use_time },
    })),
  })
  get('/openapi/blackCard/myActivityList', ({ member, fields, page }) => activityPage(own(member), fields.type, page))
  get('/openapi/blackCard/myScanActivity', ({ member, page }) => redemptions(own(member), page))
  get('/openapi/blackCard/myActivityInfo', ({ fields }) => ({ activity: findActivity(fields.id).activity }))
  post('/openapi/blackCard/deleteActivity', ({ member, fields }) => {
    const store = own(member)
    // Puts a new list in place of the old one. Codes hold the activity themselves and can still be
    // redeemed; an unknown id removes nothing.
    store.activities = store.activities.filter(({ id }) => String(id) !== fields.id)
  })
  post('/openapi/blackCard/activitySubmit', ({ member, fields }) => {
    const { id, title = '', price = '', begin_time = '', end_time = '', content = '' } = fields
    // Days compare as text. Equal ones pass, so an activity may last a single day.
    if (end_time < begin_time) throw new Refusal('结束时间不能早于开始时间')
    const { activities } = own(member)
    // The id is looked for in the member's own store only; one that is not found there adds a new
    // activity. A known one is changed in place, so codes already drawn show the new details.
    const known = activities.find((one) => String(one.id) === id)
    if (known) Object.assign(known, { title, price, begin_time, end_time, content })
    else activities.unshift({ id: newId(), title, price, begin_time, end_time, content })
  })
  get('/openapi/blackCard/myBillList', ({ member, page }) => ({ list: pageOf(own(member).bill, page) }))
  post('/openapi/blackCard/rechargeStore', (call) => {
    const store = own(call.member)
    const amount = Number(call.fields.money)
    // Written as a negation so that a missing or unreadable amount, which is NaN, is refused as
    // well; 99.5 is refused and 100 passes.
    if (!(amount >= 100)) throw new Refusal('充值金额不能少于 100 元')
    const bill = { orderId: `C${newId()}`, orderType: 5, amount: amount.toFixed(2), payType: payWays.wechat }
    // The balance and the bill change together, and not before the payment has gone through.
    const paid = () => {
      store.amount += amount
      store.bill.unshift(line('充值', amount))
    }
    return askForPayment(shop, call, { ...bill, paid })
  })

  // The staff.
  get('/openapi/blackCard/myExpand', ({ member, page }) => ({
    list: pageOf(own(member).staff, page).map(({ member: one, profit, achievement }) => ({
      ...{ headimgurl: one.headimgurl, nickname: one.nickname, phone: one.phone },
      ...{ profit: profit.toFixed(2), achievement: achievement.toFixed(2) },
    })),
  }))
  const findByPhone = (phone: string | undefined) => {
    // The first test keeps a missing number from matching a member who has none.
    const member = shop.members.find((one) => one.phone && one.phone === phone)
    if (!member) throw new Refusal('该手机号还不是会员')
    return member
  }
  get('/openapi/blackCard/addExpanderPage', ({ fields }) => {
    const { headimgurl, nickname } = findByPhone(fields.phone)
    return { headImgUrl: headimgurl, nickName: nickname }
  })
  post('/openapi/blackCard/addExpander', ({ member, fields }) => {
    const { staff } = own(member)
    const added = findByPhone(fields.phone)
    // Looks through the staff of all stores, not just this one, because staffed leads a member to
    // a single store.
    const isTaken = stores.some((store) => store.staff.some((one) => one.member === added))
    if (isTaken) throw new Refusal('该会员已是核销员')
    // staff is the store's own array, so the push reaches the store without being assigned back.
    staff.push({ member: added, profit: 0, achievement: 0, bill: [] })
  })
  // Shows the staff member's own profit beside the store's details; the lists below reach the
  // store in the same way, through staffed.
  get('/openapi/blackCard/myExpandInfo', ({ member }) => {
    const { store, expand } = staffed(member)
    return { store: toStore(store), expand: { profit: expand.profit.toFixed(2) } }
  })
  get('/openapi/blackCard/expandActivityList', ({ member, fields, page }) =>
    activityPage(staffed(member).store, fields.type, page),
  )
  get('/openapi/blackCard/expandScanActivity', ({ member, page }) => redemptions(staffed(member).store, page))
  get('/openapi/blackCard/expandBill', ({ member, page }) => ({ bill: pageOf(staffed(member).expand.bill, page) }))
}
