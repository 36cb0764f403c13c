/*
 * Runs regional agencies: which regions are free, who applies, and what an agent's hub shows. Two
 * structures carry the state, the set of taken region ids and one Agency record per member. An
 * application checks its region, sets the record to pending and adds a case to shop.cases, whose
 * approve or reject callback settles it. Members whose modules include automaticAgent have their
 * application held back until a matching order is paid. Activation skips the case and grants the
 * region at once.
 */
import { addSampleAwards, awardsOf, getPending } from '../awards'
import { timeText } from '../book'
import { pageOf, Refusal, type Area, type Call } from '../core'
import type { Order } from '../orderBook'
import { perMember } from '../perMember'
import { citiesOf, districtsOf, provinces, regionNames, type Region } from '../regions'
import type { Member } from '../shop'
import { challenges } from './challenges'

/** Regional agencies: applied for, activated, examined. Challenges between agents stand beside this. */
export const agency: Area = (desk, shop) => {
  const { get, post } = desk
  challenges(desk, shop)

  // Which regions have an agent. The last one of each list is taken from the start.
  const taken = new Set<number>()
  // One set holds the ids of all levels, so an id must not occur at two levels. Each list needs at
  // least one entry, otherwise at(-1) is undefined and setup fails.
  for (const list of [provinces, ...provinces.map(({ region_id }) => citiesOf(region_id))])
    taken.add(list.at(-1)!.region_id)
  // Taken regions stay in the list and are only marked with selected 1.
  const offer = (list: Region[]) => ({
    data: list.map((region) => ({ ...region, selected: taken.has(region.region_id) ? 1 : 0 })),
  })
  get('/openapi/address/getValidProvince', () => offer(provinces))
  get('/openapi/address/getValidCity', ({ fields }) => offer(citiesOf(Number(fields.province_id))))
  get('/openapi/address/getValidDistrict', ({ fields }) =>
    offer(districtsOf(Number(fields.province_id), Number(fields.city_id))),
  )
  /** The region that an application names, by its lowest level. */
  function readRegion({ province_id = '', city_id = '', district_id = '' }: Call['fields']) {
    // The first id that isn't empty counts, from district up to province. Province 30000 with city
    // 30100 and no district gives 30100, so the application is for the city.
    const id = Number(district_id || city_id || province_id)
    if (!id) throw new Refusal('请选择地区')
    if (taken.has(id)) throw new Refusal('该地区代理已被申请')
    return { id, title: regionNames(province_id, city_id, district_id).join('') }
  }

  interface Agency {
    /** 1 pending, 2 an agent. */
    state: 0 | 1 | 2
    /**
     * Joined region names, or an empty string while the member has no region.
     */
    title: string
    /** Has been granted without a region, and waits for one. */
    isWaiting: boolean
    hasReached: boolean
    /** Came with a package, and counts once an order placed since then is paid. */
    unpaid?: { orders: number; apply(): void }
  }
  // The starting record: members with a commission_level begin as agents of a preset city. A
  // member's own modules replace the shop's list entirely, they aren't merged.
  const agencyOf = perMember<Agency>((member) => {
    const isAgent = Boolean(member.commission_level)
    const isWaiting = Boolean((member.modules ?? shop.modules).includes('agencies'))
    return { state: isAgent ? 2 : 0, title: isAgent ? '浙江省杭州市' : '', isWaiting, hasReached: false }
  })

  // Applications.
  const apply = (member: Member, region: ReturnType<typeof readRegion>, phone = '') => {
    const own = agencyOf(member)
    own.state = 1
    shop.cases.push({
      title: `区域代理申请：${region.title}`,
      lines: [member.nickname, phone],
      // The region becomes taken on approval, not when the application is handed in. The callbacks
      // change the same record that agencyOf returns, so the member sees the outcome on the next
      // request.
      approve() {
        taken.add(region.id)
        Object.assign(own, { state: 2, title: region.title, hasReached: false })
      },
      reject: () => (own.state = 0),
    })
  }
  get('/openapi/home/districtPackageApplyInfo', ({ member }) => ({
    info: agencyOf(member).state === 1 ? { id: member.id } : {},
  }))
  post('/openapi/home/districtPackageApply', ({ member, fields }) => {
    // Read at once, even for a delayed application, so a missing or taken region is refused while
    // the member is still at the form.
    const region = readRegion(fields)
    const handIn = () => apply(member, region, fields.phone)
    const isAutomatic = (member.modules ?? shop.modules).includes('automaticAgent')
    // Remembers how many orders the shop has now, which lets the arrivals callback tell later
    // orders from earlier ones.
    if (isAutomatic) agencyOf(member).unpaid = { orders: shop.orders.length, apply: handIn }
    else handIn()
  })
  shop.arrivals.push((member) => {
    const own = agencyOf(member)
    const { orders = 0, apply: handIn } = own.unpaid ?? {}
    // Counts an order of this buyer that is neither unpaid nor cancelled and contains the article
    // with goods_id 130.
    const isPaid = ({ buyer, state, lines }: Order) =>
      buyer === member && !['toPay', 'cancelled'].includes(state) && lines.some(({ goods_id }) => goods_id === 130)
    // Newer orders are expected at the front of shop.orders. With 40 orders at the time of
    // applying and 42 now, slice(0, 2) leaves just the two placed since.
    if (!handIn || !shop.orders.slice(0, shop.orders.length - orders).some(isPaid)) return
    // Cleared before handing in, so a later call doesn't submit the same application again.
    own.unpaid = undefined
    handIn()
  })
  post('/openapi/RegionPartner/selectRegion', ({ member, fields }) => apply(member, readRegion(fields)))

  get('/openapi/regionPartner/regionActivate', ({ member }) => ({
    ...{ state: agencyOf(member).isWaiting ? 1 : 0, region_type: 2, activate_img_url: '/shop/region.webp' },
  }))
  // No case is created here: the region is taken and the member is an agent as soon as this
  // returns.
  post('/openapi/regionPartner/activeRegion', ({ member, fields }) => {
    const region = readRegion(fields)
    taken.add(region.id)
    Object.assign(agencyOf(member), { isWaiting: false, state: 2, title: region.title })
  })

  // The hub. By hand: /stand-in/shop?reached=1 lets every agent reach the standard.
  const months = Array.from({ length: 13 }, (_, index) => ({
    month: `${2026 - Math.floor(index / 12)}年${12 - (index % 12)}月考核`,
    add_days: index % 3 ? 0 : 30,
    rule_value: [
      { title: '当月直推客户不少于 10 人', state: index % 2 },
      { title: '辖区内当月成交额不低于 30000 元', state: index % 3 ? 1 : 0 },
    ],
  }))
  // Samples are filed under the kinds 'region', 'team' and 'star', the same names by which the
  // bill routes below ask awardsOf. Setup needs at least five members.
  for (const member of [shop.members[0]!, shop.members[4]!]) {
    addSampleAwards(shop, member, 'region', ['区域代理奖励', '区域推荐奖励'], 24)
    addSampleAwards(shop, member, 'team', ['团队订单奖励'], 13)
    addSampleAwards(shop, member, 'star', ['推荐佣金'], 24)
  }
  // The prompt to choose a region appears only if the shop's reached setting is on and the member
  // has neither an agency nor a pending application.
  get('/openapi/RegionPartner/indexPage', ({ member }) => ({
    ...{ headimgurl: member.headimgurl, nickname: member.nickname, region_title: agencyOf(member).title },
    ...{ expire_date: '2027-06-30', total_money: '12860.50', frozen_money: getPending(member, 'region') },
    upgrade_rule: ['辖区内客户的每笔订单，代理获得成交额的 1%', '连续三个月考核达标，有效期顺延 90 天'],
    examineList: pageOf(months, 1, 5),
    selectRegion: shop.settings.reached && !agencyOf(member).state ? 1 : 0,
    ...{ selectRegionType: 2, examineTips: '你已达到市级代理的标准，请选择代理的城市' },
    regionChallengeState: 1,
    regionActivateRule: {
      ...{ state: 1, left_time: 93_784 },
      rule_value: [
        { title: '代理有效期', tips: '每邀请 5 位客户，有效期增加 30 天', curr_num: 60, total_num: 180 },
        { title: '挑战次数', tips: '每邀请 3 位客户，增加 1 次挑战', curr_num: 1, total_num: 5 },
      ],
    },
  }))
  // Uses the same last argument for pageOf as the hub, so page 1 here equals the list shown there.
  get('/openapi/RegionPartner/examineList', ({ page }) => ({ examineList: pageOf(months, page, 5) }))
  get('/openapi/RegionPartner/ruleInfo', () => ({
    rule_info: `<h3>区域代理规则</h3><p>代理按所辖区域内的成交额获得奖励，奖励在订单完成七天后结算。</p>
      <p>每月考核一次，连续两个月未达标的代理自动失效，区域重新开放申请。更新于 ${timeText().slice(0, 10)}。</p>`,
  }))
  get('/openapi/RegionPartner/moneyBill', (call) => ({ billList: awardsOf(call, 'region') }))
  get('/openapi/user/teamOrderList', (call) => ({ billList: awardsOf(call, 'team') }))
  get('/openapi/qixing/recommOrderAwardBill', (call) => ({ billList: awardsOf(call, 'star') }))
}
