import { globalData, type Code } from '@/App'
import { share } from '@/common/utils/common'
import type { LiveRoom } from './records'

/** Invites to a show, as a viewer. */
export const shareRoom = (id: Code, { title, image_url }: LiveRoom) =>
  share({
    title,
    imageUrl: image_url,
    path: 'pages/zhiboPlayer/zhiboPlayer',
    query: { id, recommend: globalData.user_id },
  })
