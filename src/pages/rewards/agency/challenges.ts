import type { Code } from '@/App'

/** One of the contests between two agents. */
export interface Challenge {
  id?: Code
  /** Its id in the member's own records. */
  detailId?: Code
  /** 0 about to start, 1 under way, 2 won, 3 lost. */
  state: Code
  stateMsg: string
  /** Seconds; absent where there is nothing to wait for. */
  remainTime?: Code
  challengeScore: Code
  defendScore: Code
  challengeHeadImgUrl: string
  defendHeadImgUrl: string
  challengeArea?: string
  defendArea?: string
  region_type?: Code
}
