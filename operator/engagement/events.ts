/*
 * Serves events with sign-up, payment, check-in and comments. An event's phase is a fixed label,
 * and its times are worked out from that label at each request, so it never moves on by itself.
 * Two collections hold what members do: joined has a set of members for each event, and arrived
 * has the check-ins. Sign-up goes through one function for the current and the older path; a free
 * event is joined at once, a paid one through a callback handed to the payment. Buttons, lists and
 * numbers are then read from these collections.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { timeText } from '../book'
import { pageOf, Refusal, type Area, type Call } from '../core'
import { askForPayment } from '../payments'
import { newId, type Member } from '../shop'
import { openTalk } from './talk'

const day = 24 * 60
/** When sign-up and event begin and end, in minutes from now. */
type Times = [signUp: number, closes: number, begins: number, ends: number]
/**
 * satisfies checks the four times and still keeps the five names as literal keys, from which Event
 * takes its phases. In today, sign-up is open for 120 more minutes although the event began 30
 * minutes ago.
 */
const schedule = {
  soon: [2 * day, 9 * day, 12 * day, 12 * day + 180],
  open: [-3 * day, 4 * day, 6 * day, 6 * day + 120],
  today: [-5 * day, 120, -30, 240],
  closed: [-20 * day, -2 * day, 1 * day, 1 * day + 180],
  over: [-40 * day, -21 * day, -20 * day, -20 * day + 180],
} satisfies Record<string, Times>

interface Event {
  id: number
  cate_id: number
  when: keyof typeof schedule
  sale_price: string
  title: string
  image_url: string
  tag: string
  limit_num: number
  taken: number
}
const categories = ['茶会', '手作体验', '产地参观', '亲子读书会'].map((cate_name, index) => ({
  id: index + 1,
  cate_name,
}))
const samples: [when: Event['when'], cate_id: number, price: number, cover: string, tag: string, title: string][] = [
  ['today', 1, 0, 'cover-tea', '免费', '周末品茶会：六款春茶盲品'],
  ['today', 2, 39, 'cover-gift', '手作', '节日礼物包装体验课'],
  ['open', 3, 168, 'video-tea', '一日往返', '龙井村茶园参观与手工炒茶，含午餐和往返大巴，老人孩子都可以参加'],
  ['soon', 1, 0, 'teapot', '预告', '青瓷茶具新品鉴赏'],
  ['closed', 2, 20, 'candle', '手作', '大豆蜡香薰蜡烛课堂'],
  ['over', 1, 0, 'cover-reading', '免费', '茶与书：雨天读书会'],
  ['over', 3, 99, 'honey', '一日往返', '秦岭蜂场开放日'],
  ['open', 2, 0, 'cover-care', '免费', '换季护肤小课堂'],
]
/**
 * Eight samples in four rounds give the ids 901 to 932; rounds after the first get a session
 * number in the title. taken is 8, 13, 18 or 23, below the limit of 30, and 0 where sign-up has
 * not begun.
 */
const events = Array.from({ length: 32 }, (_, index): Event => {
  const [when, cate_id, price, cover, tag, title] = samples[index % samples.length]!
  const session = Math.floor(index / samples.length)
  return {
    id: 901 + index,
    cate_id,
    when,
    sale_price: price.toFixed(2),
    title: session ? `${title}（第 ${session + 1} 场）` : title,
    image_url: `/shop/${cover}.webp`,
    tag,
    limit_num: 30,
    taken: when === 'soon' ? 0 : 8 + ((index * 5) % 20),
  }
})

/** A form with every kind of field, some of which are filled in already. */
const fieldList = [
  { id: 1, type: 1, title: '姓名', placeholder: '请填写真实姓名' },
  { id: 2, type: '1', title: '手机号', placeholder: '活动当天联系用' },
  { id: 3, type: 3, title: '出生日期', placeholder: '用于购买当天的保险' },
  { id: 4, type: 4, title: '午餐', xuanxiang: ['荤素都可以', '素食', '自带'], value: '荤素都可以' },
  {
    id: 5,
    type: 5,
    title: '想了解什么（可多选）',
    xuanxiang: ['选茶', '冲泡', '茶具养护', '产地故事和制茶师傅的日常'],
  },
  { id: 6, type: 6, title: '上传两张作品或生活照，做成当天的名牌' },
  { id: 7, type: 7, title: '一分钟自我介绍' },
  { id: 8, type: 7, title: '想展示的手艺' },
  { id: 9, type: 2, title: '备注', placeholder: '忌口、同行的老人和孩子，都可以写在这里' },
]

const states = { soon: '报名未开始', open: '报名中', today: '活动进行中', closed: '报名已截止', over: '活动已结束' }
const texts = ['组织得很好，茶也好喝，认识了几位新朋友。', '地方有点难找，建议发个定位。', '孩子玩得很开心，下次还来。']

/** The operator's offline events: who has signed up, who came, and what they say of it. */
export const eventArea: Area = (desk, shop) => {
  const { get, post } = desk
  const [lin] = shop.members
  // Every event gets its set here, which is why later look-ups can do without a check for
  // undefined.
  const joined = new Map<number, Set<Member>>(events.map(({ id }) => [id, new Set()]))
  // The first member starts with four events that are over (906, 907, 914, 915), a closed one
  // (905) and one under way today (910).
  for (const id of [906, 907, 914, 915, 905, 902 + 8]) joined.get(id)!.add(lin!)
  const arrived = new Set<string>()
  const talk = openTalk(desk, {
    path: '/openapi/activityRecord',
    id: 'activity_id',
    texts,
    size: 5,
    // Remainders 2 and 3 fall exactly on the events that are over, such as 906 and 907, so just
    // these get 13.
    countOf: (id) => (id % 8 === 2 || id % 8 === 3 ? 13 : 0),
  })

  // Throws for an unknown or missing id, so callers can use the result without a check.
  const find = (id: string | undefined) => {
    const event = events.find((event) => String(event.id) === id)
    if (!event) throw new Refusal('活动不存在')
    return event
  }
  const hasJoined = (member: Member | undefined, { id }: Event) => Boolean(member && joined.get(id)!.has(member))
  const toRow = ({ id, image_url, title, tag, when }: Event) => ({
    id,
    image_url,
    title,
    tag,
    activity_time: timeText(schedule[when][2]).slice(0, 16),
    state_desc: states[when],
  })

  get('/openapi/activityRecord/cateList', ({ fields, page }) => ({
    cateList: categories,
    activityList: pageOf(
      events.filter(({ cate_id }) => fields.cate_id === '0' || String(cate_id) === fields.cate_id),
      page,
    ).map(toRow),
  }))
  get('/openapi/activityRecord/myActivity', ({ member, fields, page }) =>
    pageOf(
      events.filter((event) => hasJoined(member, event) && (event.when === 'over') === (fields.type === '2')),
      page,
    ).map(toRow),
  )

  const getButton = (member: Member | undefined, event: Event) => {
    // Having joined is tested first and outweighs the phase: 5 before check-in, 3 after it or once
    // the event is over. Of the others, soon gives 1, open and today 2, over 4 and closed 0. So
    // the first member sees 5 on event 910, and 3 after checking in.
    if (hasJoined(member, event)) return event.when === 'over' || arrived.has(`${member?.id} ${event.id}`) ? 3 : 5
    if (event.when === 'soon') return 1
    return event.when === 'open' || event.when === 'today' ? 2 : event.when === 'over' ? 4 : 0
  }
  get('/openapi/activityRecord/info', ({ fields, visitor }) => {
    const event = find(fields.activity_id)
    // The order is that of Times: begin and end belong to the sign-up, from and to to the event
    // itself. In getSummary, begin_time and end_time mean the event instead, so the two answers
    // must not be mixed up.
    const [begin, end, from, to] = schedule[event.when].map((minutes) => timeText(minutes).slice(0, 16))
    return {
      info: {
        ...toRow(event),
        sale_price: event.sale_price,
        limit_num: event.limit_num,
        begin_time: begin,
        end_time: end,
        activity_time: from,
        activity_end_time: to,
        content: `<p><strong>${event.title}</strong></p><p>地点：杭州市西湖区龙井路 18 号 禾川良选体验店二楼</p>
          <img src="${event.image_url}"><p>请提前十分钟到场，在前台出示本页签到。名额有限，不能来请提前一天告诉客服。</p>`,
      },
      buyNum: event.taken + joined.get(event.id)!.size,
      buttenType: getButton(visitor, event),
      act_qiandao: hasJoined(visitor, event) && event.when === 'today' ? 1 : 0,
      is_qiandao: arrived.has(`${visitor?.id} ${event.id}`) ? 1 : 0,
      commentList: talk.commentPage(String(event.id), 1, visitor),
    }
  })
  post('/openapi/activityRecord/activityQiandao', ({ fields, member }) => {
    const event = find(fields.activity_id)
    if (!hasJoined(member, event)) throw new Refusal('您还没有报名')
    // A set, so checking in twice leaves a single entry. The key must have the same form as in
    // getButton and in the info route.
    arrived.add(`${member.id} ${event.id}`)
  })

  const getSummary = (event: Event) => {
    // Skips the two sign-up times.
    const [, , begin_time, end_time] = schedule[event.when].map((minutes) => timeText(minutes).slice(0, 16))
    const { image_url, title, sale_price } = event
    return { image_url, title, sale_price, begin_time, end_time }
  }
  function signUp(call: Call, required: string[]) {
    const { member, fields } = call
    const event = find(fields.activity_id)
    // Comes before the payment, so a member who has already joined is not asked to pay again.
    if (hasJoined(member, event)) throw new Refusal('您已报名，请勿重复提交')
    const information = JSON.parse(fields.information || '{}') as Record<string, unknown>
    // required names the keys of the form that must be filled: field ids 1 and 2 as text on the
    // current path, since JSON keys are strings, and name and phone on the older one. An empty
    // form is read as {} and refused here. The answers serve this check and are not stored.
    if (required.some((id) => !information[id])) throw new Refusal('请填写姓名和手机号')
    // Kept as a function so that a paid event can hand it over as paid instead of running it now;
    // the member is not in the set when the payment is asked for.
    const join = () => void joined.get(event.id)!.add(member)
    // A price of 0.00 becomes 0 and skips the payment. Otherwise odd ids pay by Alipay and even
    // ones by WeChat, so 903 uses the first and 910 the second.
    if (Number(event.sale_price)) {
      const payType = event.id % 2 ? payWays.alipay : payWays.wechat
      const orderId = `HD${newId()}`
      return askForPayment(shop, call, { orderId, orderType: 3, amount: event.sale_price, payType, paid: join })
    }
    join()
    return { payType: payWays.balance }
  }
  get(
    '/openapi/activityRecord/joinPage',
    ({ member, fields }) => member && { info: getSummary(find(fields.activity_id)), fieldList },
  )
  post('/openapi/activityRecord/quick_order', (call) => signUp(call, ['1', '2']))

  // An older app's paths; instructors pay nothing.
  const inputList = [
    { id: 'name', title: '姓名' },
    { id: 'phone', title: '手机号' },
    { id: 'company', title: '单位' },
  ]
  get(
    '/api,activity,studentJoinPage',
    ({ member, fields }) => member && { info: getSummary(find(fields.activity_id)), inputList },
  )
  post('/api,activity,quick_order', (call) => signUp(call, ['name', 'phone']))
  post('/api,activity,instructorJoin', ({ member, fields }) => {
    // Name and phone are plain fields here, not JSON as in signUp. Joining again is not refused
    // and changes nothing, as the set already holds the member.
    if (!fields.name || !fields.phone) throw new Refusal('请填写姓名和手机号')
    joined.get(find(fields.activity_id).id)!.add(member)
  })
}
