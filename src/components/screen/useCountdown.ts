import { computed, getCurrentScope, onScopeDispose, ref, type ComputedRef } from 'vue'
import { getTimeBySec, type TimeLeft } from '@/common/utils/util'

export interface Countdown {
  left: ComputedRef<TimeLeft>
  seconds: ComputedRef<number>
  /** Starts towards a moment so many seconds from now; `ended` is called once, there. */
  start(seconds: number, ended?: () => void): void
  stop(): void
}

/** Runs towards an end time, so that it is right after the phone has slept. */
export function useCountdown(mode?: 'd'): Countdown {
  const scope = getCurrentScope()
  const now = ref(0)
  const end = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  const seconds = computed(() => Math.max(0, Math.ceil((end.value - now.value) / 1000)))
  function stop() {
    clearInterval(timer)
    timer = undefined
  }
  function start(from: number, ended?: () => void) {
    stop()
    now.value = Date.now()
    end.value = now.value + from * 1000
    if (from <= 0 || !scope?.active) return // an answer may come after its screen has gone
    timer = setInterval(() => {
      now.value = Date.now()
      if (seconds.value > 0) return
      stop()
      ended?.()
    }, 1000)
  }
  onScopeDispose(stop)
  return { left: computed(() => getTimeBySec(seconds.value, mode)), seconds, start, stop }
}
