/*
 * Keeps one list of contests between agents in memory and serves rankings, logs, details and
 * support votes from it. Setup fills the list with samples; launching a challenge or accepting an
 * invitation puts a new contest at the front. Routes that show contests in lists or in detail pass
 * them through toRow, which turns the stored members, votes and end time into display fields.
 * Scores and areas are computed on request and not stored.
 */
import { pageOf, Refusal, type Area } from '../core'
import { perMember } from '../perMember'
import { newId, type Member } from '../shop'

interface Contest {
  id: number
  /**
   * The level contested, which is also the key into areas: 1 district, 2 city, 3 province.
   */
  region_type: number
  /** 0 about to start, 1 under way, 2 won, 3 lost. */
  state: number
  attacker: Member
  defender: Member
  /** Seconds until it starts or ends, from when it was made. */
  until: number
  /**
   * Support votes for either side, from which toRow computes the scores.
   */
  fans: { attacker: number; defender: number }
  /**
   * Who has voted already, for whichever side, since one vote per contest is the limit.
   */
  joined: Set<Member>
}

/**
 * Indexed by a contest's state, so the order must follow the numbers 0 to 3.
 */
const states = ['即将开始', '挑战中', '挑战成功', '挑战失败']
/** Of each level: districts, cities, provinces. */
const areas: Record<number, string[]> = {
  1: ['浙江省杭州市西湖区', '江苏省苏州市吴中区', '安徽省黄山市休宁县', '四川省凉山彝族自治州木里藏族自治县'],
  2: ['浙江省杭州市', '江苏省苏州市', '福建省厦门市', '贵州省黔东南苗族侗族自治州', '陕西省西安市'],
  3: ['浙江省', '江苏省', '安徽省', '福建省', '新疆维吾尔自治区'],
}

/** Contests between agents, in every state. */
export const challenges: Area = ({ get, post }, shop) => {
  const agents = () => shop.members.filter(({ nickname }) => nickname !== '微信用户')
  // Picks an area from the member's id, so it stays the same between requests. With id 7, level 1
  // has four entries and 7 % 4 gives the fourth; level 2 has five and 7 % 5 gives the third. The
  // level must be 1, 2 or 3, as there is no list for others.
  const areaOf = (member: Member, level: number) => areas[level]![member.id % areas[level]!.length]
  // Details are spread last and override the defaults: a province-level contest that is about to
  // start, two hours from now, without votes.
  const open = (attacker: Member, defender: Member, details: Partial<Contest> = {}): Contest => ({
    ...{ id: newId(), region_type: 3, state: 0, attacker, defender, until: Date.now() / 1000 + 7200 },
    ...{ fans: { attacker: 0, defender: 0 }, joined: new Set<Member>() },
    ...details,
  })
  const all = agents()
  // The cycles of 3 levels and 4 states together cover all 12 combinations. Index 5, for example,
  // becomes id 6, level 3, state 1, with 35 votes against 25. Attacker and defender are neighbours
  // in the list of agents, so they differ as long as there are two.
  const contests = Array.from({ length: 34 }, (_, index) =>
    open(all[index % all.length]!, all[(index + 1) % all.length]!, {
      ...{ id: index + 1, region_type: 1 + (index % 3), state: index % 4 },
      until: Date.now() / 1000 + 3600 * (index + 1),
      fans: { attacker: (index * 7) % 40, defender: (index * 11) % 30 },
    }),
  )
  const find = (id: string | undefined) => {
    const contest = contests.find((known) => String(known.id) === id)
    if (!contest) throw new Refusal('挑战不存在')
    return contest
  }
  // A vote is worth 12.5 points, so 7 votes show as '87.5'. The remaining time stops at 0 once
  // until has passed.
  const toRow = ({ id, region_type, state, attacker, defender, until, fans }: Contest) => ({
    ...{ id, detailId: id, region_type, state, stateMsg: states[state] },
    remainTime: Math.max(0, Math.round(until - Date.now() / 1000)),
    ...{ challengeScore: (fans.attacker * 12.5).toFixed(1), defendScore: (fans.defender * 12.5).toFixed(1) },
    ...{ challengeHeadImgUrl: attacker.headimgurl, defendHeadImgUrl: defender.headimgurl },
    ...{ challengeArea: areaOf(attacker, region_type), defendArea: areaOf(defender, region_type) },
  })

  get('/openapi/regionPartner/regionRankList', ({ member, page, fields }) => {
    const level = Number(fields.region_type)
    // The same formula gives the order here and the score below, where 0.5 is added: id 5 at level
    // 2 has 370 and shows 370.5. Change both together.
    const ranked = [...agents()].sort((a, b) => ((b.id * level * 37) % 900) - ((a.id * level * 37) % 900))
    const isBusy = (agent: Member) =>
      contests.some(({ state, attacker, defender }) => state === 0 && attacker === member && defender === agent)
    return {
      rankList: pageOf(ranked, page).map((agent) => {
        // The first match wins: 4 the caller, 1 already challenged by the caller, 2 protected, 3
        // open to a challenge. Id 6 is protected because 6 % 4 is 2.
        const state = agent === member ? 4 : isBusy(agent) ? 1 : agent.id % 4 === 2 ? 2 : 3
        const stateMsg = ['', '挑战中', '保护期', '挑战', '我自己'][state]
        const { id, headimgurl, nickname } = agent
        const score = ((id * level * 37) % 900) + 0.5
        return {
          id,
          headimgurl,
          nickname,
          state,
          stateMsg,
          score,
          area: areaOf(agent, level),
          rank_id: ranked.indexOf(agent) + 1,
        }
      }),
    }
  })
  get('/openapi/regionPartner/startChallengePage', () => ({
    challenge_intro: `<h3>区域代理挑战</h3><p>双方先完成基础值，再进入正式挑战。挑战期内得分高的一方获胜，攻方获胜则互换代理区域。</p>
      <p>得分由人气与辖区成交额组成，好友可以为任意一方助力一次。</p>`,
  }))
  post('/openapi/regionPartner/launchChallenge', ({ member, fields }) => {
    const defender = shop.members.find(({ id }) => String(id) === fields.user_id)
    if (!defender || defender === member) throw new Refusal('不能挑战该代理')
    // Blocks a second contest by the same attacker against the same defender while one is waiting
    // or under way. Finished ones don't count.
    if (contests.some((one) => one.state < 2 && one.attacker === member && one.defender === defender))
      throw new Refusal('你已向该代理发起挑战')
    contests.unshift(open(member, defender))
  })

  get('/openapi/regionPartner/challengeHome', ({ page, fields }) => ({
    challengeList: pageOf(
      contests.filter(({ region_type }) => region_type === Number(fields.region_type)),
      page,
    ).map(toRow),
  }))
  get('/openapi/regionPartner/challengeLog', ({ member, page, fields }) => ({
    challengeList: pageOf(
      contests.filter(
        ({ state, attacker, defender }) =>
          state === Number(fields.state) && (attacker === member || defender === member),
      ),
      page,
    ).map(toRow),
  }))
  get('/openapi/regionPartner/challengeDetail', ({ member, fields }) => {
    const contest = find(fields.challenge_id)
    const { attacker, defender, fans, joined, id } = contest
    const isParty = attacker === member || defender === member
    // The sign of challenge_id tells addZan which side is meant, positive for the attacker and
    // negative for the defender. Contest ids must therefore stay above zero.
    const footer = isParty
      ? [{ type: 1, text: '邀请好友助力', challenge_id: id }]
      : [
          { type: 2, text: '支持攻方', challenge_id: id },
          { type: 4, text: '支持守方', challenge_id: -id },
        ]
    return {
      ...toRow(contest),
      ...{ challengeNickname: attacker.nickname, defendNickname: defender.nickname },
      ...{ challengeZan: fans.attacker, defendZan: fans.defender, recommend: member.id },
      rule: [
        { title: '人气值', challengeValue: fans.attacker, defendValue: fans.defender, requirement: 50 },
        { title: '辖区成交额', challengeValue: 8600, defendValue: 0, requirement: 20000 },
      ],
      ...{ addZan: contest.state < 2 ? footer : [], zanState: joined.has(member) ? 1 : 0 },
    }
  })
  post('/openapi/regionPartner/addZan', ({ member, fields }) => {
    const id = Number(fields.challenge_id)
    // With -12, contest 12 is found and the defender gets the vote.
    const { joined, fans } = find(String(Math.abs(id)))
    if (joined.has(member)) throw new Refusal('你已经助力过了')
    joined.add(member)
    fans[id < 0 ? 'defender' : 'attacker']++
  })

  // An invitation waits for those who have been challenged.
  const answered = perMember(() => ({ count: 0 }))
  get('/openapi/regionPartner/agreement', ({ member }) => ({
    exists: answered(member).count ? 0 : 1,
    ...{ headImgUrl: '/shop/member-2.webp', nickName: '山里的阿禾', regionType: 2, region: '浙江省杭州市' },
  }))
  post('/openapi/regionPartner/doAgree', ({ member }) => {
    // From now on the agreement route reports no invitation to this member, which relies on
    // perMember returning the same object each time.
    answered(member).count++
    contests.unshift(open(shop.members[1]!, member, { region_type: 2, state: 1 }))
  })
}
