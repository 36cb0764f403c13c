import type { Code } from '@/App'

/** What the server tells of a squad. Every figure and text is its own. */
export interface SquadHome {
  /** 1: the member may change the squad. */
  updateTeam: Code
  sysNotice?: { content?: string; link_txt?: string; link_url?: string }
  teamInfo: {
    image_url: string
    title: string
    user_type?: string
    curr_num: Code
    examine_num: Code
    act_time: string
    /** `type` 1 marks who founded it. */
    headimgs?: { type: Code; img: string }[]
    user_count: Code
  }
  nextTeamInfo: {
    title: string
    tips: string
    curr_num: Code
    examine_num: Code
    team_money: Code
    total_team_money: Code
    scale_team_money_w?: string[]
  }
  right_list?: { title: string; tips: string; link_url?: string; link_txt?: string }[]
  /** `state` 0 is open. */
  task_list?: { title: string; tips: string; state: Code; link_txt: string }[]
  my_money?: Code
  lucky_draw: Code
}
