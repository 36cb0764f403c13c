/*
 * Manages single-use codes and what service users do for customers: registering them and filing
 * tasks to place them. Placement codes lie on the shop, so other areas can spend them through the
 * exported function; upgrade codes and tasks belong to this area alone. A code is spent by setting
 * `usedBy`, and the lists derive its state from that. A task stores no state: it is worked out on
 * reading, from the task's age and whether the customer has an account by then. The shop's members
 * must exist before the area is set up.
 */
import { timeText } from './book'
import { answer, pageOf, Refusal, type Area } from './core'
import { levels } from './memberCentre'
import { money } from './orderBook'
import { addMember, type Member, type Shop } from './shop'

/** Gives one member a place below another; good for once. */
export interface PlacementCode {
  code: string
  order_amount: string
  owner: Member
  usedBy?: Member
}

interface UpgradeCode {
  code: string
  level: number
  owner: Member
  isInEffect: boolean
  usedBy?: Member
}

interface PlacementTask {
  id: number
  filed: Date
  owner: Member
  people: Record<'customer_phone' | 'second_recommend_phone' | 'first_recommend_phone', string>
}

/**
 * Spends the code or throws. The mark is set after both checks with nothing awaited between, so
 * two requests can't both use one code.
 */
export function usePlacementCode(shop: Shop, member: Member, given: string | undefined) {
  const code = shop.placementCodes.find(({ code }) => code === given)
  if (!code) throw new Refusal('安置码不存在，请核对后再试')
  if (code.usedBy) throw new Refusal('安置码已被使用')
  code.usedBy = member
}

/**
 * Milliseconds for which a filed task is still shown as being worked on.
 */
const processing = 8000

/** Codes, and what service users do for their customers. */
export const serviceCentre: Area = ({ get, post }, shop) => {
  // The test for an empty phone matters: members without a phone store '', and an empty input
  // would otherwise find the first of them.
  const memberOf = (phone: string | undefined) => shop.members.find((member) => phone && member.phone === phone)
  // The cast hides a failed look-up, so these three phones have to match members that `createShop`
  // adds.
  const [lin, he, bator] = ['13805716620', '15988123047', '13900000002'].map(memberOf) as [Member, Member, Member]

  // The first owner gets 4 codes, AZ240618 down to AZ240615, the second 23, AZ240628B down to
  // AZ240606B. The numbers overlap, and the B keeps the codes apart. Every third code of an owner
  // starts out used.
  shop.placementCodes = [lin, bator].flatMap((owner, round) =>
    Array.from({ length: round ? 23 : 4 }, (_, index) => ({
      code: `AZ2406${String(18 + round * 10 - index).padStart(2, '0')}${round ? 'B' : ''}`,
      order_amount: money([399, 1280, 268, 12684.5][index % 4]!),
      owner,
      usedBy: index % 3 === 2 ? he : undefined,
    })),
  )
  // Shows who used the code, or its owner while it is unused.
  const toShown = ({ usedBy, owner }: PlacementCode | UpgradeCode) => {
    const { headimgurl, nickname } = usedBy ?? owner
    return { headimgurl, nickname }
  }
  get('/openapi/PresetCode/getAllList', ({ member, page }) => ({
    list: pageOf(
      shop.placementCodes.filter(({ owner }) => owner === member),
      page,
    ).map((row) => ({
      ...toShown(row),
      code: row.code,
      order_amount: row.order_amount,
      state: row.usedBy ? 2 : 1,
      stateMsg: row.usedBy ? '已使用' : '未使用',
    })),
  }))
  get('/openapi/PresetCode/getValidList', ({ member }) => ({
    list: shop.placementCodes
      .filter(({ owner, usedBy }) => owner === member && !usedBy)
      .map(({ code, order_amount }) => ({ code, order_amount })),
  }))
  post('/openapi/presetCode/syncCode', ({ member, fields }) => usePlacementCode(shop, member, fields.code))

  // Index 1 gives HC-M2XD-8157 for level 2, not yet in effect. Of each four codes the second isn't
  // in effect and the third is used.
  const upgradeCodes: UpgradeCode[] = Array.from({ length: 13 }, (_, index) => ({
    code: `HC-${['K7QZ', 'M2XD', 'T9RW', 'B4NE'][index % 4]}-${8120 + index * 37}`,
    level: 1 + (index % 3),
    owner: bator,
    isInEffect: index % 4 !== 1,
    usedBy: index % 4 === 2 ? he : undefined,
  }))
  // Being used goes before being in effect: 2 used, 1 ready, 0 not in effect yet.
  get('/openapi/user1/upgradeCode', ({ member, page }) => ({
    data: pageOf(
      upgradeCodes.filter(({ owner }) => owner === member),
      page,
    ).map((row) => ({
      ...toShown(row),
      id: row.code,
      code: row.code,
      commission_level: levels[row.level]!.title,
      state: row.usedBy ? 2 : row.isInEffect ? 1 : 0,
    })),
  }))
  post('/openapi/user1/useUpgradeCode', ({ member, fields }) => {
    const code = upgradeCodes.find(({ code }) => code === fields.code)
    if (!code) throw new Refusal('激活码不存在，请核对后再试')
    if (code.usedBy) throw new Refusal('激活码已被使用')
    if (!code.isInEffect) throw new Refusal('激活码还没有生效')
    code.usedBy = member
    // A code can raise the level but not lower it: level 1 used by a member at level 3 leaves 3.
    member.commission_level = Math.max(member.commission_level, code.level)
  })

  /** A referrer's code, or the phone of whoever shared the mall. */
  post('/openapi/user/daikeReg', ({ member, fields: { phone = '', code, passwd } }) => {
    // Referral codes count only when somebody is signed in. Otherwise, or when none matches, the
    // same field is tried as a phone.
    const referrer = member && shop.members.find(({ userCode }) => userCode === code)
    const recommender = referrer ?? memberOf(code)
    if (!/^1\d{10}$/.test(phone)) throw new Refusal('请输入正确的手机号')
    // Phones have to stay unique, since `memberOf` returns the first match.
    if (memberOf(phone)) throw new Refusal('该手机号已注册')
    if (!recommender) throw new Refusal('没有找到推荐人，请核对后再试')
    if (passwd !== undefined && passwd.length < 6) throw new Refusal('登录密码至少 6 位')
    addMember(shop, { phone, password: passwd, recommend_id: recommender.id })
  })

  const ago = (days: number) => new Date(Date.now() - days * 864e5)
  // Newest first, ids 3112 down to 3101, filed 1, 4, 7 days ago and so on. Index 1, 4, 7 and 10
  // name a customer whom `createShop` doesn't add, which gives the failed state.
  const tasks: PlacementTask[] = Array.from({ length: 12 }, (_, index) => ({
    id: 3112 - index,
    filed: ago(index * 3 + 1),
    owner: bator,
    people: {
      customer_phone: index % 3 === 1 ? '13712340098' : '13600000001',
      second_recommend_phone: '15988123047',
      first_recommend_phone: '13805716620',
    },
  }))
  // Returns the member so that the check can stand where the owner is needed.
  const serviceUser = (member: Member) => {
    if (!member.isServiceUser) throw new Refusal('只有服务人员可以安置客户')
    return member
  }
  get('/openapi/user/daikeAnzhiList', ({ member, page }) => {
    // The check runs once per row, so it depends on `tasks` having rows; it starts with 12 and
    // none are removed.
    const rows = tasks.filter(({ owner }) => owner === serviceUser(member))
    return pageOf(rows, page).map(({ id, filed, people }) => {
      const isDone = Date.now() - filed.getTime() > processing
      // Looked up on each read, so a task at '2' turns to '1' once the customer registers.
      const isKnown = memberOf(people.customer_phone)
      return {
        id,
        ...people,
        create_time: timeText(0, filed.getTime()),
        state: !isDone ? '0' : isKnown ? '1' : '2',
        remarks: isKnown ? '' : '安置客户还没有注册，请先为客户注册账号再提交安置',
      }
    })
  })
  post('/openapi/user/daikeAnzhiReg', ({ member, fields }) => {
    const owner = serviceUser(member)
    const { customer_phone = '', second_recommend_phone = '', first_recommend_phone = '' } = fields
    if (!/^1\d{10}$/.test(customer_phone)) throw new Refusal('请输入正确的客户手机号')
    if (!memberOf(second_recommend_phone)) throw new Refusal('安置上级不是会员')
    if (!memberOf(first_recommend_phone)) throw new Refusal('推荐老师不是会员')
    const people = { customer_phone, second_recommend_phone, first_recommend_phone }
    // The next id comes from the first row, so new tasks must go to the front: 3112 is followed by
    // 3113.
    tasks.unshift({ id: tasks[0]!.id + 1, filed: new Date(), owner, people })
    return answer('安置任务已提交，请稍后查看结果')
  })
}
