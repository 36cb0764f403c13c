import { computed, nextTick, ref, shallowRef, useTemplateRef, watch } from 'vue'
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { same, showWarn } from '@/common/utils/util'
import type { Liked } from '@/components/members/useLike'
import { useRecord } from '@/components/screen/useRecord'
import { plainWords } from '@/components/shop/goodsCore/plainWords'
import { useGoodsCore } from '@/components/shop/goodsCore/useGoodsCore'
import type PlayerView from '@/components/views/PlayerView.vue'

export interface Chapter {
  id: Code
  title: string
  video_url: string
  /** 1: can be watched without buying. */
  is_free: Code
}
export interface CourseRecord {
  info: Liked & {
    id: Code
    title?: string
    intro?: string
    image_url: string
    cate_name?: string
    learn_num: Code
    /** The operator's own page about the course. */
    content?: string
    /** Who buys these goods may watch everything. */
    goods_id: Code
  }
  detail?: Chapter[]
  goodsList?: { id: Code; image_url: string; name: string; sale_price: Code; sold_amount: Code }[]
  salePrice: Code
  /** 1: bought. */
  isPay: Code
  /** It joins the number of likes, in `info`. */
  is_zan?: Code | boolean
  commentList?: { total_num?: Code }
}

/** A file's name may hold blanks and more. What carries a query, or is encoded already, is used as it came. */
export const encodeFileName = (url: string) =>
  /\?|%[\da-f]{2}/i.test(url) ? url : url.replace(/[^/]+$/, encodeURIComponent)

interface CourseSettings {
  /** Said of a chapter that must be bought first. */
  lockedText: string
  /** Sells the goods behind the course even where it lists none. */
  sellsAlways?: boolean
}

/**
 * A course with its chapters, the one in the player, and the goods that unlock it. It is asked for again at each return:
 * the member may have signed in or bought it. What plays stays in the player.
 */
export function useCourse({ lockedText, sellsAlways }: CourseSettings) {
  /** The chapter in the player. */
  const video = shallowRef<Chapter>()
  const isPlaying = ref(false)
  const player = useTemplateRef<InstanceType<typeof PlayerView>>('player')

  const isBought = computed(() => same(course.value?.isPay, 1))
  const canWatch = (chapter: Chapter | undefined) => chapter && (isBought.value || same(chapter.is_free, 1))
  const source = computed(() => (canWatch(video.value) ? video.value!.video_url : undefined))

  const hasGoods = () => sellsAlways || Boolean(course.value?.goodsList?.length)
  const core = useGoodsCore({
    words: plainWords,
    getSalePrice: () => course.value?.salePrice,
    getDetail: ({ path, fields }) => ({ path, fields: { ...fields, goodsId: course.value?.info.goods_id } }),
    beforePanel: async () => {
      if (!core.goods && hasGoods()) await core.load()
      return Boolean(core.goods)
    },
  })
  const { video_id } = core.query
  const [course] = useRecord<CourseRecord>(
    '/openapi/video/info',
    { video_id },
    {
      eachShow: true,
      taken({ detail, info, is_zan }) {
        info.is_zan = is_zan
        const first = detail?.[0]
        if (first) first.video_url = encodeFileName(first.video_url ?? '')
        video.value ??= first
        if (isBought.value) core.closePanel()
        if (!core.goods && hasGoods()) void core.load()
      },
    },
  )

  async function play(chapter = video.value) {
    if (!canWatch(chapter)) return isBought.value || showWarn(lockedText)
    video.value = chapter
    await nextTick()
    player.value?.play()
  }
  const toggle = (chapter: Chapter) =>
    isPlaying.value && same(chapter.id, video.value?.id) ? player.value?.pause() : play(chapter)

  /** The cover comes back over a film that stands still, but not into full screen. */
  const isCovered = computed(() => !isPlaying.value && !isSeeking.value && !player.value?.isFullScreen)
  /** Browsers pause a film while a finger moves along its time line. */
  const isSeeking = ref(false)
  watch(isPlaying, () => (isSeeking.value = false))
  function end() {
    player.value?.leaveFullScreen()
    return P('/openapi/video/playEnd', { video_id: course.value?.info.id }, () => {
      const { info } = course.value!
      info.learn_num = Number(info.learn_num) + 1
    })
  }

  return { core, course, video, source, isPlaying, isBought, canWatch, play, toggle, isCovered, isSeeking, end }
}
