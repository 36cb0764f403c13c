/*
 * Serves the pages of a squad that a member leads: overview, opening, settings, members and
 * ranking. One Squad record per member holds what can change, namely whether it is open, its
 * picture, its title and the start times of its privileges. Opening costs 100 gold, after which
 * the overview switches from the invitation to open a squad to the ranking notice. Most other
 * figures are fixed samples.
 */
import { book } from '../book'
import { pageOf, Refusal, type Area } from '../core'
import { perMember } from '../perMember'
import { strangers } from '../strangers'

interface Squad {
  /**
   * Set from the start for members with a commission_level, otherwise by createTeam.
   */
  isOpen: boolean
  image_url: string
  title: string
  /** When each privilege begins; 0 while nobody has said so. */
  times: { id: number; state: 0 | 1; act_begin_time: string | number }[]
}

/** Teams that members lead, with their vests, privileges and tasks. */
export const squads: Area = ({ get, post, pack }, shop) => {
  // Privileges 1 and 3 have state 0 and can still be rescheduled; number 2 has state 1 and keeps
  // its time.
  const squadOf = perMember<Squad>((member) => ({
    isOpen: Boolean(member.commission_level),
    ...{ image_url: member.headimgurl, title: `${member.nickname}的战队` },
    times: [
      { id: 1, state: 0, act_begin_time: 0 },
      { id: 2, state: 1, act_begin_time: '2026-12-01 09:00' },
      { id: 3, state: 0, act_begin_time: '2027-01-15 20:30' },
    ],
  }))
  const opening = 'pages/zhandui/zhandui'
  const ranking = 'pages/zhanduiPaiming/zhanduiPaiming'

  get('/openapi/majiaTeam/index', ({ member }) => {
    const squad = squadOf(member)
    // The first seven members of the shop, whoever asks; the first of them gets type 1 and the
    // others 0.
    const others = shop.members.slice(0, 7)
    return {
      updateTeam: squad.isOpen ? 1 : 0,
      sysNotice: squad.isOpen
        ? { content: '本月战队排名已更新，前十名的战队获得额外特权。', link_txt: '看排名', link_url: ranking }
        : { content: '达到条件就可以开通自己的战队。', link_txt: '去开通', link_url: opening },
      teamInfo: {
        ...{ image_url: squad.image_url, title: squad.title, user_type: squad.isOpen ? '总管' : '' },
        ...{ curr_num: 3, examine_num: 5, act_time: '2026-12-01 至 2026-12-31', user_count: 36 },
        headimgs: others.map(({ headimgurl }, index) => ({ type: index ? 0 : 1, img: headimgurl })),
      },
      nextTeamInfo: {
        ...{ title: '下一级：黄金战队', tips: '再完成 54500 元团队业绩', curr_num: 2, examine_num: 6 },
        ...{ team_money: 45500, total_team_money: 100000, scale_team_money_w: ['0', '2万', '5万', '10万'] },
      },
      right_list: [
        { title: '专享价', tips: '战队商品享专享价', link_url: 'pages/mall/mall', link_txt: '去看看' },
        { title: '战队排名', tips: '每月公布一次', link_url: ranking, link_txt: '' },
      ],
      task_list: [
        { title: '邀请 3 位新成员', tips: '已邀请 1 位', state: 0, link_txt: '去邀请' },
        { title: '点亮 3 件马甲', tips: '本月已点亮 3 件', state: 1, link_txt: '' },
      ],
      ...{ my_money: '1286.40', lucky_draw: 1 },
    }
  })
  get('/openapi/majiaTeam/createTeamPage', ({ member }) => {
    // Rounded down, so 99.9 gold shows as 99 and doesn't reach the 100 required.
    const held = Math.floor(member.balances.gold)
    return {
      haibao_img_url: '/shop/banner-home.webp',
      createTeam: [
        { title: '直推会员满 4 人', state: 1, num: 5, total_num: 4, value: '5/4' },
        { title: '团队业绩满 20000 元', state: 1, num: 26800, total_num: 20000, value: '26800/20000' },
      ],
      activateTeam: [{ title: '100 金豆', value: held, state: held >= 100 ? 1 : 0 }],
      activateState: held >= 100 && !squadOf(member).isOpen ? 1 : 0,
    }
  })
  post('/openapi/majiaTeam/createTeam', ({ member }) => {
    const squad = squadOf(member)
    if (squad.isOpen) throw new Refusal('你已经有战队了')
    // Booked before the squad is marked open, so if the booking throws, the squad stays closed.
    book(member, 'gold', -100, '开通战队')
    squad.isOpen = true
  })
  get('/openapi/majiaTeam/teamInfo', ({ member }) => {
    const { image_url, title, times } = squadOf(member)
    return { image_url, title, monthTimeList: times }
  })
  post('/openapi/majiaTeam/updateTeamInfo', ({ member, fields: { image_url = '', title = '', time_list = '[]' } }) => {
    if (!title) throw new Refusal('请输入战队名称')
    const squad = squadOf(member)
    Object.assign(squad, { image_url, title })
    // Times arrive as JSON text. An entry with an unknown id or a privilege whose state is 1 finds
    // no target, and its time goes into a throwaway object. Sending ids 1 and 2 thus changes only
    // the first.
    for (const { id, act_begin_time } of JSON.parse(time_list) as Squad['times'])
      Object.assign(squad.times.find((time) => time.id === id && !time.state) ?? {}, { act_begin_time })
  })
  // Up to 23 people, members first and then strangers, fixed at setup; members who join later
  // don't appear.
  const people = [...shop.members, ...strangers].slice(0, 23)
  // The remainder keeps the month between 1 and 9, which is why a literal 0 can stand before it.
  get('/openapi/majiaTeam/teamUserList', ({ page }) => ({
    data: pageOf(people, page).map(({ headimgurl, nickname }, index) => ({
      ...{ headimgurl, nickname, level: index % 3 ? '队员' : '主管' },
      ...{ team_order_amount: (12860 - index * 730).toFixed(2), create_time: `2026-0${1 + (index % 9)}-12 10:20` },
    })),
  }))
  // Rank and money continue across pages, assuming that pageOf returns ten entries a page. The
  // fourth row of page 2 has rank 14 and 98600 - 13 * 3100 = 58300. With 23 people the last one
  // still has 30400.
  get('/openapi/majiaTeam/teamRankList', ({ page }) => ({
    data: pageOf(people, page).map(({ headimgurl, nickname }, index) => ({
      ...{ rank_id: (page - 1) * 10 + index + 1, image_url: headimgurl, title: `${nickname}的战队` },
      team_money: 98600 - ((page - 1) * 10 + index) * 3100,
    })),
  }))
  post('/openapi/majiaTeam/teamRule', () => ({
    data: `<h3>战队规则</h3><p>队员每完成一笔满 199 元的订单，为战队点亮一件马甲。</p><p>连续两个月未达到考核目标的战队，总管资格失效。</p>`,
  }))
  get('/api/lottery/LotteryList', () => ({ totalNum: 0, list: [] }))
  get('/api/lottery/myLotteryList', () => ({ totalNum: 0, list: [] }))

  pack('majiaTeam', {
    majia: ['本月马甲', '이달의 조끼'],
    majia_team_time: ['战队时间：', '팀 기간: '],
    majia_team_creater: ['创建者', '개설자'],
    majia_lucky_draw: ['战队抽奖', '팀 추첨'],
    majia_lucky_draw_gift: ['每点亮一件马甲得一次机会', '조끼 하나마다 한 번'],
    majia_next_month: ['下月马甲', '다음 달 조끼'],
  })
}
