import type { Code } from '@/App'

/** A live show with all that its rooms and its own page need. They know its id from their address. */
export interface LiveRoom {
  title: string
  image_url: string
  state: Code
  /** In seconds: the planned start, and when it really began and ended. */
  begin_time: Code
  start_time?: Code
  end_time?: Code
  view_num: Code
  praise_count: Code
  follow_anchor?: Code
  anchor?: { id: Code; headimgurl: string; nickname: string; level_name?: string; fans_num?: Code }
  /** 1 while the host is away from a running show. */
  isAnchorOut?: Code
  /** The replay. */
  video_url?: string
  rankList?: Viewer[]
  /** The operator's word to everyone who enters. */
  zhibo_sys_tips?: string
  hasFamily?: Code
  familyId?: Code
  /** 1 for a room of another tenant's shop, whose code is `alias`. */
  otherShop?: Code
  alias?: string
  /** The members who help the host. */
  assistant?: Code[]
}

export interface Viewer {
  id: Code
  headimgurl: string
}
