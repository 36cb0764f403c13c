import type { Code } from '@/App'
import { address, jump } from '@/common/utils/common'
import { showWarn } from '@/common/utils/util'

export interface Creator {
  headimgurl: string
  nickname: string
  intro: string
  zan_num: Code
  follow_num: Code
  fans_num: Code
  video_num: Code
  like_num: Code
}

export interface VideoTile {
  id: Code
  /** In a list of liked videos. */
  video_id?: Code
  image_url: string
  praise_count: Code
  state: Code
}

/** States in which nobody can watch it: what its tile and a tap on it say. */
export const videoStates: Record<string, { text: string; warning: string } | undefined> = {
  0: { text: '审核中', warning: '视频待审核' },
  2: { text: '未通过', warning: '未通过审核' },
  3: { text: '已删除', warning: '视频已删除' },
  4: { text: '已下架', warning: '视频已下架' },
  5: { text: '上传中', warning: '视频上传中' },
}

export function openVideo({ id, video_id = id, state }: VideoTile) {
  const hidden = videoStates[state]
  if (hidden) return showWarn(hidden.warning)
  return jump(address('pages/dianboPersonVideo/dianboPersonVideo', { videoId: video_id }))
}

/** Of a creator's page. */
export const views = { own: 0, liked: 1, live: 2 }
