import { computed, onScopeDispose, ref, watch } from 'vue'
import { useTimeoutFn, useWakeLock } from '@vueuse/core'
import { globalData, type Code } from '@/App'
import { alert } from '@/common/utils/util'
import { getLivePusher, type PusherSettings } from '@/kit/host'
import { useScreen, useSeeThrough } from '@/kit/screen'
import { getPushUrl } from '../streamAddress'

/** Beauty and whiteness while the filter is on. */
const filters = { ios: [1, 0], android: [6, 5] } as const

interface Show {
  roomid: Code
  /** Nobody else's camera is asked for. */
  isHost(): boolean
  /** Whether the room has its connection: without it nobody would learn that the show goes on. */
  isOnLine(): boolean
  /** The picture goes out, for the first time or again. */
  opened(): void
}

/**
 * The host's camera and its way to the viewers. Covered or left, the screen films nothing; a running show goes on when
 * the host is back.
 */
export function usePublishing({ roomid, isHost, isOnLine, opened }: Show) {
  const screen = useScreen()
  const pusher = getLivePusher()
  const isOnAir = ref(false)
  const isStarting = ref(false)
  const startDownNum = ref(0)
  const hasFilter = ref(true)
  // Whatever was under way when the host left, or started anew, says nothing any more.
  let turn = 0
  /** A camera may take longer to wake than the countdown lasts. */
  let preview: Promise<unknown> | undefined

  function setPusher() {
    const [beauty, whiteness] = hasFilter.value ? filters[globalData.platform] : [0, 0]
    const settings: PusherSettings = { mode: 'HD', isMuted: false, aspect: '4:7', beauty, whiteness }
    pusher?.set(settings)
  }
  const { isSupported, request } = useWakeLock()
  if (isSupported.value) void request('screen').catch(() => undefined)

  async function publish() {
    const own = ++turn
    isStarting.value = true
    try {
      await preview
      if (own !== turn) return
      await pusher!.start(getPushUrl(roomid))
      if (own !== turn) return
      isOnAir.value = true
      opened()
    } catch {
      if (own !== turn) return
      isOnAir.value = false
      void alert('开播失败，请重试')
    } finally {
      if (own === turn) isStarting.value = false
    }
  }

  const { start: tick, stop: stopCountdown } = useTimeoutFn(
    () => {
      startDownNum.value--
      if (startDownNum.value) tick()
      else void publish()
    },
    1000,
    { immediate: false },
  )
  function start() {
    if (!pusher) return alert('当前环境不支持直播')
    isStarting.value = true
    startDownNum.value = 3
    tick()
  }

  /** For a show that runs: its picture goes out again, under a new address. */
  const resume = () => isOnAir.value && !isStarting.value && screen.isShown.value && isOnLine() && publish()

  function stop() {
    turn++
    stopCountdown()
    startDownNum.value = 0
    isStarting.value = false
    void pusher?.stop().catch(() => undefined) // nothing waits for the camera
  }
  function end() {
    stop()
    isOnAir.value = false
  }

  function leave() {
    stop()
    void pusher?.stopPreview().catch(() => undefined)
  }
  const isFilming = () => pusher !== undefined && screen.isShown.value && isHost()
  watch(isFilming, async (isOn, was) => {
    if (!isOn) return was && leave()
    setPusher()
    preview = pusher!.startPreview().catch(() => undefined)
    await preview
    return resume()
  })
  onScopeDispose(leave)
  useSeeThrough(isFilming)

  return {
    isOnAir,
    isStarting,
    startDownNum,
    hasFilter,
    start,
    resume,
    end,
    canStart: computed(() => !isOnAir.value && !isStarting.value),
    switchMeiyan() {
      hasFilter.value = !hasFilter.value
      setPusher()
    },
    switchCamera: () => void pusher?.switchCamera().catch(() => undefined),
  }
}
